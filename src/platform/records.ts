export const AccountType = { manufacturer: 1, customer: 2, staff: 3, dealer: 4, supplier: 5 } as const

export type AccountTypeCode = (typeof AccountType)[keyof typeof AccountType]

/** "Client" the ordering side, "Suplier" the supply side, "" not chosen. */
export type LoginEntryCode = 'Client' | 'Suplier' | ''

export type StockDisplay = 'StockDisplay_None' | 'StockDisplay_HaveOrNo' | 'StockDisplay_Display'

/** The logged-in account. */
export interface AccountInfo {
  Id: string
  /** The owner: the manufacturer or dealer that the account belongs to. */
  ParentId: string
  /** The top manufacturer. */
  ManufacturersId: string
  Type: AccountTypeCode
  Account: string
  Name?: string
  Phone?: string
  Email?: string
  CustomerName?: string
  DBName?: string
  IsMultiLevel?: boolean
  IsOrdinaryStaff?: boolean
  /** Multi-shop edition. */
  IsDeliver?: boolean
  ClearSpecText?: string
  IsOrderCount?: boolean
  IsPresellOrder?: boolean
  StockDisplay?: StockDisplay
  IsLoadingFeePower?: boolean
  IsOpenMultiDepositCategory?: boolean
  IsUseProductListStyleGrid?: boolean
  IsShowAgreement?: boolean
  IsShowReconciliation?: boolean
  IsQuenbyKefu?: boolean
  isDownloadProductImg?: boolean
  isShowCompetingGoods?: boolean
  isShowVisitRecords?: boolean
  isShowStaffCheck?: boolean
}

/** The customer behind the account. */
export interface CustomerInfo {
  Id: string
  Account?: string
  AccountType?: number
  CustomerName?: string
  IsMember?: boolean
  IsOpenSearch?: boolean
  isImageSearch?: boolean
  /** 2 is a distributor. */
  DicCustomerUser?: number
  DisUserType?: number
  /** 2 when the distributor is disabled. */
  DisUseState?: number
  CompanyLogoImgWebUrl?: string
  CompanyId?: string
  LinkmanPhone?: string
}

export interface PackageSetting {
  FixPricePackage: string
  WholeHouse: string
  IsShowPackageStyleList: boolean
}

/** The member state of the customer who is being ordered for. */
export interface CustomerIsMember {
  isMember: boolean
  memberCardName: string
}

export interface WeChatConfig {
  OriginalId?: string
  AppId?: string
}

/** A manufacturer's own names for what product pages show. */
export interface CustomerTitle {
  BrandName?: string
  LabelName?: string
  MemberPriceName?: string
  MemberPriceNameNew?: string
}
