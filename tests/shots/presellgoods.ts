import { curtain } from '../../demo/samples.ts'
import type { Shot } from '../shots.ts'

export const shots: Shot[] = [
  { page: 'Client/sellInAdvance' },
  {
    page: 'Client/sellInAdvance',
    name: 'types',
    after: ({ view }) => view.getByRole('button', { name: '类型' }).click(),
  },
  { page: 'Client/ProductInfo_mobile_match', launch: { Pid: curtain } },
  { page: 'Client/preSaleGoodsDetails', launch: { Pid: curtain } },
]
