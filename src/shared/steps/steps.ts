import { sideOf } from '@/phone/address.ts'
import type { Handed, LaunchOf, PageName } from '@/phone/pages.ts'
import type { OpenOptions, View } from '@/phone/view.ts'

/** The pages of ordering, from the goods to the paid order. */
const pages = {
  goods: 'ProductList_mobile',
  search: 'search_page',
  promotion: 'proActivityinfo',
  product: 'ProductInfo_mobile',
  cart: 'shoppingcartMain',
  confirmation: 'confirm_order',
  gifts: 'selectGift',
  payment: 'order_pay',
  payByDeposit: 'pay_way_deposit',
  payByTransfer: 'pay_way_transfer',
  paid: 'pay_success',
  orders: 'my_order',
  order: 'order_info',
} as const satisfies Record<string, PageName>
export type Step = keyof typeof pages

/** Their names on the supply side, where staff order for a customer. */
const staffPages = {
  goods: 'custorOders',
  search: 'searchPage',
  promotion: 'goodsPromotion',
  product: 'productDetails',
  cart: 'shoppingCart',
  confirmation: 'orderConfirmation',
  gifts: 'selectGift',
  payment: 'orderPay',
  payByDeposit: 'payWayDeposit',
  payByTransfer: 'payWayTransfer',
  paid: 'paySuccess',
  orders: 'orderList',
  order: 'orderDetail',
} as const satisfies Record<Step, PageName>

const isStaffs = (view: View) => sideOf(view.page) === 'Manage'

export function stepPage(view: View, step: Step): PageName {
  return (isStaffs(view) ? staffPages : pages)[step]
}

/** The pages of a step. Either side may hand what only its own page takes. */
type PageOf<Asked extends Step> = (typeof pages)[Asked] | (typeof staffPages)[Asked]

/**
 * Opens a step on the side of the page that asks. Staff go on for the customer whom they are ordering for, by the `cid`
 * that their page was opened with: each page of theirs that shows goods has to take one (`ForCustomer` in
 * `phone/pages.ts`), or these cost what they cost everybody.
 */
export async function openStep<Asked extends Step>(
  view: View,
  step: Asked,
  ...[launch, options]: Handed<PageOf<Asked>, [options?: OpenOptions<LaunchOf<PageOf<Asked>>>]>
): Promise<void> {
  const customer = isStaffs(view) ? { cid: view.launch.text('cid') } : {}
  await view.open<string>(stepPage(view, step), { ...customer, ...launch }, options)
}
