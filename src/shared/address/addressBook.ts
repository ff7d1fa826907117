import { sideOf, viewId } from '@/phone/address.ts'
import { launchQuery, type Launch } from '@/phone/launch.ts'
import type { View } from '@/phone/view.ts'
import { viewStorage } from '@/shared/session/storage.ts'
import type { OrderAddress } from './orderAddress.ts'

/** Who asks the address book: nobody when it is only looked after. */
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

/** The pages that ask, and the name by which each knows the id that it gave. */
const askers: Partial<Record<AddressAsker, { page: string; idName: string }>> = {
  确认订单: { page: 'confirm_order', idName: '' },
  订单详情: { page: 'order_info', idName: 'orderid' },
  积分订单: { page: 'integral_confirmation', idName: '' },
  全屋套餐: { page: 'wholeHouseInfo', idName: 'houseId' },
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

/** What a page was started with, but for an address that it was given before. */
function ownQuery(query: string): string {
  const fields = new URLSearchParams(query)
  for (const name of ['addssId', 'addressId', 'handover']) fields.delete(name)
  return fields.toString()
}

/** Where back leads from an address book that was opened by its own address. */
export function pageOfAsker(
  view: View,
  { attName, orderid = '' }: AddressContext,
): [page: string, launch: Launch] {
  const { page, idName } = askers[attName] ?? { page: 'my_brisko', idName: '' }
  return [`${sideOf(view.page)}/${page}`, idName ? { [idName]: orderid } : {}]
}

/** In a browser: whether the page that asks is one step back. A link may open the book by its own address. */
export function isAskerBehind(view: View, context: AddressContext): boolean {
  const [page] = pageOfAsker(view, context)
  const expected = `${location.origin}/${askers[context.attName] ? `${page}.html` : ''}`
  return history.length > 1 && document.referrer.startsWith(expected)
}

/** Hands the chosen address to the page that asked, and goes back to it. */
export function answerAddress(view: View, context: AddressContext, address: OrderAddress): void {
  const { attName, orderid = '' } = context
  const asker = askers[attName]
  if (!asker) return
  const { addssId, ...texts } = address
  const id = attName === '全屋套餐' ? { addressId: addssId } : { addssId }

  view.close()
  if (view.inApp) {
    if (attName === '订单详情') view.fire(viewId(asker.page), 'attNameorderInfo', { orderid, addssId })
    else view.fire(viewId(asker.page), 'attNameComfirmOrder', { ...id, ...texts })
    view.show(viewId(asker.page))
    return
  }
  const launch = {
    ...Object.fromEntries(new URLSearchParams(context.askedBy)),
    ...(asker.idName && { [asker.idName]: orderid }),
    ...id,
  }
  const personal = attName === '订单详情' ? undefined : texts
  // The page that asks is one step back. Loaded from here, the history would hold it twice.
  if (isAskerBehind(view, context))
    viewStorage(viewId(asker.page)).set('answer', launchQuery(launch, personal))
  else void view.load(asker.page, launch, personal)
}
