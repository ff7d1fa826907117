import {
  ConfirmSign,
  ConfirmStockIn,
  ConfirmStockOut,
  ScanSign,
  ScanStockIn,
  ScanStockOut,
  type DeliverPackage,
  type PackageConfirmReply,
} from '@/platform/DeliverOrder.ts'

/** What a scanned package goes through. */
export type ParcelStep = 'out' | 'enter' | 'signin'

/** "revoke" brings a package back at once; "permission" lets a supplier in first, and goes on as "enter". */
export type PackageScanMode = ParcelStep | 'revoke' | 'permission'

type DoneList = 'StockOutPackNoList' | 'StockInPackNoList' | 'SignPackNoList'

interface Step {
  word: string
  find: typeof ScanStockOut
  /** The packages of the order that have been through it. */
  done: DoneList & keyof DeliverPackage
  /** Those that haven't, and those that must have been through something else before. */
  remaining: keyof PackageConfirmReply & `No${DoneList}`
  blocking?: keyof PackageConfirmReply & `No${DoneList}`
}

export const steps: Record<ParcelStep, Step> = {
  out: {
    word: '出库',
    find: ScanStockOut,
    done: 'StockOutPackNoList',
    remaining: 'NoStockOutPackNoList',
    blocking: 'NoStockInPackNoList',
  },
  enter: {
    word: '入库',
    find: ScanStockIn,
    done: 'StockInPackNoList',
    remaining: 'NoStockInPackNoList',
  },
  signin: {
    word: '签收',
    find: ScanSign,
    done: 'SignPackNoList',
    remaining: 'NoSignPackNoList',
    blocking: 'NoStockOutPackNoList',
  },
}

type StockIn = Parameters<typeof ConfirmStockIn>[0]

/** Only what comes in goes into a warehouse. */
export function confirmPackage(step: ParcelStep, stockIn: StockIn): ReturnType<typeof ConfirmStockIn> {
  const { PackageId, StaffId } = stockIn
  if (step === 'enter') return ConfirmStockIn(stockIn)
  return (step === 'out' ? ConfirmStockOut : ConfirmSign)({ PackageId, StaffId })
}

export const modeOf = (text: string): PackageScanMode =>
  text in steps || text === 'revoke' || text === 'permission' ? (text as PackageScanMode) : 'out'

export const stepOf = (text: string): ParcelStep => (text in steps ? (text as ParcelStep) : 'out')

/** "02:05" */
export function clockText(seconds: number): string {
  const two = (number: number) => String(number).padStart(2, '0')
  return `${two(Math.floor(seconds / 60))}:${two(seconds % 60)}`
}
