import { GetCustomerPageListByJson } from '../../src/platform/people.ts'
import type { Client } from '../client.ts'
import type { Shot } from '../shots.ts'

/** Whoever has allowed it once isn't asked for the phone's place again. */
const list = (name?: string, then?: (client: Client) => Promise<void>, more: Partial<Shot> = {}): Shot => ({
  page: 'Manage/customer',
  name,
  as: 'changjia',
  stored: { permissionMap: 'set' },
  after: then,
  ...more,
})

async function transfer({ page, view }: Client) {
  await view.getByRole('button', { name: '更多操作' }).click()
  await page.getByText('批量转让').click()
  await view.getByText('全选').click()
}

export const shots: Shot[] = [
  list(),
  list('public', ({ view }) => view.getByText('公共客户').click(), { as: 'yuangong' }),
  list('filters', ({ view }) => view.getByRole('button', { name: '筛选' }).click()),
  list('sorting', ({ view }) => view.getByRole('button', { name: '综合' }).click()),
  list('transfer', transfer),
  list('dealers', async (client) => {
    await transfer(client)
    await client.view.getByRole('button', { name: '转让分配' }).click()
    await client.page.getByRole('button', { name: '确认' }).click()
  }),
  list('cities', ({ view }) => view.getByText('当前城市:').click()),
  list('failed', undefined, { before: (platform) => platform.fail(GetCustomerPageListByJson, Infinity) }),
  list('empty', undefined, { before: (platform) => platform.state.customers.clear() }),
  { page: 'Manage/selectMapAddress', as: 'changjia' },
  { page: 'Manage/belongingRegion', as: 'changjia' },
  {
    page: 'Manage/belongingRegion',
    name: 'adding',
    as: 'changjia',
    after: async ({ page, view }) => {
      await view.getByRole('button', { name: '管理华东大区' }).click()
      await page.getByText('新增子区域').click()
    },
  },
  { page: 'Manage/reciveAddress', as: 'changjia', launch: { cid: 'C2001' } },
  { page: 'Manage/createAddress', as: 'changjia', launch: { cid: 'C2002' } },
]
