/*
 * Keeps each customer's address book: listing, reading, saving, choosing the default and deleting.
 * Requests that name a customer go through the tenant and customer lookups; those that name only
 * an address search for its owner first. An address that an order uses can be neither edited nor
 * deleted, though it can still become the default.
 */
import * as Service from '../../src/platform/address.ts'
import { Refusal, type Asked, type Platform } from '../platform.ts'
import { rights } from '../rights.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'
import { addressInBook, isAddressUsed, type Address } from './address.ts'

/** Where a customer's goods go. */
export function serveAddresses(platform: Platform, state: State): void {
  const { tenant, customer, mayKnow } = rights(state)
  const book = (dbkey: string, customerId: string) => customer(customerId, tenant(dbkey))

  /** Whose address it is: requests name no customer. */
  function ownerOf(asked: Asked, dbkey: string, id: string) {
    const { Id } = tenant(dbkey)
    for (const own of state.customers.values()) {
      // Customers of other companies, and those the requester may not know, are passed over, so
      // their addresses look the same as missing ones.
      if (own.CompanyId !== Id || !mayKnow(asked, own.Id)) continue
      const address = own.addresses.find((one) => one.id === id)
      if (address) return { own, address }
    }
    return undefined
  }

  platform.serve(
    Service.GetAddressList,
    ({ customerId, dbkey }) => {
      const { addresses } = book(dbkey, customerId)
      // An empty book is answered with an empty string, not an empty list.
      return addresses.length ? addresses.map((address) => addressInBook(state, address)) : ''
    },
    ['customerId', 'dbkey'],
  )

  platform.serve(
    Service.Getaddress,
    ({ addssId, dbkey }, asked) => {
      const found = ownerOf(asked, dbkey, addssId)
      return found ? [addressInBook(state, found.address)] : ''
    },
    ['addssId', 'dbkey'],
  )

  platform.serve(
    Service.SaveReceAddress,
    (sent) => {
      const own = book(sent.dbkey, sent.customerId)
      const known = own.addresses.find(({ id }) => id === sent.addssId)
      // An id that is sent but not in the book is refused; otherwise it would be saved as a new
      // address.
      if (sent.addssId && !known) throw new Refusal('地址不存在')
      if (known && isAddressUsed(state, known)) throw new Refusal('该地址已被使用，不可进行修改和删除')
      // The first address becomes the default whatever was sent, because every() is true for an
      // empty book. A sole address being edited stays the default in the same way.
      const address: Address = {
        id: known?.id ?? freshId(),
        name: sent.CustomerName,
        consignee: sent.Consignee,
        phone: sent.Phone,
        regionNames: sent.PcaNames,
        regionIds: sent.PcaIds,
        street: sent.Address,
        isDefault: sent.IsDefault === 'true' || own.addresses.every((one) => one === known),
      }
      // An edited address keeps its place and id; a new one goes to the end.
      own.addresses = known
        ? own.addresses.map((one) => (one === known ? address : one))
        : [...own.addresses, address]
      // Must follow the assignment, since it has to reach the list that already holds the new
      // object.
      if (address.isDefault) makeDefault(own.addresses, address.id)
      return { Result: true, Message: '保存成功' }
    },
    ['customerId', 'dbkey', 'Consignee', 'Phone', 'PcaNames', 'PcaIds', 'Address'],
  )

  platform.serve(
    Service.SetDefaultReceAddress,
    ({ addssId, customerId, dbkey }) => {
      const { addresses } = book(dbkey, customerId)
      // Checked first because makeDefault with an unknown id would clear the default from the
      // whole book.
      if (!addresses.some(({ id }) => id === addssId)) throw new Refusal('地址不存在')
      makeDefault(addresses, addssId)
      return { Result: true }
    },
    ['addssId', 'customerId', 'dbkey'],
  )

  platform.serve(
    Service.DeleteReceAddress,
    ({ addssId, dbkey }, asked) => {
      const found = ownerOf(asked, dbkey, addssId)
      // A missing or used address gives the string 'false' here, not a Refusal as when saving.
      if (!found || isAddressUsed(state, found.address)) return 'false'
      found.own.addresses = found.own.addresses.filter((one) => one !== found.address)
      return 'true'
    },
    ['addssId', 'dbkey'],
  )
}

function makeDefault(addresses: Address[], id: string) {
  for (const address of addresses) address.isDefault = address.id === id
}
