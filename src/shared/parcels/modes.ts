import {
  ConfirmSign,
  ConfirmStockIn,
  ConfirmStockOut,
  ScanSign,
  ScanStockIn,
  ScanStockOut,
  type DeliverPackage,
  type PackageConfirmReply,
  type StockIn,
} from '@/platform/DeliverOrder.ts'

/** What a scanned package goes through. */
export type ParcelStep = 'out' | 'enter' | 'signin'

/** "revoke" brings a package back at once; "permission" lets a supplier in first, and goes on as "enter". */
export type PackageScanMode = ParcelStep | 'revoke' | 'permission'

type DoneList = 'StockOutPackNoList' | 'StockInPackNoList' | 'SignPackNoList'

/** A step with its calls; each side of the platform has its own. */
export interface Step {
  word: string
  find: typeof ScanStockOut
  confirm: (stockIn: StockIn) => ReturnType<typeof ConfirmStockIn>
  /** The package goes into a warehouse. */
  intoRoom?: true
  /** The list of the order's packages that are done with this step. */
  done: DoneList & keyof DeliverPackage
  /** The answer's list of packages that haven't been through this step. */
  remaining: keyof PackageConfirmReply & `No${DoneList}`
  /** The answer's list of packages that must go through an earlier step first. */
  blocking?: keyof PackageConfirmReply & `No${DoneList}`
}

export const steps: Record<ParcelStep, Step> = {
  out: {
    word: '出库',
    find: ScanStockOut,
    confirm: ({ PackageId, StaffId }) => ConfirmStockOut({ PackageId, StaffId }),
    done: 'StockOutPackNoList',
    remaining: 'NoStockOutPackNoList',
    blocking: 'NoStockInPackNoList',
  },
  enter: {
    word: '入库',
    find: ScanStockIn,
    confirm: ConfirmStockIn,
    intoRoom: true,
    done: 'StockInPackNoList',
    remaining: 'NoStockInPackNoList',
  },
  signin: {
    word: '签收',
    find: ScanSign,
    confirm: ({ PackageId, StaffId }) => ConfirmSign({ PackageId, StaffId }),
    done: 'SignPackNoList',
    remaining: 'NoSignPackNoList',
    blocking: 'NoStockOutPackNoList',
  },
}

export const modeOf = (text: string): PackageScanMode =>
  text in steps || text === 'revoke' || text === 'permission' ? (text as PackageScanMode) : 'out'

export const stepOf = (text: string): ParcelStep => (text in steps ? (text as ParcelStep) : 'out')
