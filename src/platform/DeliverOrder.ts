import { ajax } from './call.ts'
import type { OrderStateCode } from './order.ts'

const { get, post } = ajax('DeliverOrder')

export interface PackageProduct {
  ImgWebUrl?: string
  ModelNum?: string
  Name: string
  SpecsName?: string
  UnitCount: number
  UnitName?: string
}

/** A package, and which packages of its order have been through each step. */
export interface DeliverPackage {
  PackageIdStr: string
  OrderNo: string
  PackageQty: number
  PackNo: number
  StockOutPackNoList?: number[]
  StockInPackNoList?: number[]
  SignPackNoList?: number[]
  AddressInfo?: string
  AttributionAreaName?: string
  ProductList?: PackageProduct[]
}

export interface Warehouse {
  Id: string
  RoomName: string
}

export interface PackageScanReply {
  /** 1 found; any other value comes with the reason. */
  ScanResultType: number
  Message?: string
  DeliverPackage?: DeliverPackage
  RoomList?: Warehouse[]
}

export const ScanStockOut = get<{ barcode: string }, PackageScanReply>('ScanStockOut')
export const ScanStockIn = get<{ barcode: string }, PackageScanReply>('ScanStockIn')
export const ScanSign = get<{ barcode: string }, PackageScanReply>('ScanSign')

/** Finds a package that a supplier has scanned; only its own. */
export const SupplierScanStockIn = get<{ barcode: string }, PackageScanReply>('SupplierScanStockIn')

/** A supplier scans the code of a warehouse, and may bring packages in for some minutes. */
export const ScanVoucherQrCode = get<
  { Code: string },
  {
    QrCodeId?: string
    OperationVoucherQrCodeId?: string
    VoucherQrCodeEffectiveTime: number
    Message?: string
  }
>('ScanVoucherQrCode')

/** Takes a package that has left back into the warehouse. */
export const RevokeStockOut = post<{ PackageId: string }>('RevokeStockOut')

export interface PackageConfirmReply {
  /** Whether the package was processed. */
  Result: boolean
  ResultMessage?: string
  PackNo: number
  NoStockOutPackNoList?: number[]
  NoStockInPackNoList?: number[]
  NoSignPackNoList?: number[]
}

interface Confirmation {
  PackageId: string
  StaffId: string
}

export const ConfirmStockOut = post<Confirmation, PackageConfirmReply>('ConfirmStockOut')
export const ConfirmSign = post<Confirmation, PackageConfirmReply>('ConfirmSign')
/** `QrCodeId` and `OperationVoucherQrCodeId` are the supplier's permit, from `ScanVoucherQrCode`; "" for staff. */
export interface StockIn extends Confirmation {
  RoomId: string
  QrCodeId: string
  OperationVoucherQrCodeId: string
}

export const ConfirmStockIn = post<StockIn, PackageConfirmReply>('ConfirmStockIn')
export const SupplierConfirmStockIn = post<StockIn, PackageConfirmReply>('SupplierConfirmStockIn')

/** 0 none, 1 ordered, then partly and wholly: 2 and 3 in stock, 4 and 5 out, 6 and 7 signed for. */
export type ParcelStateCode = 0 | 1 | 2 | 3 | 4 | 5 | 6 | 7

/** An order with the state of its packages. */
export interface Parcel {
  OrderIdStr: string
  OrderNo: string
  ShopName?: string
  DeliverLogisticState: ParcelStateCode
  PackageQty: number
  StockInPackNoList?: number[]
  StockOutPackNoList?: number[]
  SignPackNoList?: number[]
  IsShowStockIn?: boolean
  IsShowSignIn?: boolean
  OrderState: OrderStateCode
}

export const GetPackageList = post<
  {
    Search: string
    BeginDate: string
    EndDate: string
    /** State codes such as "2,4,", or "" for all. */
    State: string
    PageIndex: number
    PageCount: number
  },
  Parcel[]
>('GetPackageList')

/** 3 into stock, 5 out of it, 7 signed for. */
export type ParcelOperationType = 3 | 5 | 7

export const GetOrderPackageInfo = post<
  { OrderId: string; Type: ParcelOperationType },
  { PackList: { IdStr: string; OrderIndex: number }[]; RoomList?: Warehouse[] }
>('GetOrderPackageInfo')

export const UpdateOrderLogisticState = post<{
  OrderId: string
  Type: ParcelOperationType
  RoomId: string
  StaffId: string
  /** Joined by commas. */
  PackageIdList: string
}>('UpdateOrderLogisticState')

/** The QR code that suppliers scan before they bring packages into a warehouse. */
export interface VoucherQrCode {
  QrCodeUrl: string
  EndSeconds: number
  /** For how many minutes suppliers may bring packages in after the scan. */
  VoucherQrCodeEffectiveTime: number
}

export const GetVoucherQrCode = get<{ IsAdd: boolean }, VoucherQrCode>('GetVoucherQrCode')

export const GetOperationVoucherQrCodeLog = post<
  { BeginDate: string; PageIndex: number; PageCount: number },
  { SupplierName: string; ScanTime: string }[]
>('GetOperationVoucherQrCodeLog')

/** 1 awaits signing, 2 partly signed, 3 signed. */
export type MergeRoutingTab = 1 | 2 | 3

/** Several orders that one person delivers on one route. */
export interface MergeRouting {
  MergeRoutingId: string
  MergeRoutingNo: string
  AllOrderAmount: number
  CreateTimeStr: string
  /** 1 in stock, 2 partly out, 3 out, 4 partly delivered, 5 delivered. */
  PackageStatus: number
  PackageStatusName?: string
  StaffName?: string
  RoutingName?: string
  OrderCounts?: number
  PackageQty?: number
  OrderList?: MergeRoutingOrder[]
}

export interface MergeRoutingOrder {
  OrderIdStr: string
  OrderNo: string
  DeliverLogisticState: ParcelStateCode
  DeliverLogisticStateName?: string
  CustomerName?: string
  ManuName?: string
  OrderCount?: number
  NewSumPrice?: number
  OrderStateName?: string
  PaymentStateName?: string
}

export const GetOrderMergeRoutingList = post<
  {
    Search: string
    BeginDate: ''
    EndDate: ''
    State: MergeRoutingTab
    PageIndex: number
    PageCount: number
  },
  MergeRouting[]
>('GetOrderMergeRoutingList')

export const GetOrderMergeRoutingInfo = get<{ mergeRoutingId: string }, MergeRouting>(
  'GetOrderMergeRoutingInfo',
)

export const OrderMergeRoutingSign = post<{ OrderIds: string }>('OrderMergeRoutingSign')

/** How many packages a supplier still owes the warehouses. */
export const GetNoStockInPackNum = post<Record<string, never>, { NoStockInPackNum: number }>(
  'GetNoStockInPackNum',
)

/** A supplier's orders with their packages. */
export const GetSupplierPackageList = post<
  {
    Search: string
    BeginDate: ''
    EndDate: ''
    State: '0'
    PageIndex: 1
    PageCount: 20
  },
  (Parcel & { CustomerName?: string })[]
>('GetSupplierPackageList')

/** The packages that a supplier brought in after one scan of a warehouse's code. */
export interface StockInRecord {
  OperationVoucherQrCodeIdStr: string
  ScanTimeStr: string
  OrderNum: number
  /** Packages of new orders: how many there are, and how many of them have come in. */
  OrderAllPackageNum: number
  OrderPackageNum: number
  /** Packages that older orders still lacked, and that came in this time. */
  SupplementaryOrderPackage: number
}

export const GetSupplierStockInList2 = post<
  {
    Search: string
    BeginDate1: ''
    BeginDate2: ''
    EndDate1: ''
    EndDate2: ''
    State: 0
    OrderState: 0
    OrderBy: 'ScanTime DESC'
    PageIndex: number
    PageCount: 10
    /** 1 today, 2 this week, 3 this month, 0 between the two dates. */
    TimeType: 0 | 1 | 2 | 3
    OrderBeginDate: string
    OrderEndDate: string
  },
  StockInRecord[]
>('GetSupplierStockInList2')

export interface StockInOrder {
  OrderNo: string
  PackageQty: number
  BeginScanTime?: string
  StockInPackNoList?: { DeliverStockInTime: string; Remarks?: string }[]
  NoStockInPackNoList?: number[]
}

/** `Type`: 1 orders that still lack packages, 2 older orders whose missing packages were brought, 0 all. */
export const GetSupplierStockInInfo2 = get<
  { OperationVoucherQrCodeId: string; Type: 0 | 1 | 2 },
  StockInOrder[]
>('GetSupplierStockInInfo2')
