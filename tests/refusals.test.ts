import type { Locator, Page } from '@playwright/test'
import type { CallDefinition } from '../src/platform/call.ts'
import * as Invoices from '../src/platform/CustomerInvoice.ts'
import * as Lifehouse from '../src/platform/keptGoods.ts'
import * as Cart from '../src/platform/cart.ts'
import { SaveReceAddress, DeleteReceAddress, SetDefaultReceAddress } from '../src/platform/address.ts'
import { UpdateOrderByJson, CancelOrder } from '../src/platform/order.ts'
import { LeadCoupon } from '../src/platform/coupons.ts'
import { SamplePlatform } from '../demo/index.ts'
import { kehu, partPaidOrder, sheer, sheerLine, unpaidOrder } from '../demo/samples.ts'
import { expect, test, type Client } from './client.ts'
import { fillAddress } from './newAddress.ts'

/** One thing that a customer sends. */
interface Action {
  call: CallDefinition
  page: [name: string, launch?: Record<string, string>]
  /** What is filled in first. */
  prepare?: (client: Client) => Promise<unknown>
  /** The button that sends it. */
  button: (client: Client) => Locator | Promise<Locator>
  /** How often it has happened. */
  times: (platform: SamplePlatform) => number
}

const button = (within: Pick<Page, 'getByRole'>, name: string | RegExp) =>
  within.getByRole('button', { name, exact: true }).first()
const press = (...which: Parameters<typeof button>) => button(...which).click()
const inDialog = ({ page }: Client, name: string) => button(page.getByRole('dialog').last(), name)
const customer = (platform: SamplePlatform) => platform.customer(kehu)
const coupons = new SamplePlatform().customer(kehu).coupons.length
const held = (platform: SamplePlatform, id: string) => platform.state.cart.find((one) => one.id === id)
const order = (platform: SamplePlatform) => platform.order(partPaidOrder)
const goods = ({ view }: Client) => view.getByRole('listitem').filter({ hasText: '晨雾亚麻纱帘' })

const actions: Record<string, Action> = {
  'a quantity': {
    call: Cart.UpdateCartByJson,
    page: ['Client/shoppingcartSub'],
    button: (client) => button(goods(client), '增加'),
    times: (platform) => held(platform, sheerLine)!.count - 4,
  },
  "a line's remark": {
    call: Cart.UpdateCartRemark,
    page: ['Client/shoppingcartSub'],
    async prepare(client) {
      await press(goods(client), /备注/)
      await client.page.getByRole('dialog').getByRole('textbox').fill('轻放')
    },
    button: (client) => inDialog(client, '保 存'),
    times: (platform) => Number(held(platform, sheerLine)!.remark === '轻放'),
  },
  'a deleted line': {
    call: Cart.DeleteCart,
    page: ['Client/shoppingcartSub'],
    async button(client) {
      await press(client.view, '删除晨雾亚麻纱帘')
      return inDialog(client, '删除')
    },
    times: (platform) => Number(!held(platform, sheerLine)),
  },
  'an emptied cart': {
    call: Cart.DeleteWhere,
    page: ['Client/shoppingcartSub'],
    async button(client) {
      await press(client.view, '清空')
      return inDialog(client, '确认')
    },
    times: (platform) => Number(!held(platform, sheerLine)),
  },
  'a claimed coupon': {
    call: LeadCoupon,
    page: ['Client/shoppingcartSub'],
    prepare: ({ view }) => press(view, /^领券/),
    button: ({ view }) => view.getByRole('dialog').getByRole('button', { name: /领取/ }).first(),
    times: (platform) => customer(platform).coupons.length - coupons,
  },
  'a favourite': {
    call: Lifehouse.AddFacorites,
    page: ['Client/ProductInfo_mobile', { Pid: sheer }],
    button: (client) => button(client.view, '收藏'),
    times: ({ state }) => state.favourites.filter(({ item }) => item === sheer).length,
  },
  'a new address': {
    call: SaveReceAddress,
    page: ['Client/edit_address'],
    prepare: (client) => fillAddress(client),
    button: ({ view }) => button(view, '保存'),
    times: (platform) => customer(platform).addresses.filter(({ street }) => street === '和平里1号').length,
  },
  'a deleted address': {
    call: DeleteReceAddress,
    page: ['Client/rec_address'],
    button: ({ view }) => button(view.getByRole('listitem').last(), '删除'),
    times: (platform) => 3 - customer(platform).addresses.length,
  },
  'a default address': {
    call: SetDefaultReceAddress,
    page: ['Client/rec_address'],
    button: ({ view }) => view.getByRole('radio').last(),
    times: (platform) => Number(customer(platform).addresses.at(-1)!.isDefault),
  },
  'an invoice title': {
    call: Invoices.AddCustomerInvoice,
    page: ['Client/confirm_order'],
    async prepare(client) {
      await client.view.locator('.van-cell', { hasText: '开具发票' }).click()
      const sheet = client.view.getByRole('dialog', { name: '发票' })
      await press(sheet, '需要')
      await press(sheet, '添加新发票')
      await sheet.getByLabel('公司名称').fill('晓芸软装')
      await sheet.getByLabel('纳税人识别号').fill('91330102MA2K')
    },
    button: ({ view }) => button(view.getByRole('dialog', { name: '发票' }), '保存'),
    times: (platform) => customer(platform).invoices.filter(({ company }) => company === '晓芸软装').length,
  },
  'a changed order': {
    call: UpdateOrderByJson,
    page: ['Client/order_info', { orderid: partPaidOrder }],
    async prepare(client) {
      await client.view.locator('.van-cell', { hasText: '订单备注' }).click()
      const sheet = client.view.getByRole('dialog', { name: '订单备注' })
      await sheet.getByRole('textbox').fill('周五前送到')
      await press(sheet, '保 存')
      await expect(sheet).toBeHidden()
    },
    button: ({ view }) => button(view, '保存'),
    times: (platform) => Number(order(platform).remark === '周五前送到'),
  },
  'a cancelled order': {
    call: CancelOrder,
    page: ['Client/order_info', { orderid: unpaidOrder }],
    async button(client) {
      await press(client.view, '取消订单')
      return inDialog(client, '取消订单')
    },
    times: ({ state }) => Number(state.orders.find(({ id }) => id === unpaidOrder)!.state === 7),
  },
}

const refusal = '<b>库存</b>不足<br>请重选'
const failures: [
  how: string,
  disturb: (platform: SamplePlatform, call: CallDefinition) => void,
  told: RegExp,
][] = [
  [
    'never arrives',
    (platform, call) => platform.fail(call),
    /^(网络异常，请稍后重试|请求失败!|没有收到回复，不确定是否成功.*)$/,
  ],
  [
    'is refused',
    (platform, call) =>
      platform.answer(
        call as never,
        (call.reply === 'text' ? refusal : { Result: false, Message: refusal }) as never,
      ),
    /^库存不足\n请重选$/,
  ],
  [
    'meets a broken server',
    (platform, call) => platform.answer(call as never, '<html><h1>502 Bad Gateway</h1></html>'),
    /^[^<]*(失败|没有)[^<]*$/,
  ],
]

for (const [name, { call, page: target, prepare, button, times }] of Object.entries(actions)) {
  test(`${name} is told as it is, and happens once`, async ({ client, platform, page }) => {
    if (name.includes('address')) {
      platform.state.orders = []
      customer(platform).addresses.length = 3
    }
    await client.signIn('kehu')
    await client.openApp(...target)
    await prepare?.(client)

    for (const [how, disturb, words] of failures) {
      await test.step(`it ${how}`, async () => {
        const before = (await client.told()).length
        disturb(platform, call)
        await (await button(client)).click()
        await expect.poll(async () => (await client.told()).slice(before).join()).toMatch(words)
        expect(times(platform)).toBe(0)
      })
    }

    await test.step('only its answer gets lost, after two quick taps', async () => {
      const before = (await client.told()).length
      platform.loseAnswer(call)
      // Two taps on a heart are none.
      const taps = name === 'a favourite' ? 1 : 2
      await (
        await button(client)
      ).evaluate((element: HTMLElement, count) => {
        for (let tap = 0; tap < count; tap++) element.click()
      }, taps)
      const wanted = name === 'a quantity' ? 2 : 1
      await expect.poll(() => times(platform)).toBe(wanted)
      await page.waitForTimeout(500)
      expect((await client.told()).slice(before).join()).not.toMatch(/失败|异常|没有|超时/)
      expect(times(platform)).toBe(wanted)
    })
  })
}
