import { webService } from './call.ts'

const { get } = webService('QorvwebCustomrOrderService')
const data = webService('QorvWebService')

/** A manufacturer or dealer, as customers, shared links and posters show it. */
export interface CompanyInfo {
  Name?: string
  ProvinceValue?: string
  CityValue?: string
  AreaValue?: string
  Address?: string
  AppLogoImgUrl?: string
  AppLogoImg?: string
  APPQRCodeUrl?: string
  WXQRCodeUrl?: string
  /** The service hotline. The field's name is this project's choice, like those below. */
  Hotline?: string
  LinkmanName?: string
  LinkmanPhone?: string
  QQ?: string
  Email?: string
  PostCode?: string
  Fax?: string
  WebSite?: string
  Introduction?: string
}

/** `mid` is the manufacturer or dealer. */
export const GetCommPanyInfo = get<{ mid: string | undefined }, CompanyInfo>('GetCommPanyInfo', {
  reply: 'record',
})

/** A registered company. */
export interface Company {
  name: string
  /** The number of its business licence. */
  creditNo: string
}

/** Companies by a part of their name. */
export const GetEnterpriceValue = data.get<
  { ManufacturersId: string | undefined; affidataId: string | undefined; value: string },
  { Result: boolean; Data?: Company[] }
>('GetEnterpriceValue', { reply: 'record' })
