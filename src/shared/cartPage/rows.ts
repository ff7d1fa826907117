import type { CartLine } from '@/platform/cart.ts'
import { numCompare, numMulti } from '@/kit/format/decimal.ts'

/** A line of the cart as the customer sees it: ahead of the server until that has answered. */
export interface CartRow {
  line: CartLine
  count: number
  /** The quantity that the server holds. */
  savedCount: number
  /** Of one unit, after promotions. */
  price: number
  isTicked: boolean
}

/** Whether a line can be ordered now: the cart also shows others. */
export const isSelectable = ({ line }: Pick<CartRow, 'line'>): boolean =>
  line.IsCanSelect !== false && !line.IsGift

/** No presale and no flash sale. */
export const isOrdinary = ({ IsSalesPresell }: CartLine): boolean =>
  IsSalesPresell === 'default' || IsSalesPresell === false

/** Whether a line takes all that is in stock, or more. It is only a hint: nothing is refused for it. */
export function takesAllStock({ line, count }: Pick<CartRow, 'line' | 'count'>): boolean {
  const { IsAllowSurpass, StockQty = 0, Conversion = 1 } = line
  return (
    !IsAllowSurpass &&
    StockQty > 0 &&
    isOrdinary(line) &&
    numCompare(numMulti(count, Conversion), StockQty) >= 0
  )
}

export type SortKey = 'ProductCode' | 'CategoryName' | 'ModleNum' | 'CreateTime'
export interface CartOrder {
  key: SortKey
  isDescending: boolean
}

export const sortKeys: { key: SortKey; text: string }[] = [
  { key: 'ProductCode', text: '编码' },
  { key: 'CategoryName', text: '类别' },
  { key: 'ModleNum', text: '型号' },
  { key: 'CreateTime', text: '时间' },
]

/** The order in which the server lists a cart. */
export const newestFirst: CartOrder = { key: 'CreateTime', isDescending: true }

const alphabet = new Intl.Collator('zh-CN', { numeric: true })

export function sortRows(rows: readonly CartRow[], { key, isDescending }: CartOrder): CartRow[] {
  if (key === newestFirst.key) return isDescending ? [...rows] : [...rows].reverse()
  const direction = isDescending ? -1 : 1
  return [...rows].sort((a, b) => direction * alphabet.compare(a.line[key] ?? '', b.line[key] ?? ''))
}

export interface ShopRows {
  shopId: string
  name: string
  rows: CartRow[]
}

/** The goods of one shop together, the shops in the order of their first goods. */
export function byShop(rows: readonly CartRow[]): ShopRows[] {
  const shops = new Map<string, ShopRows>()
  for (const row of rows) {
    const { ShopAffidataId: shopId, ShopName: name } = row.line
    const shop = shops.get(shopId) ?? { shopId, name, rows: [] }
    shop.rows.push(row)
    shops.set(shopId, shop)
  }
  return [...shops.values()]
}

export const tickedIds = (rows: readonly CartRow[]): string[] =>
  rows.filter(({ isTicked }) => isTicked).map(({ line }) => line.IdStr)
