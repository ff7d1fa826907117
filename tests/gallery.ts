import type { SamplePlatform } from '../demo/index.ts'
import {
  curtain,
  curtainLine,
  kehu,
  orderInCategories,
  packedOrder,
  paidOrder,
  partPaidOrder,
  presale,
  shopGoods,
  specialPriceOrder,
  transferredOrder,
  urgentOrder,
} from '../demo/samples.ts'
import type { Client } from './client.ts'

export interface Shot {
  /** "Client/order_info" */
  page: string
  /** Tells several pictures of one page apart. */
  name?: string
  /** The sample account; without it the one of the page's side. */
  as?: string
  launch?: Record<string, string>
  /** For states that the platform decides: a refused call, an empty list. */
  before?: (platform: SamplePlatform) => void
  /** For what a person does first: a popup opened, a form filled in. */
  after?: (client: Client) => Promise<void>
}

/** What pages need to show something. A page that isn't named here is opened as it is. */
export const shots: Shot[] = [
  { page: 'Client/indexAppmain' },
  {
    page: 'Client/indexAppmain',
    name: 'goods',
    after: ({ view }) => view.getByRole('button', { name: '窗帘软装' }).click(),
  },
  { page: 'Client/indexAppmain', name: 'shops', as: 'liancai' },
  { page: 'Client/my_brisko' },
  { page: 'Client/my_brisko', name: 'member', as: 'huiyuan' },
  { page: 'Client/my_brisko', name: 'shops', as: 'liancai' },
  { page: 'Client/edit_address' },
  { page: 'Client/edit_address', name: 'changing', launch: { addssId: '4102' } },
  { page: 'Client/rec_address' },
  {
    page: 'Client/rec_address',
    name: 'logistics',
    after: ({ view }) => view.getByText('默认物流公司').click(),
  },
  { page: 'Client/ProductList_mobile' },
  {
    page: 'Client/ProductList_mobile',
    name: 'rows',
    after: ({ view }) => view.getByRole('button', { name: '显示为一行一个' }).click(),
  },
  {
    page: 'Client/ProductList_mobile',
    name: 'filters',
    after: ({ view }) => view.getByRole('button', { name: '筛选' }).click(),
  },
  {
    page: 'Client/ProductCategoryGoodsList',
    after: async ({ view }) => {
      await view.getByRole('button', { name: '窗饰' }).click()
      await view.getByRole('button', { name: '成品窗帘' }).click()
    },
  },
  {
    page: 'Client/search_page',
    after: ({ view }) => view.getByPlaceholder('搜索商品').fill('窗帘'),
  },
  {
    page: 'Client/ProductList_mobile',
    name: 'spec',
    after: async ({ view }) => {
      await view
        .getByRole('button', { name: /购物车/ })
        .first()
        .click()
      await view.getByRole('button', { name: '立即购买' }).waitFor()
    },
  },
  { page: 'Client/ProductInfo_mobile', launch: { Pid: curtain } },
  { page: 'Client/ProductInfo_mobile', name: 'member', as: 'huiyuan', launch: { Pid: curtain } },
  { page: 'Client/ProductInfo_mobile', name: 'presale', launch: { Pid: presale } },
  {
    page: 'Client/ProductInfo_mobile',
    name: 'share',
    launch: { Pid: presale },
    after: async ({ view }) => {
      await view.getByRole('button', { name: '分享', exact: true }).click()
      await view.getByRole('img', { name: /海报$/ }).waitFor()
    },
  },
  { page: 'Client/ProductInfo_mobile', name: 'shops', as: 'liancai', launch: { Pid: shopGoods } },
  { page: 'Shop/ProductInfo_mobile', launch: { Pid: curtain } },
  { page: 'Client/shoppingcartMain' },
  { page: 'Client/shoppingcartMain', name: 'empty', before: ({ state }) => void (state.cart = []) },
  {
    page: 'Client/shoppingcartSub',
    name: 'promotions',
    after: ({ view }) => view.getByRole('button', { name: /^促销/ }).click(),
  },
  {
    page: 'Client/cartList',
    launch: { promotionMainId: '7004' },
    before: ({ state }) =>
      state.cart.forEach((entry, index) =>
        Object.assign(entry, { product: `100410${index + 1}`, unit: '', promotion: '7004' }),
      ),
  },
  { page: 'Client/order_pay', launch: { orderid: urgentOrder } },
  { page: 'Client/order_pay', name: 'categories', as: 'huiyuan', launch: { orderid: orderInCategories } },
  { page: 'Client/order_pay', name: 'paid', launch: { orderid: paidOrder } },
  {
    page: 'Client/pay_way_deposit',
    as: 'huiyuan',
    launch: { orderid: orderInCategories, payAmount: '925.80', deposit: '11000', initpayway: 'false' },
  },
  {
    page: 'Client/pay_success',
    launch: { orderId: paidOrder, orderPayno: 'SK0009001004', ordermony: '936', paytype: 'offline' },
  },
  { page: 'Client/pay_fail', launch: { orderPayno: 'SK0009001004' } },
  { page: 'Client/pay_record', launch: { orderid: partPaidOrder } },
  { page: 'Client/QRCodePay', launch: { orderid: urgentOrder } },
  { page: 'Client/weixPay', launch: { orderid: urgentOrder, money: '1072' } },
  {
    page: 'Client/user_money_details',
    before: ({ state }) => state.payments.forEach((payment, index) => (payment.id = String(index))),
    launch: { ProcessId: '0' },
  },
  {
    page: 'Client/user_pay_details',
    before: ({ state }) => state.payments.forEach((payment, index) => (payment.id = String(index))),
    launch: { ProcessId: '0' },
  },
  { page: 'Client/confirm_order' },
  {
    page: 'Client/confirm_order',
    name: 'coupons',
    after: async ({ view }) => {
      await view.getByText('优惠券', { exact: true }).click()
      await view.getByText('可用优惠券').first().waitFor()
    },
  },
  {
    page: 'Client/confirm_order',
    name: 'gifts',
    before: ({ state }) => state.cart.forEach((entry) => (entry.count = entry.id === curtainLine ? 24 : 2)),
    after: ({ view }) => view.getByRole('button', { name: '选择赠品' }).click(),
  },
  {
    page: 'Client/submit_order',
    launch: { orderId: urgentOrder, orderNo: 'DD20261223001001', money: '1304.48' },
  },
  { page: 'Client/my_order' },
  { page: 'Client/my_order', name: 'unpaid', launch: { attName: '待付款' } },
  { page: 'Client/my_order', name: 'shops', as: 'liancai' },
  { page: 'Client/order_info', launch: { orderid: partPaidOrder } },
  { page: 'Client/order_info', name: 'special', launch: { orderid: specialPriceOrder } },
  {
    page: 'Client/order_info',
    name: 'store',
    launch: { orderid: transferredOrder },
    before: ({ state }) => (state.isVarlen = true),
  },
  { page: 'Client/orderLog', launch: { orderid: packedOrder } },
  { page: 'Client/varlenAddress', launch: { cid: kehu } },
]
