import * as Cases from '../src/platform/LifeDecorate.ts'
import { AddFacorites, CancelFacorites } from '../src/platform/keptGoods.ts'
import { GetLifeDecorateList } from '../src/platform/lifeHall.ts'
import { BatchAddCartLife, InsertCartContainsLiveProduct } from '../src/platform/cart.ts'
import { expect, test, textOf } from './client.ts'

const livingRoom = { lefeId: '7101' }

test('cases are filtered, and a favourite made in the detail shows in the list', async ({
  client,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openApp('Client/caseCenter')
  const { view } = client
  await view.getByRole('button', { name: '空间' }).click()
  await view.getByRole('option', { name: '卧室' }).click()
  await expect(view.getByText('雾霾蓝卧室，睡前只留一盏灯')).toBeVisible()
  await expect(view.getByText('六人餐桌上的一盏黑吊灯')).toHaveCount(0)
  expect(platform.sent(Cases.GetLifeDecorateList).at(-1)).toMatchObject({ SpaceId: '2', StyleId: '-1' })

  await view.getByText('森叶印花与亚麻纱帘').click()
  await expect(client.view.getByRole('heading', { name: '案例展示' })).toBeVisible()
  await client.view.getByRole('button', { name: '收藏', exact: true }).click()
  await expect(client.view.getByRole('button', { name: '已收藏' })).toBeVisible()
  await client.view.getByRole('button', { name: '返回' }).click()
  const card = client.view.getByRole('article').filter({ hasText: '森叶印花与亚麻纱帘' })
  await expect(card.getByRole('button', { name: '已收藏' })).toBeVisible()

  await client.view.getByRole('button', { name: '卧室', exact: true }).click()
  await client.view.getByRole('option', { name: '全部空间' }).click()
  await expect(client.view.getByText('六人餐桌上的一盏黑吊灯')).toBeVisible()
  expect(platform.sent(Cases.GetLifeDecorateList).at(-1)).toMatchObject({ SpaceId: '-1' })
})

test('goods open from their picture, and go into the cart one by one or all at once', async ({
  client,
  platform,
}) => {
  await client.signIn('huiyuan')
  await client.openApp('Client/caseCenterDetails', livingRoom)
  await client.view.getByRole('button', { name: '落地灯' }).click()
  await expect(client.view.getByText('原木三脚落地灯').first()).toBeVisible()
  await client.view.getByRole('button', { name: '返回' }).click()

  await client.view.getByRole('button', { name: /TA案例的/ }).click()
  await client.view.getByRole('button', { name: '把原木三脚落地灯加入购物车' }).click()
  await expect(client.page.getByText('加入购物车成功')).toBeVisible()
  expect(platform.sent(InsertCartContainsLiveProduct)).toMatchObject([{ pid: '1004701', count: '1' }])

  platform.loseAnswer(BatchAddCartLife)
  await client.view.getByRole('button', { name: '一键加购' }).click()
  await expect(client.page.getByText('不确定是否已加入购物车')).toBeVisible()
  expect(platform.sent(BatchAddCartLife)).toMatchObject([{ itemId: '7101' }])
})

test('goods with a minimum go into the cart with it: all together, or when they are chosen', async ({
  client,
  platform,
}) => {
  platform.state.cart = []
  await client.signIn('huiyuan')
  await client.openApp('Client/caseCenterDetails', { lefeId: '7103' })
  await client.view.getByRole('button', { name: /TA案例的/ }).click()
  const sum = await textOf(client.view.locator('.case-buy b'))
  await client.view.getByRole('button', { name: '一键加购' }).click()
  await expect(client.page.getByText('加入购物车成功')).toBeVisible()
  expect(platform.state.cart.map(({ product, count }) => [product, count])).toEqual([
    ['1004501', 1],
    ['1007101', 1],
    ['1007301', 4],
    ['1000901', 1],
  ])
  await client.openApp('Client/shopping_cart')
  await expect(client.view.getByText(`总额：${sum}`)).toBeVisible()

  platform.state.cart = []
  await client.openApp('Client/caseCenterDetails', { lefeId: '7103' })
  await client.view.getByRole('button', { name: /TA案例的/ }).click()

  await client.view.getByRole('button', { name: '把复古马克杯加入购物车' }).click()
  const sheet = client.page.getByRole('dialog', { name: '选择规格' })
  await sheet.getByRole('textbox', { name: '数量' }).fill('4')
  await sheet.getByRole('button', { name: '加入购物车' }).click()
  await expect.poll(() => platform.state.cart.at(-1)?.count).toBe(4)
})

test('each opening of the share sheet is counted; a browser offers the poster alone', async ({
  client,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openBrowser('Client/caseCenterDetails', livingRoom)
  const sheet = client.view.getByRole('dialog', { name: '分享至' })
  for (const count of [1, 2]) {
    await client.view.getByRole('button', { name: '分享', exact: true }).click()
    await expect(sheet.getByRole('img', { name: '海报分享海报' })).toBeVisible()
    await expect(sheet.getByRole('button', { name: /微信|QQ/ })).toHaveCount(0)
    await expect.poll(() => platform.sent(Cases.Share)).toHaveLength(count)
    await sheet.getByRole('button', { name: '关闭' }).click()
    await expect(sheet).toBeHidden()
  }
})

test('a withdrawn case says so, and a failed request is no withdrawal', async ({ client, platform }) => {
  await client.signIn('kehu')
  await client.openApp('Client/caseCenterDetails', { lefeId: '7113' })
  await expect(client.view.getByText('该内容已下架')).toBeVisible()
  await expect(client.view.getByRole('button', { name: '分享' })).toHaveCount(0)
  platform.fail(Cases.GetLifeDecorateInfo)
  await client.openApp('Client/caseCenterDetails', livingRoom)
  await client.view.getByRole('button', { name: '重试' }).click()
  await expect(client.view.getByRole('heading', { name: /89平老房翻新/ })).toBeVisible()
})

test('the VR view of a case opens under our own bar', async ({ client }) => {
  await client.signIn('kehu')
  await client.openApp('Client/caseCenterDetails', livingRoom)
  await client.view.getByRole('button', { name: '效果' }).click()
  await expect(client.view.getByRole('heading', { name: 'VR效果预览' })).toBeVisible()
  await expect(client.view.locator('iframe')).toHaveAttribute('src', /Upload\/vr/)
})

test('a design cancels the favourite that it has just added', async ({ client, platform }) => {
  await client.signIn('kehu')
  await client.openApp('Client/lifeHallDetail', livingRoom)
  await client.view.getByRole('button', { name: '收藏', exact: true }).click()
  await client.view.getByRole('button', { name: '已收藏' }).click()
  await expect(client.view.getByRole('button', { name: '收藏', exact: true })).toBeVisible()
  expect(platform.sent(AddFacorites)).toMatchObject([{ itemId: '7101', type: '1' }])
  expect(platform.sent(CancelFacorites)).toMatchObject([{ facId: expect.stringMatching(/^\d{10,}$/) }])
})

test('the life hall filters its designs, marks them, and tells of its banners', async ({
  client,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openApp('Client/lifeHallList')
  const { view } = client
  await view.getByRole('button', { name: '新季窗帘到仓' }).click()
  await expect(client.view.getByText('到店可以借走色卡本')).toBeVisible()
  await client.view.getByRole('button', { name: '返回' }).click()

  await view.getByRole('button', { name: '风格' }).click()
  await view.getByRole('option', { name: '奶油风' }).click()
  const design = view.getByRole('article').filter({ hasText: '小熊星球儿童房' })
  await design.getByRole('button', { name: '收藏', exact: true }).click()
  await design.getByRole('button', { name: '已收藏' }).click()
  await expect(design.getByRole('button', { name: '收藏', exact: true })).toBeVisible()
  expect(platform.sent(GetLifeDecorateList).at(-1)).toMatchObject({ spaceId: '0', styleId: '2' })

  await design.getByRole('heading').click()
  await expect(client.view.getByRole('heading', { name: '设计详情' })).toBeVisible()
  await client.view.getByRole('button', { name: '收藏', exact: true }).click()
  await expect(client.view.getByRole('button', { name: '已收藏' })).toBeVisible()
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(design.getByRole('button', { name: '已收藏' })).toBeVisible()
})

test('a heart in the list keeps a favourite that was made elsewhere meanwhile', async ({
  client,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openApp('Client/caseCenter')
  const card = client.view.getByRole('article').filter({ hasText: '森叶印花与亚麻纱帘' })
  await expect(card).toBeVisible()
  const marks = () => platform.state.favourites.filter(({ kind, item }) => kind === 1 && item === '7102')
  platform.state.favourites.push({ id: '1', customer: 'C2001', kind: 1, item: '7102' })
  await card.getByRole('button', { name: '收藏' }).click()
  await expect(card.getByRole('button', { name: '已收藏' })).toBeVisible()
  expect(marks()).toHaveLength(1)
})

test("a browser's own share function takes the poster, and no card of a mini program", async ({ client }) => {
  await client.page.addInitScript(() => {
    const shared: string[] = []
    const share = async ({ files = [] }: ShareData) => void shared.push(...files.map(({ type }) => type))
    Object.assign(window, { shared })
    Object.assign(navigator, { share, canShare: () => true })
  })
  await client.signIn('kehu')
  await client.openBrowser('Client/caseCenterDetails', livingRoom)
  await client.view.getByRole('button', { name: '分享', exact: true }).click()
  const sheet = client.view.getByRole('dialog', { name: '分享至' })
  await expect(sheet.getByRole('img', { name: '海报分享海报' })).toBeVisible()
  await sheet.getByRole('button', { name: '分享', exact: true }).click()
  await expect
    .poll(() => client.page.evaluate(() => (window as unknown as { shared: string[] }).shared))
    .toEqual(['image/jpeg'])
})
