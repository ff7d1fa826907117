import { ajax } from './call.ts'

const { get, post } = ajax('DeliverShop')

export const GetShopCustomerService = get<
  { shopAffiDataId: string; mid: string },
  { QRcodeImgList?: string[] }
>('GetShopCustomerService')

export const GetCompanyQRCode = post<Record<string, never>, { CSQRCodeList?: string[] }>('GetCompanyQRCode')
