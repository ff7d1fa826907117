import type { ParcelStateCode } from '../../src/platform/DeliverOrder.ts'
import { OrderStage, type OrderStateCode } from '../../src/platform/order.ts'
import { findProduct } from '../goods/catalogue.ts'
import type { Order, OrderedLine } from '../orders/order.ts'
import type { State } from '../state.ts'

/** A package of an order of the multi-shop edition, with the code on it as its id. */
export interface Package {
  id: string
  order: string
  no: number
  /** Whose goods are in it; without it the shop that the order begins with. */
  shop?: string
  isIn: boolean
  isOut: boolean
  isSigned: boolean
  /** When a supplier brought it in, and the scan of a warehouse's code that allowed it. */
  inAt?: number
  permit?: string
}

/** A supplier has scanned the code of a warehouse, and may bring packages in for some minutes. */
export interface PermitScan {
  id: string
  /** The supplier's account. */
  supplier: string
  at: number
}

export interface Voucher {
  id: string
  until: number
}

export const rooms = [
  { Id: '7401', RoomName: '杭州中心仓' },
  { Id: '7402', RoomName: '滨江前置仓' },
]

const hour = 3_600_000

/** The supplier "gongying" was at the warehouse today, yesterday and last week. */
export const samplePermitScans = (now: number): PermitScan[] =>
  [1, 26, 170].map((hours, index) => ({ id: String(7460 + index), supplier: '3101', at: now - hours * hour }))

/** Of each order, how many packages it has and how many came in, went out and were signed for. */
const written: [order: string, count: number, isIn: number, isOut: number, isSigned: number][] = [
  ['9004003', 3, 1, 0, 0],
  ['9004004', 2, 2, 0, 0],
  ['9004005', 4, 4, 2, 0],
  ['9004006', 2, 2, 2, 0],
  ['9004002', 3, 3, 3, 1],
  ['9004101', 4, 2, 0, 0],
  ['9004102', 2, 2, 0, 0],
  ['9004103', 3, 0, 0, 0],
  ['9004105', 5, 4, 4, 4],
  ['9004107', 2, 2, 2, 2],
]

/** Which of them a supplier brought, and when: the place in the list of scans. */
const brought: Record<string, number> = { '9004101': 0, '9004102': 1, '9004105': 2, '9004107': 2 }

export function sampleParcels(now: number): Package[] {
  const scans = samplePermitScans(now)
  return written.flatMap(([order, count, isIn, isOut, isSigned]) =>
    Array.from({ length: count }, (_, index) => {
      const scan = index < isIn ? scans[brought[order] ?? -1] : undefined
      return {
        id: `BG${order}${index + 1}`,
        order,
        no: index + 1,
        isIn: index < isIn,
        isOut: index < isOut,
        isSigned: index < isSigned,
        ...(scan && { permit: scan.id, inAt: scan.at + (index + 1) * 40_000 }),
      }
    }),
  )
}

const shopOfLine = (line: OrderedLine | undefined) => findProduct(line?.product ?? '')?.family.shop ?? ''

export const shopOf = ({ lines }: Order, one?: Package): string => one?.shop ?? shopOfLine(lines[0])

/** What a shop has of an order. */
export const packagesOfShop = (state: State, order: Order, shop: string): Package[] =>
  state.parcels.filter((one) => one.order === order.id && shopOf(order, one) === shop)

/** The shops pack what was reviewed, and put a code on each package. */
export function packOrder(state: State, order: Order): void {
  if (!state.manufacturers.find(({ Id }) => Id === order.manufacturer)?.flags.IsDeliver) return
  const packages = order.lines.map((line, index): Package => ({
    id: `BG${order.id}${index + 1}`,
    order: order.id,
    no: index + 1,
    shop: shopOfLine(line),
    isIn: false,
    isOut: false,
    isSigned: false,
  }))
  state.parcels.push(...packages)
}

const progress: Partial<Record<OrderStateCode, string>> = {
  4: '包裹已在仓库',
  5: '包裹已出库',
  6: '包裹已全部签收',
}

/** Moves an order on to the state that its packages have reached. */
export function followPackages(state: State, order: Order, who: string): void {
  const reached = parcelState(state.parcels.filter((one) => one.order === order.id))
  const now = reached === 7 ? 6 : reached > 3 ? 5 : reached > 1 ? 4 : order.state
  if (order.state === OrderStage.void || now === order.state) return
  order.state = now
  const title = progress[now] ?? ''
  order.log.push({ at: Date.now(), title, text: title, who })
}

export function parcelState(packages: readonly Package[]): ParcelStateCode {
  const share = (of: (one: Package) => boolean) => packages.filter(of).length
  const all = packages.length
  if (!all) return 1
  const signed = share((one) => one.isSigned)
  const out = share((one) => one.isOut)
  const stocked = share((one) => one.isIn)
  if (signed) return signed === all ? 7 : 6
  if (out) return out === all ? 5 : 4
  if (stocked) return stocked === all ? 3 : 2
  return 1
}
