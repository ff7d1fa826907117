import { parseRecord } from '@/phone/parseRecord.ts'
import type { CartLine, GiftCheck, GiftEntry, GiftOffer, GiftRule } from '@/platform/cart.ts'

/** The lines that offer the choice of gifts: of each promotion the first. */
export function linesWithGiftChoice(lines: readonly CartLine[]): Set<CartLine> {
  const offered = new Set<string>()
  return new Set(
    lines.filter(({ PromotionRuleData, IsOneMore }) => {
      if (!PromotionRuleData || !IsOneMore || offered.has(PromotionRuleData.PromotionIdStr)) return false
      offered.add(PromotionRuleData.PromotionIdStr)
      return true
    }),
  )
}

/** For each promotion of an order, whether its gifts are chosen. The last line holds that for all. */
export function giftChecksOf(lines: readonly CartLine[]): GiftCheck[] {
  const checks = parseRecord<GiftCheck[]>(lines.at(-1)?.PromotionCheck)
  return Array.isArray(checks) ? checks : []
}

export const isLeft = ({ IsCanSelect }: GiftOffer): boolean => IsCanSelect !== false

/**
 * All chosen gifts of the order after another choice for one promotion; those of other promotions stay as they are.
 * Or what is wrong with the choice.
 */
export function chooseGifts(
  { PromotionIdStr, SpeciesCount, GiftList }: GiftRule,
  flag: string,
  chosenIds: readonly string[],
  former: readonly GiftEntry[],
): { gifts: GiftEntry[] } | { refusal: string } {
  const chosen = GiftList.filter((gift) => isLeft(gift) && chosenIds.includes(gift.ProductIdStr))
  const others = former.filter(({ PromotionId }) => PromotionId !== PromotionIdStr)
  if (!chosen.length && !others.length) return { refusal: `请选择其中${SpeciesCount}种赠品` }
  if (chosen.length !== SpeciesCount) return { refusal: `只能选择其中${SpeciesCount}种赠品` }
  return {
    gifts: [
      ...others,
      ...chosen.map((gift) => ({
        Id: gift.ProductIdStr,
        Count: String(gift.Count),
        PromotionFlag: flag,
        Spec: gift.SpeName ?? '',
        Unit: gift.UnitName ?? '',
        ImgNameUrl: gift.ImgWebUrl ?? '',
        ModelNum: gift.ModelNum ?? '',
        ProductCode: gift.ProductCode ?? '',
        Img: gift.SaveImgName ?? '',
        Name: gift.PName,
        PromotionId: PromotionIdStr,
      })),
    ],
  }
}
