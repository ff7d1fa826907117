import { GetCustomerPageListByJson } from '../src/platform/people.ts'
import { AddOrderByJson, GetConfirmOrderListByJson } from '../src/platform/confirmation.ts'
import { GetCustomerByJson } from '../src/platform/customerDetail.ts'
import { GetCartHtmlListByJson, GetCartLines } from '../src/platform/cart.ts'
import { GetPageckPower } from '../src/platform/powData.ts'
import { GetProductPageUserList } from '../src/platform/goodsLists.ts'
import { findProduct } from '../demo/goods/catalogue.ts'
import {
  curtain,
  curtainLine,
  sheerLine,
  customerWithoutAddress,
  customerWithoutLogin as cid,
  kehu,
  listedGoods,
  sampleBook,
} from '../demo/samples.ts'
import { expect, test, textOf } from './client.ts'
import { showCode } from './fakeCamera.ts'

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

test('staff find goods for a customer by their code', async ({ client, page }) => {
  const { view } = client
  await client.signIn('yuangong', { isOpenSearch: '1' })
  await client.openApp('Manage/custorOders', { cid })
  await showCode(page, 'https://elsewhere.example.net/win')
  await view.getByText('搜索商品').click()
  await view.getByRole('button', { name: '扫一扫' }).click()
  await page.getByRole('button', { name: '同意', exact: true }).click()
  await expect(page.getByText('这个二维码里没有商品')).toBeVisible()
  await showCode(page, `https://mall.example.com/index.html?mid=1001&pid=${curtain}`)
  await page.getByRole('button', { name: '确认' }).click()
  await expect(view.getByRole('heading', { name: '云绒全遮光窗帘', level: 2 })).toBeVisible()
  await expect(view.getByRole('button', { name: '加入购物车' })).toBeVisible()

  // Back to the search. A printed number can be typed as well.
  await showCode(page, '')
  await page.goBack()
  await view.getByRole('button', { name: '扫一扫' }).click()
  await view.getByRole('button', { name: '输入编号' }).click()
  await page.getByRole('textbox').last().fill(findProduct(curtain)!.barcode)
  await page.getByRole('textbox').last().press('Enter')
  await expect(view.getByRole('article')).toHaveCount(1)
  await expect(view.getByRole('article')).toContainText('云绒全遮光窗帘')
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

test('staff confirm the order of a customer, settle its terms and go on with it as its seller', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  platform.answer(
    GetCustomerByJson,
    {
      CustomerName: '晓芸家居生活馆',
      StaffDeliveryId: '3003',
      StaffDeliveryName: '许佳',
      PayMethod: 5603,
      ReceiveDefaultAddressData: [
        { IdStr: platform.customer(kehu).addresses[0]!.id, Consignee: '', Phone: '', Pca: '', Address: '' },
      ],
    },
    Infinity,
  )
  const orders = platform.state.orders.length
  // Chosen for the customer before.
  const gift = { Id: '1006101', Count: '3', PromotionFlag: 'product', PromotionId: '7003' }
  await client.signIn('changjia', { dataJson: JSON.stringify([gift]) })
  await client.openApp('Manage/shoppingCart', { cid: kehu })
  await expect(view.getByText('客户：晓芸家居生活馆')).toBeVisible()
  await view.getByRole('button', { name: /^去结算/ }).click()
  const row = (title: string) => view.locator('.van-cell').filter({ hasText: title })
  await expect(view.getByRole('heading', { name: '晓芸家居生活馆' })).toBeVisible()
  await expect(row('结算方式')).toContainText('月结')
  await expect(row('配送员')).toContainText('许佳')
  await expect(view.getByText(/优惠券|积分/)).toHaveCount(0)
  await view.getByRole('button', { name: /^促销/ }).click()
  await expect(page.getByRole('dialog', { name: '促销活动' }).getByText('已享受').first()).toBeVisible()
  await page.getByRole('button', { name: '关闭' }).click()

  await row('结算方式').click()
  await page.getByText('货到付款').click()
  await page.getByRole('button', { name: '确认' }).click()
  await row('内部沟通').click()
  await page.getByRole('dialog', { name: '内部沟通' }).getByRole('textbox').fill('老客户，先发货')
  await page.getByRole('button', { name: '保 存' }).click()
  const total = view.locator('.submit-bar-total')
  await row('装车费').click()
  const fee = page.getByRole('dialog', { name: '修改装车费' })
  const usual = Number(await fee.getByRole('textbox').inputValue())
  const before = Number((await textOf(total)).replace(/[^\d.]/g, ''))
  await fee.getByRole('textbox').fill('30')
  await fee.getByRole('button', { name: '确定' }).click()
  await expect(total).toContainText((before - usual + 30).toFixed(2))
  await row('特批价').click()
  const special = page.getByRole('dialog', { name: '修改特批价' })
  await special.getByPlaceholder('请输入特批价').fill('1200')
  await special.getByPlaceholder('请输入申请特批价原因').fill('开业支持')
  await special.getByRole('button', { name: '确定' }).click()
  await expect(total).toContainText('1200.00')
  await view.getByRole('button', { name: '提交订单' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()

  await expect(view.getByRole('heading', { name: '订单详情' })).toBeVisible()
  await expect(view.getByText('老客户，先发货')).toBeVisible()
  expect(platform.state.orders).toHaveLength(orders + 1)
  expect(platform.state.orders.at(-1)).toMatchObject({
    customer: kehu,
    specialPrice: 1200,
    specialCause: '开业支持',
    sums: { loadingFee: 30 },
    desk: { payMethod: '5602', deliverer: '3003', communication: '老客户，先发货' },
  })
  expect(platform.sent(AddOrderByJson)).toMatchObject([{ paramJson: { giftData: '' } }])
  // The platform is told that staff order, and nothing is worked out again that only customers have.
  const lists = [...platform.sent(GetCartLines), ...platform.sent(GetCartHtmlListByJson)]
  expect(lists.map(({ paramJson }) => paramJson)).toEqual(
    lists.map(() => expect.objectContaining({ isMancOrder: true })),
  )
  expect(platform.sent(GetConfirmOrderListByJson)).toEqual([])
  expect(await client.stored('Deliverycomm')).toBe('')
  expect(await client.stored('orderDeliveryId')).toBe('')
})

test('what staff grant stays as it is when the customer puts more into the cart, and the price follows', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  const total = view.locator('.submit-bar-total')
  const sum = async (place = total) => Number((await textOf(place)).replace(/[^\d.]/g, ''))
  await client.signIn('changjia')
  await client.openApp('Manage/shoppingCart', { cid: kehu })
  await view.getByRole('button', { name: /^去结算/ }).click()
  const netGoods = (await sum()) - (await sum(view.locator('.van-cell').filter({ hasText: '装车费' })))
  await view.locator('.van-cell').filter({ hasText: '特批价' }).click()
  const special = page.getByRole('dialog', { name: '修改特批价' })
  await special.getByPlaceholder('请输入特批价').fill('900')
  await special.getByRole('button', { name: '确定' }).click()
  await expect(total).toContainText('900.00')
  const submit = async () => {
    await view.getByRole('button', { name: '提交订单' }).click()
    await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  }
  platform.state.cart.find(({ id }) => id === sheerLine)!.count += 2
  await submit()
  await expect(page.getByText('商品或价格有变化，请核对后重新提交')).toBeVisible()
  await page.getByRole('button', { name: '确认', exact: true }).click()
  const price = await sum()
  expect(price).toBeGreaterThan(900)
  await submit()
  await expect(view.getByRole('heading', { name: '订单详情' })).toBeVisible()
  const order = platform.state.orders.at(-1)!
  expect(order.specialPrice).toBe(price)
  expect(order.sums.total - order.sums.loadingFee - price).toBeCloseTo(netGoods - 900)
})

test('goods that the customer adds while staff type a special price do not go for it unseen', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  await client.signIn('changjia')
  await client.openApp('Manage/shoppingCart', { cid: kehu })
  await view.getByRole('button', { name: /^去结算/ }).click()
  const row = view.locator('.van-cell').filter({ hasText: '特批价' })
  await row.click()
  const special = page.getByRole('dialog', { name: '修改特批价' })
  await special.getByPlaceholder('请输入特批价').fill('900')
  await client.switchApps(() => (platform.state.cart.find(({ id }) => id === sheerLine)!.count += 20))
  await client.rest()
  await special.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('商品金额已有变化，请核对后再填写特批价')).toBeVisible()
  await expect(row).toContainText('0.00')
})

for (const way of ['openApp', 'openBrowser'] as const)
  test(`a special price that is being typed outlives a reload, until it is given up (${way})`, async ({
    client,
    page,
  }) => {
    const { view } = client
    await client.signIn('changjia')
    await client[way]('Manage/shoppingCart', { cid: kehu })
    await view.getByRole('button', { name: /^去结算/ }).click()
    const open = (title: string) => view.locator('.van-cell').filter({ hasText: title }).click()
    const sheet = page.getByRole('dialog', { name: /^修改/ })
    const fields = sheet.getByRole('textbox')
    await open('特批价')
    await fields.first().fill('1200')
    await fields.last().fill('开业支持')
    await page.reload()
    await open('装车费')
    await expect(fields).not.toHaveValue('1200')
    await page.reload()
    await open('特批价')
    await expect(fields.first()).toHaveValue('1200')
    await expect(fields.last()).toHaveValue('开业支持')
    await sheet.getByRole('button', { name: '关闭' }).click()
    await open('特批价')
    await expect(fields.first()).toHaveValue('')
  })

test('gifts and an invoice go with the order of a customer, and what staff grant stays meanwhile', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  const row = (title: string) => view.locator('.van-cell').filter({ hasText: title })
  platform.state.cart.find(({ id }) => id === curtainLine)!.count = 20
  await client.signIn('changjia')
  await client.openBrowser('Manage/shoppingCart', { cid: kehu })
  await view.getByRole('button', { name: /^去结算/ }).click()
  await row('特批价').click()
  const special = page.getByRole('dialog', { name: '修改特批价' })
  await special.getByPlaceholder('请输入特批价').fill('1800')
  await special.getByRole('button', { name: '确定' }).click()

  await view.getByRole('button', { name: '提交订单' }).click()
  await expect(page.getByText('请选择  买就送 赠品')).toBeVisible()
  await view.getByRole('button', { name: '选择赠品', exact: true }).click()
  await view.getByRole('checkbox', { name: /挂钩/ }).click()
  await view.getByRole('button', { name: '确认' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(view.locator('.submit-bar-total')).toContainText('1800.00')

  await row('开具发票').click()
  const invoices = page.getByRole('dialog', { name: '发票' })
  await invoices.getByRole('button', { name: '需要', exact: true }).click()
  await invoices.getByRole('button', { name: '保存' }).click()
  await expect(row('开具发票')).toContainText('杭州晓芸家居有限公司')
  await view.getByRole('button', { name: '提交订单' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await expect(view.getByRole('heading', { name: '订单详情' })).toBeVisible()
  const order = platform.state.orders.at(-1)
  expect(order).toMatchObject({ customer: kehu, specialPrice: 1800, invoice: '4201' })
  expect(order?.lines.filter(({ isGift }) => isGift).map(({ product }) => product)).toEqual(['1006101'])
})

test('in a browser, what staff said about one customer’s order isn’t found in the next one’s', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  const note = view.locator('.van-cell').filter({ hasText: '内部沟通' })
  const line = platform.state.cart.find(({ id }) => id === curtainLine)!
  platform.state.cart.push({ ...line, id: 'next', customer: cid })
  await client.signIn('changjia')
  await client.openBrowser('Manage/shoppingCart', { cid: kehu })
  await view.getByRole('button', { name: /^去结算/ }).click()
  await note.click()
  await page.getByRole('dialog', { name: '内部沟通' }).getByRole('textbox').fill('老客户，先发货')
  await page.getByRole('button', { name: '保 存' }).click()
  await expect(note).toContainText('老客户')
  await client.openBrowser('Manage/shoppingCart', { cid })
  await view.getByRole('button', { name: /^去结算/ }).click()
  await expect(view.getByRole('heading', { name: platform.customer(cid).CustomerName })).toBeVisible()
  await expect(note).toContainText('仅内部人员可见')
})

test('staff fill the shopping list of a promotion for a customer, and order it', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  const press = (name: string | RegExp) => view.getByRole('button', { name }).click()
  const orders = platform.state.orders.length
  await client.signIn('changjia')
  await client.openApp('Manage/productDetails', { cid: kehu, Pid: listedGoods })
  await press('更多促销')
  await expect(view.getByRole('heading', { name: '促销详情', exact: true })).toBeVisible()
  await view.getByRole('article').first().getByText('圆形记忆棉坐垫').click()
  await press('石墨')
  await view.getByRole('textbox', { name: '数量' }).fill('20')
  await press('加入购物清单')
  await expect(page.locator('.phone-toast')).toHaveText('已加入购物清单')
  await press('返回')
  await press(/1\s*购物清单/)
  await press(/去结算/)
  await press('提交订单')
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await expect.poll(() => platform.state.orders.length).toBe(orders + 1)
  expect(platform.state.orders.at(-1)).toMatchObject({ customer: kehu, lines: [{ count: 20 }] })
})

test('a customer without an address gets one on the way to the first order', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  const customer = customerWithoutAddress
  await client.signIn('jingxiao')
  await client.openApp('Manage/productDetails', { cid: customer, Pid: sampleBook })
  await view.getByRole('button', { name: '加入购物车' }).click()
  await view.getByRole('button', { name: /^\d*\s*购物车$/ }).click()
  await view.getByRole('button', { name: /^去结算/ }).click()
  await view.getByRole('button', { name: '添加收货地址' }).click()
  await view.getByRole('button', { name: '管理收货地址' }).click()
  await expect(view.getByRole('button', { name: '新建地址' })).toBeVisible()
  platform.customer(customer).addresses.push(platform.customer(kehu).addresses[0]!)
  await page.goBack()
  await expect(view.getByText('收货人：')).toBeVisible()
})

test('an order waits for what its customer usually has', async ({ client, page, platform }) => {
  const { view } = client
  await client.signIn('changjia')
  await client.openApp('Manage/shoppingCart', { cid: kehu })
  platform.fail(GetCustomerByJson, Infinity)
  await view.getByRole('button', { name: /^去结算/ }).click()
  await view.getByRole('button', { name: '提交订单' }).click()
  await expect(page.getByText('网络异常，请稍后重试')).toBeVisible()
  platform.calm()
  platform.delay(GetCustomerByJson, 1000)
  await view.getByRole('button', { name: '提交订单' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('下单成功')).toBeVisible()
  expect(platform.sent(AddOrderByJson)).toMatchObject([{ paramJson: { deliveryPersonId: '5002' } }])
})

test('after an order one step back leads to the customers, with their new figures', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  await client.signIn('changjia', { permissionMap: 'set' })
  await client.openApp('Manage/customer')
  await expect(page.locator('.cust-row').first()).toBeVisible()
  const asked = platform.sent(GetCustomerPageListByJson).length
  const row = page.locator('.cust-row').filter({ hasText: platform.customer(kehu).CustomerName })
  await row.getByText('代下单').click()
  await view.getByRole('button', { name: '购物车' }).first().click()
  await view.getByRole('button', { name: /^去结算/ }).click()
  await view.getByRole('button', { name: '提交订单' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await expect(view.getByRole('heading', { name: '订单详情' })).toBeVisible()
  await view.getByRole('button', { name: '返回' }).click()
  await expect(row).toBeVisible()
  await expect.poll(() => platform.sent(GetCustomerPageListByJson).length).toBeGreaterThan(asked)
})

test('who may not settle prices sees them all the same', async ({ client, page, platform }) => {
  const { view } = client
  const restricted = ['openLoadingFeePopover', 'specprice', 'payMethod'].map((controlId) => ({
    controlId,
    isDisble: true,
    controtype: '',
  }))
  platform.answer(GetPageckPower, { Result: false, ReturnObj: restricted }, Infinity)
  await client.signIn('changjia')
  await client.openApp('Manage/shoppingCart', { cid: kehu })
  await view.getByRole('button', { name: /^去结算/ }).click()
  const row = (title: string) => view.locator('.van-cell').filter({ hasText: title })
  await expect(row('装车费')).toContainText('+¥7.20')
  await row('装车费').click()
  await row('结算方式').click()
  await row('特批价').click()
  await expect(page.getByText('没有该操作权限')).toBeVisible()
  await expect(page.getByRole('dialog')).toHaveCount(0)
})
