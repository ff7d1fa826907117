import type { Shot } from '../shots.ts'

const picked = (...ids: string[]) => JSON.stringify(ids.map((id) => ({ id, img: '' })))
const share: Shot['after'] = async ({ view }) => {
  for (const index of [0, 2, 3]) await view.getByRole('checkbox').nth(index).click()
  await view.getByRole('button', { name: '分享', exact: true }).click()
  await view.getByRole('dialog', { name: '分享商品' }).waitFor()
}
const shareAs =
  (name: string): Shot['after'] =>
  async (client) => {
    await share(client)
    await client.view.getByRole('tab', { name }).click()
    await client.view.getByRole('img', { name: /海报$/ }).waitFor()
  }
const shareProduct: Shot['after'] = async ({ view, page }) => {
  await view.getByRole('button', { name: '更多', exact: true }).click()
  await page.getByRole('button', { name: '分享' }).click()
  await view.getByRole('img', { name: /海报$/ }).waitFor()
}
const drawn: Shot['after'] = ({ view }) => view.getByRole('img', { name: '第1张海报' }).waitFor()

export const shots: Shot[] = [
  { page: 'Manage/activityPromotion' },
  {
    page: 'Manage/activityPromotionShare',
    launch: {
      activityId: '7000',
      name: '年终备货节',
      beginTime: '2026-12-18 06:00',
      endTime: '2027-01-17 06:00',
    },
    after: drawn,
  },
  {
    page: 'Manage/activityPromotionShare',
    name: 'light',
    launch: {
      activityId: '7902',
      name: '新店开业扶持：首单满三千减三百，样品半价',
      beginTime: '2026-12-18 06:00',
      endTime: '2027-01-17 06:00',
    },
    async after({ view }) {
      await view.getByRole('button', { name: '第2张' }).click()
      await view.getByRole('img', { name: '第2张海报' }).waitFor()
      await view.page().waitForTimeout(700)
    },
  },
  {
    page: 'Manage/activityPromotionShare',
    name: 'code',
    launch: { activityId: '7000', name: '年终备货节' },
    async after({ view }) {
      await view.getByRole('button', { name: '第2张' }).click()
      await view.getByRole('button', { name: '第3张' }).click()
      await view.getByRole('img', { name: '第3张海报' }).waitFor()
      await view.page().waitForTimeout(700)
    },
  },
  {
    page: 'Manage/commodityPoster',
    launch: { showPrice: 'true' },
    stored: { selectShareList: picked('1000101', '1000201', '1001101', '1000301') },
    after: drawn,
  },
  {
    page: 'Manage/commodityPoster',
    name: 'one',
    launch: { showPrice: 'true' },
    stored: { selectShareList: picked('1000101') },
    after: drawn,
  },
  { page: 'Manage/commodityPoster', name: 'none' },
  { page: 'Manage/shareProduct' },
  { page: 'Manage/shareProduct', name: 'link', after: share },
  { page: 'Manage/shareProduct', name: 'goods', after: shareAs('小程序二维码') },
  { page: 'Manage/shareProduct', name: 'mall', after: shareAs('H5商城二维码') },
  {
    page: 'Manage/shareProduct',
    name: 'filters',
    after: ({ view }) => view.getByRole('button', { name: '筛选' }).click(),
  },
  { page: 'Client/share_product' },
  { page: 'Client/share_product', name: 'shop', after: shareAs('店铺二维码') },
  {
    page: 'Manage/goodsInformation',
    name: 'share-sale',
    launch: { Pid: '1001101' },
    after: shareProduct,
  },
  {
    page: 'Manage/goodsInformation',
    name: 'share',
    launch: { Pid: '1000101' },
    after: shareProduct,
  },
]
