import type { EditedAddressData } from '../../src/platform/address.ts'
import type { State } from '../state.ts'

export interface Address {
  id: string
  /** The shop that it belongs to, in the customer's own words. */
  name: string
  consignee: string
  phone: string
  /** Names and codes of province, city and area, joined by blanks. */
  regionNames: string
  regionIds: string
  street: string
  isDefault: boolean
}

export const isAddressUsed = (state: State, { id }: Address) =>
  state.orders.some((order) => order.address.id === id)

/** An address in its customer's book: no longer to be changed once an order went there. */
export const addressInBook = (state: State, address: Address): EditedAddressData => ({
  ...addressData(address),
  IsCanEdit: !isAddressUsed(state, address),
})

/** An address as pages show it. A city that is its own province is named once. */
export function addressData(address: Address): EditedAddressData {
  return {
    IdStr: address.id,
    Consignee: address.consignee,
    Phone: address.phone,
    Pca: [...new Set(address.regionNames.split(' '))].join(''),
    Address: address.street,
    IsDefault: address.isDefault ? 1 : 0,
    IsCanEdit: false,
    CustomerName: address.name,
    PcaIds: address.regionIds,
    PcaNames: address.regionNames,
  }
}
