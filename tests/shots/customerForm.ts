import type { Client } from '../client.ts'
import type { Shot } from '../shots.ts'

/** Whoever has allowed it once isn't asked for the phone's place again. */
const located = { permissionMap: 'set' }

const form = (name?: string, then?: (client: Client) => Promise<void>, more: Partial<Shot> = {}): Shot => ({
  page: 'Manage/custorAdd',
  name,
  as: 'yuangong',
  stored: located,
  after: then,
  ...more,
})

/** The edition with profile, photos and several salesmen. */
const firm = { IsCustomerPemba: 'true', IsCustomerMultipleStaff: 'true', ...located }

export const shots: Shot[] = [
  form(),
  form('more', ({ view }) => view.getByText('补充信息').click()),
  form(
    'levels',
    async ({ view }) => {
      await view.getByLabel('客户级别').click()
      await view.getByText('88%').waitFor()
    },
    { as: 'changjia' },
  ),
  form('labels', ({ view }) => view.getByLabel('客户标签').click()),
  form('visit', async ({ view }) => {
    await view.getByRole('switch', { name: '拜访客户' }).click()
    await view.getByLabel('拜访内容').scrollIntoViewIfNeeded()
  }),
  form('firm', undefined, { as: 'changjia', stored: firm }),
  form(
    'salesmen',
    async ({ view }) => {
      await view.getByLabel('所属业务员').click()
      await view.getByRole('checkbox', { name: '许佳' }).click()
      await view.getByRole('checkbox', { name: '吴敏' }).click()
    },
    { as: 'changjia', stored: firm },
  ),
  form(
    'photos',
    async ({ view }) => {
      await view.getByText('店内陈列照片').click()
      await view.getByText('其他', { exact: true }).scrollIntoViewIfNeeded()
    },
    { as: 'changjia', stored: firm },
  ),
  { page: 'Manage/custorArea', as: 'changjia' },
  { page: 'Manage/custorAreaAdd', as: 'changjia' },
  { page: 'Manage/custorClass', as: 'changjia' },
  { page: 'Manage/custorClassAdd', as: 'changjia' },
]
