import type { AddressForm, EditedAddressData, ReceiveAddressData } from './address.ts'
import { unlessNo, webService } from './call.ts'
import type { DeliveryMethod, OrderSubmission, RetriedOrder, RetriedOrderUpdate } from './cart.ts'
import type {
  AuditStateCode,
  CustomerAuditDecision,
  CustomerAuditInfo,
  CustomerChoice,
  CustomerDetail,
  CustomerSave,
  ShopPhotoGroup,
} from './customerDetail.ts'
import type {
  DeliverLogisticsEntry,
  OutboundRecord,
  PendingOutboundLine,
  Receipt,
  StockRoom,
  StockState,
} from './delivery.ts'
import type { OrderDetail, OrderListQuery, OrderSummary, OrderUpdateRequest } from './order.ts'
import type {
  AccountStatement,
  CustomerBankAccount,
  CustomerDeposit,
  PaymentRecord,
  ReceivingAccount,
} from './payment.ts'
import type { CustomerIsMember, CustomerProfile } from './records.ts'
import type {
  OrderDecision,
  OrderReceipt,
  StaffOrderDetail,
  StaffOrderQuery,
  StaffOrderSummary,
  StaffOrderUpdate,
} from './staffOrder.ts'

const { get, post } = webService('QorvwebCustomrOrderService')

export const GetMemberInfo = post<{ mId: string; customerId: string }, CustomerIsMember>('GetMemberInfo')

export const GetOrderSetting = get<
  { mId: string; cId: string },
  {
    IsOrderProject?: boolean
    /** "True": promotions can be worked out anew for an order that was changed. It stands here by this project's choice. */
    IsAllowOrderUpdateProm?: string
  }
>('GetOrderSetting')

/** A fresh id for an order or a payment. */
export const GetOrderId = get<Record<string, never>>('GetOrderId', { reply: 'text', done: /^[\w-]+$/ })

/** On success `Message` holds the order's number, id, amount to pay and a sale flag, joined by commas. */
export const AddOrderByJson = post<{ paramJson: OrderSubmission }>('AddOrderByJson')

export const GetOrderListByJson = get<{ paramJson: OrderListQuery }, OrderSummary[]>('GetOrderListByJson', {
  reply: 'record',
})

/** Element 0 is the order. */
export const GetOrderOneData = get<{ customerId: string; orderId: string; dbkey: string }, OrderDetail[]>(
  'GetOrderOneData',
  { reply: 'record' },
)

/** The name is this project's choice. The orders of a seller's customers. */
export const GetSuOrderListByJson = get<{ paramJson: StaffOrderQuery }, StaffOrderSummary[]>(
  'GetSuOrderListByJson',
  { reply: 'record' },
)

/** The name is this project's choice. Element 0 is the order as its seller sees it. */
export const GetSuOrderOneData = get<
  { orderId: string; dbkey: string; sysUserId: string | undefined },
  StaffOrderDetail[]
>('GetSuOrderOneData', { reply: 'record' })

/**
 * Saves an order that its seller has changed. `State` 1: money paid too much may go to the deposit. `ReturnObj` true: goods
 * of its promotions changed.
 */
export const UpdateSuOrderByJson = post<{ paramJson: StaffOrderUpdate }, boolean>('UpdateSuOrderByJson')

/**
 * What a decision about an order means for money that was paid: 2 a review, 7 cancelling or voiding it. `Result` true:
 * `State` payments aren't confirmed yet.
 */
export const IsUnloadingCharge = get<
  { dbkey: string; orderId: string; operation: 2 | 7; manufacturersId: string | undefined },
  number | string,
  boolean,
  string[]
>('IsUnloadingCharge')

/** The name is this project's choice. Approves an order; `checkState` is the state that was reviewed. */
export const OrderCheck = get<OrderDecision & { checkState: number; isDecline: boolean }>('OrderCheck')

/** Takes a review back. */
export const OrderCheckCancel = get<Omit<OrderDecision, 'isDeposit'> & { checkState: number }>(
  'OrderCheckCancel',
)

/** The name is this project's choice. Cancels an order, or voids a completed one. */
export const CancelSuOrder = get<OrderDecision>('CancelSuOrder')

/** The name is this project's choice. Removes a void order from the lists. */
export const DeleteSuOrder = get<Omit<OrderDecision, 'isDeposit'>>('DeleteSuOrder')

/**
 * The name is this project's choice. An order whose goods were changed, as its promotions are now. `selectJsonData` are
 * the chosen gifts; without them the order keeps its own.
 */
export const GetRetriedOrder = get<
  { dbkey: string; orderId: string; sysUserId: string | undefined; selectJsonData: string },
  RetriedOrder
>('GetRetriedOrder', { reply: 'record' })

/** The name is this project's choice. Saves an order with its promotions as they are now. */
export const SaveRetriedOrder = post<{ paramJson: RetriedOrderUpdate }>('SaveRetriedOrder')

/** The name is this project's choice. After an approved change: confirms open payments and moves what was paid too much. */
export const UpdateProceedJson = get<OrderDecision>('UpdateProceedJson')

export const GetPayMethodList = get<
  { mid: string | undefined; affiDataid: string | undefined },
  { PayMethodList: { Id: string; Name: string }[] }
>('GetPayMethodList', { reply: 'record' })

/** `ReturnObj2` is the id of the usual one. */
export const GetOrderExportTemplate = get<
  { mid: string | undefined; affidataId: string | undefined; orderId: string },
  { IdStr: string; TemplateName: string }[],
  string
>('GetOrderExportTemplate')

/** The name is this project's choice. What was paid for an order, the newest first. */
export const GetOrderProceedsList = get<
  { orderId: string; dbkey: string; sysUserId: string | undefined },
  OrderReceipt[]
>('GetOrderProceedsList', { reply: 'record' })

interface ReceiptDecision {
  dbkey: string
  /** The payment. */
  proceedsId: string
  sysUserId: string | undefined
  userType: number | undefined
  remark: string
}

/** Cancels a payment that nobody has confirmed. */
export const CancelLogNew = get<ReceiptDecision>('CancelLogNew')

/** Voids a payment that was received; with `isDeposit` its money goes to the deposit. */
export const CancelFuncNew = get<ReceiptDecision & { isDeposit: boolean }>('CancelFuncNew')

/** The lines of an order, with how much of each has left the warehouse. */
export const GetOutputDataList = get<
  {
    orderId: string
    dbkey: string
    /** "" for all warehouses. */
    stockRoomId: string
    stockState: StockState
  },
  PendingOutboundLine[]
>('GetOutputDataList', { reply: 'record' })

/** The name and the fields are this project's choice. The warehouses that a seller sends from. */
export const GetStockRoomList = get<{ dbkey: string; ManufacturersId: string | undefined }, StockRoom[]>(
  'GetStockRoomList',
  { reply: 'record' },
)

/** The deliveries of an order. The random number keeps a stored reply from being used again. */
export const GetLogisticsDataList = get<
  { orderId: string; dbkey: string; randomNum: number },
  OutboundRecord[]
>('GetLogisticsDataList', { reply: 'record' })

/** Confirms that a delivery has arrived. */
export const UpdateLogOuptStateJson = post<{
  paramJson: {
    dbkey: string
    LogId: string
    userType: number | undefined
    userId: string | undefined
    WxConfirmType: 0
  }
}>('UpdateLogOuptStateJson', { reply: 'text', done: /^true$/ })

/** Keeps who received a delivery. `DelImgIds` are photos to delete, joined by commas. */
export const UpdateLogReceiveJson = post<{
  paramJson: Omit<Receipt, 'ReceiveImgList'> & { dbkey: string; LogId: string; DelImgIds: string }
}>('UpdateLogReceiveJson')

/** What the selling shops have recorded of an order's shipments. */
export const GetDeliverLogisticsList = get<
  { mId: string | undefined; orderId: string },
  DeliverLogisticsEntry[]
>('GetDeliverLogisticsList')

/** What an order costs the categories of its customer's deposit; no list where deposits have none. */
export const GetOrder = get<{ orderId: string; dbkey: string }, { CustomerDepositList?: CustomerDeposit[] }>(
  'GetOrder',
  { reply: 'record' },
)

/** Whether an order may be paid now. Its fields are this project's choice; what doesn't say no means yes. */
export const checkOrderRepeat = get<{ orderId: string; dbkey: string }>('checkOrderRepeat', {
  reply: 'text',
  done: unlessNo,
})

/** Where the customer's transfers go. */
export const GetBankAccountDataList = get<{ customerId: string; dbkey: string }, ReceivingAccount[]>(
  'GetBankAccountDataList',
  { reply: 'record' },
)

/** The bank accounts of an owner, for its staff. */
export const GetBankAccountSuDataList = get<
  { dbkey: string; ManufacturersId: string | undefined },
  ReceivingAccount[]
>('GetBankAccountSuDataList', { reply: 'record' })

/** The name is this project's choice. */
export const GetCustomerBankAccount = get<{ customerId: string; dbkey: string }, CustomerBankAccount>(
  'GetCustomerBankAccount',
  { reply: 'record' },
)

/** The name is this project's choice. */
export const SaveCustomerBankAccount = post<CustomerBankAccount & { customerId: string; dbkey: string }>(
  'SaveCustomerBankAccount',
)

/** The name is this project's choice. `month` is "YYYY-MM". */
export const GetAccountStatement = get<
  { customerId: string; dbkey: string; month: string },
  AccountStatement
>('GetAccountStatement', { reply: 'record' })

/** `firstThreshold` is what a first top-up has to come to, in yuan; 0 is any amount. */
export const CheckDepositRecharge = get<
  { manufacturersId: string | undefined; customerId: string; depositCategoryId: string; money: number },
  { firstThreshold: number }
>('CheckDepositRecharge')

export const GetAddressList = get<{ customerId: string; dbkey: string }, ReceiveAddressData[]>(
  'GetAddressList',
  {
    reply: 'record',
  },
)

/** Element 0 is the address. */
export const Getaddress = get<{ addssId: string; dbkey: string }, EditedAddressData[]>('Getaddress', {
  reply: 'record',
})

export const DeleteReceAddress = post<{ addssId: string; dbkey: string }>('DeleteReceAddress', {
  reply: 'text',
  done: unlessNo,
})

/** The name is this project's choice. Keeps a new address (`addssId` "") or a changed one. */
export const SaveReceAddress = post<AddressForm & { addssId: string; customerId: string; dbkey: string }>(
  'SaveReceAddress',
)

/** The name is this project's choice. */
export const SetDefaultReceAddress = post<{ addssId: string; customerId: string; dbkey: string }>(
  'SetDefaultReceAddress',
)

/** The customer's own record. */
export const GetCustomer = get<{ customerId: string; dbkey: string }, CustomerProfile>('GetCustomer', {
  reply: 'record',
})

/** The name is this project's choice. Sends a code to a phone number that a customer wants to bind. */
export const SendBindPhoneCode = post<{ mid: string | undefined; customerId: string; phone: string }>(
  'SendBindPhoneCode',
)

/** The name is this project's choice. Makes the number the customer's `LinkmanPhone`. */
export const BindCustomerPhone = post<{
  mid: string | undefined
  customerId: string
  phone: string
  phoneCode: string
}>('BindCustomerPhone')

/** The customer's own data. `flag` says which of it changes; the rest is sent empty, and stays as it is. */
export interface CustomerChange {
  customerId: string
  dbkey: string
  /**
   * 3 the birthday alone. The others are this project's choice: 1 name, phone number, QQ, e-mail and position, 2 the shop's
   * address, phone, fax and remark.
   */
  flag: 1 | 2 | 3
  LinkmanName: string
  linkphone: string
  QQ: string
  Email: string
  Position: string
  /** "YYYY-MM-DD" */
  BirthDay: string
  address: string
  fax: string
  CompanyPhone: string
  remark: string
  bank: ''
  bankAccount: ''
  BankAccountName: ''
  InvcoidTitle: ''
  TaxNumber: ''
}

export const UpdateCustomerJson = post<{ paramJson: CustomerChange }>('UpdateCustomerJson', {
  reply: 'text',
  done: /^True$/,
})

/** A customer who registers with a phone number. */
export interface Registration {
  /** The account that recommended the mall; "" without one. */
  recommandId: string
  mid: string
  affidataId: string
  phone: string
  /** The code that proves the number. */
  phoneCode: string
  password: string
  account: string
  linkName: string
  customerName: string
  /** The salesman whose link the customer came by; "" without one. */
  staffId: string
  /** 1 app, 2 mini program, 3 member mall, 4 open mall. */
  source: 1 | 2 | 3 | 4
}

export const SMSRegisterByJson = post<{ paramJson: Registration }>('SMSRegisterByJson', { anyone: true })

export const GetDeliveryMethodList = get<
  { mid: string | undefined; affiDataid: string | undefined },
  DeliveryMethod
>('GetDeliveryMethodList', { reply: 'record' })

export const GetCustomerInfoSimple = get<
  { mid: string | undefined; customerId: string },
  { AuditState: AuditStateCode }
>('GetCustomerInfoSimple')

/** `sysUserId` is who asks; "" for the customer itself. */
export const GetCustomerByJson = get<
  { paramJson: { customerId: string; dbkey: string; sysUserId: string } },
  CustomerDetail
>('GetCustomerByJson', { reply: 'record' })

/** Enters a customer, or changes one. `ReturnObj` is its id. */
export const SaveCustomerJson = post<{ paramJson: CustomerSave }, string>('SaveCustomerJson')

interface SellerLists {
  /** The top manufacturer. */
  mId: string | undefined
  /** The owner. */
  affidataId: string | undefined
}

/** Why customers of this kind of shop may be rejected. */
export const GetCustomerAuditReasonList = get<SellerLists & { shopTypeId: string }, CustomerChoice[]>(
  'GetCustomerAuditReasonList',
)

/** Passes or rejects what a customer has told of itself. */
export const AuditCustomerAuditInfo = get<{ paramJson: CustomerAuditDecision }>('AuditCustomerAuditInfo')

export const GetCustomerPropertyList = get<SellerLists, CustomerChoice[]>('GetCustomerPropertyList')

export const GetCustomerShopTypeList = get<SellerLists, CustomerChoice[]>('GetCustomerShopTypeList')

export const GetCustomerMainProductList = get<SellerLists, CustomerChoice[]>('GetCustomerMainProductList')

/** With the photos that the platform has. */
export const GetCustomerImageSetting = get<SellerLists & { customerId: string }, ShopPhotoGroup[]>(
  'GetCustomerImageSetting',
)

export const SaveCustomerAuditInfo = get<{ paramJson: CustomerAuditInfo }>('SaveCustomerAuditInfo')

/** Saves a changed order. */
export const UpdateOrderByJson = get<{ paramJson: OrderUpdateRequest }>('UpdateOrderByJson', {
  reply: 'text',
  done: /^true$/,
})

/** The name is this project's choice. */
export const CancelOrder = post<{ orderId: string; customerId: string; dbkey: string }>('CancelOrder')

/** The name is this project's choice. What was done to an order, newest first. */
export const GetOrderLogList = get<
  { orderId: string; dbkey: string },
  { IdStr: string; Title: string; Content: string; UserName: string; CreateTime: string }[]
>('GetOrderLogList', { reply: 'record' })

/** Element 0 is the record of a payment. */
export const GetProcessDetail = get<{ ProceedsDataId: string; dbkey: string }, PaymentRecord[]>(
  'GetProcessDetail',
  { reply: 'record' },
)

/** Somebody in a team of distributors, or who has asked to join it. */
export interface DistriMember {
  IdStr: string
  WXName: string
  ImgWebUrl?: string
  Name: string
  PhoneNumber: string
  Remark?: string
  /** 0 for an application of the last three days, 1 for an older one. */
  IsThreeDayBefore?: 0 | 1
  IsRecruitedByOther?: boolean
  /** The field is this project's choice. */
  JoinTimeStr?: string
  /** The field is this project's choice. What the member has sold. */
  OrderAmount?: number
}

/** `State` is the number of all rows. The values of `orderBy` are this project's choice. */
export const GetDistriMemberList = get<
  {
    mid: string | undefined
    affiDataId: string | undefined
    /** The account that has invited them. */
    InviterId: string | undefined
    pageSize: number
    pageIndex: number
    orderBy: '' | 'joinTimeAsc' | 'joinTimeDesc' | 'orderAmountAsc' | 'orderAmountDesc'
    searchContent: string
    /** Applications that await an answer, in place of members. */
    isVerData: boolean
  },
  DistriMember[]
>('GetDistriMemberList')

/** The fields are this project's choice. */
export interface DistriMemberInfo extends DistriMember {
  /** 0 awaits an answer, 1 a member, 2 refused. */
  State: 0 | 1 | 2
  IDCard?: string
  BirthDay?: string
  WeChat?: string
  QQ?: string
  Email?: string
  /** The commission that the member has brought its inviter. */
  Commission?: number
  /** What follows is for the seller's people. */
  DistributionLevelName?: string
  CommissionLevelName?: string
  InviterName?: string
  StaffName?: string
  /** Sells no more for the time being. */
  IsBan?: boolean
  InviteCount?: number
  CustomerCount?: number
  /** What the member earns itself, and how much of that stands where. */
  EarnedAmount?: number
  SettledAmount?: number
  WaitSureAmount?: number
  WaitSettlementAmount?: number
}

/** The name and `customerId` are this project's choice. Without an id: what this customer has applied for, if anything. */
export const GetDistriMemberInfo = get<
  { mid: string | undefined; memberId: string; customerId?: string },
  DistriMemberInfo
>('GetDistriMemberInfo')

/** What somebody tells of themselves who wants to sell by sharing. */
export interface DistriApplication {
  mid: string | undefined
  affiDataId: string | undefined
  /** Made before: what comes under it once more takes the former's place, as long as nobody has agreed to that. */
  memberId: string
  /** The distributor who recruits; "" when the account of `InviterId` does. */
  disMemberId: string
  InviterId: string
  /** "" for who has no account yet. */
  customerId: string
  PhoneNumber: string
  /** The code that proves the number. */
  PhoneCode: string
  Name: string
  IDCard: string
  /** The login that is wanted; "" for none, and for who has one. */
  Account: string
  Password: string
  BirthDay: string
  WeChat: string
  Email: string
  QQ: string
  Remark: string
}

/**
 * The name and the fields are this project's choice. Applies to become a distributor. A refusal says by its `State` that the
 * phone number has applied already: 0 awaits an answer, 1 is a member.
 */
export const AddDistriMember = post<{ paramJson: DistriApplication }>('AddDistriMember')

/** A firm that wants to sell the seller's goods. */
export interface JoinApplication {
  mid: string | undefined
  affiDataId: string | undefined
  /** Made before: what comes under it once more takes the former's place. */
  applyId: string
  phone: string
  phoneCode: string
  companyName: string
  linkName: string
  address: string
  reason: string
  /** The ids of its pictures, joined by commas. */
  ImgList: string
  /** The salesman whose link it was; "" without one. */
  staffId: string
}

/** The name and the fields are this project's choice. */
export const AddJoinApply = post<{ paramJson: JoinApplication }>('AddJoinApply')

interface DistriDecision {
  mid: string | undefined
  memberId: string
  /** Who decides: only the account that has recruited them may. */
  sysUserId: string | undefined
}

/** The name is this project's choice. Whether a distributor may go on selling. */
export const UpdateDistriMemberBan = post<DistriDecision & { isBan: boolean }>('UpdateDistriMemberBan')

/** The name is this project's choice. Answers an application: 1 agrees, 2 refuses. */
export const VerifyDistriMember = post<DistriDecision & { state: 1 | 2 }>('VerifyDistriMember')

/** What leaves the warehouse for an order at one time. */
export interface OutboundNote {
  IdStr: string
  OrderIdStr: string
  OutputNo: string
  OutputTimeStr: string
  Product_logistics_midList: OutboundNoteLine[]
}

export interface OutboundNoteLine {
  ProductIdStr: string
  /** Under whom the product's pictures lie. */
  ProductCustomerId: string
  PImgName: string
  ModelNum: string
  PName: string
  SpeValue?: string
  IsGift: boolean
  OutputCount: number
  /** Of one, in cubic metres. */
  ProductVolume: number
}

export const GetLogisticsData = get<
  { dbkey: string; outputQRCode: string; sysUserId: string | undefined },
  OutboundNote
>('GetLogisticsData')

/** Whether a note may be shipped now. */
export const CheckLogisticsDataState = get<{ dbkey: string; logisticsId: string }>('CheckLogisticsDataState')

/** Whom an order's goods go to. */
export interface OrderCodeAddress {
  Name?: string
  Consignee?: string
  Phone?: string
  ProvinceName?: string
  CityName?: string
  AreaName?: string
  Address?: string
}

export const GetAddressByQrCode = get<
  { OrderQRCode: string; dbkey: string; sysUserId: string | undefined },
  OrderCodeAddress
>('GetAddressByQrCode')

/** The code of an order by its number. */
export const GetAddressOrderQrCode = get<{ mId: string | undefined; orderNo: string }, string>(
  'GetAddressOrderQrCode',
)

/** Keeps a sales area: a new one (`areaId` "") or its changed name. */
export const SaveAttributionArea = post<{
  dbkey: string
  ManufacturersId: string | undefined
  areaId: string
  /** "" for an area of the top level. */
  ParentId: string
  AreaName: string
  LevelNum: number
  sysUserId: string | undefined
}>('SaveAttributionArea')

/** The name is this project's choice. */
export const DeleteAttributionArea = post<{
  dbkey: string
  ManufacturersId: string | undefined
  areaId: string
  sysUserId: string | undefined
}>('DeleteAttributionArea')

export interface LogisticsCompany {
  IdStr: string
  Name: string
  /** Under which of the capital letters it is listed. */
  Letter: string
  IsDefault?: boolean
}

/** The logistics companies of the owner. */
export const GetLogisticsCompany = get<
  { dbkey: string; ManufacturersId: string | undefined },
  LogisticsCompany[]
>('GetLogisticsCompany', { reply: 'record' })

/** Keeps an entry of an order's logistics; a new one has an id already. */
export const SaveDeliverLogistic = get<{
  mId: string | undefined
  orderId: string
  logisticsId: string
  ShipmentsTime: string
  ComPanyId: string
  LogisticsNo: string
  Remark: string
  userAccount: string
}>('SaveDeliverLogistic')

/** The name and the fields are this project's choice. Sends out what has left the warehouse. */
export const ShipLogisticsData = post<{
  paramJson: {
    dbkey: string
    logisticsId: string
    orderId: string
    deliveryType: number
    ShipmentsTime: string
    ComPanyId: string
    LogisticsNo: string
    Remark: string
    sysUserId: string | undefined
  }
}>('ShipLogisticsData')

/**
 * The name and the fields are this project's choice. Takes goods of an order out of a warehouse. The id is made before:
 * under one that the platform knows nothing leaves again.
 */
export const SaveOutputData = post<{
  paramJson: {
    dbkey: string
    logisticsId: string
    orderId: string
    sysUserId: string | undefined
    /** "" for the usual one. */
    stockRoomId: string
    lines: { DetailIdStr: string; ProductIdStr: string; UnitName: string; OutputCount: number }[]
  }
}>('SaveOutputData')
