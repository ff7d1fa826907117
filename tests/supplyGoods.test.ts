import { GetPageckPower } from '../src/platform/QorvWebService.ts'
import { DeleteProduct, GetProductPageSupplierList, GetProductSuDetail } from '../src/platform/supplyGoods.ts'
import { expect, test } from './client.ts'

test('goods are searched, narrowed and looked at, and one is deleted', async ({ client, page, platform }) => {
  await client.signIn('changjia')
  await client.openApp('Manage/indexApp')
  await page.locator('.tab-bar').getByText('商品').click()
  const { view } = client
  await expect(view.locator('.supply-card').first()).toContainText('库存')
  await view.getByPlaceholder('搜索商品').fill('窗帘')
  await view.getByPlaceholder('搜索商品').press('Enter')
  await view.getByRole('button', { name: '筛选' }).click()
  await view.getByRole('button', { name: '降序' }).click()
  await view.getByRole('button', { name: '热销' }).click()
  await view.getByRole('button', { name: '确定' }).click()
  await expect
    .poll(() => platform.sent(GetProductPageSupplierList).at(-1))
    .toMatchObject({ paraJson: { content: '窗帘', createTimeOrder: '2', isPutaway: '1', isPack: 'true' } })
  await view.getByRole('button', { name: '筛选' }).click()
  await view.getByRole('button', { name: '重置' }).click()
  await view.getByRole('button', { name: '确定' }).click()

  const card = view.locator('.supply-card').filter({ hasText: '种规格' }).first()
  const name = (await card.locator('.supply-card-name').innerText()).split('\n').at(-1)!.trim()
  await card.click()
  await expect(client.view.getByText('金牌客户')).toBeVisible()
  await expect(client.view.getByText('采购价：')).toBeVisible()
  const first = platform.sent(GetProductSuDetail).length
  // Another specification is another product, asked for with the owner that the first answer named.
  await client.view.locator('.spec-choice .chip[aria-pressed=false]:not(:disabled)').first().click()
  await expect.poll(() => platform.sent(GetProductSuDetail).length).toBeGreaterThan(first)
  expect(platform.sent(GetProductSuDetail).at(-1)).toMatchObject({ affid: '1001' })

  await client.view.getByRole('button', { name: '更多', exact: true }).click()
  await page.getByRole('button', { name: '删除' }).click()
  platform.loseAnswer(DeleteProduct)
  await expect(page.getByText(`确定删除“${name}”吗？`)).toBeVisible()
  await page.getByRole('dialog').getByRole('button', { name: '删除' }).click()
  await expect(page.getByText('删除成功')).toBeVisible()
  await expect(client.view.getByPlaceholder('搜索商品')).toHaveValue('')
})

test('what the account may not know isn’t shown, neither before that is known', async ({
  client,
  platform,
}) => {
  platform.delay(GetPageckPower, 1500)
  await client.signIn('yuangong')
  await client.openApp('Manage/goods')
  const { view } = client
  await expect(view.locator('.supply-card').first()).toBeVisible()
  await expect(view.getByText('库存')).toHaveCount(0)
  await expect(view.getByRole('button', { name: '新增商品' })).toHaveCount(0)
  await expect.poll(() => platform.sent(GetPageckPower).length).toBeGreaterThan(0)
  await view.locator('.supply-card').first().click()
  await expect(client.view.getByText('金牌客户')).toBeVisible()
  await expect(client.view.getByText('采购价：')).toBeVisible()
  await expect(client.view.getByText('库存量：')).toHaveCount(0)
})
