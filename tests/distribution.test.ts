import * as Distribution from '../src/platform/Distribution.ts'
import { GetProductPageUserList } from '../src/platform/goodsLists.ts'
import { createSmallQRCode } from '../src/platform/shareCodes.ts'
import { curtain } from '../demo/samples.ts'
import { expect, test } from './client.ts'
import { readCodes } from './readCodes.ts'

test('a distributor comes from the own page to what an order has earned, and confirms it', async ({
  client,
  platform,
}) => {
  await client.signIn('fenxiao')
  await client.openApp('Client/my_brisko')
  await client.view.getByRole('button', { name: '分销', exact: true }).click()
  await client.view.getByRole('button', { name: /待确认收入/ }).click()
  await expect(client.view.getByRole('heading', { name: '待确认收入' })).toBeVisible()
  await expect(client.view.getByText('可获佣金：¥317.48')).toBeVisible()
  await client.view.getByRole('button', { name: /城南布艺/ }).click()

  platform.loseAnswer(Distribution.SureDistributionCommission)
  await client.view.getByRole('button', { name: '确认收款' }).click()
  await client.page.getByRole('button', { name: '已收到' }).click()
  await expect(client.view.getByRole('button', { name: '确认收款' })).toHaveCount(0)
  await expect(client.view.getByText('已结算')).toBeVisible()
  expect(platform.sent(Distribution.SureDistributionCommission)).toHaveLength(1)

  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(client.view.getByText('可获佣金：¥235.48')).toBeVisible()
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(client.view.getByRole('button', { name: /¥235.48.*待确认收入/ })).toBeVisible()
})

test('commission orders are filtered by source, payment and time; resetting shows all', async ({
  client,
  platform,
}) => {
  await client.signIn('fenxiao')
  await client.openApp('Client/DistributionOrderList')
  const { view } = client
  const asked = () => platform.sent(Distribution.GetDistributionOrderList).at(-1)
  await view.getByRole('button', { name: '分销订单' }).click()
  await view.getByRole('button', { name: '团队贡献', exact: true }).click()
  await view.getByRole('button', { name: '已付款', exact: true }).click()
  await view.getByRole('button', { name: '开始' }).click()
  await client.page
    .getByRole('dialog')
    .getByText(/^确[定认]$/)
    .click()
  await view.getByRole('button', { name: '确定' }).click()
  await expect.poll(asked).toMatchObject({
    RewardSource: '6',
    PayState: '3',
    BeginTime: expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d$/),
  })
  await view.getByRole('button', { name: '分销订单' }).click()
  await view.getByRole('button', { name: '重置' }).click()
  await expect.poll(asked).toMatchObject({ RewardSource: '', PayState: '0', BeginTime: '' })
  await view.getByRole('tab', { name: '结算中' }).click()
  await expect.poll(asked).toMatchObject({ SettleState: '3' })
})

test('who was recruited by others has no team and no rewards of one', async ({ client }) => {
  await client.signIn('sanhe-lc')
  await client.openApp('Client/DistributionCenter')
  await expect(client.view.getByRole('button', { name: '我的客户' })).toBeVisible()
  await expect(client.view.getByRole('button', { name: '我的团队' })).toHaveCount(0)
  await client.view.getByRole('button', { name: '分销订单' }).click()
  await client.view.getByRole('heading').getByRole('button', { name: '分销订单' }).click()
  await expect(client.view.getByText('付款状态')).toBeVisible()
  await expect(client.view.getByText('奖励来源')).toHaveCount(0)
})

test('members are searched and sorted; an applicant who is agreed to joins them', async ({
  client,
  platform,
}) => {
  await client.signIn('fenxiao')
  await client.openApp('Client/DistributionCenter')
  await client.view.getByRole('button', { name: '我的团队' }).click()
  const { view } = client
  const asked = () =>
    platform.sent(Distribution.GetDistriMemberList).filter(({ isVerData }) => isVerData === 'false')
  await view.getByRole('button', { name: '订单总额', exact: true }).click()
  await expect(view.locator('.person').first()).toContainText('设计师阿凯')
  await view
    .getByRole('button', { name: /^订单总额/ })
    .first()
    .click()
  await expect(view.locator('.person').first()).toContainText('阿珍')
  await view.getByPlaceholder('搜索').fill('木')
  await view.getByPlaceholder('搜索').press('Enter')
  await expect(view.locator('.person')).toHaveCount(1)
  await expect
    .poll(() => asked().at(-1))
    .toMatchObject({ searchContent: '木', orderBy: 'orderAmountAsc', pageIndex: '1' })
  await view.getByPlaceholder('搜索').fill('')
  await view.getByPlaceholder('搜索').press('Enter')

  await view.getByRole('button', { name: '招募审核' }).click()
  await client.view.getByText('阿布的窗边').click()
  await client.view.getByRole('button', { name: '同意' }).click()
  await expect(client.view.getByText('小陈装窗帘')).toBeVisible()
  await expect(client.view.getByText('阿布的窗边')).toHaveCount(0)
  expect(platform.sent(Distribution.VerifyDistriMember)).toMatchObject([{ memberId: '9501', state: '1' }])
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(client.view.getByText('阿布的窗边')).toBeVisible()
})

test('posters hold a code that names the distributor', async ({ client }) => {
  await client.signIn('fenxiao')
  await client.openApp('Client/DistributionShopPromotion')
  const poster = client.view.getByRole('img', { name: '店铺推广海报' })
  await expect(poster).toBeVisible()
  const [, picture = ''] = (await poster.getAttribute('src'))!.split(',')
  const [code = ''] = await readCodes(Buffer.from(picture, 'base64'))
  expect(Object.fromEntries(new URL(code).searchParams)).toMatchObject({
    disMemberId: '92005',
    // Who registers from it is this account's customer.
    systemUserId: '2005',
    flagType: '2',
  })
})

test('goods are shared from the list, and opened with what they earn', async ({ client, platform }) => {
  await client.signIn('fenxiao')
  // The distributor's id fails to load with the list, and is asked for again when something is shared.
  platform.fail(Distribution.GetDisMember)
  await client.openApp('Client/DistributionMoreProductList')
  const { view } = client
  await view.getByRole('button', { name: '销量', exact: true }).click()
  await view.getByRole('option', { name: '销量从高到低' }).click()
  await expect
    .poll(() => platform.sent(GetProductPageUserList).at(-1)?.paramJson)
    .toMatchObject({ orderBy: 'salesDesc' })
  await view.getByRole('button', { name: '分享云绒全遮光窗帘' }).click()
  await expect
    .poll(() => platform.sent(createSmallQRCode))
    .toMatchObject([{ pid: curtain, disMemberId: '92005' }])
  await view.getByRole('tab', { name: '链接分享' }).click()
  await client.page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await view.getByRole('button', { name: '复制链接' }).click()
  await expect
    .poll(() => client.page.evaluate(() => navigator.clipboard.readText()))
    .toMatch(/salesType=2&disMemberId=92005$/)
  await view.getByRole('dialog').getByRole('button', { name: '关闭' }).click()

  await view.getByRole('heading', { name: '云绒全遮光窗帘' }).click()
  await expect(client.view.getByRole('button', { name: '立即分享' })).toBeVisible()
})

test('goods go into the cart from the list only in a quantity that can be ordered', async ({
  client,
  platform,
}) => {
  await client.signIn('fenxiao')
  await client.openApp('Client/DistributionMoreProductList', { searchName: '半遮光卷帘' })
  await client.view.getByRole('button', { name: '加入购物车' }).click()
  const popup = client.view.getByRole('dialog', { name: '选择规格' })
  await popup.getByRole('textbox').or(popup.getByRole('spinbutton')).fill('1')
  await popup.getByRole('button', { name: '确认' }).click()
  await expect(client.page.getByText('数量不能小于起订量', { exact: true })).toBeVisible()
  await popup.getByRole('textbox').or(popup.getByRole('spinbutton')).fill('2')
  await popup.getByRole('button', { name: '确认' }).click()
  await expect(client.page.getByText('已加入购物车', { exact: true }).first()).toBeVisible()
  expect(platform.state.cart.filter(({ customer }) => customer === 'C2005')).toHaveLength(1)
})

test('a category is chosen for the promoted goods, and a search comes back to them', async ({
  client,
  platform,
}) => {
  await client.signIn('fenxiao')
  await client.openApp('Client/DistributionCenter')
  await client.view.getByRole('button', { name: '全部商品' }).click()
  const asked = () => platform.sent(GetProductPageUserList).at(-1)?.paramJson
  await client.view.getByRole('button', { name: '分类' }).click()
  await client.view.getByRole('button', { name: '纱帘' }).first().click()
  await expect(client.view.getByRole('button', { name: '清除分类' })).toBeVisible()
  await expect.poll(asked).toMatchObject({ categoryId: expect.stringMatching(/^1102/) })
  await client.view.getByRole('button', { name: '搜索商品' }).click()
  await client.view.getByPlaceholder('搜索商品').fill('抱枕')
  await client.view.getByPlaceholder('搜索商品').press('Enter')
  await expect(client.view.getByRole('button', { name: '清除搜索' })).toBeVisible()
  await expect.poll(asked).toMatchObject({ content: '抱枕' })

  await client.view.getByRole('button', { name: '分类' }).click()
  await client.view.getByRole('button', { name: '搜索商品' }).click()
  await client.view.getByPlaceholder('搜索商品').fill('窗帘')
  await client.view.getByPlaceholder('搜索商品').press('Enter')
  await expect(client.view.getByRole('button', { name: /^分享.*窗帘/ }).first()).toBeVisible()
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(client.view.getByRole('navigation', { name: '分类' })).toBeVisible()
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(client.view.getByRole('heading', { name: '分销', exact: true })).toBeVisible()
})

test('a browser shows the tabs of the centre, and leads back to it', async ({ client }) => {
  await client.signIn('fenxiao')
  await client.openBrowser('Client/DistributionCenter')
  const tabs = client.view.locator('.tab-bar button')
  await expect(tabs).toHaveText(['首页', '分销', '分类', '订单', '购物车', '我的'])
  await client.view.getByRole('button', { name: '更多' }).click()
  await expect(client.page).toHaveURL(/DistributionMoreProductList.*respage=centerpage/)
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(client.page).toHaveURL(/DistributionCenter/)
  // Back leads to the centre's pages as well when the list was opened by a link.
  await client.openBrowser('Client/DistributionMoreProductList', { respage: 'orderpage' })
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(client.page).toHaveURL(/DistributionOrderList/)
})
