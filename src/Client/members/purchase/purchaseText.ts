/*
 * Builds the display texts of a card purchase: `EffectiveType` 0 reads 天, 1 reads 月, anything else
 * 年.
 */
import type { MemberBuyRecord } from '@/platform/MemberCard.ts'

const units = ['天', '月']

/** "金卡会员-年卡-1年" */
export const validityText = ({ CardName, RuleName, EffectiveValue, EffectiveType }: MemberBuyRecord) =>
  `${CardName}-${RuleName}-${EffectiveValue}${units[EffectiveType] ?? '年'}`

export const outcomeText = ({ State }: MemberBuyRecord) => (State === 1 ? '成功' : '失败')
