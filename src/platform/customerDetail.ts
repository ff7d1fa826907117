import type { AddressData } from './address.ts'
import { webService } from './call.ts'

const { get, post } = webService('QorvwebCustomrOrderService')

/** The state of the customer's account-opening data: 0 passed, 1 to be completed, 2 in review, 9 rejected. */
export type AuditStateCode = 0 | 1 | 2 | 9

/** A customer as its seller keeps it. */
export interface CustomerDetail {
  CustomerName?: string
  SubName?: string
  LinkmanName?: string
  LinkmanPhone?: string
  Phone1?: string
  Phone2?: string
  Age?: string
  /** True: female. */
  Sex?: boolean
  Qq?: string
  Email?: string
  CompanyPhone?: string
  Fax?: string
  Remark?: string
  /** What the contact is in their company. */
  Position?: string
  CustomeCode?: string
  BirthDayStr?: string
  /** The login. */
  Account?: string
  /** 3: signed up, and not made formal yet. */
  AccountType?: number
  IsBan?: boolean
  /** Supplies customers of its own. */
  IsMultiLevel?: boolean
  /** The owner: the manufacturer or dealer. */
  ParentId?: string
  /** The top manufacturer. */
  ManufacturersId?: string
  HeadImgUrl?: string

  /** The region's codes; "0" is none. */
  Province?: string
  City?: string
  Area?: string
  ProvinceValue?: string
  CityValue?: string
  AreaValue?: string
  Address?: string
  Longitude?: number | string
  Latitude?: number | string
  /** The seller's sales area. */
  GAttributionAreaValue?: string
  AttributionAreaIdStr?: string
  CustomerLevel?: string
  LevelIdStr?: string
  LableList?: { Lable: string; LableIdStr: string }[]

  /** The salesman; of several the usual one. */
  StaffId?: string
  StaffName?: string
  MulStaffIdList?: string[]
  MulStaffNameList?: string[]
  /** Has only one salesman. */
  IsExclusive?: boolean
  /** Who usually delivers to them. */
  StaffDeliveryId?: string
  StaffDeliveryName?: string
  StaffCommissionerId?: string
  StaffCommissionerName?: string

  /** The contract's period. A date of the year 1753 is none. */
  SignedBeginTime?: string
  SignedEndTime?: string
  MemberCardName?: string
  MemberCardBeginDateStr?: string
  MemberCardEndDateStr?: string
  BankAccountName?: string
  BankName?: string
  BankAccount?: string
  InvoiceTitle?: string
  TaxpayerCode?: string
  /** The id of the way they usually settle. */
  PayMethod?: string | number
  /** Element 0 is the default address. */
  ReceiveDefaultAddressData?: AddressData[]

  CustomerVisitState?: string
  UnFinishVisitPlanNum?: number
  CreateTimeStr?: string
  ThisMonthGMV?: number | string
  AllGMV?: number | string
  SKUProCount?: number
  LastOrderDayStr?: string
  LastVisitDayStr?: string
  MainBusiness?: string
  IsCooperation?: boolean

  BusinessLicense?: string
  PropertyIdStr?: string
  PropertyName?: string
  ShopTypeIdStr?: string
  ShopTypeName?: string
  MainProductIdStr?: string
  MainProductName?: string
  AuditState?: AuditStateCode
  /** Why the data were rejected. */
  AuditReasonList?: string[]
}

/** A customer as staff enter or change it. What is left out stays as it is. */
export interface CustomerSave {
  dbkey: string
  /** "" for a new one. */
  customerId: string
  /** The id under which a new customer's photos and first visit were already sent. */
  imgCusId?: string
  /** The top manufacturer. */
  ManufacturersId: string | undefined
  /** The owner: a manufacturer or dealer. */
  parentId: string | undefined
  cusotmerName: string
  customerCode: string
  /** The region's codes. */
  privce: string
  city: string
  areaValue: string
  address: string
  /** What the contact is in their company. */
  position: string
  attributionAreaId?: string
  companyPhone: string
  email: string
  fax: string
  remark: string
  levelId: string
  /** The salesman; of several the usual one. */
  staffId: string
  staffCommissionerId?: string
  /** "YYYY-MM-DD" */
  signStarDate: string
  signendDate: string
  linkManName: string
  linkManPhone: string
  QQ: string
  Account: string
  /** Of a new customer; "" leaves it as it is. */
  pwd: string
  IsMult: false
  bankAccountName: string
  bankName: string
  bankAccount: string
  inviceTitle: string
  taxpayerCode: string
  sysUserId: string | undefined
  StaffDeliveryId?: string
  isCoo: boolean
  mainBusiness?: string
  /** Ids, joined by commas. */
  LableIds: string
  IsExclusive: boolean
  /** Ids, joined by commas. */
  mulStaffIds: string
  /** "YYYY-MM-DD" */
  BirthDay?: string
  Phone1: string
  Phone2: string
  /** True: female. */
  Sex: boolean
  Age: string
  Longitude: number | string
  Latitude: number | string
  /** The names by which the platform finds the region, joined by commas. */
  Location: string
  SubName?: string
  BusinessLicense?: string
  PropertyId?: string
  ShopTypeId?: string
  MainProductId?: string
  /** The ids of all photos of the shop, joined by commas. The platform drops those that aren't named. */
  ImgList?: string
}

/** What a customer tells of itself, for its seller to review. */
export interface CustomerAuditInfo {
  customerId: string
  /** The top manufacturer. */
  manufacturersId: string | undefined
  CustomerName: string
  SubName: string
  LinkmanName: string
  LinkmanPhone: string
  Phone1: string
  /** True: female. */
  Sex: boolean
  Age: string
  BusinessLicense: string
  PropertyId: string
  MainProductId: string
  ShopTypeId: string
  /** The region's codes. */
  privce: string
  city: string
  areaValue: string
  address: string
  Longitude: number | string
  Latitude: number | string
  /** The ids of all photos of the shop, joined by commas. The platform drops those that aren't named. */
  ImgList: string
  /** The names by which the platform finds the region. */
  Location: string
}

/** The seller's review of what a customer has told of itself. */
export interface CustomerAuditDecision {
  customerId: string
  /** The top manufacturer. */
  manufacturersId: string | undefined
  sysUserId: string | undefined
  /** 1 passed, 0 rejected. */
  flag: 0 | 1
  /** Ids, joined by commas. */
  auditReasonIds: string
  /** Another reason, as free text. */
  otherReason: string
}

/** An entry of the seller's lists by which customers are told apart. */
export interface CustomerChoice {
  IdStr: string
  Name?: string
}

/** Photos of one kind that the seller wants to see of a customer's shop. */
export interface ShopPhotoGroup {
  IdStr: string
  Name: string
  Note?: string
  /** 0: they may be missing. */
  MinQty: number
  /** 0: any number. */
  MaxQty: number
  ImgList?: ShopPhoto[]
}

export interface ShopPhoto {
  Id: string
  ImgUrl: string
}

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
  /** The owner: a manufacturer or dealer. */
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

/** The kinds of shop photos that the seller asks for, with those already uploaded. */
export const GetCustomerImageSetting = get<SellerLists & { customerId: string }, ShopPhotoGroup[]>(
  'GetCustomerImageSetting',
)

export const SaveCustomerAuditInfo = get<{ paramJson: CustomerAuditInfo }>('SaveCustomerAuditInfo')
