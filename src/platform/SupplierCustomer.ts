import { ajax } from './call.ts'

const { post } = ajax('SupplierCustomer')

/** A customer who has had to do with a supplier's goods. */
export interface SupplierCustomerItem {
  Id: string
  /** Whether there is a picture; its address is `HeadImgUrl`. */
  HeadImg?: string
  HeadImgUrl?: string
  WeChatNickName?: string
  CustomerName: string
  LinkmanPhone?: string
}

interface Period {
  startTime: string
  endTime: string
  PageIndex: number
  PageCount: 10
}

export const GetSupplierCustomerList = post<
  Period & { Search: string; AttributionAreaIds: string },
  { RecordCount?: number; Items?: SupplierCustomerItem[] }
>('GetSupplierCustomerList')

/** What a customer did with a product. */
export interface CustomerBehaviourRecord {
  ImgWebUrl?: string
  ModelNum?: string
  Name: string
  SpecsName?: string
  CategoryName?: string
  strFeedback?: string
  CreateTime?: string
}

export interface SupplierCustomerInfo {
  /** The picture's path, without the address of the web site. */
  HeadImg?: string
  WeChatNickName?: string
  CreateTimeStr?: string
  CustomerName?: string
  GAttributionAreaValue?: string
  LinkmanName?: string
  LinkmanPhone?: string
}

export const GetSupplierCustomerInfo = post<
  { CustomerId: string },
  { customInfo: SupplierCustomerInfo; products?: CustomerBehaviourRecord[] }
>('GetSupplierCustomerInfo')

/** 0 everything, 1 viewed, 2 put into the cart, 3 favourite, 4 ordered, 7 asked about. */
export type BehaviourKind = 0 | 1 | 2 | 3 | 4 | 7

export const GetSupplierCustomerRecordList = post<
  Period & { CustomerId: string; strState: BehaviourKind },
  { products?: CustomerBehaviourRecord[]; RecordCount?: number }
>('GetSupplierCustomerRecordList')
