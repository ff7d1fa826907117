import { GetCartLines } from '../src/platform/QorvwebCartService.ts'
import { GetProductPageUserList } from '../src/platform/QorvWebService.ts'
import { customerWithoutLogin as cid } from '../demo/samples.ts'
import { expect, test } from './client.ts'

test('staff find goods for a customer, look at them and fill the cart: it is that customer’s', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  await client.signIn('yuangong')
  await client.openApp('Manage/custorOders', { cid })
  await view.getByRole('button', { name: '筛选' }).click()
  await page.getByRole('button', { name: '促销', exact: true }).click()
  await page.getByRole('button', { name: /^确定/ }).click()
  await expect
    .poll(() => platform.sent(GetProductPageUserList).at(-1))
    .toMatchObject({
      paramJson: { customerId: cid, isPromotion: 'true' },
    })

  await view.getByText('搜索商品').click()
  await page.getByPlaceholder('搜索商品').fill('云绒')
  await page.getByPlaceholder('搜索商品').press('Enter')
  await view.getByRole('article').getByText('云绒全遮光窗帘').click()
  await view.getByRole('button', { name: '燕麦' }).click()
  await expect(view.getByRole('button', { name: /立即购买|收藏|分类/ })).toHaveCount(0)
  await view.getByRole('button', { name: '加入购物车' }).click()
  await expect(page.locator('.phone-toast')).toHaveText('已加入购物车')
  await view.getByRole('button', { name: /^\d*\s*购物车$/ }).click()

  await expect(view.getByRole('button', { name: '去结算(1)' })).toBeVisible()
  expect(platform.sent(GetCartLines).at(-1)).toMatchObject({ paramJson: { customerId: cid } })
  expect(platform.state.cart.filter(({ customer }) => customer === cid)).toHaveLength(1)

  await view.getByRole('button', { name: '清空' }).click()
  await page.getByRole('button', { name: '确认' }).click()
  await view.getByRole('button', { name: '去逛逛' }).click()
  await expect(view.getByRole('article').first()).toBeVisible()
})

test('in a browser the customer goes along from the list to the search and back', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  await client.signIn('yuangong')
  await client.openBrowser('Manage/custorOders', { cid })
  await view.getByText('搜索商品').click()
  await view.getByPlaceholder('搜索商品').fill('云绒')
  await view.getByPlaceholder('搜索商品').press('Enter')
  await expect(view.getByRole('article').getByText('云绒全遮光窗帘')).toBeVisible()
  await expect(page).toHaveURL(/custorOders\.html.*cid=/)
  expect(platform.sent(GetProductPageUserList).at(-1)).toMatchObject({
    paramJson: { customerId: cid, content: '云绒' },
  })
})
