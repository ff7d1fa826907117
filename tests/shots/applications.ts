import { GetLifeDecorateListSetting } from '../../src/platform/LifeDecorate.ts'
import { GetFacoritesProductList } from '../../src/platform/keptGoods.ts'
import type { Client } from '../client.ts'
import { photos } from '../photos.ts'
import type { Shot } from '../shots.ts'

async function showCases({ view }: Client) {
  await view.getByRole('tab', { name: '案例' }).click()
  await view.getByText('六人餐桌上的一盏黑吊灯').waitFor()
  // The page slides over.
  await new Promise((resolve) => setTimeout(resolve, 500))
}

export const shots: Shot[] = [
  { page: 'Client/myCollection' },
  { page: 'Client/myCollection', name: 'cases', after: showCases },
  {
    page: 'Client/myCollection',
    name: 'large-cases',
    before: (platform) =>
      platform.answer(GetLifeDecorateListSetting, {
        Result: true,
        BizData: { LifeDecorateListStyle: 2, IsShowSpaceSelect: false, IsShowStyleSelect: false },
      }),
    after: showCases,
  },
  {
    page: 'Client/myCollection',
    name: 'share',
    after: async ({ view }) => {
      await view.getByRole('button', { name: '分享' }).nth(1).click()
      await view.getByRole('img', { name: /海报/ }).waitFor()
    },
  },
  { page: 'Client/myCollection', name: 'empty', as: 'huiyuan' },
  {
    page: 'Client/myCollection',
    name: 'failed',
    before: (platform) => platform.fail(GetFacoritesProductList, Infinity),
  },
  { page: 'Client/myTracks' },
  { page: 'Client/myTracks', name: 'empty', as: 'huiyuan' },
  { page: 'Client/user_feedback' },
  {
    page: 'Client/user_feedback',
    name: 'filled',
    after: async ({ page, view }) => {
      await page.evaluate(() => localStorage.setItem('permissionAlbum', 'set'))
      await view.getByRole('textbox', { name: '意见反馈' }).fill('新到的窗帘和色卡差得有点多，拍了照片。')
      const chooser = page.waitForEvent('filechooser')
      await view.getByRole('button', { name: '添加图片' }).click()
      await (await chooser).setFiles(await photos(page, 4))
      await view.getByText('4/9').waitFor()
    },
  },
  { page: 'Client/dataAuthentication' },
  { page: 'Client/dataAuthentication', name: 'rejected', as: 'huiyuan' },
  {
    page: 'Client/dataAuthentication',
    name: 'photos',
    as: 'huiyuan',
    after: async ({ view }) => {
      await view.getByText('基本信息').click()
      await view.getByText('店内陈列照片上传').waitFor()
    },
  },
  {
    page: 'Client/dataAuthentication',
    name: 'choice',
    as: 'huiyuan',
    after: async ({ view }) => {
      await view.getByLabel('客户属性').click()
      await view.getByRole('radio', { name: '批发商' }).waitFor()
    },
  },
  { page: 'Client/merchantJoin', as: 'liancai' },
  {
    page: 'Client/merchantJoin',
    name: 'card',
    as: 'liancai',
    after: async ({ page, view }) => {
      await page.evaluate(() => localStorage.setItem('permissionAlbum', 'set'))
      const chooser = page.waitForEvent('filechooser')
      await view.getByRole('button', { name: '上传正面' }).click()
      await (await chooser).setFiles(await photos(page, 1))
      await view.getByRole('img', { name: '上传正面' }).waitFor()
    },
  },
]
