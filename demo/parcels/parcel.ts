import type { ParcelStateCode } from '../../src/platform/DeliverOrder.ts'

/** A package of an order of the multi-shop edition, with the code on it as its id. */
export interface Package {
  id: string
  order: string
  no: number
  isIn: boolean
  isOut: boolean
  isSigned: boolean
}

export interface Voucher {
  id: string
  until: number
}

export const rooms = [
  { Id: '7401', RoomName: '杭州中心仓' },
  { Id: '7402', RoomName: '滨江前置仓' },
]

/** Of each order, how many packages it has and how many came in, went out and were signed for. */
const written: [order: string, count: number, isIn: number, isOut: number, isSigned: number][] = [
  ['9004003', 3, 1, 0, 0],
  ['9004004', 2, 2, 0, 0],
  ['9004005', 4, 4, 2, 0],
  ['9004006', 2, 2, 2, 0],
  ['9004002', 3, 3, 3, 1],
]

export const sampleParcels = (): Package[] =>
  written.flatMap(([order, count, isIn, isOut, isSigned]) =>
    Array.from({ length: count }, (_, index) => ({
      id: `BG${order}${index + 1}`,
      order,
      no: index + 1,
      isIn: index < isIn,
      isOut: index < isOut,
      isSigned: index < isSigned,
    })),
  )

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
