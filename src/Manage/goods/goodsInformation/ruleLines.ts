import type { SupplyProductDetail } from '@/platform/supplyGoods.ts'
import { giftLines } from '@/shared/promotions/ruleTexts.ts'

type Rules = NonNullable<SupplyProductDetail['PromotionContent']>

const gifts = '满赠'
/** `RuleType` of gift promotions whose gifts stay in one line with the condition. */
const plainGift = 9

/** A promotion's rules, the highest step first. Gifts stand below what they are given for, numbered. */
export function ruleLines({ RuleName, RuleType, IsMultiselect, RuleContentList = [] }: Rules): string[][] {
  const steps = [...RuleContentList].reverse()
  if (RuleName !== gifts || RuleType === plainGift) return steps.map((text) => [text.replaceAll('，', ',')])
  return steps.map((text) => giftLines(text, IsMultiselect === false, true))
}
