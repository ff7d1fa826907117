import type { ActivityProductList, ActivityRule } from '@/platform/promotion.ts'

const gifts = '满赠'
const mark = '赠品：'

/** The rule's texts as lines, each step of a ladder by itself. Gifts stand below what they are given for. */
export function activityRuleSteps({ RuleName, RuleContent, IsMultiselect }: ActivityRule): string[][] {
  if (RuleName !== gifts) return [RuleContent]
  return RuleContent.map((text) => giftLines(text, IsMultiselect === false))
}

export function promotionRuleSteps({
  SalesTypeStr,
  Category,
  ActivityContent = [],
}: Pick<ActivityProductList, 'SalesTypeStr' | 'Category' | 'ActivityContent'>): string[][] {
  if (SalesTypeStr !== gifts || Number(Category) === 4) return [ActivityContent]
  return ActivityContent.map((text) => giftLines(text, false))
}

/** A gift rule's text as a title and its gifts, which share a number where all of them are given, unless `isNumbered`. */
export function giftLines(text: string, givesAll: boolean, isNumbered = !givesAll): string[] {
  const isMarked = text.indexOf(mark) > 0
  const [title = '', ...parts] = text.split(isMarked ? mark : '，')
  const lines = parts.flatMap((part, index) => {
    const items = part.split('，')
    const hasPlaces = isNumbered && items.length > 1
    // Each gift starts with a mark of two characters, such as "1、", which the number replaces.
    return items.map((item, place) => `${(hasPlaces ? place : index) + 1}.${item.slice(2)}`)
  })
  return [title + (isMarked ? '赠品，' : '，') + (givesAll ? '送赠品：' : ''), ...lines]
}
