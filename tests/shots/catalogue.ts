import type { Shot } from '../shots.ts'

export const shots: Shot[] = [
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
    page: 'Client/ProductCategoryList',
    after: ({ view }) => view.getByRole('button', { name: '窗饰', exact: true }).click(),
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
]
