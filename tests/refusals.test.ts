import type { Page } from '@playwright/test'
import type { CallDefinition } from '../src/platform/call.ts'
import * as Invoices from '../src/platform/CustomerInvoice.ts'
import * as Lifehouse from '../src/platform/QorvLifehouseWebService.ts'
import * as Cart from '../src/platform/QorvwebCartService.ts'
import * as Customer from '../src/platform/QorvwebCustomrOrderService.ts'
import type { SamplePlatform } from '../demo/index.ts'
import { expect, test, type Client } from './client.ts'

/** One thing that a customer sends. */
interface Action {
  call: CallDefinition
  page: [name: string, launch?: Record<string, string>]
  /** Up to the press that sends it. */
  prepare?: (client: Client) => Promise<unknown>
  send: (client: Client) => Promise<unknown>
  /** How often it has happened. */
  times: (platform: SamplePlatform) => number
}

const press = (within: Pick<Page, 'getByRole'>, name: string | RegExp) =>
  within.getByRole('button', { name, exact: true }).first().click()
const inDialog = ({ page }: Client, name: string) => press(page.getByRole('dialog').last(), name)
const customer = (platform: SamplePlatform) => platform.state.customers.get('C2001')!
const held = (platform: SamplePlatform, id: string) => platform.state.cart.find((one) => one.id === id)
const order = (platform: SamplePlatform) => platform.state.orders.find(({ id }) => id === '9001002')!
const goods = ({ view }: Client) => view.getByRole('listitem').filter({ hasText: '晨雾亚麻纱帘' })

const actions: Record<string, Action> = {
  'a quantity': {
    call: Cart.UpdateCartByJson,
    page: ['Client/shoppingcartSub'],
    send: (client) => press(goods(client), '增加'),
    times: (platform) => held(platform, '8002')!.count - 4,
  },
  "a line's remark": {
    call: Cart.UpdateCartRemark,
    page: ['Client/shoppingcartSub'],
    async prepare(client) {
      await press(goods(client), /备注/)
      await client.page.getByRole('dialog').getByRole('textbox').fill('轻放')
    },
    send: (client) => inDialog(client, '保 存'),
    times: (platform) => Number(held(platform, '8002')!.remark === '轻放'),
  },
  'a deleted line': {
    call: Cart.DeleteCart,
    page: ['Client/shoppingcartSub'],
    async send(client) {
      await press(client.view, '删除晨雾亚麻纱帘')
      await inDialog(client, '删除')
    },
    times: (platform) => Number(!held(platform, '8002')),
  },
  'an emptied cart': {
    call: Cart.DeleteWhere,
    page: ['Client/shoppingcartSub'],
    async send(client) {
      await press(client.view, '清空')
      await inDialog(client, '确认')
    },
    times: (platform) => Number(!held(platform, '8002')),
  },
  'a favourite': {
    call: Lifehouse.AddFacorites,
    page: ['Client/ProductInfo_mobile', { Pid: '1000501' }],
    send: (client) => press(client.view, '收藏'),
    times: ({ state }) => state.favourites.filter(({ item }) => item === '1000501').length,
  },
  'a new address': {
    call: Customer.SaveReceAddress,
    page: ['Client/edit_address'],
    async prepare({ view }) {
      await view.getByLabel('收货人:').fill('沈青')
      await view.getByLabel('手机:').fill('13912345678')
      await view.getByLabel('收货地址:').click()
      await press(view, '确认')
      await view.getByLabel('详细地址:').fill('和平里1号')
    },
    send: ({ view }) => press(view, '保存'),
    times: (platform) => customer(platform).addresses.filter(({ street }) => street === '和平里1号').length,
  },
  'a deleted address': {
    call: Customer.DeleteReceAddress,
    page: ['Client/rec_address'],
    send: ({ view }) => press(view.getByRole('listitem').last(), '删除'),
    times: (platform) => 3 - customer(platform).addresses.length,
  },
  'a default address': {
    call: Customer.SetDefaultReceAddress,
    page: ['Client/rec_address'],
    send: ({ view }) => view.getByRole('radio').last().click(),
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
    send: ({ view }) => press(view.getByRole('dialog', { name: '发票' }), '保存'),
    times: (platform) => customer(platform).invoices.filter(({ company }) => company === '晓芸软装').length,
  },
  'a changed order': {
    call: Customer.UpdateOrderByJson,
    page: ['Client/order_info', { orderid: '9001002' }],
    async prepare(client) {
      await client.view.locator('.van-cell', { hasText: '订单备注' }).click()
      const sheet = client.view.getByRole('dialog', { name: '订单备注' })
      await sheet.getByRole('textbox').fill('周五前送到')
      await press(sheet, '保 存')
      await expect(sheet).toBeHidden()
    },
    send: ({ view }) => press(view, '保存'),
    times: (platform) => Number(order(platform).remark === '周五前送到'),
  },
  'a cancelled order': {
    call: Customer.CancelOrder,
    page: ['Client/order_info', { orderid: '9001003' }],
    async send(client) {
      await press(client.view, '取消订单')
      await inDialog(client, '取消订单')
    },
    times: ({ state }) => Number(state.orders.find(({ id }) => id === '9001003')!.state === 7),
  },
}

/** What the customer was told, all of it. */
async function hear(page: Page): Promise<() => Promise<string>> {
  await page.addInitScript(() => {
    const told: string[] = []
    Object.assign(window, { told })
    new MutationObserver(() => {
      for (const element of document.querySelectorAll<HTMLElement>('.van-toast, .phone-dialog')) {
        const text = element.innerText.trim()
        if (text && told.at(-1) !== text) told.push(text)
      }
    }).observe(document, { childList: true, subtree: true, characterData: true })
  })
  return () => page.evaluate(() => (window as unknown as { told: string[] }).told.join(' | '))
}

for (const [name, { call, page: target, prepare, send, times }] of Object.entries(actions)) {
  test.describe(name, () => {
    let told: () => Promise<string>
    test.beforeEach(async ({ client, platform, page }) => {
      if (name.includes('address')) {
        platform.state.orders = []
        customer(platform).addresses.length = 3
      }
      told = await hear(page)
      await client.signIn('kehu')
      await client.openApp(...target)
      await prepare?.(client)
    })

    test('is not called a failure when only its answer got lost', async ({ client, platform }) => {
      platform.loseAnswer(call)
      await send(client)
      await expect.poll(() => times(platform)).toBe(1)
      await client.page.waitForTimeout(600)
      expect(await told()).not.toMatch(/失败|异常|没有|超时/)
      expect(times(platform)).toBe(1)
    })

    for (const [how, disturb] of [
      ['never arrived', (platform: SamplePlatform) => platform.fail(call)],
      [
        'was refused in markup',
        (platform: SamplePlatform) => platform.answer(call as never, refusalOf(call) as never),
      ],
      [
        'met a broken server',
        (platform: SamplePlatform) =>
          platform.answer(call as never, '<html><body>502 Bad Gateway</body></html>'),
      ],
    ] as const) {
      test(`is told in words when it ${how}, and goes with the next try`, async ({ client, platform }) => {
        disturb(platform)
        await send(client)
        await expect.poll(told).toMatch(/失败|异常|没有|请求|库存不足\n请重选/)
        expect(await told()).not.toMatch(/[<{]|Gateway|成功！|已取消/)
        expect(times(platform)).toBe(0)
        await send(client)
        await expect.poll(() => times(platform)).toBe(1)
      })
    }
  })
}

const refusalOf = ({ reply }: CallDefinition) => {
  const Message = '<b>库存</b>不足<br>请重选'
  return reply === 'text' ? Message : { Result: false, Message }
}
