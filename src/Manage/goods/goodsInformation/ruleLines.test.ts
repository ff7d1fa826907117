/*
 * Checks that the highest step comes first, and that gifts are numbered below their condition, or
 * stay beside it with `RuleType` 9.
 */
import { expect, it } from 'vitest'
import { ruleLines } from './ruleLines.ts'

// Each inner array is one step. Only the case with `IsMultiselect: false` expects 送赠品 in its
// heading.
it.each([
  [
    'less for more',
    { RuleName: '满减', RuleContentList: ['满100，减5', '满200，减12'] },
    [['满200,减12'], ['满100,减5']],
  ],
  [
    'all of the gifts',
    { RuleName: '满赠', IsMultiselect: false, RuleContentList: ['满10件赠品：1、抱枕，2、挂钩'] },
    [['满10件赠品，送赠品：', '1.抱枕', '2.挂钩']],
  ],
  [
    'gifts without their mark',
    { RuleName: '满赠', IsMultiselect: true, RuleContentList: ['满10件，1、抱枕，2、挂钩'] },
    [['满10件，', '1.抱枕', '2.挂钩']],
  ],
  [
    'gifts in one line',
    { RuleName: '满赠', RuleType: 9, RuleContentList: ['满10件，赠品：1、抱枕'] },
    [['满10件,赠品：1、抱枕']],
  ],
])('tells %s', (_, rules, lines) => {
  expect(ruleLines(rules)).toEqual(lines)
})
