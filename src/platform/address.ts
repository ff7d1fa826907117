import { unlessNo, webService } from './call.ts'

const { get } = webService('QorvWebService')
const orders = webService('QorvwebCustomrOrderService')

/** Where a customer's goods go. */
export interface AddressData {
  IdStr: string
  Consignee: string
  Phone: string
  /** Province, city and area. */
  Pca: string
  Address: string
}

/** An entry of the address book. */
export interface ReceiveAddressData extends AddressData {
  IsDefault: number | boolean
  IsCanEdit: boolean
}

/** What the form of an address holds beside the address itself. The fields' names are this project's choice. */
export interface EditedAddressData extends ReceiveAddressData {
  CustomerName?: string
  /** The ids of province, city and area, joined by blanks; "0" for a city without areas. */
  PcaIds?: string
  /** Their names, joined by blanks. */
  PcaNames?: string
}

/** An address as it is being typed. */
export interface AddressForm {
  CustomerName: string
  Consignee: string
  Phone: string
  /** Names and ids of province, city and area, each joined by single blanks. */
  PcaNames: string
  PcaIds: string
  Address: string
  IsDefault: boolean
}

/** Whether customers need a region and an address. `affidataId` is who asks. */
export const GetAllowRequiredCustomerAddress = get<{
  mid: string | undefined
  affidataId: string | undefined
}>('GetAllowRequiredCustomerAddress', { reply: 'text', done: /^True$/ })

export const GetAddressList = orders.get<{ customerId: string; dbkey: string }, ReceiveAddressData[]>(
  'GetAddressList',
  {
    reply: 'record',
  },
)

/** Element 0 is the address. */
export const Getaddress = orders.get<{ addssId: string; dbkey: string }, EditedAddressData[]>('Getaddress', {
  reply: 'record',
})

export const DeleteReceAddress = orders.post<{ addssId: string; dbkey: string }>('DeleteReceAddress', {
  reply: 'text',
  done: unlessNo,
})

/** The name is this project's choice. Keeps a new address (`addssId` "") or a changed one. */
export const SaveReceAddress = orders.post<
  AddressForm & { addssId: string; customerId: string; dbkey: string }
>('SaveReceAddress')

/** The name is this project's choice. */
export const SetDefaultReceAddress = orders.post<{ addssId: string; customerId: string; dbkey: string }>(
  'SetDefaultReceAddress',
)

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

export const GetAddressByQrCode = orders.get<
  { OrderQRCode: string; dbkey: string; sysUserId: string | undefined },
  OrderCodeAddress
>('GetAddressByQrCode')

/** The code of an order by its number. */
export const GetAddressOrderQrCode = orders.get<{ mId: string | undefined; orderNo: string }, string>(
  'GetAddressOrderQrCode',
)
