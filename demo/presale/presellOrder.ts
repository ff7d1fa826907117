/*
 * Works out what presale goods cost and how lines and orders look to the client. pricesFor gives a
 * price function for one customer, presellGoods turns a line into its units, price and
 * description, and the two order views are built on top of that. Prices are held per base unit and
 * turned into the price of a unit only when shown. Totals are not stored but reckoned at every
 * reading.
 */
import Big from 'big.js'
import type {
  ListedPresellOrder,
  PresellOrder,
  PresellOrderStateCode,
  PresellUnitEntry,
} from '../../src/platform/PresellOrder.ts'
import { termsOf, type Customer } from '../customers/customer.ts'
import { findProduct, priceIn, specText, type Product } from '../goods/catalogue.ts'
import { presellNow, presellPrice } from '../goods/presell.ts'
import { memberPrice } from '../goods/prices.ts'
import { Refusal } from '../platform.ts'
import { moment } from '../reading.ts'
import type { State } from '../state.ts'

export interface PresellGoods {
  product: string
  unit: string
  count: number
  remark: string
  /** Of one base unit when it was ordered; without it, today's. */
  price?: number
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

/** What one base unit costs a customer today, in presale orders and where goods are chosen for them. */
export function pricesFor(state: State, customer?: Customer) {
  // The terms are fixed when the function is made, while the sale is looked up for each product.
  const terms = termsOf(state, customer)
  return (product: Product): number => {
    const sale = presellNow(product.family, state, customer?.Id)
    // A running sale wins without being compared with the member price.
    return sale?.isRunning ? presellPrice(product, sale.presell) : memberPrice(product, terms)
  }
}
export type PriceOf = ReturnType<typeof pricesFor>

/**
 * Takes the price of one base unit. MinUnitName is the name of the first unit in every entry, so
 * the order of the units matters.
 */
export const unitsOf = ({ family }: Product, price: number): PresellUnitEntry[] =>
  family.units.map((unit) => ({
    IdStr: unit.id,
    Name: unit.name,
    Conversion: unit.conversion,
    MinUnitName: family.units[0]?.name ?? '',
    Price: priceIn(unit, price),
  }))

/** What the presale list and an order both tell of a line. */
export function presellGoods(
  { product: id, unit: unitId, price }: Pick<PresellGoods, 'product' | 'unit' | 'price'>,
  priceOf: PriceOf,
) {
  const product = findProduct(id)
  if (!product) throw new Refusal('商品已下架')
  // A price kept with an order wins, even 0; lines of the presale list have none and take today's.
  const basePrice = price ?? priceOf(product)
  const UnitList = unitsOf(product, basePrice)
  // An unknown unit falls back to the first. Goods without units keep the base price, with a
  // conversion of 1 and empty unit names.
  const unit = UnitList.find(({ IdStr }) => IdStr === unitId) ?? UnitList[0]
  return {
    spec: specText(product),
    basePrice,
    price: unit?.Price ?? basePrice,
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

/**
 * Adds the price in the line's unit times the count: 4 at 12.5 and 2 at 30 make 110. A product
 * gone from the catalogue makes presellGoods throw, so the order can't be shown at all.
 */
const basics = ({ no, state, at, lines }: PresellBooking, priceOf: PriceOf) => ({
  OrderNo: no,
  OrderState: state,
  OrderStateStr: stateNames[state],
  CreateTimeStr: moment(at),
  NewSumPrice: lines
    .reduce((sum, line) => sum.plus(Big(presellGoods(line, priceOf).price).times(line.count)), Big(0))
    .toNumber(),
})

export const listedBooking = (booking: PresellBooking, priceOf: PriceOf): ListedPresellOrder => ({
  ...basics(booking, priceOf),
  IdStr: booking.id,
  ProImgList: booking.lines.map((line) => {
    const { ImgNameUrl, ProductName } = presellGoods(line, priceOf).shown
    return { ImgNameUrl, ProductName }
  }),
})

/**
 * ProductUnitCount adds counts across different units: 2 boxes and 5 pieces are 7.
 */
export const wholeBooking = (booking: PresellBooking, priceOf: PriceOf): PresellOrder => ({
  ...basics(booking, priceOf),
  Remark: booking.remark,
  ProductUnitCount: booking.lines.reduce((sum, { count }) => sum + count, 0),
  ProductList: booking.lines.map((line) => {
    const { shown, spec, price } = presellGoods(line, priceOf)
    return { ...shown, SpeName: spec, UnitPrice: price, UnitCount: line.count, Remark: line.remark }
  }),
})
