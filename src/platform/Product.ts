import { ajax } from './call.ts'

const { get } = ajax('Product')

/** What a first-level category shows beside its goods. */
export interface CategoryOtherInfo {
  /** The link of its poster, as floors have them. */
  Type: number
  ItemIdStr?: string
  Value1?: string
  BrandList?: { IdStr: string; BrandImgUrl?: string; Name: string }[]
}

export const GetCategoryOtherInfo = get<{ id: string }, CategoryOtherInfo>('GetCategoryOtherInfo')
