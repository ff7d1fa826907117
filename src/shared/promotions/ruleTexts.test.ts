/*
 * Checks how promotion rules become lines: a gift text turns into a title with numbered gifts
 * below it, while other rules keep their texts as they are.
 */
import { expect, it } from 'vitest'
import { activityRuleSteps, promotionRuleSteps } from './ruleTexts.ts'

const marked = '满10件赠品：1、挂钩1包，2、抱枕套2个'
const plain = '满10件，送挂钩1包，送抱枕套2个'
const rule = (texts: string[], more = {}) =>
  activityRuleSteps({
    RuleName: '满赠',
    StateName: '',
    BeignTime: '',
    EndTime: '',
    RuleContent: texts,
    ...more,
  })

// In the last case the mark parts the text into two parts of one gift each, so the numbers 1 and 2
// count the parts, not the places within them.
it.each([
  ['a choice is numbered', marked, true, ['满10件赠品，', '1.挂钩1包', '2.抱枕套2个']],
  ['all that is given shares a number', marked, false, ['满10件赠品，送赠品：', '1.挂钩1包', '1.抱枕套2个']],
  ['nothing said is a choice', marked, undefined, ['满10件赠品，', '1.挂钩1包', '2.抱枕套2个']],
  [
    'without a mark, commas part it',
    '满10件，1、挂钩，2、抱枕套',
    false,
    ['满10件，送赠品：', '1.挂钩', '2.抱枕套'],
  ],
  ['a mark at the start parts nothing', '赠品：挂钩，1、抱枕套', true, ['赠品：挂钩，', '1.抱枕套']],
  [
    'a single gift has the number of its part',
    '满10件赠品：1、挂钩赠品：1、布样',
    true,
    ['满10件赠品，', '1.挂钩', '2.布样'],
  ],
])('gifts: %s', (_, text, IsMultiselect, lines) => {
  expect(rule([text], { IsMultiselect })).toEqual([lines])
})

it('each step of gifts stands by itself; other rules are told as they come', () => {
  // Equal texts aren't merged: three texts give three steps. Under another rule name both texts
  // stay together in a single step.
  expect(rule([marked, plain, plain])).toHaveLength(3)
  expect(rule([marked, plain], { RuleName: '满减' })).toEqual([[marked, plain]])
})

// Category 4 leaves even a gift text whole.
it.each([
  ['满赠', 1, [['满10件赠品，', '1.挂钩1包', '2.抱枕套2个']]],
  ['满赠', 4, [[marked]]],
  ['满减', 1, [[marked]]],
])('a promotion of the type %s and category %i', (SalesTypeStr, Category, steps) => {
  expect(promotionRuleSteps({ SalesTypeStr, Category, ActivityContent: [marked] })).toEqual(steps)
})
