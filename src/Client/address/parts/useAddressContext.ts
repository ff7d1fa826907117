import { shallowRef } from 'vue'
import { viewStorage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'
import type { AddressAsker, AddressContext } from '@/shared/address/addressBook.ts'

/** Which page asks for an address. In the app, the address book stays open, hidden: new requests come by event. */
export function useAddressContext() {
  const { view, launch } = usePage<'rec_address'>()
  const kept = viewStorage(view.id)
  const context = shallowRef<AddressContext>({
    attName: (launch.text('attName') || kept.get('attName') || '') as AddressAsker,
    orderid: launch.text('orderid') || kept.get('orderid') || '',
    addssId: launch.text('addssId') || kept.get('addssId') || '',
    askedBy: launch.text('askedBy'),
  })
  view.on('attNamerecadress', ({ attName, orderid = '', addssId = '' }) => {
    context.value = { attName: attName as AddressAsker, orderid, addssId }
    kept.set('attName', attName)
    kept.set('orderid', orderid)
    kept.set('addssId', addssId)
  })
  return context
}
