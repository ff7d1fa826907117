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
  { page: 'Client/preSaleGoodsList' },
  {
    page: 'Client/preSaleGoodsList',
    name: 'chosen',
    after: async ({ view }) => {
      await view
        .getByRole('button', { name: /^加入预售单：/ })
        .first()
        .click()
      await view.getByText('已加入预售单').first().waitFor()
    },
  },
  {
    page: 'Client/preSaleGoodsList',
    name: 'specs',
    after: async ({ view }) => {
      await view.getByRole('button', { name: '加入预售单', exact: true }).first().click()
      await view.getByRole('dialog').getByText('颜色').waitFor()
    },
  },
  { page: 'Client/preSaleGoodsDetails', launch: { Pid: curtain } },
]
