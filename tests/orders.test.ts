import { GetCustomerProceedsList } from '../src/platform/customer.ts'
import { ProductReorderByJson } from '../src/platform/cart.ts'
import {
  GetOrderListByJson,
  GetOrderOneData,
  UpdateOrderByJson,
  SaveVarlenParentOrderInfo,
  type OrderListQuery,
} from '../src/platform/order.ts'
import { Getaddress } from '../src/platform/address.ts'
import {
  finishedOrder,
  kehu,
  paidOrder,
  partPaidOrder,
  transferredOrder,
  unpaidOrder,
  urgentOrder,
} from '../demo/samples.ts'
import { expect, test, textOf, type Client } from './client.ts'

const cards = (client: Client) => client.view.getByRole('tabpanel').locator('.order-card')
const card = (client: Client, id: string) => cards(client).filter({ hasText: id.slice(-6) })
const ways = ['openApp', 'openBrowser'] as const

test.describe('the order list', () => {
  test('starts where its opener says, and each tab loads when it is first shown', async ({
    client,
    platform,
  }) => {
    await client.signIn('kehu')
    await client.openApp('Client/my_order', { attName: '待付款' })
    await expect(cards(client)).toHaveCount(2)
    await client.press('只看：待付款 显示全部')
    await expect(cards(client)).toHaveCount(11)
    await client.view.getByRole('tab', { name: '待收货' }).click()
    await expect(cards(client)).toHaveCount(2)
    const asked = platform.sent(GetOrderListByJson).map(({ paramJson }) => paramJson as OrderListQuery)
    expect(asked.map(({ state, Payment, pageIndex }) => [state, Payment, pageIndex])).toEqual([
      [0, '待付款', 1],
      [0, '', 1],
      [5, '', 1],
    ])
  })

  test('shows the newest search and filter, whatever arrives last', async ({ client, platform }) => {
    await client.signIn('kehu')
    await client.openApp('Client/my_order')
    await expect(cards(client)).toHaveCount(11)
    const answer = platform.hold(GetOrderListByJson)
    await client.view.getByRole('searchbox').fill('001001')
    await client.press('确定')
    await client.view.getByRole('searchbox').fill('001008')
    await client.press('确定')
    await expect(card(client, transferredOrder)).toBeVisible()
    answer()
    await client.rest()
    await expect(cards(client)).toHaveCount(1)

    // The filter narrows the search further, and a reset leaves the search alone.
    const filter = client.view.getByRole('dialog', { name: '筛选' })
    await client.press('筛选')
    await client.press('否', filter)
    await client.press('确定', filter)
    await expect(client.view.getByText('暂无相关订单')).toBeVisible()
    await client.press('筛选')
    await client.press('重置', filter)
    await expect(card(client, transferredOrder)).toBeVisible()
  })

  for (const open of ways) {
    test(`follows what happened to an order, and keeps its place (${open})`, async ({
      client,
      platform,
      page,
    }) => {
      const [first] = platform.state.orders
      platform.state.orders = Array.from({ length: 45 }, (_, index) => ({
        ...first!,
        id: `8${index}`,
        no: `NO-${String(index).padStart(2, '0')}`,
        createdAt: first!.createdAt - index,
        payBy: 0,
      }))
      await client.signIn('kehu')
      await client[open]('Client/my_order')
      await expect(cards(client)).toHaveCount(20)
      for (const no of ['NO-19', 'NO-39']) await card(client, no).scrollIntoViewIfNeeded()
      await card(client, 'NO-33').scrollIntoViewIfNeeded()
      await page.waitForTimeout(400)
      await card(client, 'NO-33').click()
      await client.press('取消订单')
      await client.press('取消订单', page.getByRole('dialog'))
      await expect(client.view.getByRole('heading', { name: '已作废' })).toBeVisible()
      await page.goBack()
      await expect(card(client, 'NO-33')).toContainText('已作废')
      await expect(card(client, 'NO-33')).toBeInViewport()
      await expect(card(client, 'NO-33').getByRole('button', { name: '立即付款' })).toHaveCount(0)
    })
  }

  test('names all shops of an order', async ({ client, platform }) => {
    const order = (id: string) => platform.state.orders.find((one) => one.id === id)!
    order('9004002').lines.push(order('9004001').lines[0]!)
    await client.signIn('liancai')
    await client.openApp('Client/my_order')
    const shops = card(client, '004002').locator('.order-card-shop')
    await expect(shops).toHaveText(/.+、.+/)
    await expect(shops).toBeDisabled()
    const names = await textOf(shops)
    await card(client, '004002').click()
    await expect(client.view.locator('.order-shop')).toHaveText(names)
  })

  test('shows the state after the time to pay', async ({ client, platform }) => {
    platform.state.orders[0]!.payBy = Date.now() + 4000
    await client.signIn('kehu')
    await client.openApp('Client/my_order')
    await expect(card(client, urgentOrder).getByRole('timer')).toBeVisible()
    await expect(card(client, urgentOrder)).toContainText('已作废')
  })

  for (const open of ways) {
    test(`pays what is left of an order (${open})`, async ({ client }) => {
      await client.signIn('kehu')
      await client[open]('Client/my_order')
      await expect(card(client, partPaidOrder)).toContainText('部分付款，还需付款￥835.80')
      await client.press('立即付款', card(client, partPaidOrder))
      await expect(client.view.getByRole('heading', { name: '订单付款' })).toBeVisible()
      await expect(client.view.getByRole('textbox').first()).toHaveValue('835.80')
      expect(await client.stored('frompay')).toBe('orderlist')
    })
  }

  test('says so when its seller has made it dearer meanwhile', async ({ client, platform }) => {
    await client.signIn('kehu')
    await client.openApp('Client/order_info', { orderid: partPaidOrder })
    await expect(client.view.getByText('还需付款¥835.80')).toBeVisible()
    platform.order(partPaidOrder).sums.total += 100
    await client.press('立即付款')
    await expect(client.view.getByRole('textbox').first()).toHaveValue('935.80')
    await expect(client.view.getByText('应付金额原为¥835.80')).toBeVisible()
  })

  test('tells what is left of it behind newer ones, also with several shops', async ({
    client,
    platform,
  }) => {
    const order = platform.state.orders.find(({ customer, state }) => customer === 'C2004' && state === 1)!
    order.specialPrice = 1200
    order.createdAt -= 48 * 3_600_000
    for (let index = 0; index < 25; index++)
      platform.state.orders.push({ ...order, id: `${index}`, createdAt: Date.now() })
    await client.signIn('liancai')
    await client.openApp('Client/order_info', { orderid: order.id })
    await client.press('立即付款')
    await expect(client.view.getByRole('textbox').first()).toHaveValue('1200.00')
  })

  test('stands where it was after a payment, without the order that was paid', async ({
    client,
    platform,
    page,
  }) => {
    platform.customer(kehu).isPartPay = false
    await client.signIn('kehu')
    await client.openApp('Client/my_order', { attName: '全部' })
    await client.view.getByRole('tab', { name: '待订单审核' }).click()
    await client.press('立即付款', card(client, unpaidOrder))
    await client.view.getByText('预存款总余额').click()
    await client.press('确认支付')
    await expect(page.getByText('提交成功，请等待确认')).toBeVisible()
    await page.getByRole('button', { name: '关闭' }).click()
    await client.press('查看订单')
    await expect(card(client, urgentOrder)).toBeVisible()
    await expect(cards(client)).toHaveCount(2)
    // Back leads on, not to the payment again.
    await expect(page.getByText('提交成功')).toHaveCount(0)
  })
})

test.describe('ordering again', () => {
  for (const open of ways) {
    test(`puts the goods into the cart once, and leads there (${open})`, async ({ client, platform }) => {
      await client.signIn('kehu')
      await client[open]('Client/my_order')
      platform.delay(ProductReorderByJson, 600)
      await card(client, finishedOrder).getByRole('button', { name: '再次订购' }).dblclick()
      await expect(client.view.getByText('购物车').first()).toBeVisible()
      await expect(client.view.locator('.cart-item').first()).toBeVisible()
      expect(platform.sent(ProductReorderByJson)).toHaveLength(1)
    })
  }

  test('puts nothing in twice for who went back before the cart came', async ({ client, page, platform }) => {
    await client.signIn('kehu')
    await client.openBrowser('Client/my_brisko')
    await client.openBrowser('Client/my_order')
    const again = card(client, finishedOrder).getByRole('button', { name: '再次订购' })
    await client.backBefore('shoppingcartMain', () => again.click())
    await expect(page).toHaveURL(/my_brisko/)
    await client.openBrowser('Client/my_order')
    await again.click()
    await page.getByRole('button', { name: '查看购物车' }).click()
    await expect(client.view.locator('.cart-item').first()).toBeVisible()
    expect(platform.sent(ProductReorderByJson)).toHaveLength(1)
    await page.goBack()
    await again.click()
    await expect.poll(() => platform.sent(ProductReorderByJson)).toHaveLength(2)
  })

  test('asks about goods made to measure; leaving the question does nothing', async ({
    client,
    platform,
    page,
  }) => {
    await client.signIn('kehu')
    await client.openApp('Client/my_order')
    const answers = () =>
      platform
        .sent(ProductReorderByJson)
        .map(({ paramJson }) => (paramJson as { IsReplace: string }).IsReplace)
    platform.answer(ProductReorderByJson, { Result: false, Message: 'RepeatCustomSpec' }, 2)
    const again = card(client, paidOrder).getByRole('button', { name: '再次订购' })
    const question = page.getByText('购物车已存在相同定制类型的商品，是否确定替换？')
    await again.click()
    await expect(question).toBeVisible()
    await page.goBack()
    await expect(question).toBeHidden()
    expect(answers()).toEqual([''])

    await again.click()
    await page.getByRole('button', { name: '否', exact: true }).click()
    await expect(client.view.locator('.cart-item').first()).toBeVisible()
    expect(answers()).toEqual(['', '', 'False'])
    await page.goBack()
    await expect(again).toBeVisible()
  })

  test('says so when the outcome is unknown, and sends nothing by itself', async ({
    client,
    platform,
    page,
  }) => {
    await client.signIn('kehu')
    await client.openApp('Client/my_order')
    platform.fail(ProductReorderByJson)
    await client.press('再次订购', card(client, finishedOrder))
    await expect(page.getByText('商品可能已加入购物车')).toBeVisible()
    await page.getByRole('button', { name: '留在这里' }).click()
    await expect(card(client, finishedOrder)).toBeVisible()
    expect(platform.sent(ProductReorderByJson)).toHaveLength(1)
  })
})

test.describe('the order detail', () => {
  const row = (client: Client, name: string) => client.view.locator('.van-cell', { hasText: name })

  test('saves nothing before the order is there', async ({ client, platform }) => {
    await client.signIn('kehu')
    platform.fail(GetOrderOneData)
    await client.openApp('Client/order_info', { orderid: partPaidOrder })
    await expect(client.view.getByText('网络加载失败')).toBeVisible()
    await expect(client.view.getByRole('button', { name: '保存' })).toHaveCount(0)
    await client.press('重试')
    await expect(client.view.getByRole('button', { name: '保存' })).toBeVisible()
  })

  test('ends the demand to pay it, also where no answer comes', async ({ client, platform, page }) => {
    await client.signIn('kehu')
    await client.openApp('Client/submit_order', { orderId: unpaidOrder, money: '1180.00', orderNo: 'DD1' })
    await client.press('查看订单')
    await client.press('取消订单')
    await client.press('取消订单', page.getByRole('dialog'))
    await expect(client.view.getByRole('heading', { name: '已作废' })).toBeVisible()
    platform.fail(GetOrderOneData, Infinity)
    await page.goBack()
    await expect(client.view.getByText('订单已作废，无需付款')).toBeVisible()
    await expect(client.view.getByRole('button', { name: '立即付款' })).toHaveCount(0)
  })

  test('opens a long remark as it is, and a product outside any package', async ({ client, platform }) => {
    const order = platform.order(partPaidOrder)
    order.remark = '送货前请先电话联系。'.repeat(30)
    order.lines[0]!.remark = order.remark
    await client.signIn('kehu')
    await client.openApp('Client/order_info', { orderid: partPaidOrder })
    const open = [
      () => row(client, '订单备注').click(),
      () => client.view.getByRole('button', { name: '备注' }).first().click(),
    ]
    for (const show of open) {
      await show()
      const sheet = client.view.getByRole('dialog')
      await expect(sheet.getByRole('textbox')).toHaveValue(order.remark)
      await client.page.goBack()
      await expect(sheet).toBeHidden()
    }
    await client.view.locator('.goods-line .picture').first().click()
    await expect(client.view.getByRole('button', { name: '加入购物车' })).toBeVisible()
  })

  test('keeps what was typed until it is saved, and the invoice title as it was', async ({
    client,
    platform,
    page,
  }) => {
    const order = platform.order(partPaidOrder)
    const [title] = platform.customer(kehu).invoices
    order.invoice = title!.id
    // It is late. Who looks at the date doesn't change it.
    order.receiveOn = '2026-01-05'
    await client.signIn('kehu')
    await client.openApp('Client/order_info', { orderid: partPaidOrder })
    await row(client, '订单备注').click()
    const sheet = client.view.getByRole('dialog', { name: '订单备注' })
    await sheet.getByRole('textbox').fill('请<b>周五</b>前送到')
    await client.press('保 存', sheet)
    await client.press('备注', client.view.locator('.goods-line').first())
    const lineSheet = client.view.getByRole('dialog', { name: '商品备注' })
    await lineSheet.getByRole('textbox').fill('轻放')
    await client.press('保 存', lineSheet)

    await row(client, '交货日期').click()
    await client.press('确认', client.view.getByRole('dialog', { name: '交货日期' }))

    platform.answer(UpdateOrderByJson, 'True')
    await client.press('保存')
    await expect(page.getByText('保存失败', { exact: true })).toBeVisible()
    await page.goBack()
    await page.getByRole('button', { name: '继续填写' }).click()
    await client.press('保存')
    await expect(page.getByText('保存成功！')).toBeVisible()
    const stored = { invoice: title!.id, receiveOn: '2026-01-05' }
    expect(order).toMatchObject({ remark: '请<b>周五</b>前送到', ...stored })
    expect(order.lines.map(({ remark }) => remark)).toEqual(['轻放', ''])

    await expect(client.view.getByRole('button', { name: '保存' })).toBeEnabled()
    await page.goBack()
    await expect(page.getByText('放弃未保存的修改吗？')).toBeHidden()
  })

  test('a remark written while the order is being saved stays', async ({ client, platform, page }) => {
    await client.signIn('kehu')
    await client.openApp('Client/order_info', { orderid: partPaidOrder })
    const write = async (text: string) => {
      await row(client, '订单备注').click()
      const sheet = client.view.getByRole('dialog', { name: '订单备注' })
      await sheet.getByRole('textbox').fill(text)
      await client.press('保 存', sheet)
    }
    await write('周五前送到')
    const answer = platform.hold(UpdateOrderByJson)
    await client.press('保存')
    await expect.poll(() => platform.sent(UpdateOrderByJson).length).toBe(1)
    await page.goBack()
    await expect(page.getByText('正在保存，请稍候')).toBeVisible()
    await write('周四前送到')
    answer()
    await expect(page.getByText('保存成功！')).toBeVisible()
    await expect.poll(() => platform.sent(GetOrderOneData).length).toBe(3)
    await expect(client.view.getByRole('button', { name: '保存' })).toBeEnabled()
    await expect(row(client, '订单备注')).toContainText('周四前送到')
    await client.press('保存')
    await expect.poll(() => platform.order(partPaidOrder).remark).toBe('周四前送到')
  })

  test('saves what its customer changed, and nothing else that the seller has settled meanwhile', async ({
    client,
    platform,
    page,
  }) => {
    const order = platform.order(partPaidOrder)
    const [title] = platform.customer(kehu).invoices
    await client.signIn('kehu')
    await client.openBrowser('Client/order_info', { orderid: partPaidOrder })
    const write = async (text: string) => {
      await row(client, '订单备注').click()
      const sheet = client.view.getByRole('dialog', { name: '订单备注' })
      await sheet.getByRole('textbox').fill(text)
      await client.press('保 存', sheet)
    }
    await write('周五前送到')
    await page.reload()
    await expect(row(client, '订单备注')).toContainText('周五前送到')
    order.invoice = title!.id
    await client.press('保存')
    await expect(page.getByText('保存成功！')).toBeVisible()
    expect(order).toMatchObject({ remark: '周五前送到', invoice: title!.id })

    await write('周四前送到')
    order.remark = '客户来电：周三送'
    await client.press('保存')
    const question = page.getByRole('dialog').filter({ hasText: '以哪个为准？' })
    await expect(question).toContainText('订单备注：客户来电：周三送，您填写的是周四前送到')
    // A question that was left unanswered comes again, also after a reload.
    await page.reload()
    await client.press('保存')
    await question.getByRole('button', { name: '我填写的' }).click()
    await expect.poll(() => order.remark).toBe('周四前送到')
  })

  test('says so when its seller has reviewed it before a remark was saved', async ({
    client,
    platform,
    page,
  }) => {
    await client.signIn('kehu')
    await client.openApp('Client/order_info', { orderid: partPaidOrder })
    await client.view.getByText('订单备注', { exact: true }).click()
    const sheet = client.view.getByRole('dialog', { name: '订单备注' })
    await sheet.getByRole('textbox').fill('周六送')
    await client.press('保 存', sheet)
    await client.view.locator('.address-card').click()
    await client.view.getByText('周敏').first().click()
    await expect(client.view.locator('.address-card')).toContainText('周敏')
    // The new address has to be saved before the order is paid.
    await client.press('立即付款')
    await expect(page.getByText('请先保存修改的内容')).toBeVisible()
    const order = platform.order(partPaidOrder)
    order.state = 2
    await client.press('保存')
    await expect(page.getByText('订单已是“待财务审核”，不能再修改订单备注')).toBeVisible()
    // What can still be changed is saved all the same.
    await page.getByRole('button', { name: '放弃修改' }).click()
    await expect(page.getByText('保存成功！')).toBeVisible()
    expect(order).toMatchObject({ remark: '两批发货也可以，先发窗帘。', address: { consignee: '周敏' } })
  })

  test('a remark survives a look at another app', async ({ client, platform, page }) => {
    await client.signIn('kehu')
    await client.openBrowser('Client/order_info', { orderid: partPaidOrder })
    await client.press('备注', client.view.locator('.goods-line').first())
    const sheet = client.view.getByRole('dialog', { name: '商品备注' })
    await sheet.getByRole('textbox').fill('轻放')
    await client.switchApps()
    await expect.poll(() => platform.sent(GetOrderOneData).length).toBe(2)
    await client.rest()
    await client.press('保 存', sheet)
    await client.press('保存')
    await expect(page.getByText('保存成功！')).toBeVisible()
    expect(platform.order(partPaidOrder).lines[0]?.remark).toBe('轻放')
  })

  for (const open of ways) {
    test(`takes another address for this order only (${open})`, async ({ client, platform, page }) => {
      const order = platform.order(partPaidOrder)
      await client.signIn('kehu')
      await client[open]('Client/order_info', { orderid: partPaidOrder })
      await row(client, '订单备注').click()
      const sheet = client.view.getByRole('dialog', { name: '订单备注' })
      await sheet.getByRole('textbox').fill('放在门卫处')
      await client.press('保 存', sheet)
      await client.view.locator('.address-card').click()
      await client.view
        .getByRole('listitem')
        .filter({ hasText: '周敏' })
        .getByRole('button', { name: '周敏' })
        .click()
      await expect(client.view.locator('.address-card')).toContainText('周敏')
      await expect(row(client, '订单备注')).toContainText('放在门卫处')

      await page.reload()
      await expect(client.view.locator('.address-card')).toContainText('周敏')
      await client.press('保存')
      await expect(page.getByText('保存成功！')).toBeVisible()
      expect(order).toMatchObject({ remark: '放在门卫处', address: { consignee: '周敏' } })

      // An address that the seller enters later isn't replaced by the next save.
      const [first] = platform.customer(kehu).addresses
      order.address = { ...first! }
      await page.reload()
      await expect(client.view.locator('.address-card')).toContainText(first!.consignee)
      await client.press('保存')
      await expect(page.getByText('保存成功！')).toBeVisible()
      expect(order.address.consignee).toBe(first!.consignee)
    })
  }

  test('goes on without an address that could not be had', async ({ client, platform, page }) => {
    await client.signIn('kehu')
    await client.openApp('Client/order_info', { orderid: partPaidOrder })
    await client.view.locator('.address-card').click()
    platform.fail(Getaddress)
    await client.view.getByRole('button', { name: '周敏' }).click()
    await expect(page.getByText('收货地址加载失败，请重新选择')).toBeVisible()
    await expect(client.view.locator('.address-card')).toContainText('陈晓芸')
    await client.press('保存')
    await expect(page.getByText('保存成功！')).toBeVisible()
  })

  test('says what becomes of money that was announced when it is cancelled', async ({
    client,
    platform,
    page,
  }) => {
    await client.signIn('kehu')
    const announced = JSON.stringify({ Result: true, BizData: [{ Money: 980 }] })
    platform.answer(GetCustomerProceedsList, announced, Infinity)
    await client.openApp('Client/order_info', { orderid: unpaidOrder })
    await expect(client.view.getByText(/980/).first()).toBeVisible()
    await client.press('取消订单')
    await expect(page.getByRole('dialog')).toContainText('您已为这笔订单登记了¥980.00的付款')
  })

  for (const open of ways) {
    test(`keeps a store that could not be saved (${open})`, async ({ client, platform, page }) => {
      platform.state.isVarlen = true
      // Who looks after an order can change after it has arrived.
      platform.order(transferredOrder).state = 6
      await client.signIn('kehu')
      await client[open]('Client/order_info', { orderid: transferredOrder })
      await client.press('更换门店和业务员')
      await expect(client.view.getByRole('heading', { name: '收货地址' })).toBeVisible()
      await client.view.getByText('门店名称').click()
      const stores = client.view.getByRole('dialog', { name: '选择门店' })
      await stores.getByText('滨江旗舰店').click()
      await client.press('确认', stores)
      if (open === 'openBrowser') await page.reload()
      await client.view.getByText('业务员').click()
      const guides = client.view.getByRole('dialog', { name: '选择业务员' })
      await guides.getByText('高远').click()
      await client.press('确认', guides)
      await client.press('保存')
      await expect(client.view.locator('.store-block')).toContainText('高远')

      platform.answer(SaveVarlenParentOrderInfo, { Result: false, Message: '门店已停业' })
      await client.press('保存')
      await expect(page.getByText('门店已停业')).toBeVisible()
      await expect(client.view.locator('.store-block')).toContainText('高远')
      await client.press('保存')
      await expect(page.getByText('保存成功！')).toBeVisible()
      expect(platform.sent(SaveVarlenParentOrderInfo).at(-1)).toMatchObject({
        ShopId: '5501',
        GuideId: '5512',
      })
      expect(await client.stored('storeInfoObj')).toBeNull()
    })
  }
})
