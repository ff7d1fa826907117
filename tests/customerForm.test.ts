import type { BrowserContext, Page, Route } from '@playwright/test'
import { SaveCustomerJson } from '../src/platform/customerDetail.ts'
import { GetAllowRequiredCustomerAddress } from '../src/platform/address.ts'
import { GetAllRegionList } from '../src/platform/region.ts'
import { uploadShopPhoto } from '../src/platform/uploads.ts'
import { AddSignConclusion } from '../src/platform/visits.ts'
import {
  GetCustomerPageListByJson,
  GetStaffDataByPowerNew,
  SaveCustomerLevel,
} from '../src/platform/people.ts'
import type { SamplePlatform } from '../demo/index.ts'
import { expect, test, type Client } from './client.ts'

const allowed = { permissionMap: 'set', permissionAlbum: 'set', permissionCamera: 'set' }

async function standInHangzhou(context: BrowserContext) {
  await context.grantPermissions(['geolocation'])
  await context.setGeolocation({ longitude: 120.2, latitude: 30.24 })
}

const saved = (platform: SamplePlatform) =>
  platform.sent(SaveCustomerJson).map(({ paramJson }) => paramJson as Record<string, unknown>)

const save = ({ view }: Client) => view.getByRole('button', { name: /^保存/ }).click()

/** All that every edition asks for. */
async function fill({ view }: Client, Account = 'jiahe') {
  await view.getByLabel('客户名称').fill('嘉禾窗帘城旗舰店')
  await view.getByLabel('客户姓名').fill('王建国')
  await view.getByLabel('手机号码').pressSequentially('139-0000 7788')
  await view.getByRole('textbox', { name: '客户级别' }).click()
  await view.getByRole('button', { name: /^普通客户/ }).click()
  await view.getByLabel('登录账号').fill(Account)
  await view.getByLabel('登录密码').fill('123456')
}

test('a salesman enters a customer, who is there with place, area, labels and login', async ({
  client,
  context,
  page,
  platform,
}) => {
  await standInHangzhou(context)
  await client.signIn('changjia', allowed)
  await client.openApp('Manage/custorAdd', { type: '1' })
  const { view } = client
  await expect(view.getByLabel('所在地区')).toHaveValue('浙江省 杭州市 上城区')
  await expect(view.getByLabel('详细地址')).toHaveValue(/富春路298号$/)

  await save(client)
  await expect(page.getByText('*客户名称不能为空')).toBeVisible()
  await fill(client)

  await view.getByLabel('所属区域').click()
  for (const name of ['华东大区', '浙江', '杭州']) await view.getByRole('radio', { name }).click()
  await view.getByRole('button', { name: '确认' }).click()
  await view.getByLabel('客户标签').click()
  await view.getByRole('checkbox', { name: '新店开业' }).click()
  await view.getByRole('button', { name: '确定' }).click()
  // What was ticked and then cancelled isn't chosen.
  await view.getByLabel('客户标签').click()
  await view.getByRole('checkbox', { name: '重点客户' }).click()
  await view.getByRole('button', { name: '取消' }).click()
  await expect(view.getByLabel('客户标签')).toHaveValue('新店开业')
  await view.getByLabel('所属业务员').click()
  await view.getByRole('radio', { name: '许佳' }).click()
  await view.getByRole('button', { name: '确认' }).click()

  await save(client)
  await expect(page.getByText('是否继续新增收货地址？')).toBeVisible()
  const [sent] = saved(platform)
  expect(sent).toMatchObject({
    customerId: '',
    levelId: '7303',
    attributionAreaId: '7131',
    areaValue: '330102',
    Location: '浙江省,杭州市,上城区,四季青街道',
    LableIds: '7402',
    staffId: '3003',
    IsExclusive: true,
  })
  // Nothing of an edition that the manufacturer hasn't.
  expect(sent).not.toHaveProperty('BusinessLicense')

  await page.getByRole('button', { name: '确认' }).click()
  await expect(client.view.getByText('还没有收货地址')).toBeVisible()
  const customer = [...platform.state.customers.values()].at(-1)!
  expect(customer).toMatchObject({ CustomerName: '嘉禾窗帘城旗舰店', salesman: '3003' })
  expect(platform.state.accounts.at(-1)).toMatchObject({ Account: 'jiahe', customer })
})

test('a customer who is saved before place and salesman are known gets both all the same', async ({
  client,
  context,
  page,
  platform,
}) => {
  await standInHangzhou(context)
  await client.signIn('yuangong', allowed)
  platform.fail(GetStaffDataByPowerNew)
  const regions = new RegExp(GetAllRegionList.path)
  let answer = () => {}
  const held = new Promise<void>((resolve) => (answer = resolve))
  await page.route(regions, async (route) => {
    await held
    await route.continue()
  })
  const asked = page.waitForRequest(regions)
  await client.openApp('Manage/custorAdd', { type: '1' })
  await fill(client)
  await asked
  await save(client)
  await expect(client.view.getByRole('button', { name: '保存中' })).toBeVisible()
  answer()
  await expect(page.getByText('是否继续新增收货地址？')).toBeVisible()
  expect(saved(platform)).toMatchObject([
    { areaValue: '330102', staffId: '3003', staffCommissionerId: '3003' },
  ])
})

test('a refused customer keeps all entries, and one whose answer got lost isn’t made twice', async ({
  client,
  context,
  page,
  platform,
}) => {
  await standInHangzhou(context)
  await client.signIn('yuangong', allowed)
  await client.openApp('Manage/customer')
  const count = platform.state.customers.size
  await client.view.getByRole('button', { name: '更多操作' }).click()
  await page.getByText('新增客户').click()
  await expect(client.view.getByLabel('所属业务员')).toHaveValue('许佳')
  await expect(client.view.getByLabel('详细地址')).toHaveValue(/富春路/)
  await fill(client, 'kehu')
  await save(client)
  await expect(page.getByText('登录账号kehu已存在')).toBeVisible()
  // The phone may load the page anew, but keeps no password.
  await page.reload()
  await expect(client.view.getByRole('textbox', { name: '客户级别' })).toHaveValue('普通客户')
  await expect(client.view.getByLabel('登录密码')).toHaveValue('')

  await client.view.getByLabel('登录密码').fill('123456')
  await client.view.getByLabel('登录账号').fill('jiahe')
  platform.loseAnswer(SaveCustomerJson)
  platform.fail(GetCustomerPageListByJson)
  await save(client)
  await expect(page.getByText('没有收到回复')).toBeVisible()
  await page.reload()
  await expect(client.view.getByLabel('详细地址')).toHaveValue(/富春路/)
  // Saving a new level in between doesn't make the form forget that the customer was already sent.
  await client.view.getByRole('textbox', { name: '客户级别' }).click()
  await client.view.getByRole('button', { name: '新增', exact: true }).click()
  await client.view.getByPlaceholder('请输入级别名称').fill('战略客户')
  await client.view.getByLabel('折扣(百分比)').fill('80')
  await client.view.getByRole('button', { name: '保存' }).last().click()
  await client.view.getByRole('button', { name: /^战略客户/ }).click()
  await client.view.getByLabel('登录密码').fill('123456')
  await save(client)
  await expect(page.getByText('是否继续新增收货地址？')).toBeVisible()
  await page.getByRole('button', { name: '取消' }).click()
  await expect(client.view.getByText('嘉禾窗帘城旗舰店')).toBeVisible()
  expect(platform.state.customers.size).toBe(count + 1)
})

test('a manufacturer can ask for an address, several salesmen, a profile and photos', async ({
  client,
  page,
  platform,
}) => {
  platform.answer(GetAllowRequiredCustomerAddress, 'True')
  await client.signIn('changjia', { ...allowed, IsCustomerPemba: 'true', IsCustomerMultipleStaff: 'true' })
  await client.openApp('Manage/custorAdd')
  const { view } = client
  await fill(client)
  await save(client)
  await expect(page.getByText('*营业执照编号不能为空')).toBeVisible()
  await view.getByLabel('营业执照编号').fill('91330102MA27HVT4K1')
  for (const [label, name] of [
    ['客户属性', '零售门店'],
    ['门店类型', '街边店'],
    ['主营产品', '灯具'],
  ] as const) {
    await view.getByRole('textbox', { name: label }).click()
    await view.getByRole('radio', { name }).click()
    await view.getByRole('button', { name: '确定' }).click()
  }
  await save(client)
  await expect(page.getByText('所在地区不能为空')).toBeVisible()
  await view.getByLabel('所在地区').click()
  await page.getByRole('button', { name: '确认' }).click()
  await view.getByLabel('详细地址').fill('王府井大街138号')

  await view.getByLabel('所属业务员').click()
  for (const name of ['许佳', '吴敏']) await view.getByRole('checkbox', { name }).click()
  await view.getByRole('button', { name: '吴敏设为默认' }).click()
  await view.getByRole('button', { name: '确认' }).click()
  await expect(view.getByLabel('所属业务员')).toHaveValue('许佳,吴敏（默认）')

  await save(client)
  // What is missing comes into sight, out of its folded part.
  await expect(page.getByText('门头照不能少于1张')).toBeVisible()
  await expect(view.getByRole('heading', { name: '门头照' })).toBeInViewport()
  const pick = async (group: string) => {
    const section = view.locator('section', { has: page.getByRole('heading', { name: group }) })
    await section.getByRole('button', { name: '添加图片' }).click()
    const chooser = page.waitForEvent('filechooser')
    await page.getByRole('button', { name: '从相册选择' }).click()
    await (await chooser).setFiles([await photo(page)])
    return section
  }
  const add = async (group: string, place: number) =>
    expect((await pick(group)).getByRole('button', { name: `看第${place}张图片` })).toBeVisible()
  await add('门头照', 1)
  await add('店内陈列', 1)
  // A photo whose upload fails while the customer is being saved stops that, and is reported.
  const loseWhileSaving = async (route: Route) => {
    await expect(view.getByRole('button', { name: '保存中' })).toBeVisible()
    await route.abort()
  }
  await page.route(new RegExp(uploadShopPhoto.path), loseWhileSaving, { times: 1 })
  await pick('店内陈列')
  await save(client)
  await expect(page.getByText('有照片上传失败')).toBeVisible()
  expect(saved(platform)).toHaveLength(0)
  await add('店内陈列', 2)
  await save(client)
  await expect(page.getByText('是否继续新增收货地址？')).toBeVisible()
  const [sent] = saved(platform)
  expect(sent).toMatchObject({
    staffId: '5002',
    mulStaffIds: '3003,5002',
    IsExclusive: false,
    MainProductId: '5523',
  })
  const { Id } = [...platform.state.customers.values()].at(-1)!
  expect(platform.state.audits.get(Id)?.photos.map(({ group }) => group)).toEqual(['5531', '5532', '5532'])
})

test('a first visit goes with its customer, and stays on the phone when the network drops it', async ({
  client,
  page,
  platform,
}) => {
  const code = /assets\/FirstVisit-.*\.js/
  await page.route(code, (route) => route.abort())
  await client.signIn('yuangong', allowed)
  await client.openApp('Manage/custorAdd')
  const { view } = client
  await fill(client)
  // The code for the first visit can be loaded again.
  await page.unroute(code)
  const salesman = view.locator('.van-field__label--required', { hasText: '所属业务员' })
  await expect(salesman).toHaveCount(0)
  await view.getByRole('switch', { name: '拜访客户' }).click()
  await expect(salesman).toBeVisible()
  await save(client)
  await expect(page.getByText('请填写拜访内容')).toBeVisible()
  expect(saved(platform)).toHaveLength(0)
  await view.getByLabel('拜访内容').fill('新店，下周送样册')
  await view.getByRole('textbox', { name: '跟进状态' }).click()
  await view.getByRole('radio', { name: '有意向' }).click()
  await view.getByRole('button', { name: '确定' }).click()

  const checkIn = view.getByRole('switch', { name: '拜访打卡' })
  await checkIn.click()
  await page.getByRole('button', { name: '不同意' }).click()
  await page.reload()
  await page.getByRole('button', { name: '不同意' }).click()
  await expect(view.getByLabel('拜访内容')).toHaveValue('新店，下周送样册')
  await expect(checkIn).toBeChecked()
  await checkIn.click()
  await expect(view.getByRole('textbox', { name: '跟进状态' })).toHaveValue('有意向')
  await view.getByLabel('登录密码').fill('123456')

  platform.fail(AddSignConclusion)
  await save(client)
  await expect(page.getByText('是否继续新增收货地址？')).toBeVisible()
  await expect(page.getByText('网络异常，请尝试重新输入')).toBeVisible()
  await client.openApp('Manage/PlanToVisit')
  await client.view.getByRole('button', { name: '发送' }).click()
  await expect(page.getByText('提交成功')).toBeVisible()
  const customer = [...platform.state.customers.values()].at(-1)!
  expect(platform.state.salesVisits.at(-1)).toMatchObject({
    customer: customer.Id,
    content: '新店，下周送样册',
  })
})

test('a public customer has neither a salesman nor a first visit', async ({ client, page, platform }) => {
  await client.signIn('yuangong', allowed)
  platform.fail(GetStaffDataByPowerNew)
  await client.openApp('Manage/custorAdd', { type: '2' })
  await fill(client)
  await expect(client.view.getByLabel('所属业务员')).toHaveCount(0)
  await expect(client.view.getByText('拜访信息')).toHaveCount(0)
  await save(client)
  await expect(page.getByText('是否继续新增收货地址？')).toBeVisible()
  expect(saved(platform)).toMatchObject([{ staffId: '', mulStaffIds: '' }])
})

test('a phone browser goes on to the customers, or to the addresses of the new one', async ({
  client,
  page,
  platform,
}) => {
  for (const answer of ['取消', '确认']) {
    await client.signIn('changjia', { IsEmptyAccount: 'true' })
    await client.openBrowser('Manage/custorAdd')
    await fill(client, '')
    await client.view.getByLabel('登录密码').fill('')
    await client.view.getByRole('textbox', { name: '客户标签' }).click()
    for (const name of ['重点客户', '新店开业', '价格敏感', '月结'])
      await client.view.getByRole('checkbox', { name }).click()
    await expect(page.getByText('最多只能选择3个标签')).toBeVisible()
    await client.view.getByRole('button', { name: '确定' }).click()
    await save(client)
    await page.getByRole('dialog').getByRole('button', { name: answer }).click()
    await page.waitForURL(answer === '取消' ? /customer\.html/ : /reciveAddress\.html/)
  }
  await expect(page.getByText('还没有收货地址')).toBeVisible()
  expect(saved(platform)).toMatchObject(Array(2).fill({ Account: '', LableIds: '7401,7402,7403' }))
})

test('companies are offered only while the name is typed', async ({ client }) => {
  await client.signIn('changjia', allowed)
  await client.openApp('Manage/custorAdd')
  const { view } = client
  const name = view.getByLabel('客户名称')
  await name.fill('杭州')
  await view.getByLabel('客户姓名').fill('王建国')
  await view.page().waitForTimeout(600)
  await expect(view.locator('.companies')).toHaveCount(0)
  await name.fill('杭州晓')
  await expect(view.locator('.companies button').first()).toBeVisible()
})

test('levels are looked after where they are chosen', async ({ client, page, platform }) => {
  platform.state.levels.find(({ Name }) => Name === '银牌客户')!.Discount = 92.375
  await client.signIn('changjia', allowed)
  await client.openApp('Manage/custorAdd')
  const { view } = client
  await view.getByLabel('客户名称').fill('嘉禾')
  await view.getByRole('textbox', { name: '客户级别' }).click()
  await view.getByRole('button', { name: '管理零售(系统默认)' }).click()
  await expect(page.getByRole('button', { name: '修改' })).toBeVisible()
  await expect(page.getByRole('button', { name: '删除' })).toHaveCount(0)
  await page.getByRole('button', { name: '取消' }).click()

  // Renaming a level keeps the discount that is stored with it.
  const keep = view.getByRole('button', { name: '保存' }).last()
  await view.getByRole('button', { name: '管理银牌客户' }).click()
  await page.getByRole('button', { name: '修改' }).click()
  await view.getByPlaceholder('请输入级别名称').fill('老客户')
  await keep.click()
  await expect(view.getByRole('button', { name: /^老客户/ })).toContainText('92.375%')

  await view.getByRole('button', { name: '新增' }).click()
  await view.getByPlaceholder('请输入级别名称').fill('金牌客户')
  await view.getByLabel('折扣(百分比)').fill('85')
  await keep.click()
  await expect(page.getByText('级别名称已存在')).toBeVisible()
  await view.getByPlaceholder('请输入级别名称').fill('战略客户')
  platform.loseAnswer(SaveCustomerLevel)
  await keep.click()
  await view.getByRole('button', { name: /^战略客户/ }).click()
  await expect(view.getByRole('textbox', { name: '客户级别' })).toHaveValue('战略客户')
  await expect(view.getByLabel('客户名称')).toHaveValue('嘉禾')
  expect(platform.state.levels.at(-1)).toMatchObject({ Name: '战略客户', Discount: 85 })
})

test('in the beer edition a dealer takes the levels as they are', async ({ client, page }) => {
  await client.signIn('duoji', { LoginEntry: 'Suplier', IsPerformanceRebate: 'true' })
  await client.openApp('Manage/custorClass')
  const { view } = client
  await expect(view.getByText('零售(系统默认)')).toBeVisible()
  await expect(view.getByRole('button', { name: '新增' })).toHaveCount(0)
  await expect(view.getByRole('button', { name: '管理零售(系统默认)' })).toHaveCount(0)
  await view.getByRole('button', { name: '管理金牌客户' }).click()
  await expect(page.getByRole('button', { name: '删除' })).toBeVisible()
  await expect(page.getByRole('button', { name: '修改' })).toHaveCount(0)
})

test('areas and levels have pages of their own, which close when theirs is saved', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('changjia', allowed)
  await client.openApp('Manage/custorClass')
  await client.view.getByRole('button', { name: /^银牌客户/ }).click()
  await page.getByRole('button', { name: '修改' }).click()
  await client.view.getByLabel('折扣(百分比)').fill('101')
  await save(client)
  await expect(page.getByText('折扣为0到100之间的数字')).toBeVisible()
  await client.view.getByLabel('折扣(百分比)').fill('92.5')
  await save(client)
  await expect(client.view.getByText('92.5%')).toBeVisible()

  await client.openApp('Manage/custorAreaAdd', { ParentId: '7111', LevelNum: '3' })
  await client.view.getByLabel('区域名称').fill('温州')
  await save(client)
  await expect(client.view.getByRole('heading', { name: '新增子区域' })).toHaveCount(0)
  expect(platform.state.areas.at(-1)).toMatchObject({ Name: '温州', parent: '7111', LevelNum: 3 })
})

const photo = async (page: Page) => ({
  name: 'shop.png',
  mimeType: 'image/png',
  buffer: Buffer.from(
    await page.evaluate(() => document.createElement('canvas').toDataURL().split(',')[1]!),
    'base64',
  ),
})
