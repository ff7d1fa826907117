import {
  DeleteCustomers,
  GetCustomerLableList,
  SetCustomerBan,
  SetCustomerStaffAccount,
  UpdateCustomerPwd,
} from '../src/platform/customer.ts'
import {
  AuditCustomerAuditInfo,
  GetCustomerByJson,
  GetCustomerImageSetting,
  SaveCustomerJson,
} from '../src/platform/customerDetail.ts'
import { GetStaffDataByPowerNew } from '../src/platform/people.ts'
import { uploadAvatar } from '../src/platform/uploads.ts'
import { GetCustomerOrders, GetCustomerVisitList } from '../src/platform/visits.ts'
import { expect, test, textOf } from './client.ts'

/** What a login leaves behind for an account with visits. */
const crm = { isShowVisitRecords: 'true', permissionMap: 'set' }

test('the orders of a customer, by state and filter', async ({ client, page, platform }) => {
  await client.signIn('yuangong', crm)
  await client.openApp('Manage/customer')
  await page.locator('.cust-open', { hasText: '晓芸家居生活馆' }).click()
  const orders = client.view.locator('.ci-order')
  await expect(orders.first()).toBeVisible()
  expect(platform.sent(GetCustomerOrders)).toMatchObject([{ OrderState: '0', Payment: '0', PageIndex: '1' }])

  await client.view.getByRole('button', { name: '已完成' }).click()
  await expect(orders.first()).toContainText('已完成')
  await client.view.getByRole('button', { name: '筛选' }).click()
  await page.getByRole('dialog', { name: '筛选' }).getByRole('textbox').fill('DD')
  await page.getByRole('button', { name: '待收货' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(orders.first()).toContainText('待收货')
  const marked = client.view.getByRole('navigation').locator('[aria-pressed=true]').first()
  await expect(marked).toHaveText('已完成')
  expect(platform.sent(GetCustomerOrders).at(-1)).toMatchObject({
    OrderNo: 'DD',
    OrderState: '5',
    Payment: '全部',
    OrderType: '全部',
  })

  await client.view.getByRole('button', { name: '筛选' }).click()
  await page.getByRole('button', { name: '重置' }).click()
  await expect(marked).toHaveText('全部')
  await expect
    .poll(() => platform.sent(GetCustomerOrders).at(-1))
    .toMatchObject({ OrderNo: '', OrderState: '0', OrderType: '0' })
  await expect(orders.filter({ hasText: '已作废' })).not.toContainText('待付款')

  const number = await textOf(orders.first().getByRole('heading'))
  await orders.first().click()
  await expect(client.view.getByRole('heading', { name: '订单详情' })).toBeVisible()
  await expect(client.view.getByText(number).first()).toBeVisible()
})

test('a salesman sees the visits, and gives the customer back', async ({ client, page, platform }) => {
  await client.signIn('yuangong', crm)
  await client.openApp('Manage/customer')
  const row = page.locator('.cust-open', { hasText: '杭州市解放路10号' })
  await row.click()
  await client.view.getByRole('tab', { name: '拜访信息' }).click()
  await client.view.locator('.ci-visit').first().click()
  await expect(client.view.getByRole('heading', { name: '拜访详情' })).toBeVisible()
  await page.goBack()
  await client.rest()
  expect(platform.sent(GetCustomerVisitList)).toHaveLength(1)

  await client.view.getByRole('button', { name: '退回公共客户' }).click()
  await expect(page.getByText('如果当前客户有未完成的计划拜访将会被删除')).toBeVisible()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('成功退回公共客户列表')).toBeVisible()
  expect(platform.sent(SetCustomerStaffAccount)).toEqual([
    { Type: '1', CustomerId: 'C2200', StaffAccountId: '' },
  ])
  const visits = platform.state.salesVisits.filter(({ customer }) => customer === 'C2200')
  expect(visits.length).toBeGreaterThan(0)
  expect(visits.filter(({ made }) => !made)).toEqual([])
  await expect(client.view.getByPlaceholder('搜索客户名称/手机号')).toBeVisible()
  await expect(row).toHaveCount(0)
})

test('a customer whom somebody else has got since is given back only once that was read', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('changjia', crm)
  await client.openApp('Manage/custorInfor', { cid: 'C2200', isSelecyVisit: 'yes' })
  const giveBack = async (meanwhile = () => {}) => {
    await client.view.getByRole('button', { name: '退回公共客户' }).click()
    await client.rest()
    meanwhile()
    await page.getByRole('button', { name: '确认' }).click()
  }
  await expect(client.view.getByText('许佳').first()).toBeVisible()
  await giveBack(() => (platform.customer('C2200').salesman = '5002'))
  await expect(page.getByText('客户已有变动，请核对后再退回')).toBeVisible()
  await expect(client.view.getByText('吴敏').first()).toBeVisible()
  expect(platform.sent(SetCustomerStaffAccount)).toEqual([])
  await giveBack()
  await expect(page.getByText('成功退回公共客户列表')).toBeVisible()
})

test('a new visit stands in the list at once', async ({ client, page }) => {
  await client.signIn('yuangong', crm)
  await client.openApp('Manage/custorInfor', { cid: 'C2209', isSelecyVisit: 'yes' })
  const visits = client.view.locator('.ci-visit')
  await expect(visits.first()).toBeVisible()
  await client.view.getByRole('button', { name: '添加拜访' }).click()
  await client.view.getByPlaceholder('请填写拜访内容').fill('送了新样册')
  await client.view.getByPlaceholder('请选择跟进状态').click()
  await page.getByRole('radio', { name: '有意向' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await client.view.getByRole('button', { name: '保存' }).click()
  await expect(visits.first()).toContainText('送了新样册')
})

test.describe('outside the edition with a CRM of its own', () => {
  test.use({ settings: { zimoManufacturers: '' } })

  test('a customer opens on the visits as well, and another tab leaves them', async ({ client }) => {
    await client.signIn('yuangong', crm)
    await client.openApp('Manage/custorInfor', { cid: 'C2209', isSelecyVisit: 'yes' })
    const visits = client.view.locator('.ci-visit')
    await expect(visits.first()).toBeVisible()
    await client.view.getByRole('tab', { name: '订单信息' }).click()
    await expect(visits.first()).toBeHidden()
    await expect(client.view.getByText('总金额')).toBeVisible()
  })
})

test('staff set a new password for a customer, disable and enable them', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('changjia', crm)
  await client.openApp('Manage/custorInfor', { cid: 'C2003' })
  await client.view.getByRole('tab', { name: '基本信息' }).click()
  await client.view.getByText('登录信息').click()
  await client.view.getByLabel('账号').click()
  await client.view.getByLabel('新密码').fill('new-secret')
  await client.view.getByLabel('密码确认').fill('new-secret')
  await client.view.getByRole('button', { name: '保存' }).click()
  await expect(client.view.getByRole('heading', { name: '客户详情' })).toBeVisible()
  expect(platform.sent(UpdateCustomerPwd)).toEqual([{ CustomerId: 'C2003', Password: 'new-secret' }])

  for (const [action, other] of [
    ['禁用', '启用'],
    ['启用', '禁用'],
  ] as const) {
    await client.view.getByRole('button', { name: '更多' }).click()
    await page.getByText(action, { exact: true }).click()
    await page.getByRole('button', { name: '是' }).click()
    await expect(page.getByText(`${action}成功`)).toBeVisible()
    await client.view.getByRole('button', { name: '更多' }).click()
    await expect(page.getByText(other, { exact: true })).toBeVisible()
    await page.getByText('取消', { exact: true }).click()
    expect(platform.state.cards.get('C2003')!.isBanned).toBe(action === '禁用')
  }
})

test('what was done to a customer counts, though its answer got lost', async ({ client, page, platform }) => {
  await client.signIn('changjia', crm)
  await client.openApp('Manage/custorInfor', { cid: 'C2200' })
  await client.view.getByRole('tab', { name: '基本信息' }).click()
  await client.view.getByLabel('客户姓名').fill('王建军')
  platform.loseAnswer(SaveCustomerJson)
  await client.view.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('保存成功')).toBeVisible()

  await client.openApp('Manage/custorInfor', { cid: 'C2005' })
  await client.view.getByRole('tab', { name: '基本信息' }).click()
  for (const [call, action] of [
    [SetCustomerBan, '禁用'],
    [DeleteCustomers, '删除'],
  ] as const) {
    platform.loseAnswer(call)
    await client.view.getByRole('button', { name: '更多' }).click()
    await page.getByText(action, { exact: true }).click()
    await page.getByRole('button', { name: '是' }).click()
    await expect(page.getByText(`${action}成功`)).toBeVisible()
  }
  expect(platform.state.customers.has('C2005')).toBe(false)
})

test('labels that could not be loaded stay with their customer', async ({ client, page, platform }) => {
  platform.fail(GetCustomerLableList, Infinity)
  await client.signIn('changjia', crm)
  await client.openApp('Manage/custorInfor', { cid: 'C2001' })
  await client.view.getByRole('tab', { name: '基本信息' }).click()
  const labels = client.view.getByRole('textbox', { name: '客户标签' })
  await expect(labels).not.toHaveValue('')
  await labels.click()
  const sheet = page.getByRole('dialog', { name: '选择标签' })
  await expect(sheet.getByRole('button', { name: '重试' })).toBeVisible()
  await expect(sheet.getByRole('button', { name: '确定' })).toHaveCount(0)
})

test('staff reject what a customer has told of itself', async ({ client, page, platform }) => {
  const audit = platform.state.audits.get('C2003')!
  platform.state.audits.set('C2003', { ...audit, state: 2 })
  await client.signIn('changjia', { ...crm, IsCustomerPemba: 'true' })
  await client.openApp('Manage/custorInfor', { cid: 'C2003' })
  await client.view.getByRole('tab', { name: '基本信息' }).click()
  await expect(client.view.getByText('待审核')).toBeVisible()
  const review = client.view.getByRole('button', { name: '审核资料' })
  // Data that change while staff are being asked have to be read before they are approved.
  await review.click()
  await client.rest()
  platform.customer('C2003').LinkmanPhone = '13900002003'
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('客户资料已有变动，请核对后再审核')).toBeVisible()
  await expect(client.view.getByLabel('手机号码')).toHaveValue('13900002003')
  expect(platform.sent(AuditCustomerAuditInfo)).toEqual([])
  await review.click()
  await page.getByRole('radio', { name: '审核不通过' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('至少选择一项原因')).toBeVisible()
  await page.getByRole('checkbox', { name: '门头照看不清店招' }).click()
  await page.getByRole('checkbox', { name: '其他' }).click()
  await page.getByPlaceholder('请输入原因').fill('电话打不通')
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('审核成功')).toBeVisible()
  expect(platform.sent(AuditCustomerAuditInfo)).toMatchObject([
    { paramJson: { customerId: 'C2003', flag: 0, auditReasonIds: '5552', otherReason: '电话打不通' } },
  ])
  expect(platform.state.audits.get('C2003')).toMatchObject({
    state: 9,
    reasons: ['门头照看不清店招', '电话打不通'],
  })
})

test('staff change a customer, and their list shows it', async ({ client, page, platform }) => {
  await client.signIn('changjia', crm)
  await client.openApp('Manage/customer')
  await page.locator('.cust-open', { hasText: '晓芸家居生活馆' }).click()
  await client.view.getByRole('tab', { name: '基本信息' }).click()
  const name = client.view.getByLabel('客户名称')
  await expect(name).toHaveValue('晓芸家居生活馆')
  await name.fill('晓芸家居旗舰店')
  await client.view.getByLabel('手机号码').fill('1380000000')
  await page.context().grantPermissions(['geolocation'])
  await page.context().setGeolocation({ longitude: 116.41, latitude: 39.915 })
  await client.view.getByRole('button', { name: '定位' }).click()
  await page.getByRole('button', { name: '同意', exact: true }).click()
  await expect(client.view.getByLabel('详细地址')).toHaveValue(/王府井大街138号/)
  await expect(client.view.getByLabel('所在地区')).toHaveValue('浙江省 杭州市 上城区')
  // Without the town, which stands in the row above, and with a floor more it is still there.
  const address = client.view.getByLabel('详细地址')
  await address.fill('')
  await address.pressSequentially('王府井大街138号3楼')

  // Back asks before typed text is lost.
  await page.goBack()
  await page.getByRole('button', { name: '继续填写' }).click()
  await client.view.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('手机格式不正确')).toBeVisible()
  await client.view.getByLabel('手机号码').fill('13800000009')
  platform.answer(SaveCustomerJson, { Result: false, Message: '客户名称已存在' })
  await client.view.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('客户名称已存在')).toBeVisible()
  await client.view.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('保存成功')).toBeVisible()

  await expect(page.locator('.cust-open', { hasText: '晓芸家居旗舰店' })).toBeVisible()
  const { paramJson } = platform.sent(SaveCustomerJson).at(-1)!
  expect(paramJson).toMatchObject({
    customerId: 'C2001',
    cusotmerName: '晓芸家居旗舰店',
    linkManPhone: '13800000009',
    privce: '330000',
    areaValue: '330102',
    address: expect.stringMatching(/138号3楼$/),
    // As Chinese maps count.
    Longitude: expect.closeTo(116.416, 3),
    Location: '北京市,北京市,东城区,东华门街道',
    staffId: '3003',
    pwd: '',
    IsMult: false,
  })
  expect(paramJson).not.toHaveProperty('imgCusId')
})

test('only what staff typed is changed: stored texts go back as they are, and what others did meanwhile stays', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('changjia', { ...crm, IsCustomerPemba: 'true' })
  await client.openApp('Manage/custorInfor', { cid: 'C2001' })
  const { view } = client
  await view.getByRole('tab', { name: '基本信息' }).click()
  await view.getByText('补充信息').click()
  await view.getByLabel('备注').fill('周一休息')
  await view.getByLabel('客户姓名').fill('陈小芸')
  const own = platform.customer('C2001')
  own.LinkmanName = '陈晓云'
  platform.state.audits.get('C2001')!.photos.push({ Id: '5544', group: '5533', ImgUrl: '' })

  const save = view.getByRole('button', { name: '保存' })
  platform.answer(GetCustomerImageSetting, { Result: false, Message: '系统繁忙' })
  await save.click()
  await expect(page.getByText('店铺照片加载失败')).toBeVisible()
  await save.click()
  await expect(page.getByText('客户姓名：陈晓云')).toBeVisible()
  await page.goBack()
  await client.rest()
  expect(platform.sent(SaveCustomerJson)).toHaveLength(0)
  await save.click()
  await page.getByRole('button', { name: '对方修改的' }).click()
  await expect(page.getByText('保存成功')).toBeVisible()
  expect(platform.sent(SaveCustomerJson)).toMatchObject([
    {
      paramJson: {
        remark: '周一休息',
        linkManName: '陈晓云',
        Phone1: '0571-55502002转2',
        QQ: 'xiaoyun_2001',
        companyPhone: '0571-55502001',
        ImgList: '5541,5542,5543,5544',
      },
    },
  ])
})

test('a choice that is open keeps what somebody else has chosen meanwhile', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('changjia', { ...crm, IsCustomerMultipleStaff: 'true' })
  await client.openApp('Manage/custorInfor', { cid: 'C2001' })
  const { view } = client
  await view.getByRole('tab', { name: '基本信息' }).click()
  const card = platform.state.cards.get('C2001')!
  card.labels = ['7401']
  const comeBack = async () => {
    const isAsked = page.waitForResponse(new RegExp(GetCustomerByJson.path))
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
    await isAsked
  }
  await comeBack()
  const labels = view.getByRole('textbox', { name: '客户标签' })
  await expect(labels).toHaveValue('重点客户')
  await labels.click()
  card.labels = ['7401', '7403']
  await comeBack()
  await expect(page.getByRole('checkbox', { name: '价格敏感' })).toBeChecked()
  await page.getByRole('button', { name: '确定', exact: true }).click()
  await expect(labels).toHaveValue('重点客户,价格敏感')

  const salesmen = view.getByRole('textbox', { name: '所属业务员' })
  await salesmen.click()
  await page.getByRole('radio', { name: '唐悦' }).click()
  platform.customer('C2001').salesman = '5002'
  await comeBack()
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await page.getByRole('button', { name: '对方修改的' }).click()
  await expect(salesmen).toHaveValue(/^吴敏/)
})

test('what is opened and confirmed as it stands stays as it is stored', async ({
  client,
  page,
  platform,
}) => {
  const audit = platform.state.audits.get('C2001')!
  // Another salesman than this account may see, and a district that isn't listed any more.
  const data = { MulStaffIdList: ['3003', '5002'], IsExclusive: false, Area: '330199', AreaValue: '下沙区' }
  platform.state.audits.set('C2001', { ...audit, data: { ...audit.data, ...data } })
  platform.answer(GetStaffDataByPowerNew, [{ Id: 3003 as unknown as string, Name: '许佳' }])
  await client.signIn('changjia', { ...crm, IsCustomerMultipleStaff: 'true' })
  await client.openApp('Manage/custorInfor', { cid: 'C2001' })
  const { view } = client
  await view.getByRole('tab', { name: '基本信息' }).click()
  for (const [row, confirm] of [
    ['所在地区', '确认'],
    ['客户标签', '确定'],
    ['所属业务员', '确认'],
  ] as const) {
    const field = view.getByRole('textbox', { name: row })
    const stored = await field.inputValue()
    expect(stored).toMatch(/下沙区|重点客户|许佳,吴敏/)
    await field.click()
    await page.getByRole('button', { name: confirm, exact: true }).click()
    await expect.poll(async () => (await field.inputValue()).replace('（默认）', '')).toBe(stored)
  }
  const exclusive = view.locator('.van-field', { hasText: '是否专属客户' })
  await exclusive.getByText('是', { exact: true }).click()
  await expect(view.getByRole('textbox', { name: '所属业务员' })).toHaveValue('许佳')
  await exclusive.getByText('否', { exact: true }).click()

  await view.getByLabel('客户姓名').fill('陈小芸')
  await view.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('保存成功')).toBeVisible()
  expect(platform.sent(SaveCustomerJson)).toMatchObject([
    { paramJson: { areaValue: '330199', Location: '', staffId: '3003', mulStaffIds: '3003,5002' } },
  ])
})

test('in a browser the page begins with the data, and leads to the customers', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('changjia', crm)
  await client.openBrowser('Manage/custorInfor', { cid: 'C2200' })
  await expect(page.getByRole('heading', { name: '嘉禾布艺坊' })).toBeVisible()
  await page.getByLabel('客户姓名').fill('王建军')
  await page.getByText('补充信息').click()
  await page.getByLabel('备注').fill('周一休息')
  await page.getByRole('button', { name: '保存' }).click()
  await expect(page).toHaveURL(/Manage\/customer\.html/)
  expect(platform.customer('C2200').LinkmanName).toBe('王建军')
})

test('staff give a customer an avatar', async ({ client, page, platform }) => {
  await client.signIn('changjia', { ...crm, IsCustomerVisit: 'false', permissionAlbum: 'set' })
  await client.openApp('Manage/custorInfor', { cid: 'C2200' })
  await client.view.getByRole('button', { name: '修改头像' }).click()
  const choosing = page.waitForEvent('filechooser')
  await page.getByText('从手机相册选择').click()
  await (await choosing).setFiles('public/icon-192.png')
  await expect(page.getByText('已上传')).toBeVisible()
  expect(platform.sent(uploadAvatar)).toMatchObject([
    { category: '48', flag: 'headImg', bussessId: 'C2200', manufacturersId: '1001,1001' },
  ])
  expect(platform.customer('C2200').avatar).not.toBe('')
})

test('a competitor that was deleted leaves the list', async ({ client, page }) => {
  await client.signIn('yuangong', crm)
  await client.openApp('Manage/custorInfor', { cid: 'C2001' })
  await client.view.getByRole('tab', { name: '竞品信息' }).click()
  const competitors = client.view.locator('.ci-rival')
  await expect(competitors).toHaveCount(3)
  await competitors.filter({ hasText: '北欧亚麻纱' }).click()
  await client.view.getByRole('button', { name: '删除', exact: true }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(competitors).toHaveCount(2)
})
