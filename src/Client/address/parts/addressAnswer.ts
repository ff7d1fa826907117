import { sideOf, viewId } from '@/phone/address.ts'
import { pageBehind } from '@/phone/pageBehind.ts'
import { launchQuery, type Launch } from '@/phone/launch.ts'
import type { PageName } from '@/phone/pages.ts'
import type { View } from '@/phone/view.ts'
import { viewStorage } from '@/kit/session/storage.ts'
import type { AddressAsker, AddressContext } from '@/shared/address/addressBook.ts'
import type { OrderAddress } from '@/shared/address/orderAddress.ts'

/** Pages that ask for an address. In `idName` they get back the id that they passed, such as an order's. */
const askers: Partial<Record<AddressAsker, { page: PageName; idName: string }>> = {
  确认订单: { page: 'confirm_order', idName: '' },
  订单详情: { page: 'order_info', idName: 'orderid' },
  积分订单: { page: 'integral_confirmation', idName: '' },
  全屋套餐: { page: 'wholeHouseInfo', idName: 'houseId' },
}

/** What the page that asks was opened with. */
function launchOfAsker({ attName, orderid = '', askedBy }: AddressContext): Launch {
  const { idName = '' } = askers[attName] ?? {}
  return { ...Object.fromEntries(new URLSearchParams(askedBy)), ...(idName && { [idName]: orderid }) }
}

/** The page to go back to, if a link opened the address book: the one that asks, or the customer's own. */
export function pageOfAsker(view: View, context: AddressContext): [page: string, launch: Launch] {
  const side = sideOf(view.page)
  const asker = askers[context.attName]
  if (asker) return [`${side}/${asker.page}`, launchOfAsker(context)]
  return [`${side}/${side === 'Shop' ? 'join_mywork' : 'my_brisko'}`, {}]
}

/** In a browser: whether the page that asks is one step back. A link may open the book by its own address. */
export function isAskerBehind(view: View, context: AddressContext): boolean {
  const [page] = pageOfAsker(view, context)
  const expected = `${location.origin}/${askers[context.attName] ? `${page}.html` : ''}`
  return history.length > 1 && pageBehind().startsWith(expected)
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
  const launch = { ...launchOfAsker(context), ...id }
  const personal = attName === '订单详情' ? undefined : texts
  // The page that asks is one step back. Loaded from here, the history would hold it twice.
  if (isAskerBehind(view, context))
    viewStorage(viewId(asker.page)).set('answer', launchQuery(launch, personal))
  else void view.load(asker.page, launch, personal)
}
