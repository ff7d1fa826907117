import type { SamplePlatform } from '../../demo/index.ts'
import { GetCustomerByJson } from '../../src/platform/customerDetail.ts'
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

const awaitAudit = ({ state }: SamplePlatform) =>
  void state.audits.set('C2001', { ...state.audits.get('C2001')!, state: 2 })

async function openAudit({ page, view }: Client) {
  await view.getByRole('tab', { name: '基本信息' }).click()
  await view.getByRole('button', { name: '审核资料' }).click()
  await page.getByText('审核不通过').click()
  await page.getByRole('checkbox', { name: '其他' }).click()
}

export const shots: Shot[] = [
  page(),
  page('filter', ({ view }) => view.getByRole('button', { name: '筛选' }).click()),
  page('visits', ({ view }) => view.getByRole('tab', { name: '拜访信息' }).click(), {
    launch: { cid: 'C2200' },
  }),
  page('data', ({ view }) => view.getByRole('tab', { name: '基本信息' }).click()),
  page('competitors', ({ view }) => view.getByRole('tab', { name: '竞品信息' }).click()),
  page('public', undefined, { launch: { cid: 'C2202' }, as: 'changjia' }),
  page('disabled', ({ view }) => view.getByRole('tab', { name: '基本信息' }).click(), {
    launch: { cid: 'C2213' },
  }),
  page('audit', openAudit, { as: 'changjia', stored: { IsCustomerPemba: 'true' }, before: awaitAudit }),
  page('plain', undefined, { stored: { IsCustomerVisit: 'false', IsCustomerPemba: 'true' } }),
  page('failed', undefined, { before: (platform) => platform.fail(GetCustomerByJson, Infinity) }),
  { page: 'Manage/userPasswordUpdate', as: 'changjia', launch: { cid: 'C2001', Accunt: 'kehu' } },
]
