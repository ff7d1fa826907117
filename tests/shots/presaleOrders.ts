import type { SamplePlatform } from '../../demo/index.ts'
import { curtain, kehu, sampleBook, sheer } from '../../demo/samples.ts'
import { GetCartList, GetOrderList } from '../../src/platform/PresellOrder.ts'
import type { Shot } from '../shots.ts'

function fill({ state }: SamplePlatform) {
  state.presellCart = [curtain, sheer, sampleBook].map((product, index) => ({
    id: String(index + 1),
    customer: kehu,
    product,
    unit: '',
    count: [12, 3, 1][index]!,
    remark: index ? '' : '样板间用，请同一批次，到货前请来电确认',
    ticked: index < 2,
  }))
}

export const shots: Shot[] = [
  { page: 'Client/preSaleCart', before: fill },
  { page: 'Client/preSaleCart', name: 'empty' },
  { page: 'Client/preSaleCart', name: 'refused', before: (platform) => platform.fail(GetCartList, 3) },
  {
    page: 'Client/preSaleCart',
    name: 'unit',
    before: fill,
    after: ({ view }) => view.getByRole('button', { name: '更换单位' }).first().click(),
  },
  {
    page: 'Client/preSaleCart',
    name: 'remark',
    before: fill,
    after: ({ view }) => view.getByRole('button', { name: /^备注/ }).first().click(),
  },
  { page: 'Client/preSaleOrderList' },
  {
    page: 'Client/preSaleOrderList',
    name: 'filter',
    after: ({ view }) => view.getByRole('button', { name: '筛选' }).click(),
  },
  {
    page: 'Client/preSaleOrderList',
    name: 'empty',
    before: ({ state }) => (state.presellOrders = []),
  },
  {
    page: 'Client/preSaleOrderList',
    name: 'refused',
    before: (platform) => platform.fail(GetOrderList, 3),
  },
  { page: 'Client/preSaleSubmit', launch: { orderNo: 'YS2026120004', orderId: '9701004' } },
  { page: 'Client/preSaleOrderDetails', launch: { orderId: '9701004' } },
  { page: 'Client/preSaleOrderDetails', name: 'reviewed', launch: { orderId: '9701002' } },
  { page: 'Client/preSaleOrderDetails', name: 'missing', launch: { orderId: '1' } },
  {
    page: 'Client/preSaleOrderDetails',
    name: 'picker',
    launch: { orderId: '9701004' },
    after: async ({ view }) => {
      await view.getByRole('button', { name: '+商品' }).click()
      await view.getByRole('article').getByRole('checkbox').nth(4).click()
    },
  },
  {
    page: 'Client/preSaleOrderDetails',
    name: 'filter',
    launch: { orderId: '9701004' },
    after: async ({ view }) => {
      await view.getByRole('button', { name: '+商品' }).click()
      await view.getByRole('button', { name: '筛选' }).click()
    },
  },
]
