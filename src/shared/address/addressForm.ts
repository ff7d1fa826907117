import type { AddressData, AddressForm, EditedAddressData } from '@/platform/address.ts'
import type { CustomerDetail } from '@/platform/customerDetail.ts'
import { checkMobile } from '@/kit/form/checks.ts'
import type { Region } from '@/kit/session/storage.ts'

/** Whose address it is. */
export type AddressOwner = Partial<Pick<CustomerDetail, 'CustomerName' | 'LinkmanName' | 'LinkmanPhone'>>

/** A new address, with the customer's own name and phone. */
export function newAddress({
  CustomerName = '',
  LinkmanName = '',
  LinkmanPhone = '',
}: AddressOwner = {}): AddressForm {
  return {
    CustomerName,
    Consignee: LinkmanName,
    Phone: checkMobile(LinkmanPhone) ? LinkmanPhone : '',
    PcaNames: '',
    PcaIds: '',
    Address: '',
    IsDefault: false,
  }
}

export function formOf(address: EditedAddressData): AddressForm {
  const { PcaIds = '', PcaNames, Pca } = address
  return {
    CustomerName: address.CustomerName ?? '',
    Consignee: address.Consignee ?? '',
    Phone: address.Phone ?? '',
    // A region without codes can't be saved: it stays empty, for the user to choose one.
    PcaNames: PcaIds && (PcaNames || Pca),
    PcaIds,
    Address: address.Address ?? '',
    IsDefault: Number(address.IsDefault) === 1,
  }
}

/** A chosen region in the form's fields. A city may have no areas. */
export function regionValue([province, city, area]: readonly Region[]): Pick<
  AddressForm,
  'PcaNames' | 'PcaIds'
> {
  return {
    PcaNames: [province?.value, city?.value, area?.value].map((name) => name ?? '').join(' '),
    PcaIds: [province?.id, city?.id, area?.id].map((id) => id ?? '0').join(' '),
  }
}

/** What the rows of the form are called. */
export const rowLabels: Record<keyof AddressForm, string> = {
  CustomerName: '客户名称',
  Consignee: '收货人',
  Phone: '手机',
  PcaNames: '收货地址',
  PcaIds: '收货地址',
  Address: '详细地址',
  IsDefault: '设为默认地址',
}

/** Why the address can't be saved; undefined when it can. A stored phone number needn't be a mobile one. */
export function refusalOf(form: AddressForm, stored?: AddressForm): string | undefined {
  if (!form.Consignee.trim()) return '请输入收货人'
  if (!form.Phone.trim()) return '请输入手机号'
  if (form.Phone.trim() !== stored?.Phone.trim() && !checkMobile(form.Phone.trim())) return '手机格式不正确！'
  if (!form.PcaIds) return '请选择收货地址'
  if (!form.Address.trim()) return '请输入详细地址'
}

export const trimmed = (form: AddressForm): AddressForm => ({
  ...form,
  CustomerName: form.CustomerName.trim(),
  Consignee: form.Consignee.trim(),
  Phone: form.Phone.trim(),
  Address: form.Address.trim(),
})

/** Whether an entry of the address book may be the one that was sent. */
export const isLike = (entry: AddressData, sent: AddressForm): boolean =>
  entry.Consignee === sent.Consignee && entry.Phone === sent.Phone && entry.Address === sent.Address

/** Whether the platform has what was sent. The first address becomes the default one by itself. */
export function isKept(sent: AddressForm, kept: AddressForm): boolean {
  const isSame = sent.CustomerName === kept.CustomerName && sent.PcaIds === kept.PcaIds
  return isSame && (kept.IsDefault || !sent.IsDefault)
}
