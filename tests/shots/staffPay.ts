import { kehu, orderInCategories, unpaidOrder } from '../../demo/samples.ts'
import type { Shot } from '../shots.ts'

const as = 'changjia'
const categories = { orderid: orderInCategories, cid: 'C2003' }

export const shots: Shot[] = [
  { page: 'Manage/orderPay', as, launch: { orderid: unpaidOrder, cid: kehu } },
  { page: 'Manage/orderPay', name: 'categories', as, launch: categories },
  {
    page: 'Manage/payWayDeposit',
    as,
    launch: { orderid: unpaidOrder, cid: kehu, payAmount: '1180', deposit: '49300' },
  },
  {
    page: 'Manage/payWayDeposit',
    name: 'categories',
    as,
    launch: { ...categories, payAmount: '925.80', deposit: '11000' },
    after: ({ view }) => view.getByRole('radio').first().click(),
  },
  {
    page: 'Manage/payWayTransfer',
    as,
    launch: { orderid: unpaidOrder, cid: kehu, payAmount: '1180' },
    after: ({ view }) => view.getByRole('radio').first().click(),
  },
  {
    page: 'Manage/paySuccess',
    as,
    launch: {
      orderPayno: 'SK0009001003',
      ordermony: '1180',
      paytype: 'offline',
      deposit: 'deposit',
      orderId: unpaidOrder,
    },
  },
  {
    page: 'Manage/forCustomerTopup',
    as,
    launch: { cid: 'C2003', cName: '若溪布艺工作室' },
    after: async ({ view, page }) => {
      await view.getByPlaceholder('请输入充值金额').fill('2000')
      await view.getByLabel('摘要').click()
      await page.getByRole('radio', { name: '现金充值' }).click()
    },
  },
  {
    page: 'Manage/forCustomerTopup',
    name: 'accounts',
    as,
    launch: { cid: 'C2003' },
    after: async ({ view, page }) => {
      await view.getByLabel('摘要').click()
      await page.getByRole('radio', { name: '现金充值' }).click()
      await view.getByLabel('收款账号').click()
    },
  },
  {
    page: 'Manage/forCustomerCutMoney',
    name: 'category',
    as,
    launch: { cid: 'C2003' },
    after: ({ view }) => view.getByLabel('预存款类目').click(),
  },
]
