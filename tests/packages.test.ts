import type { OrderSubmission } from '../src/platform/confirmation.ts'
import * as Fixed from '../src/platform/FixPricePackage.ts'
import * as Orders from '../src/platform/confirmation.ts'
import * as Linked from '../src/platform/WHPackage.ts'
import { findProduct } from '../demo/goods/catalogue.ts'
import type { SamplePlatform } from '../demo/index.ts'
import { expect, test, type Client } from './client.ts'

const toast = ({ page }: Client) => page.locator('.phone-toast')
const tap = ({ page }: Client, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).last().click()
const packagePrice = ({ view }: Client) => view.locator('.package-foot .money')

/** Orders what order confirmation shows, for this sum. */
async function order(client: Client, platform: SamplePlatform, sum: string) {
  const { view, page } = client
  await expect(page.getByText('订单确认').or(page.getByText('确认订单')).first()).toBeVisible()
  await expect(view.locator('.submit-bar .money')).toContainText(sum)
  await view.getByRole('button', { name: '提交订单' }).click()
  const question = page.getByRole('dialog').filter({ hasText: '确定提交订单吗？' })
  await question.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
  const sent = platform.sent(Orders.AddOrderByJson).at(-1)?.paramJson as OrderSubmission
  const { lines, sums } = platform.state.orders.at(-1)!
  expect(sums.total.toFixed(2)).toBe(sum)
  for (const key of ['fixPackageList', 'linkagePackageList']) expect(await client.stored(key)).toBe('')
  return { sent: JSON.parse(String(sent.buypid)) as object[], lines }
}

test('a filter whose choices never come still closes at a tap', async ({ client, platform }) => {
  platform.fail(Fixed.GetStyleList, Infinity)
  await client.signIn('kehu')
  await client.openApp('Client/fixPricePackageList')
  const filter = client.view.getByRole('button', { name: '全部分类' }).first()
  await filter.click()
  await expect(filter).toHaveAttribute('aria-expanded', 'true')
  await client.rest()
  const asked = platform.sent(Fixed.GetStyleList).length
  await filter.click()
  await expect(filter).toHaveAttribute('aria-expanded', 'false')
  expect(platform.sent(Fixed.GetStyleList)).toHaveLength(asked)
})

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`one of a package's goods is ordered at its fixed price (${way})`, async ({ client, platform }) => {
    // A purchase that was left behind is not taken up again.
    const left = [{ wid: '6201', flag: 'WHPackageConfimorder', saleCount: 9, salePid: '1', GroupId: '1' }]
    await client.signIn('kehu', { linkagePackageList: JSON.stringify(left) })
    await client[way]('Client/fixPricePackageCategory')
    await tap(client, '客厅')
    await client.view.getByRole('button', { name: /麦浪客厅四件/ }).click()
    await tap(client, '选购麦浪提花窗帘')
    await expect(client.page.getByText('已选择 米白; 宽150×高270cm')).toBeVisible()

    await tap(client, '奶咖')
    await expect(client.page.getByText('已选择 奶咖; 宽150×高270cm')).toBeVisible()
    await expect(client.page.locator('.package-spec')).toHaveAttribute('aria-busy', 'false')
    // What is marked is what is bought, also when the platform can't be asked.
    platform.fail(Fixed.GetPackageProductInfoForPop)
    await tap(client, '鼠尾草')
    await expect(toast(client)).toContainText('网络异常')
    await expect(client.page.getByText('已选择 奶咖')).toBeVisible()
    await tap(client, '奶咖')
    await expect(client.page.getByText('请选择 颜色')).toBeVisible()
    await tap(client, '立即购买')
    await expect(toast(client)).toHaveText('请选择 颜色')

    await tap(client, '鼠尾草')
    await expect(client.page.getByText('已选择 鼠尾草')).toBeVisible()
    const quantity = client.page.locator('.package-quantity').getByRole('textbox')
    await quantity.fill('0')
    await tap(client, '立即购买')
    await expect(toast(client)).toHaveText('数量不能为0')
    await quantity.fill('1')
    await tap(client, '增加')
    await tap(client, '立即购买')
    // 118 at 0.88, twice.
    const { sent, lines } = await order(client, platform, '207.68')
    expect(sent).toEqual([{ wid: '6101', pid: '1000207', buycount: '2', IsFixed: 'true' }])
    expect(lines.map(({ product, count, price }) => [product, count, price])).toEqual([
      ['1000207', 2, 103.84],
    ])
  })
}

test("a product's own page sells it at the package's price", async ({ client, platform }) => {
  await client.signIn('kehu')
  await client.openApp('Client/fixPricePackage', { wid: '6101' })
  await tap(client, /^原木三脚落地灯$/)
  await expect(client.view.getByText('165').first()).toBeVisible()
  await tap(client, '立即购买')
  const { sent } = await order(client, platform, '165.44')
  expect(sent).toEqual([{ wid: '6101', pid: '1004701', buycount: '1', IsFixed: 'true' }])
})

test('who spends no points on a package pays its price', async ({ client, platform, page }) => {
  const PointDeduction = {
    IsCanDeduction: true,
    MaxDeductionValue: 500,
    DeductionValue: 500,
    DeductionPrice: 5,
  }
  await page.route(/GetCartHtmlListByJson/, async (route) => {
    const response = await route.fetch()
    const lines = (await response.json()) as object[]
    await route.fulfill({ response, json: lines.map((line) => ({ ...line, PointDeduction })) })
  })
  await client.signIn('kehu')
  await client.openApp('Client/fixPricePackage', { wid: '6101' })
  await tap(client, /^原木三脚落地灯$/)
  await tap(client, '立即购买')
  await expect(client.view.locator('.submit-bar .money')).toContainText('160.44')
  await client.view.locator('.van-cell', { hasText: '积分' }).click()
  await page.getByRole('radio', { name: '不使用' }).click()
  await order(client, platform, '165.44')
})

test('a whole package is put together, and ordered for its price', async ({ client, platform }) => {
  await client.signIn('kehu')
  await client.openApp('Client/fixPricePackage', { wid: '6102' })
  await tap(client, '自由搭配')
  const { view, page } = client
  await expect(view.getByText('深睡卧室一口价')).toBeVisible()
  await tap(client, '立即购买')
  await expect(toast(client)).toHaveText('还有商品没有选择')

  for (const values of [['燕麦', '宽150×高270cm'], undefined, undefined]) {
    await view.getByRole('button', { name: '请选择商品规格' }).first().click()
    const groups = page.getByRole('dialog', { name: '选择规格' }).locator('.spec-group')
    await expect(groups.first()).toBeVisible()
    const count = await groups.count()
    for (let index = 0; index < count; index++) {
      const chips = groups.nth(index).locator('.chip[aria-disabled=false]')
      const chip = values ? groups.nth(index).getByRole('button', { name: values[index] }) : chips.first()
      await chip.click()
      await expect(groups.nth(index).locator('[aria-pressed=true]')).toHaveCount(1)
    }
    await expect(page.getByRole('button', { name: '确定', exact: true })).toBeEnabled()
    await tap(client, '确定')
    await expect(page.getByRole('dialog', { name: '选择规格' })).toBeHidden()
  }
  await page.reload()
  await expect(view.getByText('燕麦; 宽150×高270cm')).toBeVisible()
  await expect(packagePrice(client)).toHaveText('¥428.00')
  await tap(client, '立即购买')
  const { sent, lines } = await order(client, platform, '428.00')
  expect(sent).toHaveLength(4)
  expect(sent).toContainEqual({ wid: '6102', pid: '1000105', buycount: '1', IsFixed: 'false' })
  expect(lines.every(({ count }) => count === 1)).toBe(true)
})

test('a package with goods off sale is not sold as a whole', async ({ client }) => {
  await client.signIn('kehu')
  await client.openApp('Client/fixPricePackageMatch', { wid: '6104', title: '一桌好饭' })
  await expect(client.view.getByText('已下架')).toBeVisible()
  await expect(client.view.getByRole('button', { name: '立即购买' })).toBeDisabled()
})

test('groups of a linked package are changed, left out and ordered', async ({ client, platform }) => {
  await client.signIn('kehu')
  await client.openApp('Client/ProductCategoryGoodsList')
  await tap(client, '组合套餐')
  await tap(client, '卧室组合')
  await tap(client, '立即购买')
  const { view, page } = client
  // 2 × 73.10, 185.30, 67.15 and 8.42.
  await expect(packagePrice(client)).toHaveText('¥407.07')

  await view.getByRole('checkbox', { name: '窗帘', exact: true }).click()
  await expect(toast(client)).toHaveText('该组合是必选组合，不能取消')
  await view.getByRole('checkbox', { name: '窗帘配件' }).click()
  await expect(packagePrice(client)).toHaveText('¥398.65')

  const count = view.getByRole('textbox', { name: '窗帘数量' })
  await count.fill('1')
  await count.blur()
  await expect(toast(client)).toHaveText('起订量为2')
  await expect(count).toHaveValue('2')
  await count.fill('3')
  await count.blur()
  await expect(packagePrice(client)).toHaveText('¥471.75')

  // Another specification, then other goods: each starts with the least that the package takes.
  await view.getByRole('button', { name: /雾灰/ }).first().click()
  await tap(client, '燕麦')
  await expect(page.getByText('已选择 燕麦')).toBeVisible()
  await tap(client, '确定')
  await expect(count).toHaveValue('2')
  await view.getByRole('button', { name: '选择商品' }).first().click()
  await expect(page.getByRole('radio', { name: /云绒全遮光/ })).toBeChecked()
  await tap(client, '确定')
  await expect(view.getByText('燕麦 宽150×高270cm')).toBeVisible()
  await view.getByRole('button', { name: '选择商品' }).nth(1).click()
  await page.getByRole('radio', { name: /60支长绒棉/ }).click()
  await tap(client, '确定')
  // What was chosen costs what it costs now.
  const bedding = findProduct('1002101')!
  bedding.price += 100
  await page.reload()
  await expect(packagePrice(client)).toHaveText('¥577.15')
  bedding.price -= 100
  await page.reload()
  await expect(packagePrice(client)).toHaveText('¥492.15')

  platform.answer(Linked.CheckSubmitPackageProduct, { Result: true, State: 99, Message: '套餐正在调价' })
  await tap(client, '立即购买')
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await expect(toast(client)).toHaveText('套餐正在调价')
  await tap(client, '立即购买')
  const { sent, lines } = await order(client, platform, '492.15')
  expect(lines.map(({ product, count }) => [product, count])).toEqual([
    ['1000105', 2],
    ['1002101', 1],
    ['1004601', 1],
  ])
  expect(sent[0]).toEqual(expect.objectContaining({ pid: '1000105', flag: 'whPackage', wid: '6201' }))
  expect(platform.sent(Linked.CheckSubmitPackageProduct).at(-1)).toEqual({
    Wid: '6201',
    PackageBuyList: [
      { ProductId: '1000105', Count: 2, GroupId: '62011' },
      { ProductId: '1002101', Count: 1, GroupId: '62012' },
      { ProductId: '1004601', Count: 1, GroupId: '62013' },
    ],
  })
})

test('a package that changed meanwhile is loaded anew', async ({ client, platform }) => {
  await client.signIn('kehu', { IsSupportPointInput: 'true' })
  await client.openApp('Client/linkagePackageDetails', { wid: '6201' })
  const count = client.view.getByRole('textbox', { name: '床品数量' })
  for (const [typed, whole] of [
    ['2.6', '3'],
    ['2.4', '2'],
    ['', '1'],
  ] as const) {
    await count.fill(typed)
    await count.blur()
    await expect(count).toHaveValue(whole)
  }
  await client.view.getByRole('checkbox', { name: '床头灯' }).click()
  platform.answer(Linked.CheckSubmitPackageProduct, { Result: true, State: 4, Message: '套餐内容已更新' })
  await tap(client, '立即购买')
  await client.page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await expect(client.view.getByRole('checkbox', { name: '床头灯' })).toBeChecked()
  expect(platform.sent(Linked.GetPackageInfo)).toHaveLength(2)
})

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`the home leads to packages (${way})`, async ({ client }) => {
    const { page } = client
    await client.signIn('kehu')
    await client[way]('Client/index')
    await page.getByText('工程补货').first().click()
    await page.getByText('百变套餐').first().click()
    await expect(page.getByRole('button', { name: '客厅', exact: true })).toBeVisible()
    await page.goBack()
    await page.getByText('组合', { exact: true }).first().click()
    await expect(page.getByText('卧室软装组合：窗帘、床品、灯，一次配齐')).toBeVisible()
    // A browser reaches no app to share to.
    await expect(page.getByRole('button', { name: '立即分享' })).toHaveCount(way === 'openApp' ? 2 : 0)
  })
}
