import { viewId } from '@/phone/address.ts'
import { parseRecord } from '@/phone/parseRecord.ts'
import type { View } from '@/phone/view.ts'
import type { AddressForm } from '@/platform/address.ts'
import { viewStorage } from '@/kit/session/storage.ts'

/** The page that asks for an address; "" when the address book is only edited. */
export type AddressAsker = '确认订单' | '订单详情' | '积分订单' | '全屋套餐' | ''

export interface AddressContext {
  attName: AddressAsker
  /** The order, or the package, that the address is for. */
  orderid?: string
  /** The address that the asker has now. */
  addssId?: string
  /** In a browser: the query of the page that asks, which is loaded again with the answer. */
  askedBy?: string
}

const book = 'rec_address'

/** The address that its form has saved last, for an address book that waits for a new one. */
export const savedAddress = {
  keep: (address: AddressForm) => viewStorage(viewId(book)).set('saved', JSON.stringify(address)),
  read: () => parseRecord<AddressForm>(viewStorage(viewId(book)).get('saved')),
  forget: () => viewStorage(viewId(book)).remove('saved'),
}

/** Loads the address book out of sight, for pages that are about to need it. */
export function preloadAddressBook(view: View): void {
  void view.open(book, {}, { hidden: true })
}

export async function openAddressBook(
  view: View,
  { attName, orderid = '', addssId = '' }: AddressContext,
): Promise<void> {
  if (!view.inApp) {
    await view.open(book, {
      attName: attName || undefined,
      orderid: orderid || undefined,
      addssId: addssId || undefined,
      askedBy: ownQuery(view.query) || undefined,
    })
    return
  }
  const opening = view.open(book, {}, { appearance: 'pop-in' })
  view.fire(viewId(book), 'attNamerecadress', { attName, orderid, addssId })
  await opening
}

/** The query of the page that asks, without the address that it was given before. */
function ownQuery(query: string): string {
  const fields = new URLSearchParams(query)
  for (const name of ['addssId', 'addressId', 'handover']) fields.delete(name)
  return fields.toString()
}
