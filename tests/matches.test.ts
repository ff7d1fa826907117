import { findProduct } from '../demo/goods/catalogue.ts'
import {
  AddCartPartMatch,
  AddCartRecommandMatch,
  GetRecommandProductSimpleList,
} from '../src/platform/Product.ts'
import { curtain } from '../demo/samples.ts'
import { expect, test, textOf, type Client } from './client.ts'

const rod = '1001001'
const cover = '1003901'
const rug = '1003501'

const toast = ({ page }: Client) => page.locator('.phone-toast')
const tap = (client: Client, name: string | RegExp) =>
  client.page.getByRole('button', { name, exact: true }).last().click()
const hint = ({ page }: Client) => page.getByRole('complementary', { name: '搭配提示' })
const block = ({ view }: Client) => view.getByRole('region', { name: '搭配商品' })
const saleData = async (client: Client) =>
  (JSON.parse((await client.stored('saleData')) || '[]') as { salePid: string; saleCount: string }[]).map(
    ({ salePid, saleCount }) => [salePid, saleCount],
  )

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`goods that need accessories are bought with them (${way})`, async ({ client, platform }) => {
    await client.signIn('kehu')
    await client[way]('Client/ProductInfo_mobile', { Pid: cover })
    await expect(block(client)).toContainText('配件搭配')
    await expect(hint(client)).toContainText('需搭配着商品购买，否则影响使用')
    const quantity = client.view.getByRole('textbox', { name: '数量' })
    await quantity.fill('4')
    await tap(client, '立即购买')

    const { view } = client
    await expect(view.getByText('相关配件')).toBeVisible()
    await expect(view.getByRole('textbox', { name: '主商品数量' })).toHaveValue('4')
    const pillows = view.getByRole('textbox', { name: '五星酒店纤维枕数量' })
    await pillows.first().fill('2')
    for (const button of ['加入购物车', '立即购买']) {
      await tap(client, button)
      await expect(toast(client)).toHaveText('配件的总数值要等于主商品数值')
    }
    expect(platform.sent(AddCartPartMatch)).toEqual([])

    // What was chosen is there again after a look at one of the goods.
    await view
      .getByRole('button', { name: /五星酒店纤维枕$/ })
      .first()
      .click()
    const opened = way === 'openApp' ? client.view : client.page.frameLocator('iframe')
    await expect(opened.getByRole('heading', { name: '商品详情' })).toBeVisible()
    await opened.getByRole('button', { name: '返回' }).click()
    await expect(pillows.first()).toHaveValue('2')
    await pillows.last().fill('2')
    await tap(client, '加入购物车')
    await expect(toast(client)).toHaveText('加购成功')
    expect(platform.sent(AddCartPartMatch)).toHaveLength(1)
    const lines = platform.state.cart.slice(-3).map(({ product, count }) => [product, count])
    expect(lines).toEqual([
      [cover, 4],
      ['1002801', 2],
      ['1002802', 2],
    ])

    await tap(client, '立即购买')
    await expect(client.page.getByRole('button', { name: '提交订单' })).toBeVisible()
    expect(await saleData(client)).toEqual([
      [cover, '4'],
      ['1002801', '2'],
      ['1002802', '2'],
    ])
  })
}

test('a match is ordered in another specification and unit', async ({ client, platform }) => {
  await client.signIn('kehu')
  await client.openApp('Client/recommendProductList', { Pid: rod, unitNumber: '3' })
  const row = client.view.getByRole('listitem').filter({ hasText: '窗帘绑带磁吸扣' })
  await row.getByRole('button', { name: '选规格' }).click()
  const sheet = client.page.getByRole('dialog', { name: '选择规格' })
  const colours = sheet.getByRole('region', { name: '颜色' }).getByRole('button')
  const other = colours.nth(1)
  const name = await textOf(other)

  // Closed without "确定" nothing changes.
  await other.click()
  await expect(other).toHaveAttribute('aria-pressed', 'true')
  await sheet.getByRole('button', { name: '关闭' }).click()
  await expect(row).not.toContainText(`规格：${name}`)

  await row.getByRole('button', { name: '选规格' }).click()
  await sheet.getByRole('button', { name: '盒(20对)' }).click()
  await other.click()
  await expect(other).toHaveAttribute('aria-pressed', 'true')
  await expect(sheet).toContainText('250.00/盒')
  await tap(client, '确定')
  await expect(row).toContainText(`规格：${name}`)
  await expect(row).toContainText('250.00/盒')
  await expect(row.getByRole('textbox')).toHaveValue('1')

  await row.getByRole('button', { name: '增加' }).click()
  await tap(client, '加入购物车')
  await expect(toast(client)).toHaveText('加购成功')
  expect(platform.sent(AddCartPartMatch)).toEqual([
    {
      Cartlist: [
        { IsMainProduct: true, ProductId: rod, UnitCount: 3, UnitId: '1001081' },
        { IsMainProduct: false, ProductId: '1001202', UnitCount: 2, UnitId: '1001282' },
      ],
    },
  ])
})

test('recommended goods go into the cart one by one, and not twice without an answer', async ({
  client,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openApp('Client/ProductInfo_mobile', { Pid: rug })
  await expect(hint(client)).toContainText('更多好搭配，顺手“配”一件')
  await hint(client).getByRole('button', { name: '关闭' }).click()
  await expect(hint(client)).toBeHidden()
  await block(client).getByRole('button', { name: '查看全部' }).click()
  await expect(client.view.getByRole('heading', { name: '推荐搭配' })).toBeVisible()

  platform.loseAnswer(AddCartRecommandMatch)
  await tap(client, '把流苏针织盖毯加入购物车')
  await expect(client.page.getByText('不确定是否已加入购物车')).toBeVisible()
  await tap(client, '知道了')
  await tap(client, '把实木边几加入购物车')
  await expect(toast(client)).toHaveText('已加入购物车')
  await tap(client, '去购物车结算')
  await expect(client.view.getByText('实木边几')).toBeVisible()
})

test('who wants no personal recommendations sees only what has to be bought', async ({ client }) => {
  await client.signIn('kehu', { privacySettingsOne: 'false' })
  await client.openApp('Client/ProductInfo_mobile', { Pid: cover })
  await expect(hint(client)).toBeVisible()
  await expect(block(client)).toBeHidden()
})

test('buying waits until it is known what has to be bought with the goods', async ({ client, platform }) => {
  await client.signIn('kehu')
  platform.delay(GetRecommandProductSimpleList, 1500)
  await client.openApp('Client/ProductList_mobile', {
    proname: findProduct(cover)!.family.name,
    isinitproductlistpage: 'false',
  })
  await client.view.getByRole('button', { name: '加入购物车' }).first().click()
  await client.page
    .getByRole('dialog', { name: '选择规格' })
    .getByRole('button', { name: '立即购买' })
    .click()
  await expect(client.view.getByText('相关配件')).toBeVisible()
})

test('goods that need accessories aren’t sold without them because an answer was lost', async ({
  client,
  platform,
}) => {
  await client.signIn('kehu')
  platform.fail(GetRecommandProductSimpleList, 2)
  await client.openApp('Client/ProductInfo_mobile', { Pid: cover })
  await expect(toast(client)).toHaveText('网络异常，请尝试重新输入')
  await tap(client, '立即购买')
  await expect.poll(() => client.told()).toHaveLength(2)
  await client.rest()
  expect(await client.stored('saleData')).toBeFalsy()
  await tap(client, '立即购买')
  await expect(client.view.getByText('相关配件')).toBeVisible()
})

test('goods are sold without their matches when those fail', async ({ client, platform }) => {
  await client.signIn('kehu')
  platform.fail(GetRecommandProductSimpleList)
  await client.openApp('Client/ProductInfo_mobile', { Pid: rug })
  await expect(toast(client)).toHaveText('网络异常，请尝试重新输入')
  await tap(client, '立即购买')
  await expect(client.page.getByRole('button', { name: '提交订单' })).toBeVisible()
})

test('a product without matches asks for none', async ({ client, platform }) => {
  await client.signIn('kehu')
  await client.openApp('Client/ProductInfo_mobile', { Pid: curtain })
  await expect(client.view.getByRole('button', { name: /^(收藏|已收藏)$/ })).toBeVisible()
  expect(platform.sent(GetRecommandProductSimpleList)).toEqual([])
})
