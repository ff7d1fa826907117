import { SearchGoods } from '../../src/platform/AiShoppingGuide.ts'
import type { Client } from '../client.ts'
import { showCode } from '../fakeCamera.ts'
import { photos } from '../photos.ts'
import type { Shot } from '../shots.ts'

async function searchByPicture({ page, view }: Client) {
  const photo = await photos(page)
  page.on('filechooser', (chooser) => void chooser.setFiles(photo))
  await view.getByRole('button', { name: '选择图片' }).click()
  await page.locator('.similar .product').first().waitFor()
}

export const shots: Shot[] = [
  {
    page: 'Client/aiShoppingGuide',
    after: async ({ view }) => {
      await view.getByRole('button', { name: '下拉展示历史记录' }).click()
      await view.getByPlaceholder('请输入您想要搜索的内容').fill('有没有遮光的窗帘')
      await view.getByRole('button', { name: '发送' }).click()
      await view.getByText('以下是为您推荐的相关商品').waitFor()
    },
  },
  {
    page: 'Client/aiShoppingGuide',
    name: 'voice',
    before: (platform) => platform.fail(SearchGoods),
    after: async ({ view }) => {
      await view.getByPlaceholder('请输入您想要搜索的内容').fill('窗帘')
      await view.getByRole('button', { name: '发送' }).click()
      await view.getByText('没有得到回答').waitFor()
      await view.getByRole('button', { name: '语音输入' }).click()
    },
  },
  {
    page: 'Client/photoRecognition',
    launch: { type: 'album' },
    after: searchByPicture,
  },
  {
    page: 'Client/photoRecognition',
    name: 'seen',
    launch: { type: 'album' },
    after: async (client) => {
      await searchByPicture(client)
      await client.view.getByRole('button', { name: '关闭' }).last().click()
    },
  },
  {
    page: 'Client/scanCanvas',
    after: async ({ page, view }) => {
      await showCode(page, '')
      await view.getByRole('button', { name: '重试' }).click()
    },
  },
]
