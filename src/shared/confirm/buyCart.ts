import { parseRecord } from '@/phone/parseRecord.ts'
import type { CartLine } from '@/platform/cart.ts'
import { isFromCart, type HandOver } from './handOver.ts'

/** One of the goods that an order asks for. Which fields it has depends on where the goods come from. */
export interface BuyCartEntry {
  pid: string
  buycount: string | number
  wid?: string
  IsFixed?: string
  flag?: 'buynow' | 'whPackage'
  unitId?: string
  promotionId?: string
  customSpecs?: string
  salesPresid?: string
  promotionMainId?: string
  remark?: string
  inlocationValue?: string
}

/** Whether a line is ordered. Gifts aren't: the server adds them. */
export const isOrdered = ({ Description }: CartLine): boolean => Description !== '【赠品】'

/** One entry for each line that is ordered, in their order. */
export function buyCartOf(
  lines: readonly CartLine[],
  handOver: HandOver,
  promotionMainId: string,
): BuyCartEntry[] {
  return lines.filter(isOrdered).map((line) => entryOf(line, handOver, promotionMainId))
}

function entryOf(line: CartLine, handOver: HandOver, promotionMainId: string): BuyCartEntry {
  const { ProductIdStr: pid, Count, WIdStr: wid = '', UnitIdStr: unitId = '' } = line
  switch (handOver.getDataType) {
    case 'PackageConfimorder':
      return { wid, pid, buycount: String(Count), IsFixed: handOver.IsFixed }
    case 'WHPackageConfimorder':
      return { pid, buycount: Count, flag: 'whPackage', wid, unitId }
    case 'BuyNowConfimorder': {
      const customSpecs = line.CustomSpecs ?? ''
      return { promotionId: handOver.activeId, pid, buycount: Count, customSpecs, flag: 'buynow', unitId }
    }
    case 'Confimorder':
    case 'PromConfimorder':
    case 'SaleConfimorder':
      return {
        salesPresid: line.IsSalesPresell === true ? handOver.salePressId : '',
        pid,
        ...(promotionMainId && { promotionMainId }),
        buycount: String(Count),
      }
  }
}

/**
 * Takes over the remarks of a former load: for goods that aren't in a cart they stand nowhere else. Several lines with
 * one product are told apart by their order.
 */
export function keepRemarks(
  entries: readonly BuyCartEntry[],
  former: readonly BuyCartEntry[],
  handOver: HandOver,
): BuyCartEntry[] {
  if (isFromCart(handOver)) return [...entries]
  const left = [...former]
  return entries.map((entry) => {
    const place = left.findIndex(({ pid }) => pid === entry.pid)
    if (place < 0) return entry
    const { remark, inlocationValue } = left.splice(place, 1)[0]!
    return {
      ...entry,
      ...(remark !== undefined && { remark }),
      ...(inlocationValue !== undefined && { inlocationValue }),
    }
  })
}

export function parseBuyCart(text: string | undefined): BuyCartEntry[] {
  const entries = parseRecord<BuyCartEntry[]>(text)
  return Array.isArray(entries) ? entries : []
}
