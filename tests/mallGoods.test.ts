import { GetShareSettingsClient } from '../src/platform/QorvWebService.ts'
import { curtain, flashSaleAhead } from '../demo/samples.ts'
import { expect, test } from './client.ts'

const price = /[¥￥]\s*\d|秒杀价|市场价|单价/

test('a seller who hides prices shows them to customers alone', async ({ client, page, platform }) => {
  test.slow()
  const { view } = client
  await client.signIn('guest-3002')
  for (const name of [
    'index',
    'ProductList_mobile',
    'proPromotionMain',
    'salesPresellList',
    'sellInAdvance',
  ]) {
    await client.openBrowser(`Shop/${name}`)
    await expect(view.getByRole('article').first(), name).toBeVisible()
    await expect(view.getByText(price), name).toHaveCount(0)
  }
  for (const Pid of [curtain, flashSaleAhead]) {
    await client.openBrowser('Shop/ProductInfo_mobile', { Pid })
    await expect(view.getByText('登录后查看价格')).toBeVisible()
    await expect(view.getByText(price)).toHaveCount(0)
  }
  await client.openBrowser('Shop/ProductList_mobile')
  await view.getByRole('button', { name: '加入购物车' }).first().click()
  const popup = page.getByRole('dialog', { name: '选择规格' })
  await expect(popup.getByText('登录后查看价格')).toBeVisible()
  await expect(popup.getByText(price)).toHaveCount(0)
  // One answer for the whole visit.
  expect(platform.sent(GetShareSettingsClient).length).toBeLessThan(4)

  await popup.getByText('登录后查看价格').click()
  await page.getByRole('button', { name: '确认' }).click()
  await client.logIn()
  await expect(view.getByRole('article').first()).toContainText('¥')
})

test('no price shows before the seller has answered, who is asked again', async ({ client, platform }) => {
  const { view } = client
  platform.fail(GetShareSettingsClient, Infinity)
  await client.signIn('guest-1001')
  await client.openBrowser('Shop/ProductList_mobile')
  const card = view.getByRole('article').first()
  await expect(card).toBeVisible()
  await expect(view.getByText(price)).toHaveCount(0)
  platform.calm()
  await expect(card).toContainText('¥', { timeout: 10_000 })
})
