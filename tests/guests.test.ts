import { GetProductPageUserList } from '../src/platform/goodsLists.ts'
import { curtain } from '../demo/samples.ts'
import type { FrameLocator, Page } from '@playwright/test'
import { expect, test, type Client } from './client.ts'

const tab = ({ page }: Client, name: string) => page.locator('.tab-bar').getByRole('button', { name })

async function expectPrompt({ page }: Client, answer: '取消' | '确认', place: Page | FrameLocator = page) {
  await expect(place.getByText('您还未登录，请前往登录')).toBeVisible()
  await place.getByRole('dialog').getByRole('button', { name: answer }).click()
}

test('guests look around in the app, and are asked for an account when they buy', async ({
  client,
  page,
  platform,
}) => {
  test.slow()
  const { view } = client
  await client.openApp()
  await view.getByRole('button', { name: '随便逛逛' }).click()

  await expect(view.getByText('店主们都在补')).toBeVisible()
  await expect(view.getByRole('button', { name: /窗帘软装|AI导购|客服/ })).toHaveCount(0)
  await view.getByRole('button', { name: '加入购物车' }).first().click()
  await expectPrompt(client, '取消')
  await tab(client, '购物车').click()
  await view.getByRole('button', { name: '登录', exact: true }).click()
  await expectPrompt(client, '取消')
  await tab(client, '我的').click()
  await view.getByRole('button', { name: '待发货' }).click()
  await expectPrompt(client, '取消')
  expect(await client.stored('accountInfo')).toContain('guest-1001')

  // From a floor into the list of goods, and from there to one.
  await tab(client, '首页').click()
  await view.getByRole('button', { name: '秒杀预售' }).click()
  const asked = () => platform.sent(GetProductPageUserList)
  await expect.poll(asked).toMatchObject([{ paramJson: { categoryId: '', brandId: '', labelId: '' } }])
  await view.getByRole('button', { name: '搜索商品' }).click()
  await view.getByRole('searchbox').fill('云绒')
  await view.getByRole('searchbox').press('Enter')
  await view.getByRole('article').getByText('云绒全遮光窗帘').click()
  const name = view.getByRole('heading', { name: '云绒全遮光窗帘', level: 2 })
  await expect(name).toBeVisible()
  await expect(view.getByText('领券')).toHaveCount(0)
  await view.getByRole('button', { name: '收藏' }).click()
  await expectPrompt(client, '取消')
  await view.getByRole('button', { name: '加入购物车' }).click()
  await expectPrompt(client, '确认')
  await client.logIn()

  await expect(name).toBeVisible()
  await view.getByRole('button', { name: '立即购买' }).click()
  await expect(page.locator('.view:not([data-hidden])').getByText('提交订单')).toBeVisible()
})

test('in a phone browser guests come back to their goods as customers, and find no guest pages then', async ({
  client,
  page,
}) => {
  const { view } = client
  await client.signIn('guest-1001')
  await client.openBrowser('nologin/index')
  await tab(client, '分类').click()
  await view.getByRole('searchbox').fill('云绒')
  await view.getByRole('article').getByText('云绒全遮光窗帘').click()
  const frame = page.frameLocator('iframe')
  const product = frame.locator('.view')
  await product.getByRole('button', { name: '燕麦' }).click()
  await product.getByRole('button', { name: '立即购买' }).click()
  await expectPrompt(client, '确认', frame)
  await client.logIn()
  await expect(page).toHaveURL(/\/Client\/ProductInfo_mobile\.html\?Pid=/)

  await client.openBrowser('nologin/ProductInfo_mobile', { Pid: curtain })
  await expect(page).toHaveURL(/\/Client\/ProductInfo_mobile\.html\?Pid=/)
})

test('what belongs to an account is closed to visitors: they come back to it with one of their own', async ({
  client,
  page,
}) => {
  test.slow()
  const { view } = client
  await client.signIn('guest-1001')
  await client.openBrowser('nologin/index')
  const own = [
    'Client/user_money_topup',
    'Client/user_gathering_account',
    'Client/user_feedback',
    'Client/user_account',
    'Client/weix_register_binding',
    'Shop/confirm_order',
    'Manage/user_password_update',
  ]
  for (const one of own) {
    await client.openBrowser(one)
    await expectPrompt(client, '取消')
    await expect(page, one).toHaveURL(/\/nologin\/index\.html/)
  }
  expect(await client.stored('accountInfo')).toContain('guest-1001')

  await client.openBrowser('Client/user_gathering_account')
  await expectPrompt(client, '确认')
  await client.logIn()
  await expect(page).toHaveURL(/\/Client\/user_gathering_account\.html/)
  await expect(view.getByText('开户银行')).toBeVisible()
})

test('in the app a visitor who starts on such a page is led among the goods', async ({ client, page }) => {
  await client.signIn('guest-1001')
  await client.openApp('Client/user_money_topup')
  await expectPrompt(client, '取消')
  await expect(tab(client, '首页')).toBeVisible()
  await expect(page.locator('.view').getByText('充值金额')).toHaveCount(0)
})
