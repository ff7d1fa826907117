/*
 * Turns the privilege fields of a member card into lines of text, in a fixed order: discount,
 * points, birthday. A privilege that the card lacks is left out.
 */
import type { MemberPrivileges } from '@/platform/MemberCard.ts'
import { numDiv } from '@/kit/format/decimal.ts'

export interface Privilege {
  name: '商品折扣' | '下单返积分' | '生日特权'
  text: string
  warning?: string
}

/** Lists what a card gives its members, in words. */
export function privilegesOf(card: MemberPrivileges): Privilege[] {
  const privileges: Privilege[] = []
  if (card.Discount) {
    // Discount is in percent of the price, while 折 counts in tenths: 85 becomes 8.5 折.
    privileges.push({ name: '商品折扣', text: `全场商品享受 ${numDiv(card.Discount, 10)} 折` })
  }
  if (card.IsPointMultiple) {
    privileges.push({ name: '下单返积分', text: `下单积分回馈 ${card.PointMultiple} 倍` })
  }
  if (card.IsPointMultipleForBirthday) {
    privileges.push({
      name: '生日特权',
      text: `生日当天积分回馈 ${card.PointMultipleForBirthday} 倍`,
      warning: '购买后请务必检查设置中是否完善生日时间',
    })
  }
  return privileges
}
