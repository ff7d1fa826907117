import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { GetDefaultSceneNew } from '../src/platform/scenes.ts'
import { InsertCartContainsLiveProduct } from '../src/platform/cart.ts'
import { expect, test, type Client } from './client.ts'

type Point = readonly [x: number, y: number]

/** Where goods are put, on the phone of these tests. */
const middle: Point = [195, 422]

const scene = (client: Client, count: number) =>
  client.view.getByRole('img', { name: `场景，已放${count}件商品` })
const menu = ({ view }: Client) => view.getByRole('toolbar')
const tap = (client: Client, name: string | RegExp) =>
  client.page.getByRole('button', { name, exact: true }).last().click()
const toast = ({ page }: Client) => page.locator('.phone-toast')

async function putLamp(client: Client) {
  await tap(client, '商品')
  const sheet = client.page.getByRole('dialog', { name: '选择商品' })
  for (const name of ['灯具', '落地灯', /^原木三脚落地灯/]) {
    await sheet.getByRole('button', { name, exact: true }).first().click()
  }
  await expect(menu(client)).toBeVisible()
  await expect(sheet).toBeHidden()
}

/** Moves fingers over the screen, all at the same time. */
async function drag({ page }: Client, ...ways: [from: Point, to: Point][]) {
  const hand = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove', part: number) =>
    hand.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: ways.map(([[x, y], [toX, toY]], id) => ({
        x: x + (toX - x) * part,
        y: y + (toY - y) * part,
        id,
      })),
    })
  await touch('touchStart', 0)
  for (const part of [0.1, 0.4, 0.7, 1]) await touch('touchMove', part)
  await hand.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
}

const upright = (x: number, from: number, to: number): [Point, Point] => [
  [x, from],
  [x, to],
]

/** Whether goods answer a tap there. */
async function expectGoods(client: Client, place: Point, isThere: boolean) {
  // They may not be drawn yet.
  await expect(async () => {
    await client.page.touchscreen.tap(375, 150)
    await expect(menu(client)).toBeHidden()
    await client.page.touchscreen.tap(...place)
    await expect(menu(client)).toBeVisible({ visible: isThere, timeout: 1000 })
  }).toPass()
}

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`goods are tried in a room, and bought from there (${way})`, async ({ client, platform }) => {
    await client.signIn('kehu')
    await client[way]('Client/index')
    await tap(client, '窗帘软装')
    await tap(client, '场景搭配')
    await putLamp(client)
    const aside: Point = [290, 640]
    await drag(client, [middle, aside])
    await expectGoods(client, middle, false)
    await expectGoods(client, aside, true)

    await tap(client, '详情')
    const opened = way === 'openApp' ? client.view : client.page.frameLocator('iframe')
    await expect(opened.getByRole('heading', { name: '商品详情' })).toBeVisible()
    await opened.getByRole('button', { name: '返回' }).click()
    await expect(menu(client)).toBeVisible()
    await client.page.reload()
    await expect(scene(client, 1)).toBeVisible()
    await expectGoods(client, aside, true)

    await tap(client, /^加入购物车$/)
    const popup = client.page.getByRole('dialog', { name: '选择规格' })
    await popup.getByRole('button', { name: '加入购物车' }).click()
    await expect(toast(client)).toHaveText('已加入购物车')
    expect(platform.sent(InsertCartContainsLiveProduct)).toHaveLength(1)
    await popup.getByRole('button', { name: '关闭' }).click()
    await expect(client.view.getByRole('button', { name: /购物车$/ }).first()).toContainText('4')

    await tap(client, '删除')
    await expect(scene(client, 0)).toBeVisible()
  })
}

for (const [larger, fingers] of [
  ['goods', [upright(195, 360, 300), upright(195, 480, 540)]],
  ['the room with its goods', [upright(340, 200, 60), upright(340, 680, 820)]],
] as const) {
  test(`two fingers make ${larger} larger`, async ({ client }) => {
    await client.signIn('kehu')
    await client.openApp('Client/canvasMatch')
    await putLamp(client)
    const below: Point = [195, 535]
    await expectGoods(client, below, false)
    await drag(client, ...fingers)
    await expectGoods(client, below, true)
  })
}

test('goods are cut to size, and the frame opens as it was left', async ({ client }) => {
  await client.signIn('kehu')
  await client.openApp('Client/canvasMatch')
  await expect(client.view.getByRole('button', { name: '商品', exact: true })).toBeVisible()
  await expect(client.view.getByRole('button', { name: '裁剪' })).toBeHidden()
  await putLamp(client)
  await tap(client, '裁剪')
  const popup = client.page.getByRole('dialog', { name: '裁剪商品' })
  await popup.getByRole('button', { name: '裁剪' }).click()
  const frame = (await popup.getByRole('img', { name: '裁剪区域' }).boundingBox())!
  // The lower edge goes up to the middle.
  const bottom = frame.y + frame.height
  await drag(client, upright(195, bottom - 5, bottom - frame.height / 2))
  await popup.getByRole('button', { name: '保存' }).click()
  await expect(popup).toBeHidden()
  // Half as high, around the same middle.
  await expectGoods(client, [195, 480], false)
  await expectGoods(client, middle, true)
})

test('a photo becomes the room, and the picture of both is saved', async ({ client }) => {
  await client.signIn('kehu')
  await client.openBrowser('Client/canvasMatch')
  await putLamp(client)
  await tap(client, '照片')
  const chooser = client.page.waitForEvent('filechooser')
  await tap(client, '相册')
  const photo = fileURLToPath(new URL('../public/icon-512.png', import.meta.url))
  await (await chooser).setFiles(photo)
  const saved = client.page.waitForEvent('download')
  await tap(client, '保存')
  const file = readFileSync(await (await saved).path())
  expect(file.subarray(0, 2)).toEqual(Buffer.from([0xff, 0xd8]))
})

test('a room that was begun is not left by mistake', async ({ client }) => {
  await client.signIn('kehu')
  await client.openApp('Client/canvasMatch')
  await putLamp(client)
  await tap(client, '返回')
  await tap(client, '继续搭配')
  await expect(scene(client, 1)).toBeVisible()
})

test('without a room goods can be tried all the same', async ({ client, platform }) => {
  platform.fail(GetDefaultSceneNew)
  await client.signIn('kehu')
  await client.openApp('Client/canvasMatch')
  await expect(toast(client)).toHaveText('刷新重试！')
  await putLamp(client)
  await expectGoods(client, middle, true)
})

test('a picture is cut by one finger, a quarter turn from how it came', async ({ client }) => {
  await client.signIn('kehu', { imageCropper: '/web/Upload/scene/living-sand.svg' })
  await client.openApp('Client/cropper')
  const area = client.view.getByRole('img', { name: '裁剪区域' })
  const { y, width } = (await area.boundingBox())!
  // The right edge, to the middle.
  await drag(client, [
    [width - 5, y + 100],
    [width / 2, y + 100],
  ])
  await tap(client, '确定')
  const result = client.view.getByRole('img', { name: '裁剪结果' })
  const size = await result.evaluate(async (image: HTMLImageElement) => {
    await image.decode()
    return [image.naturalWidth, image.naturalHeight]
  })
  expect(size).toEqual([200, 390])
})

test('a product is tried in a room from its own page, and stays out once it is taken away', async ({
  client,
}) => {
  await client.signIn('kehu')
  await client.openApp('Client/ProductInfo_mobile', { Pid: '1004701' })
  await expect(client.view.getByRole('button', { name: '智配' })).toBeEnabled()
  const product = client.view.getByRole('heading', { name: '原木三脚落地灯', level: 2 })
  await expect(product).toBeVisible()
  await tap(client, '智配')
  await expect(scene(client, 1)).toBeVisible()
  // Nothing was done there, so nothing is asked.
  await tap(client, '返回')
  await expect(product).toBeVisible()
  await tap(client, '智配')
  await expect(scene(client, 1)).toBeVisible()
  await expect(menu(client)).toBeVisible()
  await client.page.reload()
  await expect(scene(client, 1)).toBeVisible()
  await expectGoods(client, middle, true)
  await menu(client).getByRole('button', { name: '删除' }).click()
  await expect(scene(client, 0)).toBeVisible()
  await client.page.reload()
  await expect(client.view.getByText('从“商品”里选一件')).toBeVisible()
})

test('goods that share a picture can each be chosen', async ({ client, platform }) => {
  await client.signIn('kehu')
  await client.openApp('Client/canvasMatch')
  await tap(client, '商品')
  const sheet = client.page.getByRole('dialog', { name: '选择商品' })
  for (const name of ['窗饰', '成品窗帘', '遮光帘']) {
    await sheet.getByRole('button', { name, exact: true }).click()
  }
  await expect(sheet.getByRole('button', { name: /^云绒全遮光窗帘 雾灰/ }).nth(1)).toBeVisible()
  expect(platform.sent(GetDefaultSceneNew)).toHaveLength(1)
})

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`a visitor of the open mall logs in, and finds the room as it was (${way})`, async ({
    client,
    platform,
  }) => {
    await client.signIn('guest-1001')
    await client[way]('Shop/canvasMatch')
    await putLamp(client)
    await expect(client.view.getByRole('navigation').getByRole('button')).toHaveText([
      '返回',
      '商品',
      '场景',
      '照片',
      '足迹',
      '保存',
      '重做',
    ])
    const aside: Point = [290, 640]
    await drag(client, [middle, aside])
    await tap(client, '加入购物车')
    await tap(client, '确认')
    await client.logIn()
    await expect(scene(client, 1)).toBeVisible()
    await expectGoods(client, aside, true)
    expect(platform.sent(InsertCartContainsLiveProduct)).toEqual([])

    await tap(client, '加入购物车')
    await client.page.getByRole('dialog').getByRole('button', { name: '加入购物车' }).click()
    await expect(toast(client)).toHaveText('已加入购物车')
  })
}
