import type { Page } from '@playwright/test'
import { AddCustomerGoodsLog } from '../src/platform/goodsLog.ts'
import * as DeliverShop from '../src/platform/DeliverShop.ts'
import { GetToken } from '../src/platform/payApi.ts'
import { GetisSuplierExistMessage } from '../src/platform/messages.ts'
import { GetSmallInfo } from '../src/platform/sharing.ts'
import { GetMemberInfo } from '../src/platform/MemberCard.ts'
import { GetOrderSetting } from '../src/platform/confirmation.ts'
import { ReturnCartCount, ReturnCartPromotionCount } from '../src/platform/cart.ts'
import { GetAllRegionList } from '../src/platform/region.ts'
import { GetPageckPower } from '../src/platform/powData.ts'
import { GetProductSpecDataAjax } from '../src/platform/goods.ts'
import { expect, test, textOf } from './client.ts'

test.beforeEach(async ({ client, page }) => {
  await client.signIn('kehu')
  await client.openApp('Client/services')
  await expect(page.getByRole('heading', { name: '常用服务' })).toBeVisible()
})

/** Uses a service of the trial page and reads its answer. */
async function use(page: Page, name: string): Promise<unknown> {
  await page.getByRole('main').getByRole('button', { name, exact: true }).click()
  const answer = page.getByTestId('answer')
  await expect(answer).not.toHaveText('…')
  return JSON.parse(await textOf(answer))
}

test('a page offers what its user may do, once that is known', async ({ page, platform }) => {
  const tasks = page.getByRole('button', { name: '任务列表' })
  const review = page.getByRole('button', { name: '订单审核' })
  const restrict = (controlId: string, isDisble = false) =>
    platform.answer(GetPageckPower, {
      Result: false,
      ReturnObj: [{ controlId, isDisble, controtype: 'button' }],
    })

  // Without an answer nothing is allowed, and the page asks again.
  await expect(tasks).toBeHidden()
  platform.answer(GetPageckPower, '<html>502</html>')
  await use(page, '任务权限')
  await expect(tasks).toBeHidden()
  await expect(page.locator('.phone-toast')).toHaveCount(0)
  await expect(tasks).toBeVisible()
  const asked = { dbkey: 'anhe', sysUserId: '2001', jsonData: ['IsTaskList', 'IsCreateTask'] }
  expect(platform.sent(GetPageckPower)).toEqual([asked, asked])

  platform.answer(GetPageckPower, { Result: true, ReturnObj2: { IsAIWoodSetting: true } })
  await use(page, '任务权限')
  await expect(page.getByText('AI 选材')).toBeVisible()
  restrict('IsTaskList')
  await use(page, '任务权限')
  await expect(tasks).toBeHidden()
  await expect(page.getByText('AI 选材')).toBeVisible()

  // A button can stand there greyed out.
  restrict('btnverfy', true)
  await use(page, '订单权限')
  await expect(review).toBeDisabled()
  restrict('btnverfy')
  await use(page, '订单权限')
  await expect(review).toBeHidden()
})

test('the cart badge shows the newest count', async ({ page, platform }) => {
  const cart = page.getByRole('navigation').getByRole('button', { name: '购物车' })
  const mine = page.getByRole('navigation').getByRole('button', { name: '我的' })
  const count = page.getByRole('main').getByRole('button', { name: '购物车' })
  platform.answer(GetisSuplierExistMessage, '2', Infinity)

  platform.answer(ReturnCartCount, '3')
  await count.click()
  await expect(cart).toHaveText(/^3/)
  await expect(mine.getByLabel('有新消息')).toBeVisible()

  // The first of two answers comes last.
  let release = () => {}
  const held = new Promise<void>((resolve) => (release = resolve))
  let requests = 0
  await page.route('**/ReturnCartCount?*', async (route) => {
    if (requests++ === 0) {
      await held
      await route.fulfill({ body: '4' })
    } else await route.fulfill({ body: '120' })
  })
  await count.click()
  await count.click()
  await expect(cart).toHaveText(/^99\+/)
  const late = page.waitForResponse('**/ReturnCartCount?*')
  release()
  await (await late).finished()
  await page.unroute('**/ReturnCartCount?*')

  platform.fail(ReturnCartCount)
  await use(page, '购物车')
  await expect(cart).toHaveText(/^99\+/)
})

test("a promotion's shopping list is counted, and a failure said", async ({ page, platform }) => {
  platform.answer(ReturnCartPromotionCount, '3')
  expect(await use(page, '清单')).toBe(3)
  platform.answer(ReturnCartPromotionCount, '')
  expect(await use(page, '清单')).toBe(0)
  platform.fail(ReturnCartPromotionCount)
  expect(await use(page, '清单')).toBeNull()
  await expect(page.getByText('排序失败，请返回重新刷新页面')).toBeVisible()
})

test.describe('customer service', () => {
  const codes = ['/code-1.svg', '/code-2.svg', '/code-3.svg']

  test.beforeEach(async ({ page }) => {
    await page.route('**/code-*.svg', (route) => {
      const number = /\d/.exec(route.request().url())![0]
      return route.fulfill({ contentType: 'image/svg+xml', body: drawCode(Number(number)) })
    })
  })

  test("shows a shop's codes one by one, and back closes them", async ({ page, platform }) => {
    platform.answer(
      DeliverShop.GetShopCustomerService,
      { Result: true, BizData: { QRcodeImgList: codes } },
      2,
    )
    const popup = page.getByRole('dialog', { name: '截图扫码，添加客服微信' })
    const first = popup.getByAltText('客服二维码 1')
    await use(page, '店铺客服')
    await expect(first).toBeInViewport({ ratio: 1 })
    await popup.getByRole('button', { name: '下一张' }).click()
    await expect(popup.getByAltText('客服二维码 2')).toBeInViewport({ ratio: 1 })
    await popup.getByRole('button', { name: '关闭' }).click()
    await expect(popup).toBeHidden()

    // Opened again, the popup starts with the first code.
    await use(page, '店铺客服')
    await expect(first).toBeInViewport({ ratio: 1 })
    await popup.getByRole('button', { name: '上一张' }).click()
    await expect(popup.getByAltText('客服二维码 3')).toBeInViewport({ ratio: 1 })
    await page.goBack()
    await expect(popup).toBeHidden()
    await expect(page.getByRole('heading', { name: '常用服务' })).toBeVisible()

    const consulted = {
      CustomerId: 'C2001',
      ProductId: '501',
      Billid: '88',
      OperateName: '7',
      SourceName: '2',
    }
    expect(platform.sent(AddCustomerGoodsLog)).toEqual([consulted, consulted])
  })

  const nobody = { Result: true, BizData: {} }
  for (const { who, service, call, reply, logs } of [
    {
      who: 'a shop without codes',
      service: '店铺客服',
      call: DeliverShop.GetShopCustomerService,
      reply: nobody,
      logs: 1,
    },
    {
      who: 'a shop that refuses',
      service: '店铺客服',
      call: DeliverShop.GetShopCustomerService,
      reply: { Result: false as const, Message: '店铺已关闭' },
      logs: 0,
    },
    {
      who: 'a company without codes',
      service: '公司客服',
      call: DeliverShop.GetCompanyQRCode,
      reply: nobody,
      logs: 0,
    },
  ]) {
    test(`says that nobody is there: ${who}`, async ({ page, platform }) => {
      platform.answer(call as typeof DeliverShop.GetCompanyQRCode, reply)
      await use(page, service)
      await expect(page.getByText('当前客服不在线，请稍后再联系')).toBeVisible()
      await use(page, '项目名称')
      expect(platform.sent(AddCustomerGoodsLog)).toHaveLength(logs)
    })
  }
})

test('a phone browser is named in the behaviour log', async ({ client, page, platform }) => {
  await client.openBrowser('Client/services')
  platform.answer(DeliverShop.GetShopCustomerService, { Result: true, BizData: {} })
  await use(page, '店铺客服')
  await expect.poll(() => platform.sent(AddCustomerGoodsLog)).toMatchObject([{ SourceName: '3' }])
})

test('the pay token follows the newest sign-in, and survives a failed one', async ({
  client,
  page,
  platform,
}) => {
  platform.answer(GetToken, { result: true, message: 'pay-1' })
  await use(page, '支付令牌')
  expect(await client.stored('payToken')).toBe('pay-1')
  platform.fail(GetToken)
  await use(page, '支付令牌')
  expect(await client.stored('payToken')).toBe('pay-1')
  platform.answer(GetToken, { result: false, message: '密码错误' })
  await use(page, '支付令牌')
  expect(await client.stored('payToken')).toBe('')
})

test('the mini program of the owner is kept', async ({ client, page, platform }) => {
  // Whichever page comes first after a login asks for it.
  await expect.poll(() => client.stored('weChatConfig')).toContain('gh_sample1001')
  platform.answer(GetSmallInfo, { Result: true, ReturnObj: { AppId: 'wx1', OriginalId: 'gh_1' } })
  await use(page, '小程序')
  platform.fail(GetSmallInfo)
  await use(page, '供货端小程序')
  expect(await client.stored('weChatConfig')).toBe('{"AppId":"wx1","OriginalId":"gh_1"}')
  platform.answer(GetSmallInfo, { Result: false, Message: '' })
  await use(page, '供货端小程序')
  expect(await client.stored('weChatConfig')).toBe('{}')
  expect(platform.sent(GetSmallInfo).map(({ affidataId }) => affidataId)).toEqual([
    '1001',
    '1001',
    '2001',
    '2001',
  ])
})

test('the member state is that of the customer asked for last', async ({ client, page, platform }) => {
  const none = { isMember: false, memberCardName: '' }
  const gold = { isMember: true, memberCardName: '金卡' }
  platform.answer(GetMemberInfo, { Result: true, ReturnObj: gold })
  expect(await use(page, '会员甲')).toEqual(gold)
  expect(await client.stored('customerIsMember')).toBe(JSON.stringify(gold))
  platform.fail(GetMemberInfo)
  expect(await use(page, '会员乙')).toEqual(none)
  expect(await client.stored('customerIsMember')).toBe('')

  await page.route('**/GetMemberInfo', async (route) => {
    const isFirst = route.request().postData()?.includes(encodeURIComponent('甲'))
    if (isFirst) await new Promise((resolve) => setTimeout(resolve, 300))
    await route.fulfill({ json: { Result: true, ReturnObj: isFirst ? gold : none } })
  })
  const late = page.waitForResponse(
    (response) => !!response.request().postData()?.includes(encodeURIComponent('甲')),
  )
  await page.getByRole('button', { name: '会员甲' }).click()
  await page.getByRole('button', { name: '会员乙' }).click()
  await (await late).finished()
  await use(page, '项目名称')
  expect(await client.stored('customerIsMember')).toBe(JSON.stringify(none))
})

test('orders name a project only where the platform says so', async ({ page, platform }) => {
  platform.answer(GetOrderSetting, { Result: true, ReturnObj: { IsOrderProject: true } })
  expect(await use(page, '项目名称')).toBe(true)
  platform.answer(GetOrderSetting, { Result: true, ReturnObj: {} })
  expect(await use(page, '项目名称')).toBe(false)
  platform.fail(GetOrderSetting)
  expect(await use(page, '项目名称')).toBe(false)
})

test('regions are fetched when a picker asks, and only once', async ({ page, platform }) => {
  const provinces = [
    {
      ProvinceValue: '44',
      ProvinceName: '广东省',
      CityList: [
        { CityValue: '4419', CityName: '东莞市', AreaList: [] },
        { CityValue: '4401', CityName: '广州市', AreaList: [{ AreaValue: '440106', AreaName: '天河区' }] },
      ],
    },
  ]
  expect(platform.sent(GetAllRegionList)).toHaveLength(0)
  platform.fail(GetAllRegionList)
  expect(await use(page, '地区')).toBe(false)
  platform.answer(GetAllRegionList, provinces)
  expect(await use(page, '地区')).toBe(true)
  await expect(page.getByText('东莞市')).toBeVisible()
  await page.reload()
  expect(await use(page, '地区')).toBe(true)
  await expect(page.getByText('广东省')).toBeVisible()
  expect(platform.sent(GetAllRegionList)).toHaveLength(2)
})

test('clearing a specification asks with nothing chosen', async ({ page, platform }) => {
  const groups = {
    SpecNameList: [{ id: '1', value: '颜色' }],
    ProductSpecValueList: [null],
    ProductSpecdateList: [[]],
  }
  platform.answer(GetProductSpecDataAjax, groups)
  expect(await use(page, '重选规格')).toEqual(groups)
  expect(platform.sent(GetProductSpecDataAjax)).toEqual([
    { mid: '1001', Pid: '501', customerId: 'C2001', SpecData: '', affidataId: '1001' },
  ])
  platform.answer(GetProductSpecDataAjax, '')
  expect(await use(page, '重选规格')).toBeNull()
})

test("the manufacturer's own names reach the pages that open later", async ({ client, page }) => {
  expect(await use(page, '名称')).toBe('品牌')
  expect(await client.stored('customerTitle')).toContain('会员价')
})

test('a video shows its first frame before it plays; one that fails disturbs nothing', async ({ page }) => {
  const videos = page.locator('video')
  await videos.first().evaluate(async (video: HTMLVideoElement) => {
    const surface = Object.assign(document.createElement('canvas'), { width: 64, height: 36 })
    const pen = surface.getContext('2d')!
    const recorder = new MediaRecorder(surface.captureStream(30))
    const parts: Blob[] = []
    recorder.ondataavailable = ({ data }) => parts.push(data)
    const drawing = setInterval(() => {
      pen.fillStyle = '#c00'
      pen.fillRect(0, 0, 64, 36)
    }, 20)
    recorder.start()
    await new Promise((resolve) => setTimeout(resolve, 600))
    const ended = new Promise((resolve) => (recorder.onstop = resolve))
    recorder.stop()
    await ended
    clearInterval(drawing)
    video.src = URL.createObjectURL(new Blob(parts))
  })
  await videos.last().evaluate((video: HTMLVideoElement) => (video.src = '/missing.webm'))
  await use(page, '视频封面')
  await expect(videos.first()).toHaveAttribute('poster', /^data:image\/png;base64,/)
  await expect(videos.last()).not.toHaveAttribute('poster')
})

/** Something that looks like a code, for the pictures of the popup. */
function drawCode(seed: number): string {
  const cells = Array.from({ length: 441 }, (_, index) => {
    const x = index % 21
    const y = Math.floor(index / 21)
    const corner = [
      [0, 0],
      [14, 0],
      [0, 14],
    ].find(([left, top]) => x >= left! && x < left! + 7 && y >= top! && y < top! + 7)
    const ring = corner ? Math.max(Math.abs(x - corner[0]! - 3), Math.abs(y - corner[1]! - 3)) : 0
    const dark = corner ? ring !== 2 : (x * 7 + y * 13 + x * y * seed) % 5 < 2
    return dark ? `M${x + 2} ${y + 2}h1v1h-1z` : ''
  })
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 25 25" width="500" height="500"><path fill="#fff" d="M0 0h25v25H0z"/><path d="${cells.join('')}"/></svg>`
}
