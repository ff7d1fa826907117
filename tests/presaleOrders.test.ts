import { categories } from '../demo/goods/catalogue.ts'
import type { SamplePlatform } from '../demo/index.ts'
import { curtain, kehu, sampleBook, sheer } from '../demo/samples.ts'
import {
  AddPresellOrder,
  CanAddOrder,
  EditPresellOrder,
  ExportPresellOrder,
  GetOrderData,
  GetCartList,
  GetOrderList,
  ReOrder,
  UpdateCart,
} from '../src/platform/PresellOrder.ts'
import { GetProductList_C } from '../src/platform/Product.ts'
import { Client, expect, test } from './client.ts'

const cart = 'Client/preSaleCart'
const orders = 'Client/preSaleOrderList'

function fill({ state }: SamplePlatform, ...products: string[]) {
  state.presellCart = products.map((product, index) => ({
    id: `L${index + 1}`,
    customer: kehu,
    product,
    unit: '',
    count: 2,
    remark: '',
    ticked: true,
  }))
}
const line = ({ view }: Client, name: string) => view.getByRole('listitem').filter({ hasText: name })
const button = ({ view }: Client, name: string | RegExp) => view.getByRole('button', { name, exact: true })
const ownOrders = ({ state }: SamplePlatform) =>
  state.presellOrders.filter(({ customer }) => customer === kehu)

test('a presale order is made once, however long it takes and wherever else it is sent', async ({
  client,
  platform,
  page,
  site,
}) => {
  fill(platform, curtain, sheer)
  await client.signIn('kehu')
  await client.openBrowser(cart)
  const tab = await page.context().newPage()
  const other = new Client(tab, site, platform)
  await other.openBrowser(cart)
  await expect(button(other, '提交')).toBeVisible()
  const before = ownOrders(platform).length

  const answer = platform.hold(AddPresellOrder)
  await page.bringToFront()
  await button(client, '提交').click()
  await expect.poll(() => platform.sent(AddPresellOrder).length).toBe(1)
  await tab.bringToFront()
  await button(other, '提交').click()
  await expect(tab.getByText('上次提交的结果还在确认，请稍候再试')).toBeVisible()
  // It has looked at the cart anew when it came to the front.
  await other.rest()
  answer()
  await expect.poll(() => ownOrders(platform).length).toBe(before + 1)
  await button(other, '提交').click()
  await expect(tab.getByText('预售单有变化，请核对后重新提交')).toBeVisible()
  expect(platform.sent(AddPresellOrder)).toHaveLength(1)
})

test('an order that is placed while its page loads anew is shown, not missed', async ({
  client,
  page,
  platform,
}) => {
  fill(platform, curtain, sheer)
  // A phone whose clock is fast.
  await page.clock.install({ time: Date.now() + 3 * 60_000 })
  await client.signIn('kehu')
  await client.openBrowser(cart)
  const before = ownOrders(platform).length
  const answer = platform.hold(AddPresellOrder)
  await button(client, '提交').click()
  await expect.poll(() => platform.sent(AddPresellOrder).length).toBe(1)
  await page.reload()
  await expect(button(client, '提交')).toBeVisible()
  answer()
  await expect.poll(() => ownOrders(platform).length).toBe(before + 1)
  await button(client, '提交').click()
  await expect(client.view.getByText(`单据编号：${ownOrders(platform)[0]!.no}`)).toBeVisible()
  expect(platform.sent(AddPresellOrder)).toHaveLength(1)
})

test('a second quick tap takes no other goods from the presale list', async ({ client, platform }) => {
  fill(platform, curtain, sheer, sampleBook)
  await client.signIn('kehu')
  await client.openApp(cart)
  const remove = client.view.getByRole('button', { name: /^删除/ }).first()
  await remove.click()
  await remove.click()
  await expect.poll(() => platform.state.presellCart.length).toBe(2)
  await client.page.waitForTimeout(800)
  await remove.click()
  await expect.poll(() => platform.state.presellCart.length).toBe(1)
})

test('goods are changed on the presale list, and ordered as they stand there', async ({
  client,
  platform,
}) => {
  fill(platform, curtain, sheer, sampleBook)
  await client.signIn('kehu')
  await client.openApp(cart)
  const curtains = line(client, '云绒全遮光窗帘')
  const write = async (title: string, text: string) => {
    const sheet = client.view.getByRole('dialog', { name: title })
    await sheet.getByRole('textbox').fill(text)
    await sheet.getByRole('button', { name: '保 存' }).click()
    await expect(sheet).toBeHidden()
  }
  const total = (text: string) => expect(client.view.getByText(text, { exact: true })).toBeVisible()
  await total('共3件商品，数量：6')

  // Quick fingers on a slow network: the newest quantity holds.
  platform.delay(UpdateCart, 300, 2)
  for (let taps = 0; taps < 4; taps++) await curtains.getByRole('button', { name: '增加' }).click()
  await curtains.getByRole('button', { name: '更换单位' }).click()
  await client.view.getByRole('radio', { name: /^箱\(1箱=\d+片\)$/ }).click()
  await expect(curtains).toContainText('进货价¥860.00')
  await curtains.getByRole('button', { name: /^备注/ }).click()
  await write('商品备注', '同一批次')

  await line(client, '晨雾亚麻纱帘').getByRole('checkbox').click()
  await total('共2件商品，数量：8')
  await expect(client.view.getByRole('checkbox', { name: '全选' })).not.toBeChecked()
  // What was done isn't said to have failed, though its answer got lost.
  platform.loseAnswer(UpdateCart)
  await line(client, '面料色卡本').getByRole('button', { name: /^删除/ }).click()
  await total('共1件商品，数量：6')
  await expect.poll(() => platform.state.presellCart.map(({ ticked }) => ticked)).toEqual([true, false])
  expect(platform.state.presellCart[0]).toMatchObject({ count: 6, remark: '同一批次' })

  await client.view.getByText('单据备注', { exact: true }).click()
  await write('单据备注', '年前到货')
  await button(client, '提交').click()
  await expect(client.view.getByText('预售单提交成功')).toBeVisible()
  const placed = ownOrders(platform)[0]!
  await expect(client.view.getByText(`单据编号：${placed.no}`)).toBeVisible()
  expect(await client.told()).toEqual([])
  expect(placed).toMatchObject({ remark: '年前到货', lines: [{ product: curtain, count: 6 }] })

  // What wasn't ordered is still there, and the remark was for that order alone.
  await button(client, '返回').click()
  await expect(client.view.getByRole('listitem')).toHaveCount(1)
  await expect(client.view.getByText('请输入单据备注')).toBeVisible()

  // Nor does a line go out with a quantity that was deleted.
  await line(client, '晨雾亚麻纱帘').getByRole('checkbox').click()
  await line(client, '晨雾亚麻纱帘').getByRole('textbox').fill('')
  await button(client, '提交').click()
  await expect(client.page.getByText('预售单有变化，请核对后重新提交')).toBeVisible()
  expect(platform.sent(AddPresellOrder)).toHaveLength(1)
})

test('the presale list and the goods beside it answer each other once', async ({ client, platform }) => {
  fill(platform, curtain)
  await client.signIn('kehu')
  await client.openApp('Client/preSaleGoodsList')
  await button(client, '预售单').click()
  const more = client.view.getByRole('button', { name: '增加' })
  await expect(more).toBeVisible()
  await expect.poll(() => platform.sent(GetCartList).length).toBeGreaterThan(0)
  const before = platform.sent(GetCartList).length
  await more.click()
  await expect.poll(() => platform.sent(GetCartList).length).toBe(before + 1)
  await client.page.waitForTimeout(500)
  expect(platform.sent(GetCartList)).toHaveLength(before + 1)
  await expect(client.view.getByRole('textbox')).toHaveValue('3')
})

test('an empty presale list leads to goods, and is no order', async ({ client, page, platform }) => {
  fill(platform, curtain)
  await client.signIn('kehu')
  await client.openApp(cart)
  await client.view.getByRole('checkbox', { name: '全选' }).click()
  await button(client, '提交').click()
  await expect(page.getByText('请选中你要提交的商品')).toBeVisible()
  expect(platform.sent(AddPresellOrder)).toEqual([])

  await button(client, '清空').click()
  await page.getByRole('dialog').getByRole('button', { name: '确认' }).click()
  await expect(client.view.getByText('预售单还是空的，')).toBeVisible()
  await expect(button(client, '提交')).toHaveCount(0)
  await expect.poll(() => platform.state.presellCart).toEqual([])
  await button(client, '去看看 >>').click()
  await expect(client.view.getByRole('heading', { name: '选择商品' })).toBeVisible()
})

test('presale orders are found by state, number and time, made void and ordered again', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openApp(orders)
  const cards = client.view.getByRole('article')
  const first = cards.filter({ hasText: 'YS2026120004' })
  await expect(cards).toHaveCount(4)

  await first.getByRole('button', { name: '作废' }).click()
  await expect(first).toContainText('已作废')
  await expect(first.getByRole('button', { name: '继续编辑' })).toHaveCount(0)
  await client.view.getByRole('tab', { name: '已作废' }).click()
  await expect(client.view.getByRole('tabpanel').getByRole('article')).toHaveCount(2)

  await button(client, '筛选').click()
  await client.view.getByPlaceholder('请输入预售单号').fill('0003')
  await button(client, '确定').click()
  await expect(client.view.getByText('暂无相关订单')).toBeVisible()
  await client.view.getByRole('tab', { name: '全部' }).click()
  await expect(client.view.getByRole('tabpanel').getByRole('article')).toHaveCount(1)
  expect(platform.sent(GetOrderList).at(-1)).toMatchObject({ Search: '0003', OrderState: '0', BeginDate: '' })

  platform.answer(CanAddOrder, { Result: false, Message: '今天的预售已截止' })
  await button(client, '再次下单').click()
  const refusal = page.getByRole('dialog').filter({ hasText: '今天的预售已截止' })
  await refusal.getByRole('button', { name: '我知道了' }).click()
  await client.rest()
  expect(platform.sent(ReOrder)).toEqual([])
  await button(client, '再次下单').click()
  await expect(client.view.getByRole('heading', { name: '预售单明细' })).toBeVisible()
  await expect(line(client, '灯芯绒抱枕套').getByRole('textbox')).toHaveValue('40')
})

const details = 'Client/preSaleOrderDetails'
const [waiting, reviewed] = ['9701004', '9701002']

test('an order that awaits its review is changed, and gets more goods', async ({ client, platform }) => {
  await client.signIn('kehu')
  await client.openApp(details, { orderId: waiting })
  const total = client.view.getByText(/^合计/)
  await expect(total).toHaveText('合计 ￥2217.60')
  await line(client, '云绒全遮光窗帘').getByRole('button', { name: '增加' }).click()
  await expect(total).toHaveText('合计 ￥2303.60')
  await line(client, '灯芯绒抱枕套').getByRole('button', { name: /^删除/ }).click()
  await expect(total).toHaveText('合计 ￥1826.00')

  // A search keeps what was ticked before it, and marks goods that are already in the order.
  await button(client, '+商品').click()
  const offer = client.view.getByRole('article')
  await offer.first().getByRole('checkbox').click()
  await client.view.getByRole('button', { name: '搜索商品' }).click()
  await client.view.getByPlaceholder('搜索商品').fill('云绒全遮光窗帘 雾灰')
  await client.view.getByPlaceholder('搜索商品').press('Enter')
  await expect(offer.filter({ hasText: 'AH-C101-01' })).toContainText('已在单中')
  const other = offer.filter({ hasText: 'AH-C101-02' })
  await other.getByRole('button', { name: '增加' }).click()
  await other.getByRole('checkbox').click()
  await button(client, '确定(2)').click()
  await expect(client.view.getByText('共4件商品，数量：22', { exact: true })).toBeVisible()

  await button(client, '提交').click()
  await expect(client.page.getByText('修改成功')).toBeVisible()
  const order = platform.state.presellOrders.find(({ id }) => id === waiting)!
  expect(order.lines.map(({ count }) => count)).toEqual([13, 6, 1, 2])
  // All changes are saved, so back asks nothing.
  await button(client, '返回').click()
  await expect(client.page.getByRole('dialog')).toHaveCount(0)
})

test('more goods are found in several categories at once, each as narrow as one likes', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openApp(details, { orderId: waiting })
  await button(client, '+商品').click()
  await button(client, '筛选').click()
  const panel = page.getByRole('dialog', { name: '筛选' })
  for (const name of ['床品', '灯具', '台灯'])
    await panel.getByRole('checkbox', { name, exact: true }).click()
  await panel.getByRole('button', { name: '确定' }).click()
  const beds = categories.find(({ name }) => name === '床品')!
  const deskLamps = categories.flatMap(({ children }) => children).find(({ name }) => name === '台灯')!
  await expect
    .poll(() => platform.sent(GetProductList_C).at(-1))
    .toMatchObject({ CategoryIds: `${beds.id},${deskLamps.id}` })
  await expect(client.view.getByRole('article').first()).toBeVisible()
})

test('in a browser a search for more goods loses neither changes nor choices', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openBrowser(orders)
  await client.openBrowser(details, { orderId: waiting })
  await line(client, '云绒全遮光窗帘').getByRole('textbox').fill('30')
  await button(client, '+商品').click()
  await client.view.getByRole('article').getByRole('checkbox').first().click()
  await client.view.getByRole('button', { name: '搜索商品' }).click()
  await client.view.getByPlaceholder('搜索商品').fill('面料色卡本')
  await client.view.getByPlaceholder('搜索商品').press('Enter')
  await expect(page).toHaveURL(/preSaleOrderDetails/)
  await client.view.getByRole('article').getByRole('checkbox').first().click()
  // A look at one of the goods loses nothing either.
  await client.view.getByRole('article').locator('.picture').first().click()
  await expect(page).toHaveURL(/preSaleGoodsDetails/)
  await page.goBack()
  await button(client, '确定(2)').click()
  await expect(line(client, '云绒全遮光窗帘').getByRole('textbox')).toHaveValue('30')
  await button(client, '提交').click()
  await expect
    .poll(() =>
      platform.state.presellOrders.find(({ id }) => id === waiting)!.lines.map(({ count }) => count),
    )
    .toEqual([30, 24, 6, 1, 1])
  // The search has left no page between the order and the list of orders.
  await button(client, '返回').click()
  await expect(page).toHaveURL(/preSaleOrderList/)
})

for (const way of ['app', 'browser'] as const) {
  test(`changes of a presale order last until the platform has them (${way})`, async ({
    client,
    page,
    platform,
  }) => {
    const order = platform.state.presellOrders.find(({ id }) => id === waiting)!
    const counts = () => order.lines.map(({ count }) => count)
    await client.signIn('kehu')
    await (way === 'app' ? client.openApp : client.openBrowser).call(client, details, { orderId: waiting })
    const quantity = line(client, '云绒全遮光窗帘').getByRole('textbox')

    // A quantity that was deleted is no quantity, and not the former one either.
    await quantity.fill('')
    await button(client, '提交').click()
    await expect(page.getByText('请输入“云绒全遮光窗帘”的数量')).toBeVisible()
    await expect(quantity).toHaveValue('0')
    expect(platform.sent(EditPresellOrder)).toEqual([])

    await quantity.fill('30')
    await quantity.blur()
    page.on('dialog', (dialog) => dialog.accept())
    await page.reload()
    await expect(quantity).toHaveValue('30')

    platform.fail(EditPresellOrder)
    await button(client, '提交').click()
    await expect(page.getByText('没有收到回复，不确定是否成功，请检查网络后重试')).toBeVisible()
    await expect(quantity).toHaveValue('30')

    // Meanwhile a colleague has changed another line.
    const others = counts().slice(2)
    order.lines[1]!.count = 25
    platform.loseAnswer(EditPresellOrder)
    await button(client, '提交').click()
    await expect(page.getByText('修改成功')).toBeVisible()
    expect(counts()).toEqual([30, 25, ...others])
    expect(platform.sent(EditPresellOrder)).toHaveLength(2)
  })
}

test('changes that come after the review are told so, and given up', async ({ client, page, platform }) => {
  const order = platform.state.presellOrders.find(({ id }) => id === waiting)!
  await client.signIn('kehu')
  await client.openApp(details, { orderId: waiting })
  await line(client, '云绒全遮光窗帘').getByRole('textbox').fill('30')
  order.state = 2
  await button(client, '提交').click()
  const question = page.getByRole('dialog').filter({ hasText: '预售单已是“已审核”，不能再修改商品' })
  await question.getByRole('button', { name: '保留' }).click()
  await expect(line(client, '云绒全遮光窗帘').getByRole('textbox')).toHaveValue('30')
  await button(client, '提交').click()
  await question.getByRole('button', { name: '放弃修改' }).click()
  await expect(button(client, '提交')).toHaveCount(0)
  await expect(client.view.getByText('数量：12')).toBeVisible()
  expect(platform.sent(EditPresellOrder)).toEqual([])
})

test('an order that is gone leads back, and only a lost network is tried again', async ({
  client,
  platform,
}) => {
  await client.signIn('kehu')
  const goOn = client.view.getByRole('alert').getByRole('button')
  platform.fail(GetOrderData)
  await client.openApp(orders)
  await client.openApp(details, { orderId: '1' })
  await expect(goOn).toHaveText('重试')
  await goOn.click()
  await expect(client.view.getByText('没有找到这张预售单')).toBeVisible()
  await expect(goOn).toHaveText('返回')
})

test('a reviewed order is only read, and is handed out as a file', async ({ client, page, platform }) => {
  await client.signIn('kehu')
  await client.openApp(details, { orderId: reviewed })
  await client.view.getByRole('button', { name: '备注 已填写' }).click()
  await expect(client.view.getByRole('dialog').getByRole('textbox')).toHaveValue('先发一半')
  await expect(client.view.getByRole('dialog').getByRole('textbox')).not.toBeEditable()
  await client.view.getByRole('dialog').getByRole('button', { name: '关闭' }).click()
  await expect(button(client, '提交')).toHaveCount(0)
  expect(platform.sent(EditPresellOrder)).toEqual([])

  platform.answer(ExportPresellOrder, { Result: false, Message: '服务繁忙' })
  await button(client, '导出xlsx').click()
  const answer = (name: string) => page.getByRole('dialog').getByRole('button', { name }).click()
  await answer('重试')
  const asked = page.context().waitForEvent('request', (request) => request.url().endsWith('.xlsx'))
  await answer('下载')
  const file = await page.request.get((await asked).url())
  expect((await file.body()).subarray(0, 2).toString()).toBe('PK')
})

test('a quantity that was typed last outlives the browser’s back', async ({ client, page, platform }) => {
  fill(platform, curtain)
  await client.signIn('kehu')
  await client.openBrowser('Client/my_brisko')
  await client.openBrowser(cart)
  await client.view.getByRole('listitem').getByRole('textbox', { name: '数量' }).fill('37')
  await page.goBack()
  await expect.poll(() => platform.state.presellCart[0]!.count).toBe(37)
})
