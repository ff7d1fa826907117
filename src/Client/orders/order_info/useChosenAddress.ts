import { shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { Getaddress } from '@/platform/QorvwebCustomrOrderService.ts'
import { preloadAddressBook } from '@/shared/address/addressBook.ts'
import { orderAddressOf, type OrderAddress } from '@/shared/address/orderAddress.ts'
import { useAddressAnswer } from '@/shared/address/useAddressAnswer.ts'
import { viewStorage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** The address that was chosen for an order and isn't saved yet. It belongs to this order only. */
export function useChosenAddress(orderid: string) {
  const { view, session, launch } = usePage()
  const kept = viewStorage(view.id)
  const address = shallowRef<OrderAddress>()
  const isLoading = shallowRef(false)
  let loading: Promise<boolean> = Promise.resolve(true)
  let newest = 0

  /** False when the address can't be shown, and so must not be sent. */
  async function show(addssId: string): Promise<boolean> {
    const turn = ++newest
    isLoading.value = true
    const { data } = await Getaddress({ addssId, dbkey: session.dbkey })
    if (turn !== newest) return true
    isLoading.value = false
    const found = data?.[0]
    address.value = found && orderAddressOf(found)
    if (!found) {
      forget()
      toast('收货地址加载失败，请重新选择')
    }
    return found !== undefined
  }

  function choose(addssId: string): void {
    if (view.inApp) {
      kept.set('selectClientAddress', addssId)
      kept.set('selectClientAddressOrder', orderid)
    }
    loading = show(addssId)
  }

  function forget(): void {
    newest++
    isLoading.value = false
    address.value = undefined
    kept.remove('selectClientAddress')
  }

  view.on('attNameorderInfo', (answer) => answer.orderid === orderid && choose(answer.addssId))
  const isOwn = kept.get('selectClientAddressOrder') === orderid
  const chosenBefore = view.inApp ? isOwn && kept.get('selectClientAddress') : launch.text('addssId')
  if (chosenBefore) choose(chosenBefore)
  useAddressAnswer(({ addssId }) => choose(addssId))
  preloadAddressBook(view)

  return { address, isLoading, forget, settled: () => loading }
}
