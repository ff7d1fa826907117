import Big from 'big.js'
import type {
  ListedPresellOrder,
  PresellOrder,
  PresellOrderStateCode,
  PresellUnitEntry,
} from '../../src/platform/PresellOrder.ts'
import { findProduct, priceIn, specText, type Product } from '../goods/catalogue.ts'
import { Refusal } from '../platform.ts'
import { moment } from '../reading.ts'

export interface PresellGoods {
  product: string
  unit: string
  count: number
  remark: string
}

/** A presale order as the platform keeps it. */
export interface PresellBooking {
  id: string
  no: string
  customer: string
  state: PresellOrderStateCode
  at: number
  remark: string
  lines: PresellGoods[]
}

const stateNames: Record<PresellOrderStateCode, string> = { 1: '待审核', 2: '已审核', 3: '已作废' }

export const unitsOf = ({ family, price }: Product): PresellUnitEntry[] =>
  family.units.map((unit) => ({
    IdStr: unit.id,
    Name: unit.name,
    Conversion: unit.conversion,
    MinUnitName: family.units[0]?.name ?? '',
    Price: priceIn(unit, price),
  }))

/** What the presale list and an order both tell of a line. */
export function presellGoods({ product: id, unit: unitId }: Pick<PresellGoods, 'product' | 'unit'>) {
  const product = findProduct(id)
  if (!product) throw new Refusal('商品已下架')
  const UnitList = unitsOf(product)
  const unit = UnitList.find(({ IdStr }) => IdStr === unitId) ?? UnitList[0]
  return {
    spec: specText(product),
    price: unit?.Price ?? product.price,
    shown: {
      ProductIdStr: id,
      ProductName: product.family.name,
      ModelNum: product.model,
      ImgNameUrl: product.pictures[0] ?? '',
      UnitIdStr: unit?.IdStr ?? '',
      UnitName: unit?.Name ?? '',
      Conversion: unit?.Conversion ?? 1,
      UnitList,
    },
  }
}

const basics = ({ no, state, at, lines }: PresellBooking) => ({
  OrderNo: no,
  OrderState: state,
  OrderStateStr: stateNames[state],
  CreateTimeStr: moment(at),
  NewSumPrice: lines
    .reduce((sum, line) => sum.plus(Big(presellGoods(line).price).times(line.count)), Big(0))
    .toNumber(),
})

export const listedBooking = (booking: PresellBooking): ListedPresellOrder => ({
  ...basics(booking),
  IdStr: booking.id,
  ProImgList: booking.lines.map((line) => {
    const { ImgNameUrl, ProductName } = presellGoods(line).shown
    return { ImgNameUrl, ProductName }
  }),
})

export const wholeBooking = (booking: PresellBooking): PresellOrder => ({
  ...basics(booking),
  Remark: booking.remark,
  ProductUnitCount: booking.lines.reduce((sum, { count }) => sum + count, 0),
  ProductList: booking.lines.map((line) => {
    const { shown, spec, price } = presellGoods(line)
    return { ...shown, SpeName: spec, UnitPrice: price, UnitCount: line.count, Remark: line.remark }
  }),
})
