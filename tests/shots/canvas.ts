import { GetDefaultSceneNew } from '../../src/platform/scenes.ts'
import type { Client } from '../client.ts'
import type { Shot } from '../shots.ts'

const composer = 'Client/canvasMatch'

async function put({ view, page }: Client, ...way: (string | RegExp)[]) {
  await view.getByRole('button', { name: '商品', exact: true }).click()
  const sheet = page.getByRole('dialog', { name: '选择商品' })
  for (const name of way) await sheet.getByRole('button', { name, exact: true }).first().click()
  await view.getByRole('toolbar').waitFor()
}

export const shots: Shot[] = [
  { page: composer },
  {
    page: composer,
    name: 'goods',
    after: (client) => put(client, '窗饰', '成品窗帘', '提花帘', /^麦浪提花窗帘/),
  },
  {
    page: composer,
    name: 'crop',
    after: async (client) => {
      await put(client, '灯具', '落地灯', /^原木三脚落地灯/)
      await client.view.getByRole('button', { name: '裁剪' }).click()
      await client.page.getByRole('dialog').getByRole('button', { name: '裁剪' }).click()
    },
  },
  {
    page: composer,
    name: 'own',
    after: async ({ view, page }) => {
      await view.getByRole('button', { name: '场景', exact: true }).click()
      await page.getByRole('button', { name: '我的场景' }).click()
      await page.getByText('这里还没有场景').waitFor()
    },
  },
  {
    page: composer,
    name: 'chooser',
    after: async ({ view, page }) => {
      await view.getByRole('button', { name: '场景', exact: true }).click()
      await page.getByRole('button', { name: '客厅' }).click()
      await page.getByRole('button', { name: '鼠尾草绿客厅' }).waitFor()
    },
  },
  {
    page: composer,
    name: 'tracks',
    after: async ({ view }) => view.getByRole('button', { name: '足迹' }).click(),
  },
  {
    page: 'Shop/canvasMatch',
    as: 'guest-1001',
    after: (client) => put(client, '灯具', '落地灯', /^原木三脚落地灯/),
  },
  {
    page: composer,
    name: 'nothing',
    before: (platform) => platform.answer(GetDefaultSceneNew, '', Infinity),
  },
  { page: 'Client/cropper', stored: { imageCropper: '/web/Upload/room/living-sage.svg' } },
]
