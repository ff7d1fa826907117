import * as Delivery from '../src/platform/DeliverOrder.ts'
import {
  GetSupplierAccount,
  UpdateSupplierAccount,
  UpdateSupplierAccountPwd,
} from '../src/platform/Supplier.ts'
import { GetSupplierCustomerList } from '../src/platform/SupplierCustomer.ts'
import * as SupplierOrder from '../src/platform/SupplierOrder.ts'
import { uploadVoucherFile } from '../src/platform/uploads.ts'
import { expect, test } from './client.ts'

const tarnel = { TarnelDeliver: 'true' }

test('a supplier looks through its orders, and reads one to its last file', async ({
  client,
  page,
  platform,
}) => {
  const order = platform.state.orders.find(({ id }) => id === '9004102')!
  platform.state.attachments.push({
    id: '1',
    category: '5',
    item: order.id,
    manufacturer: '1002',
    name: '送货单.pdf',
    size: 9000,
    address: '/web/x.pdf',
  })
  await client.signIn('gongying')
  await client.openApp('Supplier/indexApp')
  const { view } = client
  // Another supplier's orders are nobody's business here.
  await expect(view.getByText('晓芸家居生活馆').first()).toBeVisible()
  const foreign = platform.state.orders.find(({ id }) => id === '9004005')!
  await expect(view.getByText(foreign.no)).toHaveCount(0)
  await expect(page.locator('.tab-bar').getByText('客户')).toHaveCount(0)

  await view.getByRole('button', { name: '筛选' }).click()
  await view.getByPlaceholder('请输入订单号/收货人/电话').fill(order.no)
  await view.getByRole('button', { name: '确定' }).click()
  await expect(view.locator('.supplier-order:visible')).toHaveCount(1)
  // A tab takes the filter when it is first shown.
  await view.getByRole('tab', { name: '已完成' }).click()
  await expect(view.getByText('暂无数据')).toBeVisible()
  expect(platform.sent(SupplierOrder.GetSupplierOrderList).at(-1)).toMatchObject({
    Search: order.no,
    OrderType: '3',
  })
  await view.getByRole('tab', { name: '全部' }).click()
  await view.locator('.supplier-order:visible').click()

  await expect(client.view.getByText('共1种商品，数量:8')).toBeVisible()
  await client.view.getByText('收款记录').click()
  await client.view.getByText('收款状态').click()
  await expect(client.view.getByText('开户银行')).toBeVisible()
  await expect(client.view.getByText('微信支付')).toBeVisible()
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(client.view.getByRole('heading', { name: '收款记录', exact: true })).toBeVisible()
  await client.view.getByRole('button', { name: '返回' }).click()
  await client.view.getByText('附件').click()
  await expect(client.view.getByText('送货单.pdf')).toBeVisible()
})

test('orders that are left to deliver are counted, and what was brought in is written down', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('gongying')
  await client.openApp('Supplier/indexApp')
  await page.locator('.tab-bar').getByText('我的').click()
  const { view } = client
  const undelivered = view.getByRole('button', { name: '未配送订单' })
  const before = Number(await undelivered.locator('b').textContent())
  await undelivered.click()
  await client.view.getByRole('tab', { name: '其他' }).click()
  await expect(client.view.locator('.supplier-order')).toHaveCount(before)
  expect(platform.sent(SupplierOrder.GetSupplierOrderList).at(-1)).toMatchObject({
    TimeType: '0',
    startTime: '',
    LogisticsType: '1',
  })
  // Somebody voids one meanwhile: the number is right when one comes back.
  platform.state.parcels.push({
    id: 'BG1',
    order: '9004104',
    no: 1,
    isIn: true,
    isOut: false,
    isSigned: false,
  })
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(undelivered.locator('b')).toHaveText(String(before - 1))

  await view.getByRole('button', { name: '入库记录(新)' }).click()
  await client.view.getByRole('tab', { name: '其他' }).click()
  await client.view.locator('.stock-in').last().click()
  // Of the oldest scan one package is still owed.
  await expect(client.view.getByText('欠入库包裹：包裹5')).toBeVisible()
  await client.view.getByRole('button', { name: '仅看欠货' }).click()
  await expect(client.view.locator('article')).toHaveCount(2)
  expect(platform.sent(Delivery.GetSupplierStockInInfo2).map(({ Type }) => Type)).toEqual(['1', '0'])
})

test('a list goes on with what was sent off, not with what is being typed', async ({ client, platform }) => {
  await client.signIn('gongying')
  await client.openBrowser('Supplier/undeliveredOrders')
  const search = client.view.getByPlaceholder('订单编号/客户名称')
  const asked = () => platform.sent(SupplierOrder.GetSupplierOrderList).at(-1)
  await client.view.getByText('其他', { exact: true }).click()
  await search.fill('9001')
  await client.page.reload()
  await expect(search).toHaveValue('')
  await search.fill('9001')
  await search.press('Enter')
  await expect.poll(asked).toMatchObject({ Search: '9001', TimeType: '0' })
  await client.page.reload()
  await expect(search).toHaveValue('9001')
  await client.view.getByRole('button', { name: '清空' }).click()
  await expect.poll(asked).toMatchObject({ Search: '', TimeType: '0' })
})

test('orders that could not be loaded anew go on as they were narrowed', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('gongying')
  await client.openApp('Supplier/orderList')
  const { view } = client
  const list = view.getByRole('tabpanel')
  const cards = list.locator('.supplier-order')
  await expect(cards.first()).toBeVisible()
  await view.getByRole('tab', { name: '待发货' }).click()
  await view.getByRole('button', { name: '筛选' }).click()
  await page.getByPlaceholder('请输入订单号/收货人/电话').fill('004103')
  await page.getByRole('button', { name: '确定' }).click()
  await expect(cards).toHaveCount(1)

  await view.getByRole('tab', { name: '全部' }).click()
  const only = view.getByText('只看：004103')
  platform.fail(SupplierOrder.GetSupplierOrderList)
  await client.pullDown(list)
  await expect(page.locator('.phone-toast')).toBeVisible()
  // The tab still shows the orders without the filter, perhaps with their next page.
  await expect.poll(() => cards.count()).toBeGreaterThan(1)
  await expect(only).toHaveCount(0)
  await client.pullDown(list)
  await expect(cards).toHaveCount(1)
  await expect(only).toBeVisible()
})

test('a voucher stays with its shipment, though its form is closed while it is on its way', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('gongying')
  const launch = { orderId: '9004105', IsDeliverOwnOrder: 'true', orderState: '6' }
  await client.openApp('Supplier/orderLogistic', launch)
  const sheet = page.getByRole('dialog', { name: '填写物流' })
  const tap = (name: string) => sheet.getByRole('button', { name, exact: true }).click()
  await client.view.getByRole('button', { name: '填写物流' }).click()
  const vouchers = () => platform.state.attachments.filter(({ category }) => category === '104').length
  const before = vouchers()
  const answer = platform.hold(uploadVoucherFile)
  const choosing = page.waitForEvent('filechooser')
  await tap('添加图片')
  await (await choosing).setFiles('public/icon-192.png')
  await expect(sheet.getByLabel('上传中')).toBeVisible()
  await tap('取消')

  await client.view.getByRole('button', { name: '填写物流' }).click()
  await expect(sheet.getByRole('button', { name: '添加图片' })).toBeVisible()
  answer()
  await expect.poll(vouchers).toBe(before + 1)
  await sheet.getByLabel('物流单号').fill('SF2')
  await tap('确定')
  await expect(page.getByText('保存成功')).toBeVisible()
  await expect(client.view.getByText('SF2')).toBeVisible()
  await expect(client.view.getByRole('button', { name: '看发货凭证' }).last()).toBeDisabled()

  await client.view.getByRole('button', { name: '填写物流' }).click()
  const again = page.waitForEvent('filechooser')
  await tap('添加图片')
  await (await again).setFiles('public/icon-192.png')
  const voucher = sheet.getByRole('button', { name: '看第1张图片' })
  await expect(voucher).toBeVisible()
  await page.reload()
  await expect(voucher).toBeVisible()
  await tap('取消')

  // A colleague corrects another field of the same shipment.
  await client.view.getByText('编辑').last().click()
  platform.state.deliveries.find(({ trackingNo }) => trackingNo === 'SF2')!.remark = '放前台'
  await sheet.getByLabel('物流单号').fill('SF3')
  await tap('确定')
  await expect(client.view.getByText('SF3')).toBeVisible()
  await expect(client.view.getByText('放前台')).toBeVisible()
})

test('customers who looked at the goods are searched, and what they did is narrowed', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('gongying', tarnel)
  await client.openApp('Supplier/indexApp')
  await page.locator('.tab-bar').getByText('客户').click()
  const { view } = client
  await expect(view.getByRole('heading', { name: '客户列表(3)' })).toBeVisible()
  await view.getByPlaceholder('搜索客户名称/手机').pressSequentially('枕梦', { delay: 30 })
  await expect(view.getByRole('heading', { name: '客户列表(1)' })).toBeVisible()
  expect(platform.sent(GetSupplierCustomerList)).toHaveLength(2)
  await view.getByText('枕上听雨').click()
  await client.view.getByRole('button', { name: '查看更多' }).click()
  await expect(client.view.locator('.behaviour')).toHaveCount(6)
  await client.view.getByRole('button', { name: '筛选' }).click()
  await client.view.getByRole('button', { name: '咨询商品' }).click()
  await client.view.getByRole('button', { name: '确定' }).click()
  await expect(client.view.locator('.behaviour')).toHaveCount(1)
  // What is reset are the dates.
  await client.view.getByRole('button', { name: '筛选' }).click()
  await client.view.getByRole('button', { name: '重置' }).click()
  await expect(client.view.locator('.behaviour')).toHaveCount(1)
})

test('a supplier changes its data and password, and shows customers another code', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('gongying', tarnel)
  await client.openApp('Supplier/suplierMyWordPlace')
  const account = platform.state.accounts.find(({ Account }) => Account === 'gongying')!
  await client.view.getByRole('button', { name: '设置' }).click()
  await client.view.getByText('手机').click()
  // A colleague has changed the name since.
  account.Name = '沈小绒'
  await client.view.getByLabel('手机').fill('13800000099')
  platform.fail(GetSupplierAccount)
  await client.view.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('网络异常')).toBeVisible()
  expect(platform.sent(UpdateSupplierAccount)).toEqual([])
  await client.view.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('修改成功')).toBeVisible()
  expect(platform.sent(UpdateSupplierAccount)).toMatchObject([{ Name: '沈小绒', Phone: '13800000099' }])
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(client.view.getByText('13800000099')).toBeVisible()

  await client.view.getByText('密码重置').click()
  await client.view.getByLabel('新密码').fill('12345')
  await client.view.getByLabel('确认密码').fill('12345')
  await client.view.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('密码长度在6到20位之间')).toBeVisible()
  await client.view.getByLabel('新密码').fill('654321')
  await client.view.getByLabel('确认密码').fill('654321')
  platform.loseAnswer(UpdateSupplierAccountPwd)
  await client.view.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('修改成功')).toBeVisible()
  expect(account.password).toBe('654321')

  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(client.view.getByText('密码重置')).toBeVisible()
  // A second tap at the same place would be taken for a slip.
  await page.goBack()
  await client.view.getByRole('button', { name: '联系方式' }).click()
  await expect(client.view.getByRole('button', { name: /看第/ })).toHaveCount(2)
  await client.view.getByRole('button', { name: '移除第1张图片' }).click()
  await page.getByRole('button', { name: '删除', exact: true }).click()
  await expect(client.view.getByRole('button', { name: /看第/ })).toHaveCount(1)
  const choosing = page.waitForEvent('filechooser')
  await client.view.getByRole('button', { name: '联系方式上传' }).click()
  await (await choosing).setFiles('public/icon-192.png')
  await expect(client.view.getByRole('button', { name: /看第/ })).toHaveCount(2)

  // A colleague adds the third one while another is being picked.
  const choosingAgain = page.waitForEvent('filechooser')
  await client.view.getByRole('button', { name: '联系方式上传' }).click()
  const { attachments } = platform.state
  const former = attachments.findLast(({ category }) => category === '133')!
  attachments.push({ ...former, id: '5599', name: '5599.png' })
  await (await choosingAgain).setFiles('public/icon-192.png')
  await expect(page.getByText('最多可上传3张', { exact: true })).toBeVisible()
  await expect(client.view.getByRole('button', { name: /看第/ })).toHaveCount(3)
})

test('packages of an order whose label can not be read are ticked, while a permit lasts', async ({
  client,
  page,
  platform,
}) => {
  const order = platform.state.orders.find(({ id }) => id === '9004101')!
  const now = await page.evaluate(() => Date.now())
  await client.signIn('gongying', {
    suplierScanStartTime: String(now - 60_000),
    suplierScanOperationTime: '900',
    supplierQrCode: 'XK1',
  })
  await client.openApp('Supplier/searchPackage', { search: order.no })
  const { view } = client
  await view.getByRole('button', { name: '标记入库' }).click()
  await expect(page.getByText('请选择包裹')).toBeVisible()
  await view.getByRole('checkbox', { name: /包裹3/ }).click()
  await view.getByRole('button', { name: '标记入库' }).click()
  await view.getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('请选择仓库', { exact: true }).last()).toBeVisible()
  await view.getByText('仓库：').click()
  await page.getByRole('radio', { name: '杭州中心仓' }).click()
  await page.getByRole('dialog', { name: '选择仓库' }).getByRole('button', { name: '确认' }).click()
  const confirm = page.getByRole('dialog', { name: '填写信息' }).getByRole('button', { name: '确认' })
  platform.answer(Delivery.UpdateOrderLogisticState, { Result: false, Message: '仓库正在盘点' })
  await confirm.click()
  await expect(page.getByText('仓库正在盘点')).toBeVisible()
  await client.rest()
  platform.loseAnswer(Delivery.UpdateOrderLogisticState)
  await confirm.click()
  await expect(page.getByText('操作成功')).toBeVisible()
  await expect(view.getByText('已入库', { exact: true })).toHaveCount(3)
  expect(platform.sent(Delivery.UpdateOrderLogisticState).slice(1)).toMatchObject([
    { OrderId: order.id, Type: '3', RoomId: '7401', PackageIdList: 'BG90041013' },
  ])
  // It came in with this visit, as its record says.
  await client.openApp('Supplier/suplierWarehouseInfo', { orderId: '7460' })
  const record = view.locator('article', { hasText: order.no })
  await expect(record).toContainText('包裹3:')
  await expect(record).not.toContainText('补入库')
})

test('without a permit nothing is brought in', async ({ client, page, platform }) => {
  const order = platform.state.orders.find(({ id }) => id === '9004101')!
  await client.signIn('gongying', { suplierScanStartTime: '5', suplierScanOperationTime: '900' })
  await client.openApp('Supplier/searchPackage', { search: order.no })
  await client.view.getByRole('checkbox', { name: /包裹3/ }).click()
  await client.view.getByRole('button', { name: '标记入库' }).click()
  await expect(page.getByText('请联系仓管，扫描【许可二维码】;')).toBeVisible()
})
