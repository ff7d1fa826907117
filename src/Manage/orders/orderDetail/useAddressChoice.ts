import { proxyRefs, shallowRef, type Ref } from 'vue'
import { chooseAction, toast } from '@/phone/dialogs.ts'
import { Getaddress } from '@/platform/QorvwebCustomrOrderService.ts'
import type { StaffOrderDetail } from '@/platform/staffOrder.ts'
import { orderAddressOf } from '@/shared/address/orderAddress.ts'
import { usePage } from '@/shared/session/usePage.ts'
import type { StaffEdits } from './staffEdits.ts'

/** Where an order goes: to the customer who placed it, or past them to the customer of theirs whom it is for. */
export function useAddressChoice(order: { value?: StaffOrderDetail }, edits: Ref<StaffEdits>) {
  const { view, session } = usePage()
  const isOpen = shallowRef(false)
  const customerId = shallowRef('')

  async function open(): Promise<void> {
    if (!order.value) return
    const { OrderCustomerId, OriginalCustomerId } = order.value
    const ways = ['发货至仓库地址', '代发至客户地址']
    const way = OriginalCustomerId ? await chooseAction(ways, '选择收货地址类型') : 0
    if (way === undefined) return
    customerId.value = way ? OriginalCustomerId : OrderCustomerId
    isOpen.value = true
  }

  /** An address that was chosen on another page. */
  async function Getaddss(addssId: string): Promise<void> {
    const found = (await Getaddress({ addssId, dbkey: session.dbkey })).data?.[0]
    if (found) edits.value.address = orderAddressOf(found)
    else toast('收货地址加载失败，请重新选择')
  }
  view.on('attNamerecadress', ({ addssId }) => addssId && void Getaddss(addssId))

  return proxyRefs({ isOpen, customerId, open })
}
