import { dayOf } from '../demo/reports/sales.ts'
import { GetAddressM } from '../src/platform/region.ts'
import { uploadWaterFileNew } from '../src/platform/uploads.ts'
import {
  addConclusion,
  AddSignConclusion,
  deletePlan,
  DelRecords,
  getRecordDetail,
  getVisitInfo,
  queryRecords,
  savePlan,
  signBack,
} from '../src/platform/visits.ts'
import { expect, test, type Client } from './client.ts'
import { granted, standInHangzhou, takePhoto } from './photos.ts'

async function fillIn({ page, view }: Client, content: string) {
  await view.getByPlaceholder('请填写拜访内容').fill(content)
  await view.getByPlaceholder('请选择跟进状态').click()
  await page.getByRole('radio', { name: '有意向' }).click()
  await page.getByRole('button', { name: '确定' }).click()
}

test('a planned visit is made with a check-in, and the plans show it', async ({ client, page, platform }) => {
  await standInHangzhou(client)
  await client.signIn('yuangong', { ...granted, tabIndex: '0' })
  await client.openApp('Manage/PlanToVisit')
  const plan = client.view.locator('.plan', { hasText: '嘉禾布艺坊' })
  await expect(plan).toContainText('未拜访')
  await plan.getByRole('button', { name: '去拜访' }).click()

  const save = client.view.getByRole('button', { name: /^保存/ })
  await client.view.getByRole('switch', { name: '拜访打卡' }).click()
  await expect(client.view.locator('.visit-place')).toContainText('浙江省杭州市')
  await save.click()
  await expect(page.getByText('请上传门店照片')).toBeVisible()
  await takePhoto(client)
  await expect(client.view.getByRole('button', { name: '看第1张图片' })).toBeVisible()
  await fillIn(client, '看了样册，+ 两款布')
  platform.loseAnswer(AddSignConclusion)
  await client.view.getByRole('button', { name: '保存并打卡' }).click()
  await expect(page.getByText('提交成功')).toBeVisible()
  await expect(plan).toContainText('已结束')
  await expect(plan.getByRole('button', { name: '去拜访' })).toHaveCount(0)

  expect(platform.sent(uploadWaterFileNew)).toHaveLength(1)
  expect(platform.sent(uploadWaterFileNew)[0]).toMatchObject({
    isWater: '1',
    flag: 'headImg',
    category: '84',
  })
  expect(platform.sent(AddSignConclusion)).toMatchObject([
    { planId: '772200', IsClock: 'true', interval: '30', unit: '1', CustomerVisitStateId: '7503' },
  ])
  await plan.click()
  await expect(client.view.getByText('看了样册，+ 两款布')).toBeVisible()
})

test('lists show a visit as soon as it is saved, whenever its page was left', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('yuangong', { tabIndex: '0' })
  await client.openApp('Manage/myCustomerVisit')
  await expect(client.view.locator('.visit-row').first()).toBeVisible()
  await client.press('添加拜访')
  await client.view.getByRole('button', { name: /嘉禾布艺坊/ }).click()
  await fillIn(client, '当面谈了')
  await client.press('保存')
  await expect(page.getByText('提交成功')).toBeVisible()
  await page.goBack()
  await expect(client.view.getByRole('button', { name: /嘉禾布艺坊/ })).toContainText(dayOf(Date.now()))
  await page.goBack()
  await expect(client.view.getByText('当面谈了')).toBeVisible()

  await client.openApp('Manage/PlanToVisit')
  const plan = client.view.locator('.plan', { hasText: '嘉禾布艺坊' })
  await plan.click()
  await fillIn(client, '约好量窗')
  const answer = platform.hold(AddSignConclusion)
  await client.press('保存')
  await page.goBack()
  await expect(plan).toContainText('未拜访')
  await client.rest()
  answer()
  await expect(plan).toContainText('已结束')

  const next = client.view.locator('.plan', { hasText: '锦绣窗帘城' })
  await next.click()
  await fillIn(client, '要两卷')
  let breakOff = () => {}
  const isBroken = new Promise<void>((resolve) => (breakOff = resolve))
  await page.route(new RegExp(addConclusion.path), (route) => isBroken.then(() => route.abort()))
  await client.press('提交')
  await page.goBack()
  await expect(next).toContainText('写记录')
  await client.rest()
  breakOff()
  await expect(client.view.getByText('1条记录还没有发出')).toBeVisible()
})

test('what the network lets down is kept, said, and sent on a tap', async ({ client, page, platform }) => {
  await standInHangzhou(client)
  await client.signIn('yuangong', granted)
  for (const call of [getVisitInfo, uploadWaterFileNew, AddSignConclusion]) platform.fail(call, Infinity)
  await client.openApp('Manage/visitingTask', { type: 'customer', customerId: 'C2206' })
  await client.view.getByRole('switch', { name: '拜访打卡' }).click()
  await takePhoto(client)
  await expect(client.view.getByText('待上传')).toBeVisible()
  await fillIn(client, '地下商场，没有信号')
  await client.view.getByRole('button', { name: '保存并打卡' }).click()
  await expect(client.view.getByText('已存在手机里')).toBeVisible()

  // The app ends. The salesman comes again before the network is there: that is another visit.
  await client.openApp()
  await client.openApp('Manage/visitingTask', { type: 'customer', customerId: 'C2206' })
  await expect(client.view.getByText('1条记录还没有发出')).toBeVisible()
  await expect(client.view.getByPlaceholder('请填写拜访内容')).toHaveValue('')
  await fillIn(client, '又来了一次')
  await client.view.getByRole('button', { name: '保存' }).click()
  await expect(client.view.getByText('这次拜访还没有发出')).toBeVisible()

  platform.calm()
  await client.view.getByRole('button', { name: '发送' }).click()
  await expect(page.getByText('提交成功')).toBeVisible()
  await client.openApp('Manage/PlanToVisit')
  // A visit that is being sent isn't offered for sending on the next page.
  platform.delay(AddSignConclusion, 2000)
  const going = page.waitForRequest(new RegExp(AddSignConclusion.path))
  await client.view.getByRole('button', { name: '发送' }).click()
  await going
  await client.openApp('Manage/myCustomerVisit')
  await expect(client.view.locator('.visit-row').first()).toBeVisible()
  await expect(client.view.getByText('已存在手机里')).toBeHidden()
  const written = ['地下商场，没有信号', '又来了一次']
  const find = () => platform.state.salesVisits.filter(({ content }) => written.includes(content))
  await expect.poll(find).toHaveLength(2)
  const made = find()
  const visit = made.find(({ isClock }) => isClock)!
  expect(visit).toMatchObject({ customer: 'C2206', address: expect.stringContaining('杭州') })
  expect(platform.state.attachments.filter(({ item }) => item === visit.id)).toHaveLength(1)
})

test('a visit can be begun where there is no network at all', async ({ client, context, page, platform }) => {
  await standInHangzhou(client)
  await client.signIn('yuangong', granted)
  await client.openApp('Manage/customer')
  await expect(client.view.locator('.cust-open').first()).toBeVisible()
  await client.rest()
  await context.setOffline(true)
  await client.view.getByRole('button', { name: '拜访', exact: true }).first().click()
  await client.view.getByRole('switch', { name: '拜访打卡' }).click()
  await expect(client.view.getByText('已定位，有网时补上地址')).toBeVisible()
  await client.view.getByRole('switch', { name: '拜访打卡' }).click()
  await fillIn(client, '地下商场，没有信号')
  await client.press('保存')
  await expect(client.view.getByText('这次拜访还没有发出')).toBeVisible()
  await context.setOffline(false)
  await client.press('发送')
  await expect(page.getByText('提交成功')).toBeVisible()
  expect(platform.state.salesVisits.at(-1)).toMatchObject({
    customer: 'C2001',
    content: '地下商场，没有信号',
  })
})

test('what was written comes back on another day, where the salesman stood does not', async ({
  client,
  page,
  platform,
}) => {
  await standInHangzhou(client)
  await client.signIn('yuangong', granted)
  const open = () => client.openApp('Manage/visitingTask', { type: 'customer', customerId: 'C2206' })
  await page.clock.install({ time: Date.now() - 24 * 3_600_000 })
  await open()
  await client.view.getByRole('switch', { name: '拜访打卡' }).click()
  await expect(client.view.locator('.visit-place')).toContainText('浙江省杭州市')
  await takePhoto(client)
  await fillIn(client, '看了样册')
  await expect(page.getByText('已上传')).toBeVisible()
  const place = client.view.locator('.visit-place')
  // Whoever types isn't interrupted: it is kept a moment later.
  await page.waitForTimeout(600)
  await client.openApp()
  await open()
  await expect(client.view.getByPlaceholder('请填写拜访内容')).toHaveValue('看了样册')
  await expect(place).toContainText('浙江省杭州市')

  await client.openApp()
  await page.clock.setSystemTime(Date.now())
  await open()
  await expect(client.view.getByPlaceholder('请填写拜访内容')).toHaveValue('看了样册')
  await expect(place).toHaveCount(0)
  await client.view.getByRole('button', { name: '保存', exact: true }).click()
  await expect(page.getByText('提交成功')).toBeVisible()
  expect(platform.sent(AddSignConclusion)).toMatchObject([{ IsClock: 'false', address: '', longitude: '' }])
})

for (const [page, launch, field, way] of [
  ['visitingTask', { type: 'customer', customerId: 'C2200' }, '请填写拜访内容', 'openApp'],
  ['competitiveProductsDetail', { pageType: 'add', customerId: 'C2200' }, '请输入竞品名称', 'openBrowser'],
] as const)
  test(`a reload loses not even the last word of ${page}`, async ({ client }) => {
    await client.signIn('yuangong')
    await client[way](`Manage/${page}`, launch)
    const text = client.view.getByPlaceholder(field)
    for (const typed of ['云栖', '云栖的遮光帘', '云栖的遮光帘涨价了']) {
      await client.rest()
      await text.fill(typed)
      await client.page.reload()
      await expect(text).toHaveValue(typed)
    }
  })

test('a browser that goes back at once takes no word of a visit with it', async ({ client, page }) => {
  await client.signIn('yuangong')
  await client.openBrowser('Manage/PlanToVisit')
  const text = client.view.getByPlaceholder('请填写拜访内容')
  for (const typed of ['看了样册', '看了样册，要两套']) {
    await client.openBrowser('Manage/visitingTask', { type: 'customer', customerId: 'C2200' })
    await client.rest()
    await text.fill(typed)
    await client.press('返回')
    await page.waitForURL(/PlanToVisit/)
    await client.openBrowser('Manage/visitingTask', { type: 'customer', customerId: 'C2200' })
    await expect(text).toHaveValue(typed)
    await client.openBrowser('Manage/PlanToVisit')
  }
})

test('a salesman signs back and cancels; one search is one request', async ({ client, page, platform }) => {
  await client.signIn('yuangong', { tabIndex: '0' })
  await client.openApp('Manage/PlanToVisit')
  const plan = client.view.locator('.plan', { hasText: '雅居家纺店' })
  platform.answer(signBack, { Result: false, Message: '请先完成打卡' })
  for (const said of ['请先完成打卡', '签退成功']) {
    await plan.click()
    await page.getByRole('button', { name: '确定' }).click()
    await expect(page.getByText(said)).toBeVisible()
    platform.loseAnswer(signBack)
  }
  await expect(plan).toContainText('写记录')
  await expect(plan.getByRole('button', { name: '写记录' })).toBeVisible()

  const before = platform.sent(queryRecords).length
  await client.view.getByPlaceholder('搜索客户名称/手机号').pressSequentially('雅居', { delay: 20 })
  await expect(client.view.locator('.plan')).toHaveCount(1)
  expect(platform.sent(queryRecords).slice(before)).toMatchObject([{ key: '雅居', isPlanTotay: 'true' }])
  platform.loseAnswer(DelRecords)
  await plan.getByRole('button', { name: '取消拜访' }).click()
  await expect(page.getByText('已有的打卡和拜访记录会一起删除，确定取消拜访？')).toBeVisible()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(client.view.getByText('今日还没有安排日程')).toBeVisible()
})

test('a plan is made once, though no answer arrives', async ({ client, page, platform }) => {
  await client.signIn('yuangong', { tabIndex: '0' })
  await client.openApp('Manage/PlanToVisit')
  const { view } = client
  await view.getByRole('button', { name: '添加计划' }).click()
  await view.getByRole('button', { name: '提交' }).click()
  await expect(page.getByText('请选择拜访客户').last()).toBeVisible()
  await view.getByLabel('拜访客户').click()
  await view.getByPlaceholder('搜索客户名称/手机号').fill('东方装饰')
  await expect(page.getByText('选择客户(1)')).toBeVisible()
  await page.getByRole('button', { name: '东方装饰材料行' }).click()
  await view.getByLabel('拜访时间').click()
  await page.getByRole('button', { name: '确认' }).click()
  await view.getByPlaceholder('请填写计划内容').fill('带色卡')
  platform.loseAnswer(savePlan)
  await view.getByRole('button', { name: '提交' }).click()
  await expect(page.getByText('保存成功')).toBeVisible()
  await expect(view.locator('.plan', { hasText: '东方装饰材料行' })).toBeVisible()

  expect(platform.state.salesVisits.filter(({ task }) => task === '带色卡')).toHaveLength(1)
})

test('a plan is changed and deleted, though no answer arrives', async ({ client, page, platform }) => {
  const plan = () => platform.state.salesVisits.find((visit) => visit.plan === '772200')
  await client.signIn('yuangong')
  await client.openApp('Manage/mySchedule')
  const { view } = client
  const item = view.locator('.duty', { hasText: '嘉禾布艺坊' })
  await item.click()
  await view.getByPlaceholder('请填写计划内容').fill('带色卡和样册')
  await page.reload()
  await expect(view.getByPlaceholder('请填写计划内容')).toHaveValue('带色卡和样册')
  platform.loseAnswer(savePlan)
  await view.getByRole('button', { name: '保存' }).click()
  await expect.poll(() => plan()?.task).toBe('带色卡和样册')
  await item.click()
  platform.loseAnswer(deletePlan)
  await view.getByRole('button', { name: '删除' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('删除成功')).toBeVisible()
  await expect(item).toHaveCount(0)
  expect(plan()).toBeUndefined()
})

/** What a salesman has written at a customer's without a network. */
async function writeOffline(client: Client, customerId: string, content: string) {
  await client.openApp('Manage/visitingTask', { type: 'customer', customerId })
  await fillIn(client, content)
  await client.view.getByRole('button', { name: '保存' }).click()
  await expect(client.view.getByText('这次拜访还没有发出')).toBeVisible()
}

test('what the platform will never take holds up nothing, and can be let go', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('yuangong')
  platform.fail(AddSignConclusion, 2)
  await writeOffline(client, 'C2206', '第一次')
  await writeOffline(client, 'C2200', '第二次')
  await page.route(new RegExp(AddSignConclusion.path), (route) =>
    route.request().postData()?.includes(encodeURIComponent('第一次'))
      ? route.fulfill({ status: 500 })
      : route.continue(),
  )
  await client.openApp('Manage/PlanToVisit')
  for (const choice of ['保留', '删除记录']) {
    await client.view.getByRole('button', { name: '发送' }).click()
    await expect(page.getByText('服务器出错，暂时没有收下')).toBeVisible()
    await page.getByRole('button', { name: choice }).click()
  }
  await expect(client.view.getByText('已存在手机里')).toBeHidden()
  const contents = platform.state.salesVisits.map(({ content }) => content)
  expect(contents).toContain('第二次')
  expect(contents).not.toContain('第一次')
})

test('a planned visit whose customer is somebody else’s by now says so, and opens again', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('yuangong', { tabIndex: '0' })
  await client.openApp('Manage/visitingTask', { type: 'visit', visitId: '772200' })
  await fillIn(client, '谈好了')
  platform.fail(AddSignConclusion)
  await client.press('保存')
  await expect(client.view.getByText('这次拜访还没有发出')).toBeVisible()
  platform.customer('C2200').salesman = '5002'
  await client.openApp('Manage/PlanToVisit')
  await client.press('发送')
  await expect(page.getByText('嘉禾布艺坊：没有这个客户，或已由他人负责')).toBeVisible()
  await page.getByRole('button', { name: '打开修改' }).click()
  await expect(client.view.getByPlaceholder('请填写拜访内容')).toHaveValue('谈好了')
})

test('a plan that is over or cancelled by the time a visit is sent makes one without a plan', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('yuangong', { tabIndex: '0' })
  const plan = platform.state.salesVisits.find((visit) => visit.plan === '772200')!
  const visits = () => platform.state.salesVisits.filter(({ customer }) => customer === plan.customer)
  for (const [content, end] of [
    ['谈好了', () => Object.assign(plan, { state: 3, content: '同事来过', made: plan.planned })],
    ['又来了', () => platform.state.salesVisits.splice(platform.state.salesVisits.indexOf(plan), 1)],
  ] as const) {
    plan.state = 0
    await client.openApp('Manage/PlanToVisit')
    await client.view.locator('.plan', { hasText: '嘉禾布艺坊' }).first().click()
    await fillIn(client, content)
    end()
    const others = visits().length
    await client.view.getByRole('button', { name: '保存' }).click()
    await expect(page.getByText('提交成功')).toBeVisible()
    expect(visits()).toHaveLength(others + 1)
    expect(visits().at(-1)).toMatchObject({ plan: '', content })
  }
  expect(plan.content).toBe('同事来过')
})

test('photos go with their visit when somebody else has ended its plan', async ({
  client,
  page,
  platform,
}) => {
  await standInHangzhou(client)
  await client.signIn('yuangong', { ...granted, tabIndex: '0' })
  const plan = platform.state.salesVisits.find((visit) => visit.plan === '772200')!
  await client.openApp('Manage/PlanToVisit')
  await client.view.locator('.plan', { hasText: '嘉禾布艺坊' }).first().click()
  await client.view.getByRole('switch', { name: '拜访打卡' }).click()
  await takePhoto(client)
  await expect(page.getByText('已上传')).toBeVisible()
  Object.assign(plan, { state: 3, content: '同事来过', made: plan.planned })
  await fillIn(client, '谈好了')
  await client.view.getByRole('button', { name: '保存并打卡' }).click()
  await expect(page.getByText('提交成功')).toBeVisible()

  const photosOf = ({ photoIds }: typeof plan) =>
    platform.state.attachments.filter(({ item }) => photoIds.includes(item)).length
  const own = platform.state.salesVisits.find(({ content }) => content === '谈好了')!
  expect([photosOf(plan), photosOf(own)]).toEqual([0, 1])
})

test('what is added to a visit whose answer got lost goes after it', async ({ client, page, platform }) => {
  await client.signIn('yuangong', { ...granted, tabIndex: '0' })
  const plan = platform.state.salesVisits.find((visit) => visit.plan === '772200')!
  const visits = () => platform.state.salesVisits.filter(({ customer }) => customer === plan.customer)
  const before = visits().length
  await client.openApp('Manage/PlanToVisit')
  await client.view.locator('.plan', { hasText: '嘉禾布艺坊' }).first().click()
  await fillIn(client, '谈好了')
  platform.loseAnswer(AddSignConclusion)
  platform.delay(getRecordDetail, 0)
  platform.fail(getRecordDetail)
  const save = client.view.getByRole('button', { name: '保存' })
  await save.click()
  await expect(client.view.getByText('还没有发出')).toBeVisible()
  await takePhoto(client, { album: true })
  await expect(page.getByText('已上传')).toBeVisible()
  await client.view.getByPlaceholder('请填写拜访内容').fill('谈好了，明天下单')
  await save.click()
  await expect(page.getByText('提交成功')).toBeVisible()
  expect(visits()).toHaveLength(before)
  expect(plan.content).toBe('谈好了，明天下单')
  expect(platform.state.attachments.filter(({ item }) => plan.photoIds.includes(item))).toHaveLength(1)
})

test('a visit that began without a network still finds its customer', async ({ client, page, platform }) => {
  await client.signIn('yuangong')
  const answer = platform.hold(getVisitInfo)
  await client.openApp('Manage/visitingTask', { type: 'visit', visitId: '772200' })
  // Competitors are written down for a visit, so the button waits until that is known.
  const collect = client.view.getByRole('button', { name: '竞品收集' })
  await expect(client.view.getByText('加载中…')).toBeVisible()
  await expect(collect).toHaveCount(0)
  answer()
  await expect(collect).toBeVisible()

  platform.fail(getVisitInfo)
  await page.reload()
  await expect(client.view.getByText('客户信息没有加载出来')).toBeVisible()
  await fillIn(client, '谈好了')
  await client.view.getByRole('button', { name: '保存' }).click()
  await expect(client.view.getByRole('heading', { name: '客户详情' })).toBeVisible()
  await expect(client.view.getByText('嘉禾布艺坊').first()).toBeVisible()
  expect(platform.sent(AddSignConclusion)).toMatchObject([{ planId: '772200', customerId: 'C2200' }])
})

test('a visit keeps its plan unless somebody else has ended it, and waits until that is known', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('yuangong', { tabIndex: '0' })
  const plan = platform.state.salesVisits.find((visit) => visit.plan === '772200')!
  const visits = () => platform.state.salesVisits.filter(({ customer }) => customer === plan.customer)
  const before = visits().length
  const open = async (content: string) => {
    Object.assign(plan, { state: 0, content: '', made: '' })
    await client.openApp('Manage/visitingTask', { type: 'visit', visitId: plan.plan })
    await expect(client.view.getByRole('heading', { name: '嘉禾布艺坊' })).toBeVisible()
    await fillIn(client, content)
  }
  const save = client.view.getByRole('button', { name: '保存' })
  await open('谈好了')
  await save.click()
  await expect(page.getByText('提交成功')).toBeVisible()
  expect(plan).toMatchObject({ state: 3, content: '谈好了' })

  await open('又谈了一次')
  platform.answer(getVisitInfo, { Result: false, Message: '系统繁忙' })
  await save.click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  expect(platform.sent(AddSignConclusion)).toHaveLength(1)
  Object.assign(plan, { state: 3, content: '同事来过', made: plan.planned })
  platform.fail(getVisitInfo)
  await save.click()
  await expect(client.view.getByText('这次拜访还没有发出')).toBeVisible()
  await save.click()
  await expect.poll(() => visits().length).toBe(before + 1)
  expect(plan.content).toBe('同事来过')
  expect(visits().at(-1)).toMatchObject({ plan: '', content: '又谈了一次' })
})

test('who writes a visit up that somebody else has written up is asked whose counts', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('yuangong', { tabIndex: '0' })
  const visit = platform.state.salesVisits.find(({ plan }) => plan === '772203')!
  await client.openApp('Manage/visitSummary', { recordId: visit.id })
  await fillIn(client, '要两卷')
  platform.fail(addConclusion)
  const save = client.view.getByRole('button', { name: '提交' })
  await save.click()
  await expect(client.view.getByText('这次拜访还没有发出')).toBeVisible()

  Object.assign(visit, { state: 3, content: '要三卷', visitState: '7503' })
  await client.openApp('Manage/PlanToVisit')
  const send = client.view.getByRole('button', { name: '发送' })
  await send.click()
  await expect(page.getByText('拜访内容：要三卷，您填写的是要两卷')).toBeVisible()
  await expect(page.getByText('跟进状态')).toBeHidden()
  // Escape doesn't answer the question: it stays open.
  await page.keyboard.press('Escape')
  await page.getByRole('button', { name: '对方修改的' }).click()
  await expect(send).toBeHidden()
  expect(visit.content).toBe('要三卷')
  expect(platform.sent(addConclusion)).toHaveLength(1)
})

test('what waits when the login has run out leads to it, and waits on', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('yuangong', { tabIndex: '0' })
  platform.fail(AddSignConclusion)
  await writeOffline(client, 'C2206', '地下商场')
  await client.openApp('Manage/PlanToVisit')
  await expect(client.view.locator('.plan').first()).toBeVisible()
  await client.rest()
  platform.tokens.clear()
  await client.view.getByRole('button', { name: '发送' }).click()
  await page.getByRole('button', { name: '重新登录' }).click()
  await client.logIn('yuangong')
  await client.view.getByRole('button', { name: '发送' }).click()
  await expect(page.getByText('提交成功')).toBeVisible()
  expect(platform.state.salesVisits.filter(({ content }) => content === '地下商场')).toHaveLength(1)
})

test('the photo of a shop waits for its address; a visit whose photo is refused is opened again', async ({
  client,
  page,
  platform,
}) => {
  await standInHangzhou(client)
  await client.signIn('yuangong', granted)
  // The address is asked for three times: for the place, for the photo, and for the visit.
  platform.fail(GetAddressM, 3)
  await client.openApp('Manage/visitingTask', { type: 'customer', customerId: 'C2206' })
  await client.view.getByRole('switch', { name: '拜访打卡' }).click()
  await expect(client.view.getByText('已定位，有网时补上地址')).toBeVisible()
  await takePhoto(client)
  await expect(client.view.getByText('待上传')).toBeVisible()
  await fillIn(client, '样册送到了')
  await client.view.getByRole('button', { name: '保存并打卡' }).click()
  await expect(client.view.getByText('这次拜访还没有发出')).toBeVisible()
  expect(platform.sent(uploadWaterFileNew)).toEqual([])

  await client.openApp('Manage/myCustomerVisit')
  platform.answer(uploadWaterFileNew, '失败')
  await client.view.getByRole('button', { name: '发送' }).click()
  await page.getByRole('button', { name: '打开修改' }).click()
  await expect(client.view.getByPlaceholder('请填写拜访内容')).toHaveValue('样册送到了')
  await client.view.getByRole('button', { name: '移除第1张图片' }).click()
  await takePhoto(client)
  await expect(page.getByText('已上传')).toBeVisible()
  await client.view.getByRole('button', { name: '保存并打卡' }).click()
  await expect(page.getByText('提交成功')).toBeVisible()
  await expect(client.view.locator('.visit-row').first()).toContainText('样册送到了')
  await expect(client.view.getByText('已存在手机里')).toBeHidden()
  for (const { address } of platform.sent(uploadWaterFileNew)) expect(address).toContain('杭州')
  expect(platform.state.salesVisits.filter(({ content }) => content === '样册送到了')).toHaveLength(1)
})
