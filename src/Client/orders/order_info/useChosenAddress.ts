import { shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { Getaddress } from '@/platform/address.ts'
import { preloadAddressBook } from '@/shared/address/addressBook.ts'
import { orderAddressOf, type OrderAddress } from '@/shared/address/orderAddress.ts'
import { useAddressAnswer } from '@/shared/address/useAddressAnswer.ts'
import { viewStorage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** Hears which address was chosen for an order, and hands it on once it has come. */
export function useChosenAddress(orderid: string, take: (address: OrderAddress) => void) {
  const { view, session, launch } = usePage<'order_info'>()
  /** Keeps the id of an address that is still loading, for a reload of the page. */
  const kept = viewStorage(view.id)
  const isLoading = shallowRef(false)
  let loading: Promise<boolean> | undefined

  function choose(addssId: string): void {
    kept.set('selectClientAddress', addssId)
    kept.set('selectClientAddressOrder', orderid)
    isLoading.value = true
    loading = load(addssId)
  }

  /** Loads an address, and hands it on. False when it can't be had. */
  async function load(addssId: string): Promise<boolean> {
    const { data } = await Getaddress({ addssId, dbkey: session.dbkey })
    if (kept.get('selectClientAddress') !== addssId) return settled()
    kept.remove('selectClientAddress')
    isLoading.value = false
    loading = undefined
    const found = data?.[0]
    if (found) take(orderAddressOf(found))
    else toast('收货地址加载失败，请重新选择')
    return found !== undefined
  }
  const settled = () => loading ?? Promise.resolve(true)

  const launched = takeLaunched()
  view.on('attNameorderInfo', (answer) => answer.orderid === orderid && choose(answer.addssId))
  useAddressAnswer(({ addssId }) => choose(addssId))
  const isOwn = kept.get('selectClientAddressOrder') === orderid
  const chosenBefore = (isOwn && kept.get('selectClientAddress')) || launched
  if (chosenBefore && !loading) choose(chosenBefore)
  preloadAddressBook(view)

  /** Takes the chosen address from the page's own address, where a browser may have it: once, not with each reload. */
  function takeLaunched(): string {
    if (view.inApp) return ''
    const query = new URLSearchParams(view.query)
    query.delete('addssId')
    history.replaceState(history.state, '', `?${query}`)
    return launch.text('addssId')
  }

  return { isLoading, settled }
}
