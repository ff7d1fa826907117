import { proxyRefs, shallowRef } from 'vue'
import { chooseAction, toast } from '@/phone/dialogs.ts'
import { Getaddress } from '@/platform/address.ts'
import { orderAddressOf, type OrderAddress } from '@/shared/address/orderAddress.ts'
import { viewStorage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'

/**
 * Where an order goes: to who placed it (`buyer`), or past them to the customer of theirs whom it is for (`client`, ""
 * where there is none). `AddressSheet` offers the addresses.
 */
export function useAddressChoice(
  ends: () => { buyer: string; client: string } | undefined,
  take: (address: OrderAddress) => void,
) {
  const { view, session, launch } = usePage<'orderDetail'>()
  const isOpen = shallowRef(false)
  const customerId = shallowRef('')

  async function open(): Promise<void> {
    const { buyer, client } = ends() ?? {}
    if (!buyer) return
    const ways = ['发货至仓库地址', '代发至客户地址']
    const way = client ? await chooseAction(ways, '选择收货地址类型') : 0
    if (way === undefined) return
    customerId.value = (way && client) || buyer
    isOpen.value = true
  }

  /** An address that was chosen on another page. */
  async function takeAddress(addssId: string): Promise<void> {
    const found = (await Getaddress({ addssId, dbkey: session.dbkey })).data?.[0]
    if (found) take(orderAddressOf(found))
    else toast('收货地址加载失败，请重新选择')
  }
  view.on('attNamerecadress', ({ addssId }) => addssId && void takeAddress(addssId))

  /** Takes the address that the page's link names, but only once: a reload keeps what was chosen since. */
  const kept = viewStorage(view.id)
  const addssId = launch.text('addssId')
  if (addssId && addssId !== kept.get('addssId')) {
    kept.set('addssId', addssId)
    void takeAddress(addssId)
  }

  return proxyRefs({ isOpen, customerId, open })
}
