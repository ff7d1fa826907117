import { GetCustomerByJson } from '../../src/platform/QorvwebCustomrOrderService.ts'
import type { Client } from '../client.ts'
import type { Shot } from '../shots.ts'

const page = (name?: string, then?: (client: Client) => Promise<void>, more: Partial<Shot> = {}): Shot => ({
  page: 'Manage/custorInfor',
  name,
  as: 'yuangong',
  launch: { cid: 'C2001' },
  after: then,
  ...more,
})

export const shots: Shot[] = [
  page(),
  page('filter', ({ view }) => view.getByRole('button', { name: '筛选' }).click()),
  page('visits', ({ view }) => view.getByRole('tab', { name: '拜访信息' }).click(), {
    launch: { cid: 'C2200' },
  }),
  page('data', ({ view }) => view.getByRole('tab', { name: '基本信息' }).click()),
  page('competitors', ({ view }) => view.getByRole('tab', { name: '竞品信息' }).click()),
  page('public', undefined, { launch: { cid: 'C2202' }, as: 'changjia' }),
  page('missing', undefined, { launch: { cid: 'C9' } }),
  page('failed', undefined, { before: (platform) => platform.fail(GetCustomerByJson, Infinity) }),
  { page: 'Manage/userPasswordUpdate', as: 'changjia', launch: { cid: 'C2001', Accunt: 'kehu' } },
]
