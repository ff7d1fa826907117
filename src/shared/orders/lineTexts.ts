import type { CartLine } from '@/platform/cart.ts'
import { numCompare, numFixed } from '@/kit/format/decimal.ts'

/** What a customer can write about one line: a remark, and where its lamps go. */
export const writtenTexts = {
  Remark: { placeholder: '请输入对商品的特别备注/定制要求', maxlength: 200 },
  InlocationValue: { placeholder: '请输入灯位编号/安装区域，如：L1-1/R-1', maxlength: 50 },
}

/** The text of a line that somebody is writing. */
export interface LineText<Line = unknown> {
  line: Line
  field: keyof typeof writtenTexts
}

/** What staff can write about one line. */
export const staffTexts = { ...writtenTexts, Remark: { placeholder: '请输入商品备注', maxlength: 140 } }

const perUnit = (price: number, { UnitName }: CartLine) =>
  `¥${numFixed(price)}${UnitName ? '/' + UnitName : ''}`

/** "进货价:¥8.00/箱" */
export function priceText(line: CartLine, memberPriceName: string): string {
  return `${line.OrderPriceType === 1 ? memberPriceName : '进货价'}:${perUnit(line.MarkPrice, line)}`
}

/** The price without the promotion, where the promotion changed the price of this line alone; otherwise "". */
export function formerPriceText(line: CartLine): string {
  const { RuleName, ProductCombinedPrice, OldPrice, MarkPrice } = line
  const isChanged =
    RuleName && numCompare(ProductCombinedPrice, 0) <= 0 && numFixed(OldPrice) !== numFixed(MarkPrice)
  return isChanged ? `原价:${perUnit(OldPrice, line)}` : ''
}

export function quantityText({ Count, UnitName, MinUnitConvertValue }: CartLine): string {
  return `数量:${Count}${UnitName ?? ''}${MinUnitConvertValue ?? ''}`
}

/** The note before a line's name, in brackets; some notes bring their own. */
export function noteText({ Description }: CartLine): string {
  return !Description || Description.startsWith('【') ? (Description ?? '') : `(${Description})`
}
