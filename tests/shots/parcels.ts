import { showCode } from '../fakeCamera.ts'
import type { Shot } from '../shots.ts'

const as = 'cangku'

export const shots: Shot[] = [
  {
    page: 'Manage/barCodeScan',
    as,
    launch: { type: 'permission' },
    after: async ({ page, view }) => {
      await showCode(page, '')
      await view.getByRole('button', { name: '重试' }).click()
    },
  },
  {
    page: 'Manage/outboundOrder',
    as: 'yuangong',
    before: ({ state }) => (state.deliveries.find(({ id }) => id === '9700001')!.no = 'CK20261217'),
    launch: { outboundId: 'CK20261217' },
  },
  { page: 'Manage/barCodeResult', as, launch: { code: 'BG90040032', type: 'enter' } },
  {
    page: 'Manage/barCodeResult',
    name: 'refused',
    as,
    launch: { code: 'BG90040032', type: 'out' },
    after: ({ view }) => view.getByRole('button', { name: '确认出库', exact: true }).click(),
  },
  {
    page: 'Manage/barCodeScan',
    name: 'typed',
    as,
    launch: { type: 'out' },
    after: ({ view }) => view.getByRole('button', { name: '输入编号' }).click(),
  },
  { page: 'Supplier/barCodeScan', as: 'gongying' },
  {
    page: 'Supplier/barCodeScan',
    name: 'typed',
    as: 'gongying',
    after: ({ view }) => view.getByRole('button', { name: '订单编号' }).click(),
  },
  {
    page: 'Supplier/barCodeResult',
    as: 'gongying',
    stored: { suplierScanStartTime: String(Date.now()), suplierScanOperationTime: '900' },
    launch: { code: 'BG90041013', type: 'enter', qrCodeId: 'XK1' },
  },
  { page: 'Manage/deliverImport', as: 'yuangong', launch: { logisticsId: '9700001', orderId: '9001006' } },
  { page: 'Manage/releaseRecord', as: 'yuangong', launch: { orderid: '9001006' } },
  {
    page: 'Manage/releaseRecord',
    name: 'packing',
    as: 'yuangong',
    launch: { orderid: '9001005' },
    after: ({ view }) => view.getByRole('button', { name: '出库', exact: true }).click(),
  },
  {
    page: 'Manage/orderLogistic',
    as: 'yuangong',
    launch: { orderId: '9001007', IsDeliverOwnOrder: 'true', orderState: '5' },
    after: ({ view }) => view.getByText('编辑').click(),
  },
  { page: 'Manage/barCodeScanLookOrderResult', as, launch: { code: 'DD9004003' } },
  { page: 'Manage/searchPackage', as },
  {
    page: 'Manage/searchPackage',
    name: 'marking',
    as,
    after: ({ view }) => view.getByRole('button', { name: '标记入库' }).first().click(),
  },
  {
    page: 'Manage/searchPackage',
    name: 'filters',
    as,
    after: ({ view }) => view.getByRole('button', { name: '筛选' }).click(),
  },
  { page: 'Manage/suplierScanPermission', as },
  { page: 'Manage/batchSigningForDelivery', as },
  { page: 'Manage/batchSigningForDeliveryDetails', as, launch: { id: '7501' } },
  {
    page: 'Manage/barCodeScanLookOrder',
    as,
    after: ({ view }) => view.getByRole('button', { name: '订单编号' }).click(),
  },
]
