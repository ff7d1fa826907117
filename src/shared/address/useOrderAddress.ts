import { shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { GetAddressList } from '@/platform/address.ts'
import { askProfile } from '@/shared/mine/profile.ts'
import { historyEntry } from '@/kit/session/historyEntry.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { viewStorage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { openAddressBook, preloadAddressBook, type AddressContext } from './addressBook.ts'
import {
  answeredAddress,
  formatKept,
  launchedAddress,
  orderAddressOf,
  readKept,
  type OrderAddress,
} from './orderAddress.ts'
import { useAddressAnswer } from './useAddressAnswer.ts'

/** The customer's default address: undefined where there is none, "unknown" when the platform couldn't be asked. */
export type UsualAddress = OrderAddress | 'unknown' | undefined

export const noAddressKnown = '收货地址加载失败，请稍后重试'

/**
 * The address of an order that is being put together: the customer's default one, until another is chosen. One that
 * was deleted or changed meanwhile never stays with the order.
 */
export function useOrderAddress(
  context: AddressContext = { attName: '确认订单' },
  /** For staff orders: loads the default address with the customer's record. */
  usualAddress?: () => Promise<UsualAddress>,
) {
  const { view, session, launch } = usePage()
  const kept = viewStorage(view.id)
  const key = 'clientaddress' + historyEntry(view)
  const address = shallowRef<OrderAddress>()
  const isWaiting = shallowRef(true)
  const hasFailed = shallowRef(false)
  /** Rises with each change, so that a late reply never takes the place of a newer choice. */
  let newest = 0

  function choose(chosen: OrderAddress): void {
    newest++
    address.value = chosen
    isWaiting.value = hasFailed.value = false
    kept.set(key, formatKept(chosen))
  }

  async function takeDefault(): Promise<void> {
    const turn = ++newest
    const usual = await (usualAddress ?? ownUsualAddress)()
    if (turn !== newest) return
    hasFailed.value = usual === 'unknown'
    address.value = usual === 'unknown' ? undefined : usual
    isWaiting.value = false
  }

  async function ownUsualAddress(): Promise<UsualAddress> {
    const { data, failed } = await askProfile(session)
    if (failed) return 'unknown'
    const given = data?.ReceiveDefaultAddressData?.[0]
    return given && orderAddressOf(given)
  }

  async function check(): Promise<void> {
    const shown = address.value
    if (!shown) return takeDefault()
    const turn = newest
    const { data, failed } = await GetAddressList({ customerId: session.customerId, dbkey: session.dbkey })
    if (turn !== newest || failed) return
    const found = data?.find(({ IdStr }) => IdStr === shown.addssId)
    if (found) {
      const present = orderAddressOf(found)
      if (formatKept(present) !== formatKept(shown)) choose(present)
      return
    }
    kept.remove(key)
    address.value = undefined
    await takeDefault()
    toast(address.value ? '原收货地址已删除，已换成默认地址' : '原收货地址已删除，请重新选择')
  }

  view.on('attNameComfirmOrder', (data) => choose(answeredAddress(data)))
  const chosenBefore = readKept(kept.get(key)) ?? (view.inApp ? undefined : launchedAddress(launch))
  if (chosenBefore) choose(chosenBefore)
  useAddressAnswer(choose)
  let checking = check()
  // Staff choose in a sheet, and need no address book.
  const preload = () => session.isStaffOrder || preloadAddressBook(view)
  preload()

  // Back from the address book, where anything may have changed.
  useShownAgain(() => {
    checking = check()
    preload()
  })

  /** Settles once `address` is known to exist. One that didn't arrive is asked for again. */
  async function settled(): Promise<void> {
    await checking
    if (!address.value) await (checking = check())
  }

  /** Retries an address that failed to load. True when it came or is still loading: a tap needn't open the choice. */
  async function hasCome(): Promise<boolean> {
    if (!hasFailed.value) return false
    if (isWaiting.value) return true
    isWaiting.value = true
    await (checking = check())
    return !hasFailed.value
  }

  async function change(): Promise<void> {
    if (await hasCome()) return
    await openAddressBook(view, { ...context, addssId: address.value?.addssId })
  }

  /** Before an order is sent: whether its address is the one that the customer has seen. Says why not. */
  async function isAsSeen(): Promise<boolean> {
    const seen = address.value
    await checking
    // Somebody may have changed it while the page stood open.
    if (address.value) checking = check()
    await settled()
    if (hasFailed.value) {
      toast(noAddressKnown)
      return false
    }
    const now = address.value
    if ((now && formatKept(now)) === (seen && formatKept(seen))) return true
    // `check` has already told of an address that replaced a deleted one.
    if (!seen || seen.addssId === now?.addssId) toast('请核对收货地址后再提交')
    return false
  }

  return {
    /** Undefined: the customer has to choose one. */
    address,
    /** The first address hasn't arrived yet. */
    isWaiting,
    /** The default address couldn't be loaded. */
    hasFailed,
    hasCome,
    settled,
    isAsSeen,
    choose,
    change,
  }
}
