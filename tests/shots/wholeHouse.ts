import type { Shot } from '../shots.ts'

export const shots: Shot[] = [
  { page: 'Client/lifeHallList' },
  {
    page: 'Client/lifeHallList',
    name: 'styles',
    after: async ({ view }) => {
      await view.getByRole('button', { name: '风格' }).click()
      await view.getByRole('option', { name: '奶油风' }).waitFor()
    },
  },
  { page: 'Client/lifeBannerDetail', launch: { id: '7901' } },
  {
    page: 'Client/lifeBannerDetail',
    name: 'share',
    launch: { id: '7901' },
    after: async ({ view, page }) => {
      await view.getByRole('button', { name: '分享' }).click()
      await page.getByRole('img', { name: '海报分享海报' }).waitFor()
    },
  },
]
