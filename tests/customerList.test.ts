import type { Page } from '@playwright/test'
import {
  AssignmentCustomer,
  DeleteCustomers,
  SetCustomersFormal,
  SetCustomerStaffAccount,
} from '../src/platform/customer.ts'
import {
  SaveAttributionArea,
  GetArea,
  GetAreaThreeSearch,
  GetCustomerLevelList,
  GetCustomerPageListByJson,
  SaveCustomerLevel,
} from '../src/platform/people.ts'
import { GetPageckPower } from '../src/platform/powData.ts'
import { getVisitInfo } from '../src/platform/visits.ts'
import { manyCustomers } from '../demo/customers/crm.ts'
import type { SamplePlatform } from '../demo/index.ts'
import { expect, test, textOf } from './client.ts'

const row = (page: Page, name: string) => page.locator('.cust-row').filter({ hasText: name })
const allowed = { permissionMap: 'set' }

/** What the newest request for rows asked for. */
const asked = (platform: SamplePlatform) =>
  platform
    .sent(GetCustomerPageListByJson)
    .map(({ paramJson }) => paramJson as Record<string, unknown>)
    .findLast(({ IsSum }) => IsSum === false)

test('a salesman claims a public customer and assigns another one', async ({ client, page, platform }) => {
  await client.signIn('yuangong', allowed)
  await client.openApp('Manage/customer')
  await expect(row(page, '清河窗帘店')).toContainText('所属业务员许佳')
  await page.getByRole('tab', { name: '公共客户' }).click()
  await expect(page.getByRole('button', { name: '综合' })).toBeHidden()

  const claimed = row(page, '若溪布艺工作室')
  platform.loseAnswer(SetCustomerStaffAccount)
  await claimed.getByRole('button', { name: '领取客户' }).click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('领取成功')).toBeVisible()
  await expect(claimed).toHaveCount(0)
  expect(platform.customer('C2003').salesman).toBe('3003')

  const assigned = row(page, '拾光软装工作室')
  await assigned.getByRole('button', { name: '指派业务员' }).click()
  await page.getByRole('radio', { name: '许佳' }).click()
  await client.rest()
  expect(platform.sent(SetCustomerStaffAccount)).toHaveLength(1)
  await page.getByRole('button', { name: '确定' }).click()
  await expect(assigned).toHaveCount(0)
  expect(platform.customer('C2005').salesman).toBe('3003')

  // Nobody takes a customer from whoever has got them meanwhile.
  const late = page.locator('.cust-row').first()
  const name = await textOf(late.locator('strong'))
  await late.getByRole('button', { name: '指派业务员' }).click()
  const taken = [...platform.state.customers.values()].find((one) => one.CustomerName === name)!
  taken.salesman = '5002'
  await page.getByRole('button', { name: '确定' }).click()
  await expect(row(page, name)).toHaveCount(0)
  expect(taken.salesman).toBe('5002')

  const second = page.locator('.cust-row').first()
  const wanted = await textOf(second.locator('strong'))
  await second.getByRole('button', { name: '领取客户' }).click()
  ;[...platform.state.customers.values()].find((one) => one.CustomerName === wanted)!.salesman = '5002'
  await page.getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('客户已被领取')).toBeVisible()
  await expect(row(page, wanted)).toHaveCount(0)

  // The pool is remembered by its tab.
  expect(await client.stored('tabCustomerIndex')).toBe('1')
  await page.getByRole('tab', { name: '我的客户' }).click()
  await expect(claimed).toBeVisible()
})

test('search, order and filters narrow the list together', async ({ client, page, platform }) => {
  await client.signIn('changjia', allowed)
  await client.openApp('Manage/customer')
  await page.getByRole('button', { name: '综合' }).click()
  await page.getByRole('radio', { name: '本月GMV降序' }).click()
  await expect(page.locator('.cust-row').first()).toContainText('晓芸家居生活馆')

  await page.getByRole('button', { name: '筛选' }).click()
  await page.getByRole('button', { name: '金牌客户', exact: true }).click()
  await page.getByRole('button', { name: '请选择区域' }).click()
  await page.getByRole('radio', { name: '华东大区' }).click()
  await page.getByRole('button', { name: '确认' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('当前城市: 华东大区')).toBeVisible()
  await expect(page.locator('.cust-row').first()).toContainText('金牌客户')
  expect(asked(platform)).toMatchObject({ leveId: '7301', areaId: '7101', orderBy: 'ThisMonthGMV desc' })
  await page.getByRole('button', { name: '筛选' }).click()
  await page.getByRole('button', { name: '华东大区', exact: true }).click()
  await expect(page.getByRole('radio', { name: '华东大区' })).toBeChecked()
  await page.getByRole('button', { name: '取消' }).click()
  await page.getByRole('button', { name: '确定' }).click()

  await page.getByPlaceholder('搜索客户名称').fill('没有这家')
  await expect(page.getByText('暂无客户')).toBeVisible()
  await page.getByPlaceholder('搜索客户名称').fill('')
  await page.getByRole('button', { name: '筛选' }).click()
  await page.getByRole('button', { name: '重置' }).click()
  await expect
    .poll(() => asked(platform))
    .toMatchObject({ leveId: '', areaId: '', orderBy: 'ThisMonthGMV desc' })
})

test('a row leads to where its customer stands now, and a tap waits for the rights', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('yuangong', allowed)
  await client.openApp('Manage/customer')
  const plan = platform.state.salesVisits.find((one) => one.plan && !one.state && one.staff === '3003')!
  const { CustomerName, LinkmanPhone } = platform.customer(plan.customer)
  await page.getByPlaceholder('搜索客户名称').fill(LinkmanPhone)
  const whom = row(page, CustomerName)
  await expect(page.locator('.cust-row')).toHaveCount(1)
  await whom.locator('.cust-open').click()
  await expect(client.view.getByRole('heading', { name: '客户详情' })).toBeVisible()
  for (const one of platform.state.salesVisits) if (one.customer === plan.customer) one.state = 3
  const isAsked = page.waitForResponse(new RegExp(GetCustomerPageListByJson.path))
  await page.goBack()
  await isAsked
  await whom.getByRole('button', { name: '拜访', exact: true }).click()
  await expect(client.view.getByRole('heading', { name: '拜访填写' })).toBeVisible()
  expect(platform.sent(getVisitInfo)).toMatchObject([{ planId: '', customerId: plan.customer }])

  platform.delay(GetPageckPower, 1500, 3)
  await client.openBrowser('Manage/customer')
  await page.locator('.cust-open').first().click()
  await expect(page).toHaveURL(/custorInfor/)
})

test('the city around the phone comes first, and another one can be picked', async ({
  client,
  context,
  page,
  platform,
}) => {
  await context.grantPermissions(['geolocation'])
  await context.setGeolocation({ latitude: 30.2741, longitude: 120.1551 })
  await client.signIn('changjia', allowed)
  await client.openApp('Manage/customer')
  await expect(page.getByRole('button', { name: /当前城市\(/ })).toHaveAttribute('aria-pressed', 'true')
  await expect(page.getByRole('button', { name: '导航' }).first()).toBeVisible()

  await page.getByText('当前城市:').click()
  await page.getByPlaceholder('请输入市级区域').fill('南')
  await page.getByRole('radio', { name: '南京' }).click()
  expect(platform.sent(GetAreaThreeSearch)).toHaveLength(1)
  await expect(page.locator('.cust-row').first()).toContainText('南京')
  expect(asked(platform)).toMatchObject({ areaId: '7133', AreaName: '南京', AreaType: 2 })

  await page.getByRole('button', { name: '其他城市' }).click()
  await expect(page.locator('.cust-row').first()).not.toContainText('南京')
  await page.getByText('当前城市:').click()
  await expect(page.getByText('常用/历史')).toBeVisible()
})

test('a search for a city outlasts a repeated login', async ({ client, page, platform }) => {
  await client.signIn('changjia')
  await client.openApp('Manage/selectMapAddress')
  platform.answer(GetAreaThreeSearch, { Result: false, Message: '登录已失效，请重新登录' })
  await page.getByPlaceholder('请输入市级区域').fill('南')
  await page.getByRole('dialog').getByRole('button', { name: '重新登录' }).click()
  await client.logIn('changjia')
  await expect(page.getByPlaceholder('请输入市级区域')).toHaveValue('南')
  await expect(page.getByRole('radio', { name: '南京' })).toBeVisible()
})

test('customers go to a dealer who has room for them', async ({ client, page, platform }) => {
  await client.signIn('changjia', allowed)
  await client.openApp('Manage/customer')
  const menu = page.getByRole('button', { name: '更多操作' })
  await menu.click()
  await page.getByText('批量转让').click()
  await page.getByRole('button', { name: '转让分配' }).click()
  await expect(page.getByText('请选择客户')).toBeVisible()

  // A customer who supplies others can't be given to a dealer.
  await expect(page.getByRole('checkbox', { name: '选择启明软装批发部' })).toBeDisabled()
  for (const name of ['晓芸家居生活馆', '清河窗帘店', '嘉禾布艺坊'])
    await page
      .getByRole('checkbox', { name: `选择${name}` })
      .first()
      .click()
  await expect(page.getByText('已选3个客户')).toBeVisible()
  await page.getByRole('button', { name: '转让分配' }).click()
  await expect(page.getByText(/客户晓芸家居生活馆,.*存在订单数据/)).toBeVisible()
  await page.getByRole('button', { name: '确认' }).click()

  await page.getByRole('radio', { name: '东城软装旗舰店' }).click()
  await expect(page.getByText('正式客户账号数量已达上限')).toBeVisible()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('请选择接收店铺')).toBeVisible()
  await page.getByRole('radio', { name: '南城经销中心' }).click()
  await expect(page.getByRole('radio', { name: '南城经销中心' })).toBeChecked()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('成功数量：3')).toBeVisible()
  expect(platform.customer('C2101').dealer).toBe('C3002')
  expect(platform.customer('C2001').dealer).toBe('')
})

test('a question about some customers is answered for them alone', async ({ client, page, platform }) => {
  for (const [one, card] of manyCustomers(60, Date.now())) {
    platform.state.customers.set(one.Id, one)
    platform.state.cards.set(one.Id, card)
  }
  await client.signIn('changjia')
  await client.openBrowser('Manage/customer')
  await expect(page.locator('.cust-row')).toHaveCount(20)
  await page.getByRole('button', { name: '更多操作' }).click()
  await page.getByText('批量删除').click()
  // A tap on the card chooses as well.
  await page.locator('.cust-open').first().click()
  await expect(page.getByText('已选1个客户')).toBeVisible()
  await page.getByText('全选').click()
  const answer = platform.hold(GetCustomerPageListByJson)
  await page.locator('.cust-row').last().scrollIntoViewIfNeeded()
  await page.getByRole('button', { name: '删除', exact: true }).click()
  const question = page.getByRole('dialog').filter({ hasText: '确定删除这20个客户吗？' })
  await expect(question).toBeVisible()
  answer()
  await expect(page.getByText('已选40个客户')).toBeVisible()
  await question.getByRole('button', { name: '删除' }).click()
  await expect(page.getByText('成功数量')).toBeVisible()
  expect((platform.sent(DeleteCustomers)[0]!.CusIds as string).split(',')).toHaveLength(20)
})

test('ticked customers become formal ones once that was confirmed', async ({ client, page, platform }) => {
  await client.signIn('changjia')
  await client.openBrowser('Manage/customer')
  await page.getByRole('button', { name: '更多操作' }).click()
  await page.getByText('批量转正').click()
  for (const index of [0, 1]) await page.locator('.cust-open').nth(index).click()
  await page.reload()
  await expect(page.getByText('已选2个客户')).toBeVisible()
  const question = page.getByRole('dialog').filter({ hasText: '确定将这2个客户转为正式客户吗？' })
  for (const answer of ['取消', '确认']) {
    await page.getByRole('button', { name: '转为正式用户' }).click()
    await expect(question).toBeVisible()
    expect(platform.sent(SetCustomersFormal)).toEqual([])
    await question.getByRole('button', { name: answer }).click()
  }
  await expect(page.getByText('成功数量')).toBeVisible()
  expect(platform.sent(SetCustomersFormal)).toHaveLength(1)
})

test('a search that finds nobody here says where they are', async ({ client, page, platform }) => {
  await client.signIn('yuangong', allowed)
  await client.openApp('Manage/customer')
  const own = [...platform.state.customers.values()].find(
    ({ salesman, dealer, CompanyId, isGuest }) => !salesman && !dealer && !isGuest && CompanyId === '1001',
  )!
  await page.getByPlaceholder('搜索客户名称').fill(own.CustomerName)
  await expect(page.getByText(`我的客户中没有“${own.CustomerName}”`)).toBeVisible()
  await page.getByRole('button', { name: '公共客户中有1个' }).click()
  await expect(page.locator('.cust-open', { hasText: own.CustomerName })).toBeVisible()
})

test('customers whose transfer was not answered are not handed over again unasked', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('changjia', allowed)
  await client.openApp('Manage/customer')
  await page.getByRole('button', { name: '更多操作' }).click()
  await page.getByText('批量转让').click()
  await page.getByRole('checkbox', { name: '选择晓芸家居生活馆' }).first().click()
  await page.getByRole('button', { name: '转让分配' }).click()
  await page.getByRole('button', { name: '确认' }).click()
  await page.getByRole('radio', { name: '南城经销中心' }).click()
  await expect(page.getByRole('radio', { name: '南城经销中心' })).toBeChecked()
  platform.loseAnswer(AssignmentCustomer)
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('客户可能已经转让')).toBeVisible()
  await page.locator('.van-dialog__confirm').click()
  await expect(page.getByText('已选0个客户')).toBeVisible()
  await expect(page.getByRole('dialog')).toHaveCount(0)
})

test('two thousand customers are found at once, and come page by page', async ({
  client,
  page,
  platform,
}) => {
  for (const [one, card] of manyCustomers(2000, Date.now())) {
    platform.state.customers.set(one.Id, one)
    platform.state.cards.set(one.Id, card)
  }
  await client.signIn('changjia')
  await client.openBrowser('Manage/customer')
  await expect(page.getByText(/我的客户：20\d\d/)).toBeVisible()
  for (let turn = 0; turn < 4; turn++) {
    await page.locator('.cust-row').last().scrollIntoViewIfNeeded()
    await expect(page.locator('.cust-row').nth(20 * (turn + 2) - 1)).toBeAttached()
  }
  await page.getByPlaceholder('搜索客户名称').fill('13900011999')
  await expect(page.locator('.cust-row')).toHaveCount(1)
})

test('sales areas grow level by level, and a name that was refused stays', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('changjia')
  await client.openApp('Manage/belongingRegion')
  const manage = async (area: string, action: string) => {
    await page.getByRole('button', { name: `管理${area}` }).click()
    await page.getByText(action, { exact: true }).click()
  }
  // An area whose own ones don't come stays closed: what is added now belongs to the top.
  const north = page.getByRole('button', { name: '华北大区', exact: true })
  await expect(north).toBeVisible()
  platform.fail(GetArea)
  await north.click()
  await expect(page.getByText('刷新重试！')).toBeVisible()
  await page.getByRole('button', { name: '新增' }).click()
  const name = page.getByPlaceholder('请输入区域名称')
  await name.fill('华东大区')
  await page.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('区域名称已存在')).toBeVisible()
  await name.fill('西南大区')
  platform.loseAnswer(SaveAttributionArea)
  await page.getByRole('button', { name: '保存' }).click()
  await expect(page.getByRole('button', { name: '西南大区', exact: true })).toBeVisible()
  expect(platform.sent(SaveAttributionArea).at(-1)).toMatchObject({ ParentId: '', LevelNum: '1', areaId: '' })

  await page.getByRole('button', { name: '华东大区', exact: true }).click()
  await manage('浙江', '新增子区域')
  await name.fill('温州')
  await page.getByRole('button', { name: '保存' }).click()
  await expect
    .poll(() => platform.sent(SaveAttributionArea).at(-1))
    .toMatchObject({ ParentId: '7111', LevelNum: '3' })
  // Each save leads back to the top.
  await manage('华南大区', '删除')
  const question = page.getByRole('dialog').filter({ hasText: '确定删除区域' })
  await question.getByRole('button', { name: '删除', exact: true }).click()
  await expect(page.getByText('请先删除下级区域')).toBeVisible()
})

for (const { page: name, add, field, save, look, names } of [
  {
    page: 'Manage/belongingRegion',
    add: '西南大区',
    field: '请输入区域名称',
    save: SaveAttributionArea,
    look: GetArea,
    names: ({ state }: SamplePlatform) => state.areas.map(({ Name }) => Name),
  },
  {
    page: 'Manage/custorClass',
    add: '战略客户',
    field: '请输入级别名称',
    save: SaveCustomerLevel,
    look: GetCustomerLevelList,
    names: ({ state }: SamplePlatform) => state.levels.map(({ Name }) => Name),
  },
]) {
  test(`what was added without an answer is left alone by the next one (${name})`, async ({
    client,
    page,
    platform,
  }) => {
    await client.signIn('changjia')
    await client.openBrowser(name)
    const text = page.getByPlaceholder(field)
    const keep = page.getByRole('button', { name: '保存' })
    const discount = page.getByLabel('折扣(百分比)')
    await page.getByRole('button', { name: '新增', exact: true }).click()
    await text.fill(add)
    // What is being typed outlasts a reload.
    await page.reload()
    await expect(text).toHaveValue(add)
    if (await discount.count()) await discount.fill('80')
    platform.loseAnswer(save)
    platform.fail(look)
    await keep.click()
    await expect(page.getByText('没有收到回复')).toBeVisible()

    await page.getByRole('button', { name: '返回' }).click()
    await page.getByRole('button', { name: '放弃' }).click()
    await page.getByRole('button', { name: '新增', exact: true }).click()
    await expect(text).toHaveValue('')
    await text.fill('另一个')
    if (await discount.count()) await discount.fill('70')
    await keep.click()
    await expect(page.getByRole('button', { name: /^另一个/ })).toBeVisible()
    expect(names(platform)).toEqual(expect.arrayContaining([add, '另一个']))
  })
}

test('a customer without addresses never shows those of another one', async ({ client, page, platform }) => {
  await client.signIn('changjia')
  await client.openApp('Manage/reciveAddress', { cid: 'C2001' })
  await expect(page.getByText('富春路298号')).toBeVisible()
  await client.openApp('Manage/reciveAddress', { cid: 'C2102', attName: '新增客户' })
  await expect(page.getByText('还没有收货地址')).toBeVisible()

  await page.getByRole('button', { name: '新建地址' }).click()
  const form = client.view
  await expect(form.getByLabel('客户名称')).toHaveValue(platform.customer('C2102').CustomerName)
  await form.getByLabel('收货人').fill('王建国')
  await form.getByLabel('手机').fill('13900001111')
  await form.getByLabel('收货地址').click()
  await page.getByRole('button', { name: '确认' }).click()
  await form.getByLabel('详细地址').fill('解放路1号')
  await form.getByRole('button', { name: '保存' }).click()
  await expect(client.view.getByText('解放路1号')).toBeVisible()
  expect(platform.customer('C2102').addresses).toHaveLength(1)
})
