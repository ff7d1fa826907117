import { webService } from './call.ts'
import type { CustomerTitle, PackageSetting } from './records.ts'

const { get } = webService('QorvSystemWebService')
const data = webService('QorvWebService')

/** The name and the fields are this project's choice. How the manufacturer calls some fields and prices; "" where it has no name of its own. */
export const GetCustomerTitle = get<{ mid: string }, CustomerTitle>('GetCustomerTitle', {
  anyone: true,
})

/** The custom features that a manufacturer has switched on. */
export interface NonStandardFlags {
  IsLifeHouse?: boolean
  IsWholeHouse?: boolean
  IsSupportPointInput?: boolean
  IsFixPricePackage?: boolean
  IsWHPackage?: boolean
  IsAllowDownLoadProductVideo?: boolean
  IsPromotionTools?: boolean
  IsOrderCertification?: boolean
  IsPerformanceRebate?: boolean
  IsCustomerAssignment?: boolean
  IsTarnelDeliver?: boolean
  IsCustomerMultipleStaff?: boolean
  IsMemberCard?: boolean
  IsKovo?: boolean
  IsCustomerPemba?: boolean
  IsEmptyAccount?: boolean
  IsCanSelectNoActiveProductSpec?: boolean
  IsNewCrm?: boolean
  /** The field is this project's choice. The decorated home is drawn edge to edge. */
  IsAllowHomeFullDisplay?: boolean
  /** The field is this project's choice. Shops show their logo, telephone and address. */
  IsShowShopInformation?: boolean
  IsDeliver?: boolean
}

export const GetNonStandardCheckPower = data.get<{ mid: string }, NonStandardFlags>(
  'GetNonStandardCheckPower',
  {
    reply: 'record',
    anyone: true,
  },
)

export const GetPackageSetting = data.get<{ mid: string }, PackageSetting>('GetPackageSetting', {
  reply: 'record',
  anyone: true,
})

/** `Result` tells whether the manufacturer keeps the older category page. */
export const IsUseOldCategoryListStyle = data.get<{ mid: string; affidataId: string; wxSmallAppId: string }>(
  'IsUseOldCategoryListStyle',
  { anyone: true },
)
