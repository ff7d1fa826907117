import { viewId } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'

/** Opens the addresses of one customer, for staff. `attName` is "新增客户" for one who was just entered. */
export async function openCustomerAddresses(view: View, cid: string, attName = ''): Promise<void> {
  if (!view.inApp) return view.open('reciveAddress', { cid, attName: attName || undefined })
  const opening = view.open('reciveAddress', {}, { appearance: 'pop-in' })
  view.fire(viewId('reciveAddress'), 'NameEditTORecadress', { cid, attName, orderid: '' })
  await opening
}
