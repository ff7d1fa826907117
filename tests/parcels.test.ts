import {
  ConfirmStockIn,
  ConfirmStockOut,
  GetSupplierStockInInfo2,
  OrderMergeRoutingSign,
  RevokeStockOut,
  ScanStockOut,
  SupplierConfirmStockIn,
  SupplierScanStockIn,
  UpdateOrderLogisticState,
} from '../src/platform/DeliverOrder.ts'
import { SaveOutputData } from '../src/platform/delivery.ts'
import { GetStaffDataByPower } from '../src/platform/people.ts'
import { uploadVoucher } from '../src/platform/uploads.ts'
import { expect, test, type Client } from './client.ts'
import { codePicture, showCode } from './fakeCamera.ts'
import { photos } from './photos.ts'

/** In the warehouse, with this code before the camera. */
async function scan(client: Client, code: string, page: string, launch: Record<string, string> = {}) {
  await client.signIn('cangku')
  await client.openApp()
  await showCode(client.page, code)
  await client.openApp(page, launch)
}

test('a package comes into the warehouse, and the scanner goes on', async ({ client, page, platform }) => {
  await scan(client, 'BG90040032', 'Manage/barCodeScan', { type: 'enter' })
  const { view } = client
  await expect(view.getByText('共 3件')).toBeVisible()
  await expect(view.getByText('已入库：')).toBeVisible()
  await view.getByRole('button', { name: '确认入库', exact: true }).click()
  await expect(page.getByText('请选择仓库').last()).toBeVisible()
  expect(platform.sent(ConfirmStockIn)).toEqual([])

  await view.getByText('仓库：').click()
  await page.getByRole('radio', { name: '滨江前置仓' }).click()
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await view.getByRole('button', { name: '确认入库', exact: true }).click()
  await expect(page.getByText('2号包裹成功入库')).toBeVisible()
  await expect(page.getByText('该订单还剩余1个包裹尚未入库')).toBeVisible()
  expect(platform.sent(ConfirmStockIn)[0]).toMatchObject({ StaffId: '3103', RoomId: '7402', QrCodeId: '' })

  // The same package is still before the camera, and nobody hears of it again.
  await page.getByRole('button', { name: '继续扫码', exact: true }).click()
  await page.waitForTimeout(2000)
  expect(await client.told()).toEqual(['请选择仓库'])
  await showCode(page, 'BG90040031')
  await expect(page.getByText('该包裹已入库，请勿重复扫码')).toBeVisible()
  // The warehouse is remembered.
  expect(await client.stored('RoomList')).toContain('7402')
})

test('whose login runs out at a package finds it again, and who was to handle it', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  await client.signIn('cangku', { userName: 'cangku' })
  platform.answer(GetStaffDataByPower, [{ Id: '3104', Account: 'wanban', Name: '万伴' }])
  await client.openBrowser('Manage/barCodeResult', { code: 'BG90040041', type: 'out' })
  const operator = view.locator('.van-cell', { hasText: '操作人：' })
  await operator.click()
  await page.getByRole('radio', { name: 'wanban' }).click()
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await expect(operator).toContainText('wanban')
  platform.tokens.clear()
  await client.press('确认出库')
  await client.press('重新登录', page.getByRole('dialog'))
  await client.logIn('cangku')
  await expect(operator).toContainText('wanban')
  await client.press('确认出库')
  await expect(view.getByRole('heading', { name: /成功出库/ })).toBeVisible()
})

test('a package that may not go out yet says why', async ({ client, page, platform }) => {
  await scan(client, 'BG90040033', 'Manage/barCodeScan', { type: 'out' })
  await client.view.getByRole('button', { name: '确认出库并继续扫码' }).click()
  await expect(page.getByText('包裹尚未入库，不能出库')).toBeVisible()
  expect(platform.sent(ConfirmStockOut)).toHaveLength(1)
})

test('a lost answer leaves the scanner reading', async ({ client, page, platform }) => {
  platform.fail(ScanStockOut)
  await scan(client, 'BG90040041', 'Manage/barCodeScan', { type: 'out' })
  await expect(client.view.getByRole('button', { name: '确认出库', exact: true })).toBeVisible()
  expect(platform.sent(ScanStockOut).length).toBeGreaterThan(2)
  await expect(page.getByRole('dialog')).toHaveCount(0)
})

test('a package is handled once, whatever the network does', async ({ client, platform }) => {
  await scan(client, 'BG90040041', 'Manage/barCodeScan', { type: 'out' })
  const { view } = client
  platform.loseAnswer(ConfirmStockOut)
  await view.getByRole('button', { name: '确认出库', exact: true }).click()
  await expect(view.getByRole('heading', { name: '包裹扫码' })).toBeVisible()
  // The package is still before the camera, which soon has something else to say.
  expect(await client.told()).toContain('1号包裹成功出库')
  expect(platform.sent(ConfirmStockOut)).toHaveLength(1)
})

test('a scanner that the network let down reads after the next try', async ({ client, page, platform }) => {
  await page.route('**/*.wasm', (route) => route.abort(), { times: 2 })
  await scan(client, 'BG90040041', 'Manage/barCodeScan', { type: 'out' })
  await expect(client.view.getByText('网络异常，请稍后重试')).toBeVisible()
  await client.press('重试')
  await expect.poll(() => platform.sent(ScanStockOut)).not.toEqual([])
})

test('whoever leaves the scanner stays away from it', async ({ client, page, platform }) => {
  await client.signIn('cangku')
  await client.openApp('Manage/myWorkplace')
  await showCode(page, 'BG90040041')
  const answer = platform.hold(ScanStockOut)
  await client.view.getByText('扫码出库', { exact: true }).click()
  await page.getByRole('button', { name: '同意', exact: true }).click()
  await expect.poll(() => platform.sent(ScanStockOut)).toHaveLength(1)
  await client.view.getByRole('button', { name: '返回', exact: true }).click()
  await expect(client.view.getByText('包裹功能')).toBeVisible()
  answer()
  await client.rest()
  await expect(client.view.getByText('包裹功能')).toBeVisible()
})

test('a package that came back is known to be there', async ({ client, page, platform }) => {
  const out = platform.state.parcels.find(({ isOut, isSigned }) => isOut && !isSigned)!
  platform.loseAnswer(RevokeStockOut)
  await scan(client, out.id, 'Manage/barCodeScan', { type: 'revoke' })
  await expect(page.getByText('扫码成功')).toBeVisible()
  expect(out.isOut).toBe(false)
})

test('a code from the album is the only one that is read', async ({ client, page, platform }) => {
  const [first, second] = platform.state.parcels.filter(({ isOut, isSigned }) => isOut && !isSigned)
  await client.signIn('cangku')
  await client.openApp()
  await showCode(page, '')
  await client.openApp('Manage/barCodeScan', { type: 'revoke' })
  await expect(client.view.locator('.scanner-frame')).toBeVisible()
  const chooser = page.waitForEvent('filechooser')
  await client.view.getByRole('button', { name: '相册' }).click()
  // Another package lies before the camera meanwhile.
  await showCode(page, second!.id)
  await page.waitForTimeout(500)
  await (await chooser).setFiles(await codePicture(page, first!.id))
  await expect(page.getByText('扫码成功')).toBeVisible()
  await page.waitForTimeout(1500)
  expect(platform.sent(RevokeStockOut)).toMatchObject([{ PackageId: first!.id }])
  expect(second!.isOut).toBe(true)
})

test('on a slow network a scan result stays under the hand', async ({ client, page, platform }) => {
  await scan(client, 'BG90040041', 'Manage/barCodeScan', { type: 'out' })
  const { view } = client
  const confirm = view.getByRole('button', { name: '确认出库', exact: true })
  await expect(confirm).toBeVisible()
  platform.delay(ScanStockOut, 1500, Infinity)
  const before = platform.sent(ScanStockOut).length
  await view.getByRole('button', { name: '返回扫码' }).first().click()
  await expect(view.getByRole('heading', { name: '包裹扫码' })).toBeVisible()
  await showCode(page, 'BG90040042')
  await expect(confirm).toBeVisible()
  await page.waitForTimeout(3000)
  // The scanner asks once, and its result once more.
  expect(platform.sent(ScanStockOut)).toHaveLength(before + 2)
})

test('while a package is looked for, the camera reads no other, though the browser was away', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('cangku')
  await client.openBrowser('Manage/searchPackage')
  await showCode(page, 'BG90040032')
  platform.hold(ScanStockOut)
  await client.openBrowser('Manage/barCodeScan', { type: 'out' })
  const asked = () => platform.sent(ScanStockOut).length
  await expect.poll(asked).toBe(1)
  await showCode(page, 'BG90040033')
  await client.switchApps()
  await page.waitForTimeout(2500)
  expect(asked()).toBe(1)
})

test('a code that the camera cannot read is typed', async ({ client }) => {
  await client.signIn('cangku')
  await client.openApp('Manage/barCodeScan', { type: 'enter' })
  await expect(client.view.getByText('相机没有打开，请重试')).toBeVisible()
  await client.view.getByRole('button', { name: '输入编号' }).click()
  await client.view.getByPlaceholder('请输入条码下方的编号').fill('BG90040032')
  await client.view.getByRole('button', { name: '确定' }).click()
  await expect(client.view.getByText('共 3件')).toBeVisible()
})

test('a number that was typed makes room for the next one', async ({ client, page, platform }) => {
  const out = platform.state.parcels.find(({ isOut, isSigned }) => isOut && !isSigned)!
  await client.signIn('cangku')
  await client.openApp('Manage/barCodeScan', { type: 'revoke' })
  await client.press('输入编号')
  const number = client.view.getByPlaceholder('请输入条码下方的编号')
  await number.fill(out.id)
  platform.answer(RevokeStockOut, { Result: false, Message: '仓库正在盘点' })
  await client.press('确定')
  await expect(page.getByText('仓库正在盘点')).toBeVisible()
  await expect(number).toHaveValue(out.id)
  await client.press('确定')
  await page.getByRole('dialog').getByRole('button', { name: '继续扫码' }).click()
  await expect(number).toHaveValue('')
})

test('packages are marked by hand', async ({ client, page, platform }) => {
  await client.signIn('cangku')
  await client.openApp('Manage/searchPackage')
  const { view } = client
  await expect(view.locator('.parcel')).toHaveCount(10)
  await view.getByRole('button', { name: '筛选' }).click()
  await page.getByRole('button', { name: '全部' }).click()
  await page.getByRole('button', { name: '部分出库' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(view.locator('.parcel')).toHaveCount(1)

  await view.getByRole('button', { name: '标记出库' }).click()
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await expect(page.getByText('请选择包裹')).toBeVisible()
  await page.getByRole('checkbox', { name: '全选' }).click()
  const confirm = page.getByRole('button', { name: '确认', exact: true })
  const { x, y, width } = (await confirm.boundingBox())!
  const tap = () => page.touchscreen.tap(x + width - 40, y + 20)
  // What is to be filled in next isn't confirmed by the second tap of a finger.
  await page.clock.setFixedTime(Date.now())
  await tap()
  await expect(page.getByText('操作人：')).toBeVisible()
  await tap()
  await client.rest()
  expect(platform.sent(UpdateOrderLogisticState)).toEqual([])
  // A colleague takes one of them out meanwhile: the other one stays chosen.
  const [quicker] = platform.state.parcels.filter((one) => one.order === '9004005' && !one.isOut)
  quicker!.isOut = true
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await expect(page.getByText('有包裹已出库')).toBeVisible()
  await expect(page.getByRole('checkbox', { name: /^包裹/ })).toHaveText([/包裹 4/])
  await page.getByRole('button', { name: '确认', exact: true }).click()
  // Whatever else is refused can be put right where it was filled in.
  platform.answer(UpdateOrderLogisticState, { Result: false, Message: '仓库正在盘点' })
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await expect(page.getByText('仓库正在盘点')).toBeVisible()
  await client.rest()
  platform.loseAnswer(UpdateOrderLogisticState)
  const button = await confirm.elementHandle()
  await confirm.click()
  await expect(page.getByText('操作成功')).toBeVisible()
  // A second tap while the sheet slides away does nothing: it doesn't complain that no package is chosen.
  await button.dispatchEvent('click')
  expect((await client.told()).at(-1)).toBe('操作成功')
  await expect(view.getByText('没有找到包裹')).toBeVisible()
})

test('a supplier is let in by the code of a warehouse, for as long as it says', async ({
  client,
  page,
  platform,
}) => {
  const permit = 'XK1'
  platform.state.vouchers.push({ id: permit, until: Date.now() + 600_000 })
  await client.signIn('gongying')
  await client.openApp('Supplier/indexApp')
  await page.locator('.tab-bar').getByText('我的').click()
  await showCode(page, permit)
  await client.view.getByRole('button', { name: '扫码入库' }).click()
  await page.getByRole('button', { name: '同意', exact: true }).click()
  await expect(page.getByText('扫码入库的操作时间为15分钟')).toBeVisible()
  await expect(client.view.getByText(/可扫码时间 14:/)).toBeVisible()
  // Packages of other suppliers count as unknown.
  await showCode(page, 'BG90040041')
  await expect(page.getByText('包裹码不存在')).toBeVisible()
  platform.answer(SupplierScanStockIn, { Result: false, Message: '系统维护中' })
  await showCode(page, 'BG90041013')
  await expect(page.getByText('系统维护中')).toBeVisible()
  await client.view.getByRole('button', { name: '继续扫码' }).click()
  const { view } = client
  await expect(view.getByRole('heading', { name: '扫码结果确认' })).toBeVisible()
  await expect(view.getByText('操作人：')).toHaveCount(0)
  await view.getByText('仓库：').click()
  await page.getByRole('radio', { name: '滨江前置仓' }).click()
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await showCode(page, 'BG90041014')
  await view.getByRole('button', { name: '确认入库并继续扫码' }).click()
  await expect(view.locator('.van-cell', { hasText: '包裹编号：' })).toContainText('4')
  await view.getByRole('button', { name: '确认入库', exact: true }).click()
  await expect(page.getByText('该订单中的包裹已全部入库')).toBeVisible()
  const sent = platform.sent(SupplierConfirmStockIn)
  expect(sent).toMatchObject([
    { PackageId: 'BG90041013', StaffId: '3101', RoomId: '7402', QrCodeId: permit },
    { PackageId: 'BG90041014', StaffId: '3101', RoomId: '7402', QrCodeId: permit },
  ])

  // The records show what this visit to the warehouse has brought.
  await page.getByRole('button', { name: '返回首页' }).click()
  await client.view.getByRole('button', { name: '入库记录(新)' }).click()
  await client.view.locator('.stock-in').first().click()
  await client.view.getByRole('button', { name: '仅看欠货' }).click()
  await expect(client.view.locator('article')).toHaveCount(1)
  const { OperationVoucherQrCodeId } = sent[0]!
  expect(platform.sent(GetSupplierStockInInfo2).at(-1)).toMatchObject({ OperationVoucherQrCodeId })
})

test('a permit that runs out says so once its supplier is back at the scanner, and leads to their page', async ({
  client,
  page,
}) => {
  await client.signIn('gongying', {
    suplierScanStartTime: String(Date.now()),
    suplierScanOperationTime: '900',
    supplierQrCode: 'XK1',
    OperationVoucherQrCodeId: '7460',
  })
  await client.openApp('Supplier/indexApp')
  await showCode(page, 'BG90041013')
  const tabs = page.locator('.tab-bar')
  await tabs.getByText('我的').click()
  await client.press('扫码入库')
  await client.press('同意', page.locator('body'))
  const { view } = client
  // The scanner counts the time as well.
  await expect(view.getByRole('heading', { name: '扫码结果确认' })).toBeVisible()
  await expect(view.getByText(/可扫码时间/)).toBeVisible()
  await page.evaluate((later) => (Date.now = () => later), Date.now() + 900_000)
  await expect(view.getByText('操作时间已到')).toBeVisible()
  const notice = page.getByText('操作时间已到,请重新扫描【许可二维码】')
  await expect.poll(() => client.stored('OperationVoucherQrCodeId')).toBe('')
  await expect(notice).toHaveCount(0)
  await view.getByRole('button', { name: '返回扫码' }).click()
  await expect(notice).toBeVisible()
  await client.press('确认', page.getByRole('dialog'))
  await expect(client.view.getByRole('button', { name: '扫码入库' })).toBeVisible()
  await page.reload()
  await tabs.getByText('订单').click()
  await expect(client.view.getByRole('heading', { name: '订单' })).toBeVisible()
})

test('a route is signed for at once', async ({ client, page, platform }) => {
  await client.signIn('cangku')
  await client.openApp('Manage/batchSigningForDelivery')
  await client.view.getByText('滨江线').click()
  const { view } = client
  await view.getByRole('button', { name: '签收' }).click()
  await expect(page.getByText('请选择订单')).toBeVisible()
  await view.getByRole('checkbox', { name: '全选' }).click()
  await view.getByRole('button', { name: '签收' }).click()
  // Somebody takes the packages of one order back into the warehouse.
  for (const one of platform.state.parcels) if (one.order === '9004006') one.isOut = false
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await expect(page.getByText('有订单的包裹已回仓')).toBeVisible()
  await expect(view.getByText('已入库')).toBeVisible()

  for (const one of platform.state.parcels) if (one.order === '9004006') one.isOut = true
  // Orders that were ticked are ticked again after a reload, as soon as they can be signed for.
  await page.reload()
  await expect(view.getByRole('checkbox', { name: '全选' })).toBeChecked()
  await view.getByRole('button', { name: '签收' }).click()
  platform.loseAnswer(OrderMergeRoutingSign)
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await expect(view.getByText('已签收').first()).toBeVisible()
  // Its customer sees that too.
  expect(platform.order('9004006').state).toBe(6)
})

test('an order leaves the warehouse in two parts, and each is shipped once', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('yuangong')
  await client.openApp('Manage/releaseRecord', { orderid: '9001005' })
  const { view } = client
  await view.getByRole('button', { name: '出库', exact: true }).click()
  const first = page.locator('.pack-line').first()
  await first.getByRole('textbox').fill('3')
  await first.getByRole('textbox').blur()
  await page.reload()
  await view.getByRole('button', { name: '出库', exact: true }).click()
  await expect(first.getByRole('textbox')).toHaveValue('3')
  platform.loseAnswer(SaveOutputData)
  await page.getByRole('button', { name: '确认出库' }).click()
  await expect(view.getByText('物流状态：待发货')).toHaveCount(1)
  expect(platform.state.deliveries.filter(({ order }) => order === '9001005')).toHaveLength(1)
  await expect(view.getByText('待出库:5')).toBeVisible()

  await view.getByRole('button', { name: '发货', exact: true }).click()
  await client.view.getByText('物流公司').click()
  await page.getByPlaceholder('搜索物流').fill('安达')
  await page.getByText('安达快运').click()
  await client.view.getByPlaceholder('请输入订单号').fill('AD99')
  await page.reload()
  platform.loseAnswer(uploadVoucher)
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    client.view
      .getByRole('button', { name: '添加图片' })
      .click()
      .then(() => page.getByRole('button', { name: '从手机相册选择' }).click()),
  ])
  await chooser.setFiles('public/icon-192.png')
  await expect(client.view.getByText('1/3')).toBeVisible()
  await page.reload()
  await expect(client.view.getByText('1/3')).toBeVisible()
  await client.view.getByRole('button', { name: '保存' }).click()
  await expect(view.getByText('物流状态：待收货')).toBeVisible()
  await expect(view.getByText('AD99')).toBeVisible()
  const sent = platform.state.deliveries.find(({ order }) => order === '9001005')!
  expect(sent.sentAt).toBeGreaterThan(sent.packedAt)
  // The rest waits for the warehouse, and nobody cancels what is on its way.
  expect(platform.order('9001005').state).toBe(3)
  await client.openApp('Manage/orderDetail', { orderid: '9001005' })
  await client.press('更多')
  await client.press('取消订单', page.locator('body'))
  await client.press('确定', page.getByRole('dialog'))
  await client.press('转存', page.getByRole('dialog'))
  await expect(page.getByText('订单已出库，不能取消')).toBeVisible()
})

test('an outbound note is scanned, checked and shipped', async ({ client, page, platform }) => {
  const note = platform.state.deliveries.find(({ state }) => state === '待发货')!
  await client.signIn('yuangong')
  await client.openApp()
  await showCode(page, note.no)
  await client.openApp('Manage/outboundScan')
  await client.view.getByRole('button', { name: '确认发货' }).click()
  await client.view.getByRole('button', { name: '保存' }).click()
  const next = { ...note, id: '9700099', no: 'CK9700099', state: '待发货' as const }
  platform.state.deliveries.push(next)
  await page.getByRole('button', { name: '继续扫码' }).click()
  // The note is still before the camera, and doesn't come up again.
  await page.waitForTimeout(1500)
  await showCode(page, next.no)
  await expect(client.view.getByText(next.no)).toBeVisible()
  // Somebody else was faster.
  platform.state.deliveries.at(-1)!.state = '待收货'
  await client.view.getByRole('button', { name: '确认发货' }).click()
  await expect(page.getByText('该出库单已发货或已作废')).toBeVisible()
  await page.getByRole('button', { name: '返回首页' }).click()
  await expect(client.supplyHome).toBeVisible()
})

for (const open of ['openApp', 'openBrowser'] as const) {
  test(`a shipment that is being written down outlasts a reload, and is no other one's (${open})`, async ({
    client,
    page,
  }) => {
    await client.signIn('yuangong')
    const { view } = client
    const first = { logisticsId: '9700001', orderId: '9001006' }
    const number = view.getByPlaceholder('请输入订单号')
    await client[open]('Manage/deliverImport', first)
    await number.fill('SF1234')
    const choosing = page.waitForEvent('filechooser')
    await view.getByRole('button', { name: '添加图片' }).click()
    if (open === 'openApp') await page.getByText('从手机相册选择').click()
    await (await choosing).setFiles(await photos(page))
    await expect(view.getByText('1/3')).toBeVisible()
    await page.reload()
    await expect(view.getByText('1/3')).toBeVisible()
    await expect(number).toHaveValue('SF1234')
    await client[open]('Manage/deliverImport', { logisticsId: '9700003', orderId: '9001008' })
    await expect(view.getByText('0/3')).toBeVisible()
    await expect(number).toHaveValue('')
  })
}

test('an order is found by its number, and shows whom its goods go to', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('cangku')
  await client.openApp('Manage/barCodeScanLookOrder')
  const { view } = client
  await view.getByRole('button', { name: '订单编号' }).click()
  await view.getByPlaceholder('请输入订单编号').fill('1')
  await view.getByPlaceholder('请输入订单编号').press('Enter')
  await expect(page.getByText('订单编号不存在')).toBeVisible()
  await view.getByPlaceholder('请输入订单编号').fill(platform.order('9004003').no)
  await view.getByRole('button', { name: '搜索' }).click()
  await expect(client.view.getByText('富春路298号晓芸家居生活馆')).toBeVisible()
})
