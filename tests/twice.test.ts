import type { Locator } from '@playwright/test'
import type { SamplePlatform } from '../demo/index.ts'
import { sampleBook } from '../demo/samples.ts'
import type { CallDefinition } from '../src/platform/call.ts'
import { BatchAddCartLife, InsertCartContainsLiveProduct } from '../src/platform/cart.ts'
import { AddDepositCutMoney } from '../src/platform/staffMoney.ts'
import { expect, test, type Client } from './client.ts'

const both = ['openApp', 'openBrowser'] as const
type Way = (typeof both)[number]

interface Case {
  what: string
  as: string
  ways: readonly Way[]
  /** Opens the page, and returns the button to tap. */
  open: (client: Client, way: Way) => Promise<Locator>
  call: CallDefinition
  /** What `booked` returns when the second tap did nothing. */
  once: number
  booked: (platform: SamplePlatform) => number | undefined
}

const huiyuan = 'C2003'
const button = ({ view }: Client, name: string) => view.getByRole('button', { name, exact: true })
const countOf = ({ state }: SamplePlatform, goods: string) =>
  state.cart.find(({ product }) => product === goods)?.count

const cases: Case[] = [
  {
    what: 'a deduction',
    as: 'changjia',
    ways: ['openApp'],
    async open(client, way) {
      await client[way]('Manage/customerAdvanceDepoist', { cid: huiyuan })
      await client.press('扣款')
      await client.view.getByPlaceholder('请输入扣款金额').fill('100')
      await client.view.getByLabel('摘要').click()
      await client.page.getByRole('radio', { name: '其他付款' }).click()
      return button(client, '保存')
    },
    call: AddDepositCutMoney,
    once: 7900,
    booked: (platform) => platform.customer(huiyuan).deposits[0]?.balance,
  },
  {
    what: 'goods for the cart',
    as: 'kehu',
    ways: both,
    async open(client, way) {
      await client[way]('Client/ProductInfo_mobile', { Pid: sampleBook })
      return button(client, '加入购物车')
    },
    call: InsertCartContainsLiveProduct,
    once: 1,
    booked: (platform) => countOf(platform, sampleBook),
  },
  {
    what: 'all goods of a case',
    as: 'huiyuan',
    ways: both,
    async open(client, way) {
      await client[way]('Client/caseCenterDetails', { lefeId: '7103' })
      await client.press(/TA案例的/)
      return button(client, '一键加购')
    },
    call: BatchAddCartLife,
    once: 1,
    booked: (platform) => countOf(platform, '1004501'),
  },
]

/** The second tap comes as soon as the button is free again, or its page begins to close. */
async function tapTwice({ page }: Client, target: Locator, call: CallDefinition) {
  // It may still slide in.
  await target.click({ trial: true })
  const { x, y, width, height } = (await target.boundingBox())!
  const tap = () => page.touchscreen.tap(x + width / 2, y + height / 2)
  const element = await target.elementHandle()
  const answer = page.waitForResponse((response) => response.url().includes(call.path))
  // However slow this machine is, the taps are quick.
  await page.clock.setFixedTime(Date.now())
  await tap()
  await answer
  await page.waitForFunction((one) => !one?.matches('.van-button--loading'), element)
  await tap()
}

for (const { what, as, ways, open, call, once, booked } of cases) {
  for (const way of ways) {
    test(`a double tap sends ${what} once (${way})`, async ({ client, platform }) => {
      platform.state.cart = []
      await client.signIn(as)
      await tapTwice(client, await open(client, way), call)
      await client.rest()
      expect(booked(platform)).toBe(once)
    })
  }
}

test('the touch that stops a moving page is no first tap: the next one counts', async ({
  client,
  page,
  platform,
}) => {
  platform.state.cart = []
  await client.signIn('kehu')
  await client.openApp('Client/ProductInfo_mobile', { Pid: sampleBook })
  const put = button(client, '加入购物车')
  await put.click({ trial: true })
  await client.rest()
  const box = (await put.boundingBox())!
  const finger = await page.context().newCDPSession(page)
  // In s. The page goes on by how quickly the finger moved, which mustn't depend on this machine.
  let timestamp = Date.now() / 1000
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints, timestamp: (timestamp += 0.01) })
  for (let y = 700; y > 450; y -= 40) await touch(y === 700 ? 'touchStart' : 'touchMove', { x: 150, y })
  await touch('touchEnd')
  const at = { x: box.x + box.width / 2, y: box.y + box.height / 2 }
  await page.waitForTimeout(100)
  // However slow this machine is, the taps are quick.
  await page.clock.setFixedTime(Date.now())
  for (const count of [undefined, 1, 1]) {
    await touch('touchStart', at)
    await touch('touchEnd')
    await client.rest()
    expect(countOf(platform, sampleBook)).toBe(count)
  }
})

test('in a browser a double tap on the arrow of goods leads to their list, not out of it', async ({
  client,
  page,
}) => {
  await client.signIn('kehu')
  await client.openBrowser('Client/index')
  await client.openBrowser('Client/ProductList_mobile')
  await client.view.getByRole('article').first().tap()
  const product = page.frameLocator('.page-frame iframe')
  const arrow = (await product.getByRole('button', { name: '返回' }).boundingBox())!
  const tap = () => page.touchscreen.tap(arrow.x + 10, arrow.y + 10)
  await page.clock.setFixedTime(Date.now() + 10_000)
  await tap()
  await expect(page.locator('.page-frame')).toHaveCount(0)
  await tap()
  await client.rest()
  await expect(page).toHaveURL(/ProductList_mobile/)
})

test.describe('with a mouse', () => {
  test.use({ isMobile: false, hasTouch: false })
  test('a double click puts goods into the cart once', async ({ client, page, platform }) => {
    platform.state.cart = []
    await client.signIn('kehu')
    await client.openApp('Client/ProductInfo_mobile', { Pid: sampleBook })
    const put = button(client, '加入购物车')
    await put.click({ trial: true })
    await page.clock.setFixedTime(Date.now())
    for (const _ of ['first', 'second']) {
      await put.click()
      await client.rest()
    }
    expect(countOf(platform, sampleBook)).toBe(1)
  })
})
