import type { GiftRule } from '@/platform/cart.ts'

/** What a promotion gives: "赠品：窗帘挂钩×3包". Of several gifts the customer chooses at order confirmation. */
export function giftText({ GiftList, SpeciesCount }: Pick<GiftRule, 'GiftList' | 'SpeciesCount'>): string {
  const gifts = GiftList.map(({ PName, Count, UnitName }) => `${PName}×${Count}${UnitName}`).join('、')
  return GiftList.length > SpeciesCount
    ? `赠品（确认订单时任选${SpeciesCount}种）：${gifts}`
    : `赠品：${gifts}`
}
