import type { SupplyProductDetail } from '@/platform/supplyGoods.ts'

type Rules = NonNullable<SupplyProductDetail['PromotionContent']>

const gifts = '满赠'
const mark = '赠品：'
/** `RuleType` of gift promotions whose gifts stay in one line with the condition. */
const plainGift = 9

/** A promotion's rules, the highest step first. Gifts stand below what they are given for, numbered within each group. */
export function ruleLines({ RuleName, RuleType, IsMultiselect, RuleContentList = [] }: Rules): string[][] {
  const steps = [...RuleContentList].reverse()
  if (RuleName !== gifts || RuleType === plainGift) return steps.map((text) => [text.replaceAll('，', ',')])
  return steps.map((text) => {
    const isMarked = text.indexOf(mark) > 0
    const [title = '', ...pieces] = text.split(isMarked ? mark : '，')
    const head = title + (isMarked ? '赠品，' : '，') + (IsMultiselect === false ? '送赠品：' : '')
    // The platform numbers the gifts ("1、"): its two characters are replaced by a number of our own.
    return [
      head,
      ...pieces.flatMap((piece) => piece.split('，').map((part, k) => `${k + 1}.${part.slice(2)}`)),
    ]
  })
}
