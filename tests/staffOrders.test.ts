import type { Locator, Page } from '@playwright/test'
import {
  finishedOrder,
  kehu,
  orderInCategories,
  orderOfDealer,
  orderToPassOn,
  packedOrder,
  paidOrder,
  partPaidOrder,
  unpaidOrder,
} from '../demo/samples.ts'
import { GetAddressList } from '../src/platform/address.ts'
import { exportFile } from '../src/platform/exportFile.ts'
import { GetCartHtmlListByJson, type CartLine } from '../src/platform/cart.ts'
import {
  GetSuOrderListByJson,
  IsUnloadingCharge,
  OrderCheckCancel,
  OrderCheck,
  UpdateSuOrderByJson,
  GetSuOrderOneData,
  CancelSuOrder,
  SaveRetriedOrder,
  UpdateProceedJson,
  CancelFuncNew,
  type StaffOrderQuery,
} from '../src/platform/staffOrder.ts'
import { GetCustomerByJson } from '../src/platform/customerDetail.ts'
import { GetPayMethodList, AddOrderByJson, GetDeliveryMethodList } from '../src/platform/confirmation.ts'
import { GetOrderOneData } from '../src/platform/order.ts'
import { GetSuDepositCustomerDetail } from '../src/platform/staffMoney.ts'
import { expect, test, type Client } from './client.ts'

const cards = (client: Client) => client.view.getByRole('tabpanel').locator('.order-card')
const card = (client: Client, id: string) => cards(client).filter({ hasText: id.slice(-6) })
const field = (place: Locator, title: string) =>
  place.locator('section').filter({ hasText: title }).getByRole('textbox')
const press = (place: Locator, name: string) => place.getByRole('button', { name, exact: true }).click()

/** Taps beside a question, which then goes without an answer. */
async function leave(page: Page, question: Locator) {
  await expect(question).toBeVisible()
  // What the page waited for before it asked may still lie above the question.
  await expect(page.locator('.phone-waiting')).toHaveCount(0)
  await page.mouse.click(5, 5)
  await expect(question).toBeHidden()
}

test.describe('the orders of a seller', () => {
  test('stay those of everybody, once a salesman has chosen so', async ({ client, page }) => {
    await client.signIn('yuangong')
    await client.openApp('Manage/orderList')
    const panel = client.view.getByRole('dialog', { name: '筛选' })
    await press(client.view, '筛选')
    await field(panel, '所属业务员').click()
    await page.getByText('全部业务员').click()
    await press(panel, '确定')
    await page.reload()
    await press(client.view, '筛选')
    await expect(field(panel, '订单号')).toBeVisible()
    await expect(field(panel, '所属业务员')).toHaveValue('')
  })

  test('are narrowed from the panel, and a salesman begins with the own customers', async ({
    client,
    platform,
  }) => {
    await client.signIn('yuangong')
    await client.openApp('Manage/orderList')
    await expect(cards(client).first()).toBeVisible()
    await press(client.view, '筛选')
    const panel = client.view.getByRole('dialog', { name: '筛选' })
    await expect(field(panel, '所属业务员')).toHaveValue('许佳')
    await client.page.goBack()
    await expect(panel).toBeHidden()
    await press(client.view, '筛选')
    await expect(field(panel, '所属业务员')).toHaveValue('许佳')
    await field(panel, '订单号').fill(unpaidOrder.slice(-6))
    await press(panel, '待付款')
    // The wrong way round: from today until a year ago.
    const [today, lastYear] = [0, 1].map((years) => String(new Date().getFullYear() - years)) as [
      string,
      string,
    ]
    await press(panel, '开始时间')
    await press(client.view.getByRole('dialog', { name: '开始时间' }), '确认')
    await press(panel, '结束时间')
    const wheels = client.view.getByRole('dialog', { name: '结束时间' })
    await wheels.locator('.van-picker-column__item', { hasText: lastYear }).click()
    await press(wheels, '确认')
    await press(panel, '确定')
    await expect(cards(client)).toHaveCount(1)
    await client.view.getByRole('tab', { name: '待出库' }).click()
    await expect(client.view.getByText('在“待订单审核”里')).toBeVisible()
    await press(client.view, '去看看')
    await expect(card(client, unpaidOrder).first()).toBeVisible()
    const asked = platform
      .sent(GetSuOrderListByJson)
      .map(({ paramJson }) => paramJson as StaffOrderQuery)
      .map(({ state, staffId, Payment, orderno }) => [state, staffId, Payment, orderno])
    expect(asked).toEqual([
      [0, '', '', ''],
      [0, '3003', '待付款', unpaidOrder.slice(-6)],
      [3, '3003', '待付款', unpaidOrder.slice(-6)],
      [0, '3003', '待付款', unpaidOrder.slice(-6)],
      [1, '3003', '待付款', unpaidOrder.slice(-6)],
    ])
    const { StartDate, endDate } = platform.sent(GetSuOrderListByJson)[1]!.paramJson as StaffOrderQuery
    expect([StartDate, endDate].map((date) => date.slice(0, 4))).toEqual([lastYear, today])
  })

  test('open only for who may see them', async ({ client, platform, page }) => {
    platform.state.restrictions.set('3001', ['IsOrder_view'])
    await client.signIn('changjia')
    await client.openApp('Manage/orderList')
    await card(client, paidOrder).click()
    await expect(page.getByText('没有该操作权限')).toBeVisible()
  })
})

test.describe('an order as its seller sees it', () => {
  const answer = (page: Page, name: string) => press(page.locator('.phone-dialog:visible'), name)

  test('is reviewed, and taken back, and its customer sees it', async ({ client, platform, page }) => {
    await client.signIn('changjia')
    await client.openApp('Manage/orderDetail', { orderid: partPaidOrder })
    await press(client.view, '订单审核')
    await answer(page, '确定')
    await expect(page.getByText('审核成功！')).toBeVisible()
    await expect(client.view.getByRole('heading', { name: '待财务审核' })).toBeVisible()
    // The finance review asks nothing about money.
    await press(client.view, '财务审核')
    await answer(page, '确定')
    await expect(client.view.getByRole('heading', { name: '待出库' })).toBeVisible()
    expect(platform.sent(IsUnloadingCharge)).toHaveLength(1)

    await press(client.view, '更多')
    await press(page.locator('body'), '撤销审核')
    // The answer gets lost, but not what was done.
    platform.loseAnswer(OrderCheckCancel)
    await answer(page, '确定')
    await expect(page.getByText('撤销成功！')).toBeVisible()
    await expect(client.view.getByRole('heading', { name: '待财务审核' })).toBeVisible()
    expect(platform.order(partPaidOrder).log.map(({ title }) => title)).toEqual(
      expect.arrayContaining(['订单审核通过', '财务审核通过', '撤销财务审核']),
    )
  })

  test('stands in its list as it was decided, also for who has gone back before the answer', async ({
    client,
    platform,
    page,
  }) => {
    await client.signIn('changjia')
    await client.openApp('Manage/orderList')
    const listed = card(client, partPaidOrder).first()
    await listed.click()
    await press(client.view, '订单审核')
    const goOn = platform.hold(OrderCheck)
    await answer(page, '确定')
    await expect.poll(() => platform.sent(OrderCheck)).toHaveLength(1)
    await press(client.view, '返回')
    await expect(listed).toContainText('待订单审核')
    await client.rest()
    goOn()
    await expect(listed).toContainText('待财务审核')
  })

  test('gives back what was paid when it is cancelled, if staff want that', async ({
    client,
    platform,
    page,
  }) => {
    const balance = () => platform.customer(kehu).deposits[0]!.balance
    const before = balance()
    await client.signIn('changjia')
    await client.openApp('Manage/orderDetail', { orderid: partPaidOrder })
    await press(client.view, '更多')
    await press(page.locator('body'), '取消订单')
    await answer(page, '确定')
    await expect(page.getByText('转存到预存款账号')).toBeVisible()
    await answer(page, '转存')
    await expect(client.view.getByRole('heading', { name: '已作废' })).toBeVisible()
    expect(balance() - before).toBeCloseTo(557.2)
    expect(platform.sent(IsUnloadingCharge)[0]).toMatchObject({ operation: '7' })
  })

  test('is saved as it was changed, also when the answer gets lost', async ({ client, platform, page }) => {
    await client.signIn('changjia')
    await client.openApp('Manage/orderDetail', { orderid: partPaidOrder })
    await press(client.view.locator('.goods-line').first(), '增加')
    await page.reload()
    await expect(client.view.getByText('修改后合计')).toBeVisible()
    await client.view.getByText('装车费', { exact: true }).click()
    const fee = client.view.getByRole('dialog', { name: '修改装车费' })
    await fee.getByRole('textbox').fill('50')
    await press(fee, '确定')
    await client.view.getByText('申请特批价', { exact: true }).click()
    const sheet = client.view.getByRole('dialog', { name: '修改特批价' })
    await sheet.getByPlaceholder('请输入特批价').fill('1500')
    await sheet.getByPlaceholder('请输入申请特批价原因').fill('老客户')
    await press(sheet, '确定')
    // What isn't saved can't be reviewed.
    await press(client.view, '订单审核')
    await expect(page.getByText('请先保存修改的内容')).toBeVisible()
    platform.loseAnswer(UpdateSuOrderByJson)
    await press(client.view, '保存订单')
    // The question that would have come with the lost answer is asked all the same.
    await expect(page.getByText('保存成功,系统检测到订单商品数据发生了改变')).toBeVisible()
    await answer(page, '否')
    expect(platform.order(partPaidOrder)).toMatchObject({ specialPrice: 1500, specialCause: '老客户' })
    expect(platform.order(partPaidOrder).lines[0]?.count).toBe(4)
    await expect(client.view.getByText('修改后合计')).toHaveCount(0)
  })

  test('keeps what its special price took off when the goods change, also after the review', async ({
    client,
    platform,
    page,
  }) => {
    const order = platform.order(partPaidOrder)
    const { price } = order.lines[0]!
    order.specialPrice = 900
    await client.signIn('changjia')
    await client.openApp('Manage/orderDetail', { orderid: partPaidOrder })
    const row = client.view.locator('.van-cell').filter({ hasText: '申请特批价' })
    const save = async () => {
      await press(client.view, '保存订单')
      await answer(page, '否')
    }
    await press(client.view.locator('.goods-line').first(), '增加')
    await expect(row).toContainText(`¥${(900 + price).toFixed(2)}`)
    await save()
    await expect(client.view.getByText('修改后合计')).toHaveCount(0)
    expect(order.specialPrice).toBeCloseTo(900 + price)

    // A special price holds for the goods that staff saw when they typed it.
    await row.click()
    const sheet = client.view.getByRole('dialog', { name: '修改特批价' })
    await sheet.getByPlaceholder('请输入特批价').fill('1,300.00')
    await press(sheet, '确定')
    order.sums = { ...order.sums, oldSum: order.sums.oldSum + 2000, total: order.sums.total + 2000 }
    order.specialPrice += 2000
    await press(client.view, '保存订单')
    await expect(page.getByText('商品金额已有变化，请核对特批价后再保存')).toBeVisible()
    await expect(row).toContainText('¥3300.00')
    await press(client.view, '保存订单')
    await expect.poll(() => order.specialPrice).toBe(3300)

    order.state = 2
    await page.reload()
    await press(client.view, '订单核准')
    await press(client.view.locator('.goods-line').first(), '减少')
    await save()
    await expect.poll(() => order.specialPrice).toBeCloseTo(3300 - price)
    expect(platform.sent(UpdateSuOrderByJson).map(({ paramJson }) => paramJson)).toMatchObject(
      [900 + price, 3300, 3300 - price].map((sum) => ({ specicalPrice: sum.toFixed(2) })),
    )
  })

  test('gets no special price for goods that changed while staff typed it', async ({
    client,
    platform,
    page,
  }) => {
    const order = platform.order(partPaidOrder)
    await client.signIn('changjia')
    await client.openApp('Manage/orderDetail', { orderid: partPaidOrder })
    const row = client.view.locator('.van-cell').filter({ hasText: '申请特批价' })
    await row.click()
    const sheet = client.view.getByRole('dialog', { name: '修改特批价' })
    await sheet.getByPlaceholder('请输入特批价').fill('1300')
    const more = { oldSum: order.sums.oldSum + 9000, total: order.sums.total + 9000 }
    await client.switchApps(() => (order.sums = { ...order.sums, ...more }))
    await client.rest()
    await press(sheet, '确定')
    await expect(page.getByText('商品金额已有变化，请核对后再填写特批价')).toBeVisible()
    await expect(row).toContainText('0.00')
    // Staff know of it now.
    await press(sheet, '确定')
    await expect(row).toContainText('¥1300.00')
  })

  test('goes for a cent only if staff want that', async ({ client, platform, page }) => {
    const order = platform.order(partPaidOrder)
    order.specialPrice = 300
    await client.signIn('changjia')
    await client.openApp('Manage/orderDetail', { orderid: partPaidOrder })
    await press(client.view.locator('.goods-line').first(), '减少')
    await press(client.view, '保存订单')
    await expect(page.getByText('特批价只有¥0.01')).toBeVisible()
    await answer(page, '取消')
    await client.rest()
    expect(platform.sent(UpdateSuOrderByJson)).toEqual([])
    await press(client.view, '保存订单')
    await answer(page, '确认')
    await expect.poll(() => order.specialPrice).toBe(0.01)
  })

  for (const open of ['openApp', 'openBrowser'] as const) {
    test(`gets more goods, in the unit and specification that staff choose (${open})`, async ({
      client,
      platform,
      page,
    }) => {
      const { view } = client
      const before = platform.order(partPaidOrder).lines.length
      await client.signIn('changjia')
      await client[open]('Manage/orderDetail', { orderid: partPaidOrder })
      await press(view.locator('.goods-line').first(), '增加')
      await press(view, '新增商品')
      await view.getByPlaceholder('搜索商品').fill('抱枕套')
      const cushion = view.getByRole('article').filter({ hasText: '抱枕套' }).first()
      await cushion.getByRole('checkbox').click()
      await cushion.getByRole('textbox').fill('12')
      await view.getByPlaceholder('搜索商品').fill('云绒')
      // These goods come in several specifications: raising the quantity asks for one first.
      await press(view.getByRole('article').filter({ hasText: '云绒' }).first(), '增加')
      const sheet = page.getByRole('dialog', { name: '选择规格' })
      await sheet.getByRole('button', { name: /^箱/ }).click()
      await press(sheet, '确定')
      await expect(view.getByText('已选2种')).toBeVisible()
      await press(view, '确认')
      await expect(view.getByText('共4种商品')).toBeVisible()
      platform.loseAnswer(UpdateSuOrderByJson)
      await press(view, '保存订单')
      await expect(page.getByText('保存成功')).toBeVisible()
      const { lines } = platform.order(partPaidOrder)
      expect(lines[0]?.count).toBe(4)
      expect(lines.slice(before).map(({ count, baseCount }) => [count, baseCount])).toEqual([
        [12, 12],
        [2, 20],
      ])
    })
  }

  test('is never shown as it was before a change', async ({ client, platform, page }) => {
    await client.signIn('changjia')
    await client.openApp('Manage/orderDetail', { orderid: partPaidOrder })
    await press(client.view, '订单审核')
    platform.loseAnswer(OrderCheck)
    // The order can still be read before the review is sent, but not after it.
    platform.delay(GetSuOrderOneData, 0)
    platform.fail(GetSuOrderOneData, 3)
    await answer(page, '确定')
    // Nobody can say whether it was reviewed.
    await expect(page.getByText('不确定是否成功')).toBeVisible()
    await press(client.view, '重试')
    await expect(client.view.getByRole('heading', { name: '待财务审核' })).toBeVisible()
  })

  test('isn’t cancelled while nobody knows what was paid for it', async ({ client, platform, page }) => {
    await client.signIn('changjia')
    await client.openApp('Manage/orderDetail', { orderid: partPaidOrder })
    await press(client.view, '更多')
    await press(page.locator('body'), '取消订单')
    platform.answer(IsUnloadingCharge, '')
    await answer(page, '确定')
    await expect(page.getByText('取消订单失败')).toBeVisible()
    expect(platform.sent(CancelSuOrder)).toEqual([])
  })

  test('never holds a hundredth of a piece because somebody typed 0', async ({ client, page }) => {
    await client.signIn('changjia', { IsSupportPointInput: 'true' })
    await client.openApp('Manage/orderDetail', { orderid: partPaidOrder })
    const quantity = client.view.getByRole('textbox', { name: '的数量' }).first()
    await quantity.fill('0')
    await quantity.blur()
    await expect(page.getByText('数量必须大于0')).toBeVisible()
    await expect(quantity).toHaveValue('3')
    await quantity.fill('0.5')
    await quantity.blur()
    await expect(client.view.getByText('修改后合计')).toBeVisible()
    await expect(quantity).toHaveValue('0.5')
  })

  test('keeps what the platform refuses', async ({ client, platform, page }) => {
    platform.answer(UpdateSuOrderByJson, { Result: false, Message: '库存不足' })
    await client.signIn('changjia')
    await client.openApp('Manage/orderDetail', { orderid: partPaidOrder })
    await press(client.view.locator('.goods-line').first(), '增加')
    await press(client.view, '保存订单')
    await expect(page.getByText('库存不足')).toBeVisible()
    await expect(client.view.getByRole('textbox', { name: '的数量' }).first()).toHaveValue('4')
  })

  test('keeps what a colleague has changed meanwhile, and asks where both changed the same', async ({
    client,
    platform,
    page,
  }) => {
    const order = platform.order(partPaidOrder)
    order.invoice = '4201'
    await client.signIn('changjia')
    await client.openApp('Manage/orderDetail', { orderid: partPaidOrder })
    // The order names its invoice in other words than the customer's list: that is no change.
    await expect(client.view.getByRole('button', { name: /开具发票/ })).toContainText('有限公司')
    await press(client.view.locator('.goods-line').first(), '增加')
    const [first, second] = order.lines
    second!.count += 7
    order.remark = '同事写的备注'
    const counts = [first!.count + 1, second!.count]
    await press(client.view, '保存订单')
    await answer(page, '否')
    expect(order.lines.slice(0, 2).map(({ count }) => count)).toEqual(counts)
    expect(order).toMatchObject({ remark: '同事写的备注', invoice: '4201' })

    await expect(client.view.getByRole('textbox', { name: '的数量' }).first()).toHaveValue(String(counts[0]))
    await press(client.view.locator('.goods-line').first(), '增加')
    order.lines[0]!.count = 20
    await press(client.view, '保存订单')
    // Nor is the question forgotten on the way to another page, or left without an answer.
    await page.reload()
    await expect(client.view.getByText('修改后合计')).toBeVisible()
    const question = page.getByText(/（数量）：20，您填写的是/)
    await press(client.view, '保存订单')
    await leave(page, question)
    await press(client.view, '保存订单')
    await answer(page, '对方修改的')
    await expect(client.view.getByRole('textbox', { name: '的数量' }).first()).toHaveValue('20')
    expect(order.lines[0]!.count).toBe(20)
  })

  test('goes on below a sheet that stands open, which follows it and asks whose text counts', async ({
    client,
    platform,
    page,
  }) => {
    const order = platform.order(partPaidOrder)
    const line = order.lines[0]!
    Object.assign(order, { specialPrice: 1000, specialCause: '老客户' })
    await client.signIn('changjia')
    await client.openApp('Manage/orderDetail', { orderid: partPaidOrder })
    await press(client.view.locator('.goods-line').first(), '备注')
    const sheet = client.view.getByRole('dialog', { name: '商品备注' })
    const text = sheet.getByRole('textbox')
    await expect(text).toBeVisible()
    await client.switchApps(() => Object.assign(line, { count: 20, remark: '左开' }))
    await expect(text).toHaveValue('左开')
    await text.fill('左开，轻放')
    // What was typed goes into the order before the phone may drop the page: that is nobody else's change.
    await client.switchApps()
    await text.fill('右开')
    await press(sheet, '保 存')
    await expect(sheet).toBeHidden()

    await client.view.getByText('申请特批价', { exact: true }).click()
    const prices = client.view.getByRole('dialog', { name: '修改特批价' })
    await expect(prices.getByPlaceholder('请输入特批价')).toHaveValue('1000.00')
    await prices.getByPlaceholder('请输入申请特批价原因').fill('补差价')
    await client.switchApps(() => (order.specialPrice = 900))
    const question = page.getByText('特批价：900.00，您填写的是1000.00')
    await client.rest()
    await press(prices, '确定')
    await leave(page, question)
    await press(prices, '撤销特价申请')
    await answer(page, '对方修改的')
    await expect(prices).toBeHidden()
    await press(client.view, '保存订单')
    await expect(page.getByText('保存成功')).toBeVisible()
    expect(line).toMatchObject({ count: 20, remark: '右开' })
    expect(order).toMatchObject({ specialPrice: 900, specialCause: '老客户' })
  })

  test('lets go of what can’t be changed any more, since a colleague has reviewed it', async ({
    client,
    platform,
    page,
  }) => {
    const order = platform.order(partPaidOrder)
    const { count } = order.lines[0]!
    await client.signIn('changjia')
    await client.openApp('Manage/orderDetail', { orderid: partPaidOrder })
    await press(client.view.locator('.goods-line').first(), '增加')
    await client.view.getByText('订单备注').click()
    const sheet = client.view.getByRole('dialog', { name: '订单备注' })
    await sheet.getByRole('textbox').fill('周五前送到')
    await press(sheet, '保 存')
    order.state = 2
    await press(client.view, '保存订单')
    await expect(page.getByText('订单已是“待财务审核”，不能再修改商品')).toBeVisible()
    await answer(page, '放弃修改')
    await press(client.view, '保存订单')
    await expect(page.getByText('保存成功')).toBeVisible()
    expect(order).toMatchObject({ remark: '周五前送到', state: 2 })
    expect(order.lines[0]!.count).toBe(count)
    await expect(client.view.getByRole('button', { name: '财务审核' })).toBeVisible()
  })

  test('isn’t decided about before staff have seen what changed, also while they were asked', async ({
    client,
    platform,
    page,
  }) => {
    const order = platform.order(partPaidOrder)
    await client.signIn('changjia')
    await client.openApp('Manage/orderDetail', { orderid: partPaidOrder })
    await expect(client.view.getByRole('button', { name: '订单审核' })).toBeVisible()
    order.lines[0]!.count = 20
    await press(client.view, '订单审核')
    await answer(page, '确定')
    await expect(page.getByText('订单已被修改，请核对后再审核')).toBeVisible()
    await expect(client.view.getByRole('textbox', { name: '的数量' }).first()).toHaveValue('20')
    await press(client.view, '订单审核')
    await client.rest()
    order.lines[0]!.remark = '改为左开'
    await answer(page, '确定')
    await expect(page.getByText('订单已被修改，请核对后再审核')).toBeVisible()
    expect(order.state).toBe(1)
    // A change during the second question, about the money, stops the cancellation as well.
    await press(client.view, '更多')
    await press(page.locator('body'), '取消订单')
    await answer(page, '确定')
    await expect(page.getByText('转存到预存款账号')).toBeVisible()
    order.remark = '改为自提'
    await answer(page, '转存')
    await expect(page.getByText('订单已被修改，请核对后再取消')).toBeVisible()
    expect(order.state).toBe(1)
    await press(client.view, '订单审核')
    await answer(page, '确定')
    await expect(client.view.getByRole('heading', { name: '待财务审核' })).toBeVisible()

    // Its payment is voided, and then it is completed, while somebody decides about it.
    await press(client.view, '财务审核')
    await client.rest()
    platform.state.payments = platform.state.payments.filter((payment) => payment.order !== partPaidOrder)
    await answer(page, '确定')
    await expect(page.getByText('订单已被修改，请核对后再审核')).toBeVisible()
    await expect(client.view.getByText('待付款，还需付款')).toBeVisible()
    expect(order.state).toBe(2)
    await press(client.view, '更多')
    await press(page.locator('body'), '取消订单')
    await client.rest()
    order.state = 6
    await answer(page, '确定')
    await expect(page.getByText('订单已被修改，请核对后再取消')).toBeVisible()
    expect(order.state).toBe(6)
  })

  test('asks before a quantity is given up that was still being typed', async ({ client, page }) => {
    const quantity = client.view.getByRole('textbox', { name: '的数量' }).first()
    await client.signIn('changjia')
    await client.openApp('Manage/orderList')
    await card(client, partPaidOrder).first().click()
    await quantity.fill('12')
    await page.goBack()
    await answer(page, '继续填写')
    await expect(quantity).toHaveValue('12')

    await client.openBrowser('Manage/orderList')
    await card(client, partPaidOrder).first().click()
    await quantity.fill('12')
    const asked = page.waitForEvent('dialog')
    void page.goBack().catch(() => undefined)
    await (await asked).dismiss()
    await expect(client.view.getByText('修改后合计')).toBeVisible()
  })

  test('has what was typed for it after a browser has dropped the page, and a network that was gone', async ({
    client,
    platform,
    page,
  }) => {
    const quantity = client.view.getByRole('textbox', { name: '的数量' }).first()
    page.on('dialog', (dialog) => void dialog.accept())
    await client.signIn('changjia')
    await client.openBrowser('Manage/orderDetail', { orderid: partPaidOrder })
    await quantity.fill('12')
    await quantity.blur()
    await expect(client.view.getByText('修改后合计')).toBeVisible()
    platform.fail(GetSuOrderOneData)
    await page.reload()
    await press(client.view, '重试')
    await expect(quantity).toHaveValue('12')
    // Another visit begins with the order as it is.
    await client.openBrowser('Manage/orderDetail', { orderid: partPaidOrder })
    await expect(quantity).not.toHaveValue('12')
  })

  test('is ordered again from the cart that staff keep for its customer', async ({ client, platform }) => {
    await client.signIn('changjia')
    await client.openApp('Manage/orderDetail', { orderid: finishedOrder })
    await press(client.view, '再次订购')
    await expect(client.view.getByRole('heading', { name: '购物车' })).toBeVisible()
    await expect(client.view.locator('.cart-item').first()).toBeVisible()
    const { customer, lines } = platform.order(finishedOrder)
    const ordered = lines.filter(({ isGift }) => !isGift).map(({ product }) => ({ customer, product }))
    expect(platform.state.cart.slice(-ordered.length)).toMatchObject(ordered)
  })

  test('shows its goods as its customer buys them', async ({ client, platform, page }) => {
    const { view } = client
    // Left over from a customer served before: it must not count for this one.
    const member = JSON.stringify({ isMember: true, memberCardName: '金卡' })
    await client.signIn('yuangong', { IsMemberCard: 'true', customerIsMember: member })
    await client.openApp('Manage/orderDetail', { orderid: partPaidOrder })
    await view.locator('.goods-line-name').last().click()
    await view.getByRole('button', { name: '加入购物车' }).click()
    const sheet = page.getByRole('dialog', { name: '选择规格' })
    await sheet.getByRole('button', { name: '加入购物车' }).click()
    await expect(page.locator('.phone-toast')).toHaveText('已加入购物车')
    const { product } = platform.order(partPaidOrder).lines.at(-1)!
    expect(platform.state.cart.at(-1)).toMatchObject({ customer: kehu, product })
  })

  test("shows its goods at its customer's prices, from its deliveries too", async ({ client }) => {
    await client.signIn('changjia')
    await client.openApp('Manage/orderDetail', { orderid: '9003001' })
    await client.view.getByText('出库/发货记录：').click()
    await client.view.locator('.outbound img').first().click()
    await expect(client.view.locator('.detail-price')).toContainText('79.12')
  })

  test('changes after its review only with an approval, which asks about the money', async ({
    client,
    platform,
    page,
  }) => {
    await client.signIn('changjia')
    await client.openBrowser('Manage/orderDetail', { orderid: paidOrder })
    await press(client.view, '订单核准')
    await press(client.view.locator('.goods-line').last(), '减少')
    // The approval holds on the way to more goods and back.
    await press(client.view, '新增商品')
    await expect(client.view.getByRole('heading', { name: '选择商品' })).toBeVisible()
    await page.goBack()
    await expect(client.view.getByText('修改后合计')).toBeVisible()
    await press(client.view, '保存订单')
    await answer(page, '否')
    await expect(page.getByText('转存到预存款账号')).toBeVisible()
    await answer(page, '转存')
    await expect(page.getByText('余额已转存到预存款')).toBeVisible()
    expect(await client.stored('isAppver')).toBe('true')
    expect(platform.sent(UpdateSuOrderByJson)[0]?.paramJson).toMatchObject({ isAppover: true })
  })

  test('has its promotions worked out anew for other quantities, with their gifts', async ({
    client,
    platform,
    page,
  }) => {
    const { customer } = platform.order(orderInCategories)
    platform.state.cart.push({ ...platform.state.cart[0]!, id: '8999', customer, isChecked: true })
    await client.signIn('changjia')
    await client.openApp('Manage/orderDetail', { orderid: orderInCategories })
    await client.view.getByRole('textbox', { name: '云绒全遮光窗帘的数量' }).fill('20')
    await press(client.view, '保存订单')
    await answer(page, '是')
    await expect(client.view.getByRole('heading', { name: '生成促销订单' })).toBeVisible()
    // The former gift is still offered, and can be exchanged for another.
    await press(client.view, '已选赠品')
    await client.view.getByRole('checkbox', { name: /抱枕套/ }).click()
    await press(client.view, '确认')
    await answer(page, '确定')
    // The new gift stays chosen while staff go on to the customer's cart.
    await client.view.getByText('云绒全遮光窗帘').first().click()
    await client.view
      .getByRole('button', { name: /^购物车|购物车$/ })
      .first()
      .click()
    await client.view.getByRole('button', { name: /去结算/ }).click()
    await expect(client.view.getByRole('heading', { name: '确认订单' })).toBeVisible()
    for (const title of ['购物车', '商品', '生成促销订单']) {
      await press(client.view, '返回')
      await expect(client.view.getByText(title, { exact: true }).first()).toBeVisible()
    }
    await press(client.view, '还有1件')
    await expect(client.view.getByText(/抱枕套/).first()).toBeVisible()
    await press(client.view, '保存订单')
    await expect(client.view.getByRole('heading', { name: '订单详情' })).toBeVisible()
    const gifts = platform.order(orderInCategories).lines.filter(({ isGift }) => isGift)
    expect(gifts.map(({ product, count }) => [product, count])).toEqual([['1003901', 2]])
  })

  test('moves what was paid too much to the deposit once its promotions are settled', async ({
    client,
    platform,
    page,
  }) => {
    const balance = () => platform.customer(kehu).deposits[0]!.balance
    const before = balance()
    await client.signIn('changjia')
    await client.openBrowser('Manage/orderDetail', { orderid: paidOrder })
    await press(client.view, '订单核准')
    await press(client.view.locator('.goods-line').last(), '减少')
    await press(client.view, '保存订单')
    await answer(page, '是')
    await expect(page.getByRole('heading', { name: '生成促销订单' })).toBeVisible()
    await press(client.view, '返回')
    await expect(page.getByText('返回时系统将会检测或调整预存金额')).toBeVisible()
    await answer(page, '否')
    await press(client.view, '保存订单')
    await expect(page.getByText('转存到预存款账号')).toBeVisible()
    await answer(page, '转存')
    await expect(page.getByRole('heading', { name: '订单详情' })).toBeVisible()
    expect(balance()).toBeGreaterThan(before)
  })

  test('keeps the special price that a colleague grants while its promotions are worked out', async ({
    client,
    platform,
    page,
  }) => {
    const order = platform.order(orderInCategories)
    await client.signIn('changjia')
    await client.openApp('Manage/RetryPromotion', { orderid: orderInCategories, cid: 'C2003' })
    await expect(client.view.getByText('申请特批价')).toBeVisible()
    Object.assign(order, { specialPrice: 900, specialCause: '老客户' })
    // Other goods come to another sum: that has to be seen first.
    order.lines[0]!.count += 9
    await press(client.view, '保存订单')
    await expect(page.getByText('订单已有变化，请核对后再保存')).toBeVisible()
    // A payment that has arrived meanwhile has to be seen first, too.
    const payment = platform.state.payments.find((one) => one.order === partPaidOrder)!
    platform.state.payments.push({ ...payment, id: 'now', order: orderInCategories, money: 900 })
    await press(client.view, '保存订单')
    await expect(page.getByText('付款情况已有变化，请核对后再保存')).toBeVisible()
    expect(platform.sent(SaveRetriedOrder)).toEqual([])
    const discount = order.sums.total - 900
    await press(client.view, '保存订单')
    await expect(page.getByText('保存成功')).toBeVisible()
    expect(order.specialPrice).toBeCloseTo(order.sums.total - discount)
    expect(order.specialCause).toBe('老客户')
  })

  test('has its money moved to the deposit that staff choose', async ({ client, platform, page }) => {
    const surplus = { Result: false, State: 0, ReturnObj: '35.00', ReturnObj2: true }
    platform.answer(IsUnloadingCharge, surplus, 2)
    // The deposit's categories fail to load at first, and are loaded again when they are needed.
    platform.fail(GetSuDepositCustomerDetail)
    await client.signIn('changjia')
    const launch = { orderid: orderInCategories, cid: 'C2003', OrderPriceOverSave: 'true' }
    await client.openApp('Manage/RetryPromotion1', launch)
    await press(client.view, '保存订单')
    const sheet = client.view.getByRole('dialog', { name: '提示' })
    await press(sheet, '转存')
    await expect(page.getByText('请选择预存款类目')).toBeVisible()
    await sheet.getByText('预存款类目', { exact: true }).click()
    await page.getByRole('radio', { name: '窗饰专款' }).click()
    await press(page.getByRole('dialog', { name: '预存款类目' }), '确认')
    await press(sheet, '转存')
    await expect
      .poll(() => platform.sent(UpdateProceedJson))
      .toMatchObject([{ isDeposit: 'true', depositCategoryId: '6102' }])
  })

  test('is handed out as a spreadsheet', async ({ client, page, platform }) => {
    await client.signIn('yuangong')
    await client.openApp('Manage/orderDetail', { orderid: paidOrder })
    await press(client.view, '导出和分享')
    await press(page.locator('body'), '导出xlsx')
    const templates = client.view.getByRole('dialog', { name: '选择模版' })
    await templates.getByRole('radio', { name: '对账明细表' }).click()
    await press(templates, '确认')
    await expect(page.getByText('文件已生成')).toBeVisible()
    expect(platform.sent(exportFile)[0]).toMatchObject({ templateId: '5702', orderId: paidOrder })
  })
})

test('staff send an order to its customer, from the list and from its page', async ({ client, page }) => {
  await client.signIn('changjia', { LoginEntry: 'Suplier' })
  const card = page.getByRole('dialog').filter({ hasText: '您的订单正向您走来，请查收' })
  const send = async () => {
    await press(card, '发送')
    await expect(page.getByText('分享成功!')).toBeVisible()
    await expect(page.getByText('分享成功!')).toBeHidden()
  }
  await client.openApp('Manage/orderList')
  await press(cards(client).first(), '分享')
  await send()
  await cards(client).first().click()
  await press(client.view, '导出和分享')
  await press(page.locator('body'), '订单分享')
  await send()
})

test('a payment is voided with a reason, and its money goes where staff say', async ({
  client,
  platform,
  page,
}) => {
  const payment = platform.state.payments.find(({ order }) => order === partPaidOrder)!
  const balance = () => platform.customer(kehu).deposits[0]!.balance
  const before = balance()
  payment.type = 1
  await client.signIn('changjia')
  await client.openApp('Manage/collectionRecord', { orderid: partPaidOrder })
  await press(client.view, '作废')
  const sheet = client.view.getByRole('dialog', { name: '提示' })
  await sheet.getByRole('textbox').fill('重复登记')
  platform.answer(CancelFuncNew, { Result: false, Message: '财务已结账' })
  await press(sheet, '确定')
  await expect(sheet).toContainText('¥557.20')
  // Whoever leaves the question voids nothing.
  const question = page.getByText('作废后是否把金额退到预存款余额?')
  await leave(page, question)
  expect(platform.sent(CancelFuncNew)).toEqual([])
  await press(sheet, '确定')
  await press(page.locator('.phone-dialog:visible'), '不退，只作废')
  await expect(page.getByText('财务已结账')).toBeVisible()
  await expect(sheet.getByRole('textbox')).toHaveValue('重复登记')
  await press(sheet, '确定')
  await press(page.locator('.phone-dialog:visible'), '退到预存款')
  await expect(page.getByText('作废成功')).toBeVisible()
  await expect(client.view.getByText('已作废')).toBeVisible()
  expect(payment).toMatchObject({ state: 4, remark: '重复登记' })
  expect(balance() - before).toBeCloseTo(payment.money)
  await client.view.getByText(payment.no).click()
  await expect(client.view.getByText('付款状态')).toBeVisible()
})

test('staff settle how an order is delivered, to whom and with which invoice', async ({
  client,
  platform,
  page,
}) => {
  await client.signIn('yuangong')
  await client.openBrowser('Manage/orderList')
  await card(client, unpaidOrder).click()
  const row = (name: string) => page.getByRole('button', { name })
  await page.getByText('开具发票', { exact: true }).click()
  const invoices = page.getByRole('dialog', { name: '发票' })
  await press(invoices, '需要')
  await press(invoices, '保存')
  await page.getByText('配送员').click()
  await page.getByRole('dialog', { name: '配送员' }).getByRole('radio', { name: '许佳' }).click()
  await press(page.getByRole('dialog', { name: '配送员' }), '确认')
  await row('收货人：').click()
  await page.getByRole('radio', { name: '老吴' }).click()
  // On the way to another page and back nothing of it is lost.
  await page.getByText('操作日志').click()
  await expect(page.getByRole('heading', { name: '订单操作日志' })).toBeVisible()
  await page.goBack()
  await expect(row('收货人：老吴')).toBeVisible()
  await press(page.locator('body'), '保存订单')
  await expect(page.getByText('保存成功')).toBeVisible()
  expect(platform.order(unpaidOrder)).toMatchObject({
    invoice: '4201',
    desk: { deliverer: '3003' },
    address: { consignee: '老吴' },
  })
})

test('an invoice that was switched off stays off on the way to another page', async ({
  client,
  platform,
  page,
}) => {
  const order = platform.order(unpaidOrder)
  order.invoice = '4201'
  await client.signIn('yuangong')
  await client.openBrowser('Manage/orderDetail', { orderid: unpaidOrder })
  const row = client.view.getByRole('button', { name: /开具发票/ })
  await expect(row).toContainText('有限公司')
  await row.click()
  const invoices = page.getByRole('dialog', { name: '发票' })
  await press(invoices, '不需要')
  await press(invoices, '保存')
  await expect(row).toContainText('不开具发票')
  await page.reload()
  await expect(row).toContainText('不开具发票')
  await press(client.view, '保存订单')
  await expect(page.getByText('保存成功')).toBeVisible()
  expect(order.invoice).toBe('')
})

test('an invoice that a colleague took off stays off, and holds up no review', async ({
  client,
  platform,
  page,
}) => {
  const order = platform.order(partPaidOrder)
  order.invoice = '4201'
  await client.signIn('changjia')
  await client.openApp('Manage/orderDetail', { orderid: partPaidOrder })
  const row = client.view.getByRole('button', { name: /开具发票/ })
  await expect(row).toContainText('有限公司')
  await client.view.getByText('订单备注').click()
  const sheet = client.view.getByRole('dialog', { name: '订单备注' })
  await sheet.getByRole('textbox').fill('周五前送到')
  await press(sheet, '保 存')
  order.invoice = ''
  await page.reload()
  await expect(row).toContainText('不开具发票')
  await press(client.view, '保存订单')
  await expect(page.getByText('保存成功')).toBeVisible()
  expect(order).toMatchObject({ remark: '周五前送到', invoice: '' })
  await press(client.view, '订单审核')
  await press(page.locator('.phone-dialog:visible'), '确定')
  await expect(client.view.getByRole('heading', { name: '待财务审核' })).toBeVisible()
})

test('another order in the same view has nothing of the one before', async ({ client, platform, page }) => {
  await client.signIn('changjia')
  await client.openApp('Client/views')
  await expect(client.view.getByRole('heading', { name: '第0页' })).toBeVisible()
  const tell = (operation: string) =>
    page.evaluate((text) => {
      const { views } = window as unknown as { views: Record<string, unknown> }
      return (0, eval)(`(${text})`)(views['views.html'])
    }, operation)
  await tell(`(view) => view.open('Manage/orderDetail', { orderid: '${partPaidOrder}', HideAgainBuy: true })`)
  await press(client.view.locator('.goods-line').first(), '备注')
  await client.view.getByRole('dialog', { name: '商品备注' }).getByRole('textbox').fill('改为左开')
  await tell(`(view) => view.fire('orderDetail.html', 'updateOrder', { orderid: '${unpaidOrder}' })`)
  await expect(client.view.getByText(platform.order(unpaidOrder).no).first()).toBeVisible()
  await expect(client.view.getByRole('dialog')).toHaveCount(0)
  await press(client.view, '更多')
  await expect(page.getByRole('button', { name: '再次订购' })).toBeVisible()
})

test('an order waits for who usually delivers it, and for the ways to settle it', async ({
  client,
  platform,
  page,
}) => {
  await client.signIn('changjia')
  platform.fail(GetCustomerByJson, 2)
  platform.fail(GetPayMethodList)
  await client.openApp('Manage/orderDetail', { orderid: unpaidOrder })
  await client.view.getByText('结算方式').click()
  await page.getByRole('radio', { name: '月结' }).click()
  await press(page.getByRole('dialog', { name: '结算方式' }), '确认')
  await press(client.view, '保存订单')
  await expect(page.getByText('网络异常，请稍后重试')).toBeVisible()
  expect(platform.sent(UpdateSuOrderByJson)).toEqual([])
  await press(client.view, '保存订单')
  await expect(page.getByText('保存成功')).toBeVisible()
  expect(platform.order(unpaidOrder).desk).toMatchObject({ payMethod: '5603', deliverer: '5002' })
})

test('who was chosen to deliver an order does, whoever usually would', async ({ client, platform, page }) => {
  await client.signIn('changjia')
  const answer = platform.hold(GetCustomerByJson)
  await client.openApp('Manage/orderDetail', { orderid: unpaidOrder })
  await client.view.getByText('配送员').click()
  await page.getByRole('radio', { name: '贺明' }).click()
  await press(page.getByRole('dialog', { name: '配送员' }), '确认')
  answer()
  await client.rest()
  await press(client.view, '保存订单')
  await expect(page.getByText('保存成功')).toBeVisible()
  expect(platform.order(unpaidOrder).desk?.deliverer).not.toBe('5002')
})

test('who may not save an order can only read and review it', async ({ client, platform, page }) => {
  platform.state.restrictions.set('3001', ['btnsaveCu'])
  await client.signIn('changjia')
  await client.openApp('Manage/orderDetail', { orderid: partPaidOrder })
  await expect(client.view.getByText('数量:3套')).toBeVisible()
  await expect(client.view.getByRole('button', { name: '增加' })).toHaveCount(0)
  await client.view.getByText('申请特批价', { exact: true }).click()
  await expect(page.getByText('没有该操作权限')).toBeVisible()
  await press(client.view, '订单审核')
  await press(page.locator('.phone-dialog:visible'), '确定')
  await expect(client.view.getByRole('heading', { name: '待财务审核' })).toBeVisible()
})

test('what was changed about an order is there when another one would take its place', async ({
  client,
  page,
}) => {
  const { view } = client
  await client.signIn('changjia')
  await client.openApp('Manage/orderList')
  await card(client, partPaidOrder).first().click()
  await press(view.locator('.goods-line').first(), '增加')
  // Its customer wants something else besides, in an order of its own.
  await view.locator('.goods-line-name').last().click()
  await view.getByRole('button', { name: '加入购物车' }).click()
  const sheet = page.getByRole('dialog', { name: '选择规格' })
  await sheet.getByRole('button', { name: '加入购物车' }).click()
  await sheet.locator('.spec-cart').click()
  await view.getByRole('button', { name: /^去结算/ }).click()
  await press(view, '提交订单')
  await press(page.locator('.phone-dialog:visible'), '确定')
  await expect(page.getByText('放弃未保存的修改吗？')).toBeVisible()
  await press(page.locator('.phone-dialog:visible'), '继续填写')
  await expect(view.getByText('修改后合计')).toBeVisible()
})

test('who delivers an order stays once it is on its way', async ({ client, page }) => {
  await client.signIn('yuangong')
  await client.openApp('Manage/orderDetail', { orderid: packedOrder })
  await client.view.getByText('配送员').click()
  await expect(page.getByText('发货后无法修改配送员!')).toBeVisible()
})

test('a dealer finds only the own customers and their orders', async ({ client, page }) => {
  const own = ['南城裕华布行', '南城好家窗饰', '锦园软装设计']
  await client.signIn('jingxiao', { permissionMap: 'set' })
  await client.openApp('Manage/customer')
  await expect(page.locator('.cust-row')).toHaveText(own.map((name) => new RegExp(name)))
  await client.openApp('Manage/orderList')
  await expect(cards(client)).toHaveText([/锦园软装设计/, /南城好家窗饰/])
  await press(client.view, '筛选')
  await client.view.getByRole('dialog', { name: '筛选' }).getByLabel('客户').click()
  await expect(page.getByRole('radio')).toHaveText(['全部客户', ...own].map((name) => new RegExp(name)))
})

test('a dealer passes an order on to the manufacturer, once', async ({ client, platform, page }) => {
  await client.signIn('duoji', { LoginEntry: 'Suplier' })
  await client.openApp('Manage/orderDetail', { orderid: orderToPassOn })
  await press(client.view, '更多')
  await press(page.locator('body'), '生成上游订单')
  await expect(client.view.getByRole('heading', { name: '生成上游订单' })).toBeVisible()
  const first = client.view.locator('.goods-line').first()
  await expect(first).toContainText('数量:4')
  // A dealer who charges no loading fee may have to pay the manufacturer one.
  await expect(client.view.locator('.amount-rows')).toHaveText('总额¥ 547.00装车费+¥ 2.00优惠-¥ 0.00')
  // What can't be priced isn't ordered.
  platform.fail(GetCartHtmlListByJson, 2)
  await press(first, '增加')
  await press(first, '增加')
  await expect(page.getByText('网络异常，请稍后重试')).toBeVisible()
  await expect(first.locator('input')).toHaveValue('4')
  const answer = platform.hold(GetCartHtmlListByJson)
  await press(first, '增加')
  await press(client.view, '提交订单')
  await expect(page.getByText('正在重新计算价格')).toBeVisible()
  answer()
  await expect(first).toContainText('数量:5')
  // What was chosen can be changed without the usual address.
  platform.fail(GetAddressList)
  await page.reload()
  await expect(first).toContainText('数量:5')
  await client.view.getByRole('button', { name: '收货人：周启明' }).click()
  await press(page.locator('body'), '代发至客户地址')
  await client.view.getByRole('radio', { name: '叶知秋' }).click()
  // What its customer has changed since is bought too, once staff have seen it.
  platform.order(orderToPassOn).lines[1]!.count += 1
  await press(client.view, '提交订单')
  await expect(page.getByText('客户订单有变化，请核对后再提交')).toBeVisible()
  await expect(client.view.locator('.goods-line').nth(1)).toContainText('数量:7')
  platform.loseAnswer(AddOrderByJson)
  await press(client.view, '提交订单')
  await expect(page.getByText('上游订单已提交')).toBeVisible()
  const placed = platform.state.orders.filter(({ customer }) => customer === 'C2002').at(-1)
  expect(placed).toMatchObject({ state: 1, address: { consignee: '叶知秋' }, deliveryMethod: '5401' })
  expect(placed?.lines.map(({ count }) => count)).toEqual([5, 7])
  await press(page.locator('.phone-dialog:visible'), '确认')
  await expect(client.view.getByText('已转单')).toBeVisible()
})

test('what a dealer’s staff pass on is bought from the manufacturer', async ({ client, platform, page }) => {
  platform.state.accounts.find(({ Account }) => Account === 'jingxiao')!.Type = 3
  await client.signIn('jingxiao')
  await client.openApp('Manage/CreateParentOrder', { orderid: orderOfDealer })
  await press(client.view, '提交订单')
  await expect(page.getByText('上游订单已提交')).toBeVisible()
  expect(platform.sent(AddOrderByJson)).toMatchObject([{ paramJson: { ManufacturersId: '1001' } }])
})

test('what was changed after an order had been passed on unanswered is said to be missing', async ({
  client,
  platform,
  page,
}) => {
  await client.signIn('duoji', { LoginEntry: 'Suplier' })
  await client.openApp('Manage/CreateParentOrder', { orderid: orderToPassOn })
  const first = client.view.locator('.goods-line').first()
  await expect(first).toContainText('数量:4')
  platform.loseAnswer(AddOrderByJson)
  platform.fail(GetOrderOneData)
  await press(client.view, '提交订单')
  await expect(page.getByText(/不确定是否成功/)).toBeVisible()
  await press(first, '增加')
  await expect(first).toContainText('数量:5')
  await press(client.view, '提交订单')
  await expect(page.getByText('您之后修改的商品数量或备注不在订单里')).toBeVisible()
  expect(platform.sent(AddOrderByJson)).toHaveLength(1)
})

test('an order is passed on only at the price that was shown, and not once it is void', async ({
  client,
  platform,
  page,
}) => {
  await client.signIn('duoji', { LoginEntry: 'Suplier' })
  platform.fail(GetDeliveryMethodList, 2)
  await client.openApp('Manage/CreateParentOrder', { orderid: orderToPassOn })
  await expect(client.view.locator('.goods-line').first()).toContainText('数量:4')
  // The order isn't passed on without a delivery method either.
  await press(client.view, '提交订单')
  await expect(page.getByText('网络异常，请稍后重试')).toBeVisible()
  await page.route(`**${GetCartHtmlListByJson.path}`, async (route) => {
    const reply = await route.fetch()
    const lines = (await reply.json()) as CartLine[]
    await route.fulfill({ json: lines.map((line) => ({ ...line, OldSumPrice: line.OldSumPrice + 442 })) })
  })
  await press(client.view, '提交订单')
  await expect(page.getByText('价格有变化，请核对后再提交')).toBeVisible()
  platform.order(orderToPassOn).state = 7
  await press(client.view, '提交订单')
  await expect(page.getByText('客户订单已作废')).toBeVisible()
  expect(platform.sent(AddOrderByJson)).toEqual([])
})

test('an order is passed on a second time only if staff want that', async ({ client, platform, page }) => {
  await client.signIn('duoji', {
    LoginEntry: 'Suplier',
    payCompanyNameText: '上一单的项目',
    IsOrderCertification: 'true',
  })
  await client.openApp('Manage/CreateParentOrder', { orderid: orderToPassOn })
  await expect(client.view.getByText('请输入项目名称')).toBeVisible()
  const order = platform.order(orderToPassOn)
  order.desk = { ...order.desk, passedOnAs: finishedOrder }
  await press(client.view, '提交订单')
  await expect(page.getByText('已经生成过上游订单')).toBeVisible()
  await press(page.locator('.phone-dialog:visible'), '不再生成')
  await client.rest()
  expect(platform.sent(AddOrderByJson)).toEqual([])
})

test('the way forward in a browser leads to a new upstream order, not to the one that has gone', async ({
  client,
  platform,
  page,
}) => {
  const answer = (name: string) => press(page.locator('.phone-dialog:visible'), name)
  await client.signIn('duoji', { LoginEntry: 'Suplier' })
  await client.openBrowser('Manage/orderDetail', { orderid: orderToPassOn })
  await press(client.view, '更多')
  await press(page.locator('body'), '生成上游订单')
  await press(client.view, '提交订单')
  await expect(page.getByText('上游订单已提交')).toBeVisible()
  await answer('确认')
  await expect(client.view.getByText('已转单')).toBeVisible()
  await page.goForward()
  await press(client.view, '提交订单')
  await expect(page.getByText('已经生成过上游订单')).toBeVisible()
  await answer('再生成一张')
  await expect(page.getByText('上游订单已提交')).toBeVisible()
  const ids = platform.sent(AddOrderByJson).map(({ paramJson }) => paramJson as { orderId: string })
  expect(new Set(ids.map(({ orderId }) => orderId)).size).toBe(2)
})

test('an address that was chosen for an order comes with its link, once', async ({
  client,
  platform,
  page,
}) => {
  await client.signIn('changjia')
  const launch = { orderid: partPaidOrder, addssId: '4103', HideAgainBuy: 'true' }
  await client.openBrowser('Manage/orderDetail', launch)
  await expect(client.view.getByRole('button', { name: '收货人：老吴' })).toBeVisible()
  await press(client.view, '保存订单')
  await expect(page.getByText('保存成功')).toBeVisible()
  platform.order(partPaidOrder).address = platform.customer(kehu).addresses[0]!
  await page.reload()
  await expect(client.view.getByRole('button', { name: '收货人：陈晓芸' })).toBeVisible()
})
