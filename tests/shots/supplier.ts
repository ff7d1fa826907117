import type { Shot } from '../shots.ts'

const stored = { TarnelDeliver: 'true' }

export const shots: Shot[] = [
  { page: 'Supplier/indexApp', stored },
  { page: 'Supplier/suplierMyWordPlace', stored },
  { page: 'Supplier/orderList', stored },
  {
    page: 'Supplier/orderList',
    name: 'filters',
    after: ({ view }) => view.getByRole('button', { name: '筛选' }).click(),
  },
  { page: 'Supplier/orderInfo', launch: { orderId: '9004102' } },
  { page: 'Supplier/collectionRecords', launch: { orderId: '9004102' } },
  {
    page: 'Supplier/collectionRecordsDetail',
    launch: { ProcessId: '1' },
    before: ({ state }) => {
      state.payments.find(({ order }) => order === '9004102')!.id = '1'
    },
  },
  {
    page: 'Supplier/fileUpload',
    launch: { bussessId: '9004102', category: '5', flag: 'edit' },
  },
  {
    page: 'Supplier/orderLogistic',
    launch: { orderId: '9004105', IsDeliverOwnOrder: 'true', orderState: '6' },
  },
  { page: 'Supplier/customerInfo', launch: { cid: 'C2203M' } },
  { page: 'Supplier/customerRecord', launch: { cid: 'C2203M' } },
  { page: 'Supplier/suplierWarehouseInfo', launch: { orderId: '7460' } },
  { page: 'Supplier/updateAccount', launch: { type: 'phone', phone: '13800000006' } },
  {
    page: 'Supplier/searchPackage',
    launch: { search: '9004101' },
    before: ({ state }) => (state.orders.find(({ id }) => id === '9004101')!.no = '9004101'),
  },
]
