import type { ViewEvents } from '@/phone/events.ts'
import type { LaunchReader } from '@/phone/launch.ts'
import type { AddressData } from '@/platform/address.ts'

/** The address of an order, as the address book hands it back and as orders show it. */
export interface OrderAddress {
  addssId: string
  ConsigneeText: string
  phoneText: string
  /** Province, city, area and street. */
  AdressText: string
}

export function orderAddressOf({ IdStr, Consignee, Phone, Pca, Address }: AddressData): OrderAddress {
  return {
    addssId: IdStr,
    ConsigneeText: Consignee ?? '',
    phoneText: Phone ?? '',
    AdressText: (Pca ?? '') + (Address ?? ''),
  }
}

/** An address as `clientaddress` keeps it. Only the last of its four texts may hold commas. */
export function formatKept({ addssId, ConsigneeText, phoneText, AdressText }: OrderAddress): string {
  return [addssId, ConsigneeText, phoneText, AdressText].join(',')
}

export function readKept(text: string | undefined): OrderAddress | undefined {
  const [addssId, ConsigneeText = '', phoneText = '', ...rest] = (text ?? '').split(',')
  return addssId ? { addssId, ConsigneeText, phoneText, AdressText: rest.join(',') } : undefined
}

/** In a browser: reads the chosen address from the launch values. Packages call its id `addressId`. */
export function launchedAddress(launch: LaunchReader): OrderAddress | undefined {
  const addssId = launch.text('addssId') || launch.text('addressId')
  if (!addssId) return
  return {
    addssId,
    ConsigneeText: launch.text('ConsigneeText'),
    phoneText: launch.text('phoneText'),
    AdressText: launch.text('AdressText'),
  }
}

export function answeredAddress(data: ViewEvents['attNameComfirmOrder']): OrderAddress {
  const { addssId, addressId, ConsigneeText, phoneText, AdressText } = data
  return { addssId: addssId ?? addressId ?? '', ConsigneeText, phoneText, AdressText }
}
