import { GetProductPageSupplierList_Share } from '../src/platform/promotionTools.ts'
import { createSmallQRCode } from '../src/platform/shareCodes.ts'
import { expect, test } from './client.ts'
import { readCodes } from './readCodes.ts'

test('eight goods are picked for a moment, whose picture leads to them', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('yuangong')
  await client.openApp('Manage/extensionGoods', { type: 'friend' })
  const { view } = client
  const goods = view.getByRole('checkbox')
  const confirm = view.getByRole('button', { name: '确定' })
  await expect(goods.first()).toBeVisible()
  await expect(confirm).toBeDisabled()
  for (let index = 0; index < 8; index++) await goods.nth(index).click()
  await expect(view.getByText('已选 8/8')).toBeVisible()
  await expect(goods.nth(8)).toBeDisabled()
  await view.getByRole('button', { name: /^已选/ }).click()
  await view.getByRole('button', { name: '移除第1件' }).click()
  await expect(goods.first()).not.toBeChecked()
  await expect(goods.nth(8)).toBeEnabled()

  // What was picked stays while others are looked for.
  await view.getByRole('button', { name: '搜索' }).click()
  await view.getByPlaceholder('搜索商品').fill('灯')
  await expect
    .poll(() => platform.sent(GetProductPageSupplierList_Share).at(-1))
    .toMatchObject({ paraJson: { content: '灯', isPack: true, pageIndex: '1', isPutaway: '1' } })
  await expect(view.getByText('已选 7/8')).toBeVisible()
  await view.getByText('取消').click()

  await confirm.click()
  const poster = client.view.getByRole('img', { name: '朋友圈营销海报' })
  await expect(poster).toBeVisible()
  const [, picture = ''] = (await poster.getAttribute('src'))!.split(',')
  const [code = ''] = await readCodes(Buffer.from(picture, 'base64'))
  const stored = JSON.parse((await page.evaluate(() => localStorage.getItem('selectShareList')))!) as {
    id: string
  }[]
  const pid = stored.map(({ id }) => id).join(',')
  expect(stored).toHaveLength(7)
  expect(Object.fromEntries(new URL(code).searchParams)).toMatchObject({ pid, staffId: '3003' })
  expect(platform.sent(createSmallQRCode)).toMatchObject([{ pid, isNew: '1', accountId: '3003' }])

  await client.view.getByRole('button', { name: '继续选择商品' }).click()
  await expect(view.getByText('已选 7/8')).toBeVisible()
  await view.getByRole('button', { name: '多规格' }).click()
  await expect(view.getByText('已选 0/8')).toBeVisible()
  await expect(confirm).toBeDisabled()
})
