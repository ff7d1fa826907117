import * as Service from '../src/platform/delivery.ts'
import { GetAttachList, OssUploadFile } from '../src/platform/uploads.ts'
import { pendingLines } from '../demo/deliveries/delivery.ts'
import { findProduct } from '../demo/goods/catalogue.ts'
import { finishedOrder, packedOrder, specialPriceOrder, transferredOrder } from '../demo/samples.ts'
import { Client, expect, test } from './client.ts'

/** A picture of one pixel. */
const pixel = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
)

async function addPhoto(client: Client, isApp = true) {
  const choosing = client.page.waitForEvent('filechooser')
  await client.press('添加图片')
  if (isApp) {
    await client.page.getByText('拍照', { exact: true }).click()
    // The phone remembers the permission.
    const agree = client.page.getByRole('button', { name: '同意', exact: true })
    if (!(await client.stored('permissionCamera'))) await agree.click()
  }
  await (await choosing).setFiles({ name: 'image.png', mimeType: 'image/png', buffer: pixel })
}

for (const open of ['openApp', 'openBrowser'] as const) {
  test(`a delivery is confirmed, and its receipt written down (${open})`, async ({ client, platform }) => {
    await client.signIn('kehu')
    await client[open]('Client/my_order', { attName: '待收货' })
    await client.view
      .locator('.order-card')
      .filter({ hasText: transferredOrder.slice(-6) })
      .getByRole('button', { name: '确认收货' })
      .click()
    await expect(client.view.getByRole('heading', { name: '物流状态' })).toHaveText([/已收货/, /待收货/])
    await client.view.getByRole('button', { name: '确认收货' }).dblclick()
    await expect(client.view.getByRole('button', { name: '查看收货信息' })).toHaveCount(2)
    expect(platform.sent(Service.UpdateLogOuptStateJson)).toEqual([
      { paramJson: { dbkey: 'anhe', LogId: '9700004', userType: 2, userId: '2001', WxConfirmType: 0 } },
    ])
    expect(platform.order(transferredOrder).state).toBe(6)

    await client.view.getByRole('button', { name: '查看收货信息' }).last().click()
    await client.view.getByLabel('收货人:').fill('小周')
    await client.view.getByLabel('收货人电话:').fill('138 0000 001')
    await addPhoto(client, open === 'openApp')
    await expect(client.view.getByText('1/3')).toBeVisible()
    await client.press('保存')
    await expect(client.page.getByText('手机格式不正确')).toBeVisible()
    await client.view.getByLabel('收货人电话:').fill('13800000016')
    await client.press('保存')
    await expect(client.view.getByRole('heading', { name: '出库/发货记录' }).first()).toBeVisible()
    await expect(client.page.locator('.phone-toast')).toHaveText('保存成功')
    expect(client.page.url()).not.toContain('13800000016')

    await client.view.getByRole('button', { name: '查看收货信息' }).last().click()
    await expect(client.view.getByLabel('收货人:')).toHaveValue('小周')
    await expect(client.view.getByText('1/3')).toBeVisible()
    // A reload brings what stands there by now, and what was typed.
    const { receiver } = platform.state.deliveries.find(({ id }) => id === '9700004')!
    receiver.name = '门卫'
    await client.view.getByLabel('收货备注').fill('放在门口')
    await client.page.reload()
    await expect(client.view.getByLabel('收货人:')).toHaveValue('门卫')
    await expect(client.view.getByLabel('收货备注')).toHaveValue('放在门口')
    expect(platform.sent(OssUploadFile)).toMatchObject([
      { category: '155', flag: 'add', manufacturersId: '1001,1001', bussessId: '9700004' },
    ])
  })
}

test('a seller is told that the goods have arrived, and whoever confirmed it is not', async ({
  client,
  platform,
  browser,
  site,
}) => {
  await client.signIn('kehu')
  await client.openApp('Client/order_goods', { orderid: transferredOrder })
  await client.press('确认收货')
  await expect(client.page.getByText('收货成功')).toBeVisible()
  await client.openApp('Client/messages')
  await client.view.getByText('业务消息').click()
  await expect(client.view.getByText('财务审核通过').first()).toBeVisible()
  await expect(client.view.getByText('确认收货')).toHaveCount(0)

  const desk = await browser.newContext()
  const seller = new Client(await desk.newPage(), site, platform)
  await seller.signIn('yuangong')
  await seller.openApp('Manage/billNoticeList')
  await expect(seller.view.getByText('确认收货').first()).toBeVisible()
  await desk.close()
})

test('what was sent while the phone lay aside shows once it is taken up again', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openApp('Client/order_goods', { orderid: packedOrder })
  await expect(client.view.getByText('物流状态：待发货')).toBeVisible()
  platform.state.deliveries.find(({ order }) => order === packedOrder)!.state = '待收货'
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect(client.view.getByRole('button', { name: '确认收货' })).toBeVisible()
})

test('a lost answer is looked up, and a refusal is none', async ({ client, platform }) => {
  await client.signIn('kehu')
  await client.openApp('Client/order_goods', { orderid: transferredOrder })
  platform.answer(Service.UpdateLogOuptStateJson, 'True')
  await client.press('确认收货')
  await expect(client.page.getByText('确认收货失败')).toBeVisible()
  platform.loseAnswer(Service.UpdateLogOuptStateJson)
  await client.press('确认收货')
  await expect(client.page.getByText('收货成功')).toBeVisible()
  await expect(client.view.getByRole('button', { name: '确认收货' })).toHaveCount(0)
})

test('a receipt that could not be saved stays, and none of its photos is sent twice', async ({
  client,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openApp('Client/order_goods', { orderid: finishedOrder })
  await client.press('查看收货信息')
  await client.press('移除第1张图片')
  await addPhoto(client)
  await expect(client.view.getByText('2/3')).toBeVisible()
  await client.page.reload()
  await expect(client.view.getByText('2/3')).toBeVisible()
  await addPhoto(client)
  await expect(client.view.getByRole('button', { name: '添加图片' })).toHaveCount(0)

  platform.loseAnswer(OssUploadFile)
  platform.answer(OssUploadFile, { Result: false, Message: '' })
  await client.press('保存')
  await expect(client.page.getByText('保存失败')).toBeVisible()
  expect(platform.sent(Service.UpdateLogReceiveJson)).toEqual([])
  await client.press('保存')
  await expect(client.page.getByText('保存成功')).toBeVisible()
  expect(platform.sent(OssUploadFile)).toHaveLength(3)
  const [{ paramJson }] = platform.sent(Service.UpdateLogReceiveJson) as [{ paramJson: object }]
  expect(paramJson).toMatchObject({ LogId: '9700005', ReceiveName: '陈师傅', DelImgIds: '7900003' })
  const receipt = platform.state.attachments.filter(({ category }) => category === '155')
  expect(receipt.filter(({ item }) => item === '9700005')).toHaveLength(3)
})

test('whoever scanned the code of an order is asked for the receipt at once', async ({
  client,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openBrowser('Client/scanCode', { orderid: transferredOrder, userId: '2001', t: '1' })
  await client.press('确认收货')
  await expect(client.view.getByRole('heading', { name: '补充信息' })).toBeVisible()
  await client.page.goBack()
  await expect(client.view.getByRole('button', { name: '查看收货信息' })).toHaveCount(2)
  expect(platform.sent(Service.UpdateLogOuptStateJson)).toHaveLength(1)
  await client.press('返回')
  await expect(client.page).toHaveURL(/\/loginBeer\.html\?mid=1001&orderId=9001008$/)
})

test('without receipts a delivery that arrived can still be followed', async ({ client }) => {
  await client.signIn('kehu', { IsPerformanceRebate: 'false' })
  await client.openApp('Client/order_goods', { orderid: finishedOrder })
  await client.press('物流跟踪')
  await expect(client.view.getByText('SC330259904127')).toBeVisible()
})

test('the shipments of shops stand with their order', async ({ client, platform }) => {
  await client.signIn('liancai')
  await client.openApp('Client/order_info', { orderid: '9004002' })
  platform.fail(Service.GetDeliverLogisticsList)
  await client.view.getByText('物流信息').click()
  await client.press('重试')
  await expect(client.view.locator('.van-cell')).toContainText([
    'SC440260120093',
    '顺程物流',
    /\d$/,
    '--',
    '',
  ])
  await client.press('看发货凭证')
  await expect(client.page.locator('.van-image-preview')).toBeVisible()
})

test('a shop writes down a shipment, and what could not be changed is said', async ({ client, platform }) => {
  const { page } = client
  await client.signIn('yuangong')
  const launch = { orderId: '9001007', IsDeliverOwnOrder: 'true', orderState: '5' }
  await client.openApp('Manage/orderLogistic', launch)
  await client.press('填写物流')
  const sheet = page.getByRole('dialog', { name: '填写物流' })
  const confirm = () => sheet.getByRole('button', { name: '确定', exact: true }).click()
  await sheet.getByLabel('物流单号').fill('SF1')
  await page.reload()
  await expect(sheet.getByLabel('物流单号')).toHaveValue('SF1')
  const choosing = page.waitForEvent('filechooser')
  await sheet.getByRole('button', { name: '添加图片' }).click()
  await (await choosing).setFiles({ name: 'image.png', mimeType: 'image/png', buffer: pixel })
  await expect(sheet.getByRole('button', { name: '移除第1张图片' })).toBeVisible()
  platform.loseAnswer(Service.SaveDeliverLogistic)
  // The first voucher replaces no other, so it is saved even if the former ones can't be listed.
  platform.fail(GetAttachList)
  await confirm()
  await expect(page.getByText('保存成功')).toBeVisible()
  expect(platform.state.deliveries.filter(({ trackingNo }) => trackingNo === 'SF1')).toHaveLength(1)

  // A voucher that is taken out again is gone with the platform, too.
  const { id } = platform.state.deliveries.find(({ trackingNo }) => trackingNo === 'SF1')!
  const vouchers = () => platform.state.attachments.filter(({ item }) => item === id)
  expect(vouchers()).toHaveLength(1)
  await client.view.getByText('编辑').last().click()
  await sheet.getByRole('button', { name: '移除第1张图片' }).click()
  platform.answer(Service.SaveDeliverLogistic, { Result: true, Message: '物流信息已更新' })
  await confirm()
  await expect(page.getByText('物流信息已更新')).toBeVisible()
  expect(vouchers()).toEqual([])

  await client.view.getByText('编辑').last().click()
  await expect(sheet.getByRole('button', { name: '添加图片' })).toBeVisible()
  await sheet.getByText('物流公司').click()
  await page.getByText('安达快运').last().click()
  platform.fail(Service.SaveDeliverLogistic)
  await confirm()
  await expect(page.getByText(/不确定是否成功/)).toBeVisible()
  await expect(sheet).toBeVisible()
})

test('goods leave line by line, and none of them twice after a lost answer', async ({ client, platform }) => {
  const { page, view } = client
  const order = platform.order('9001005')
  const [piece] = order.lines
  // The same product once more, by the box.
  const box = findProduct(piece!.product)!.family.units[1]!
  order.lines = [piece!, { ...piece!, id: '9001005-box', unit: box.id, count: 1 }]
  await client.signIn('yuangong')
  await client.openApp('Manage/releaseRecord', { orderid: order.id })
  const open = () => view.getByRole('button', { name: '出库', exact: true }).click()
  await open()
  const counts = page.locator('.pack-line').getByRole('textbox')
  await counts.first().fill('3')
  await counts.first().blur()
  platform.loseAnswer(Service.SaveOutputData)
  platform.fail(Service.GetLogisticsDataList)
  await page.getByRole('button', { name: '确认出库' }).click()
  await expect(page.getByText('不确定是否成功')).toBeVisible()
  await page.reload()
  await open()
  await page.getByRole('button', { name: '确认出库' }).click()
  await expect(page.getByText('上次的出库已经成功')).toBeVisible()
  const [delivery, ...others] = platform.state.deliveries.filter((one) => one.order === order.id)
  expect(others).toEqual([])
  expect([...delivery!.goods]).toEqual([
    [piece!.id, 3],
    ['9001005-box', 1],
  ])
})

test('equal lines of an order leave each with its own quantity, from a warehouse that is known', async ({
  client,
  page,
  platform,
}) => {
  const [line] = pendingLines(platform.state, platform.order('9001005'))
  // Not every platform names the lines of an order.
  const unnamed = { ...line!, DetailIdStr: undefined }
  platform.answer(Service.GetOutputDataList, [unnamed, unnamed], Infinity)
  platform.answer(Service.SaveOutputData, { Result: true })
  await client.signIn('yuangong')
  const tellRooms = platform.hold(Service.GetStockRoomList)
  await client.openApp('Manage/releaseRecord', { orderid: '9001005' })
  const out = client.view.getByRole('button', { name: '出库', exact: true })
  await out.click()
  const place = await out.boundingBox()
  const counts = page.locator('.pack-line').getByRole('textbox')
  await client.rest()
  await expect(counts).toHaveCount(0)
  tellRooms()
  await counts.first().fill('3')
  await counts.first().blur()
  expect(await out.boundingBox()).toEqual(place)
  await page.getByRole('button', { name: '确认出库' }).click()
  await expect(page.getByText('出库成功')).toBeVisible()
  expect(platform.sent(Service.SaveOutputData)).toMatchObject([
    { paramJson: { stockRoomId: '7301', lines: [{ OutputCount: 3 }, { OutputCount: line!.OrderCount }] } },
  ])
})

test('a shipment goes out with its company, or not yet', async ({ client, platform }) => {
  await client.signIn('yuangong')
  platform.fail(Service.GetLogisticsCompany, 2)
  await client.openBrowser('Manage/deliverImport', { logisticsId: '9700001', orderId: '9001006' })
  await client.press('保存')
  await expect(client.page.getByText('网络异常，请稍后重试')).toBeVisible()
  expect(platform.sent(Service.ShipLogisticsData)).toEqual([])
  await client.press('保存')
  const shipped = platform.state.deliveries.find(({ id }) => id === '9700001')!
  await expect.poll(() => shipped).toMatchObject({ state: '待收货', company: '顺程物流' })
})

test('what somebody else has let out meanwhile is seen before the rest leaves', async ({
  client,
  platform,
  browser,
  site,
}) => {
  const desk = await browser.newContext()
  const colleague = new Client(await desk.newPage(), site, platform)
  for (const one of [client, colleague]) {
    await one.signIn('changjia')
    await one.openBrowser('Manage/releaseRecord', { orderid: specialPriceOrder })
    await one.press('出库')
  }
  const first = (one: Client) => one.view.getByRole('dialog').getByRole('textbox').first()
  const ordered = Number(await first(client).inputValue())
  await first(colleague).fill(String(ordered - 1))
  await colleague.press('确认出库')
  await expect(colleague.page.getByText('出库成功')).toBeVisible()
  await desk.close()

  await client.press('确认出库')
  await expect(client.page.getByText('出库数量超过待出库数量')).toBeVisible()
  await expect(client.view.getByRole('dialog').getByRole('textbox')).toHaveCount(1)
  await expect(first(client)).toHaveValue('1')
  await client.press('确认出库')
  await expect(client.page.getByText('出库成功')).toBeVisible()
})

test('the goods that wait can be narrowed to what a warehouse has, and leave from there', async ({
  client,
  platform,
}) => {
  const { page, view } = client
  await client.signIn('yuangong')
  await client.openApp('Manage/releaseRecord', { orderid: '9001005' })
  const choose = async (title: string, name: string) => {
    await view.getByRole('button', { name: title }).click()
    const sheet = page.getByRole('dialog', { name: title })
    await sheet.getByRole('radio', { name }).click()
    await sheet.getByRole('button', { name: '确认', exact: true }).click()
  }
  await choose('库存：', '缺货')
  await expect(view.getByText('待出库商品清单')).toHaveCount(0)
  await choose('库存：', '有货')
  await expect(view.getByText('待出库商品清单')).toBeVisible()
  // Until the goods of the new warehouse have loaded, nothing can be sent out from it.
  platform.fail(Service.GetOutputDataList)
  await choose('出库仓库：', '滨江前置仓')
  await expect(view.getByText('网络加载失败，请稍后重试')).toBeVisible()
  await expect(view.getByRole('button', { name: '出库', exact: true })).toHaveCount(0)
  await view.getByRole('button', { name: '重试' }).click()
  await expect(view.getByText('待出库商品清单')).toBeVisible()
  await choose('库存：', '全部')
  // The goods leave the chosen one, also after a reload.
  await page.reload()
  await expect(view.getByRole('button', { name: '出库仓库：' })).toContainText('滨江前置仓')
  await view.getByRole('button', { name: '出库', exact: true }).click()
  await page.getByRole('button', { name: '确认出库' }).click()
  await expect(view.getByText('本次出库仓库:滨江前置仓').first()).toBeVisible()
  expect(platform.sent(Service.GetOutputDataList).map(({ stockState }) => stockState)).toEqual(
    expect.arrayContaining(['0', '2']),
  )
})
