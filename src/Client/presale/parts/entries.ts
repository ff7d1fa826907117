import type {
  PresellCartLine,
  PresellOrderEntry,
  PresellOrderLine,
  PresellUnitEntry,
} from '@/platform/PresellOrder.ts'
import { numDiv, numRound } from '@/kit/format/decimal.ts'
import { ownKeys } from '@/kit/list/ownKeys.ts'

/** Goods of a presale order that is being put together or changed. `IdStr` tells them apart, within the order alone. */
export type PresellGoods = Omit<PresellCartLine, 'Release'>

/** "箱(1箱=12件)"; the smallest unit says only its name. */
export const unitLabel = ({ Name, Conversion, MinUnitName }: PresellUnitEntry): string =>
  MinUnitName === Name ? Name : `${Name}(1${Name}=${Conversion}${MinUnitName})`

/** What another unit changes about goods; their quantity stays. */
export const inUnit = ({ IdStr, Name, Conversion, Price }: PresellUnitEntry) => ({
  UnitIdStr: IdStr,
  UnitName: Name,
  Conversion,
  OrderPrice: numRound(Price),
})

/** The goods of a placed order, to be changed. Each is known by its product, which may stand there twice. */
export function placedGoods(lines: readonly PresellOrderLine[] = []): PresellGoods[] {
  const ids = ownKeys(lines, ({ ProductIdStr }) => ProductIdStr)
  return lines.map(({ SpeName, UnitPrice, ...line }, index) => ({
    ...line,
    IdStr: ids[index]!,
    SpeValue: SpeName,
    OrderPrice: UnitPrice,
  }))
}

const entryOf = (goods: PresellGoods, Price: number): PresellOrderEntry => ({
  ProductId: goods.ProductIdStr,
  Price,
  UnitId: goods.UnitIdStr,
  UnitCount: String(goods.UnitCount),
  Conversion: String(goods.Conversion),
  Remark: goods.Remark ?? '',
})

/** A new order names the price that the customer saw. */
export const newEntry = (goods: PresellGoods): PresellOrderEntry => entryOf(goods, numRound(goods.OrderPrice))

/** A changed order names the price of one smallest unit, whatever unit the line is in. */
export function changedEntry(goods: PresellGoods): PresellOrderEntry {
  const usual = goods.UnitList?.[0]
  return entryOf(goods, usual ? numDiv(usual.Price, usual.Conversion) : numRound(goods.OrderPrice))
}
