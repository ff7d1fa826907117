import { fileURLToPath } from 'node:url'
import type { Page } from '@playwright/test'
import { GetTextByBase64, SearchGoods } from '../src/platform/AiShoppingGuide.ts'
import { FindProductsByPicture } from '../src/platform/goodsLists.ts'
import { detectPicture } from '../src/platform/uploads.ts'
import { findProduct } from '../demo/goods/catalogue.ts'
import { curtain } from '../demo/samples.ts'
import { expect, test, textOf, type Client } from './client.ts'
import { showCode } from './fakeCamera.ts'

const photo = fileURLToPath(new URL('../public/icon-512.png', import.meta.url))

test.describe('the scanner', () => {
  for (const { name, code } of [
    { name: 'a link', code: `https://mall.example.com/index.html?mid=1001&pid=${curtain}` },
    { name: 'a barcode', code: findProduct(curtain)!.barcode },
  ]) {
    test(`${name} leads to its product`, async ({ client, page }) => {
      await client.signIn('kehu')
      await client.openApp()
      await showCode(page, code)
      await client.openApp('Client/scanCanvas')
      await expect(client.view.getByRole('heading', { name: /窗帘/ }).first()).toBeVisible()
      await expect(page.locator('.view video')).toHaveCount(1)
    })
  }

  test('a code of somebody else opens nothing, and the scanner reads on', async ({ client, page }) => {
    await client.signIn('kehu')
    await client.openApp()
    await showCode(page, 'https://elsewhere.example.net/win')
    await client.openApp('Client/scanCanvas')
    for (const _ of ['first', 'second']) {
      await expect(page.getByText('这个二维码里没有商品')).toBeVisible()
      await page.getByRole('button', { name: '确认' }).click()
    }
  })

  test('without a camera the page says so, and the album still finds goods', async ({ client, page }) => {
    await client.signIn('kehu', { permissionAlbum: 'set' })
    await client.openApp('Client/scanCanvas')
    await expect(page.getByRole('alert')).toContainText('相机')
    const [chooser] = await Promise.all([
      page.waitForEvent('filechooser'),
      client.view.getByRole('button', { name: '相册' }).click(),
    ])
    await chooser.setFiles(photo)
    await expect(page.getByRole('heading', { name: '相似宝贝' })).toBeVisible()
    await expect(page.locator('.similar .product').first()).toBeVisible()
  })
})

test.describe('a search by picture', () => {
  async function choose({ client, page }: { client: Client; page: Page }) {
    await client.view.getByRole('button', { name: '以图搜商品' }).click()
    await page.getByRole('button', { name: '选择相册' }).click()
  }

  test.beforeEach(async ({ client, page }) => {
    page.on('filechooser', (chooser) => void chooser.setFiles(photo))
    await client.signIn('kehu', { permissionAlbum: 'set' })
    await client.openApp('Client/ProductCategoryGoodsList')
  })

  test('shows what it saw, and the goods that look like it', async ({ client, page, platform }) => {
    await choose({ client, page })
    await expect(page.getByText('为您找到以下相似的商品')).toBeVisible()
    const goods = page.locator('.similar .product')
    await expect(goods.first()).toBeVisible()
    const [sent] = platform.sent(detectPicture)
    expect(sent).toMatchObject({ category: '47', flag: 'photodetect', userInfo: 'C2001,2' })
    expect(platform.sent(FindProductsByPicture)[0]).toMatchObject({ paramJson: { pageIndex: '1' } })

    // A tap beside the specifications of a product takes another picture.
    await goods
      .first()
      .getByRole('button', { name: /加入|选择|购物车/ })
      .first()
      .click()
    await expect(page.locator('.spec-popup')).toBeVisible()
    await page.mouse.click(200, 30)
    await expect.poll(() => platform.sent(detectPicture).length).toBe(2)
    await expect(goods.first()).toBeVisible()

    const name = await textOf(goods.first().getByRole('heading'))
    await goods.first().click()
    const opened = client.view.locator('.detail-title h2')
    expect(name).toContain(await textOf(opened))
  })

  test('a picture without matches says so; one that nobody recognises leads back', async ({
    client,
    page,
    platform,
  }) => {
    const nothing = { ImgUrlUrl: '', position: { left: 0, top: 0, width: 1, height: 1 }, proList: '[]' }
    platform.answer(detectPicture, JSON.stringify(nothing))
    await choose({ client, page })
    await expect(page.getByText('未找到相关信息')).toBeVisible()

    platform.answer(detectPicture, '失败')
    // A tap beside the sheet takes another picture.
    await page.mouse.click(200, 60)
    await expect(page.getByText('图片识别失败。')).toBeVisible()
    await expect(client.view.getByRole('button', { name: '以图搜商品' })).toBeVisible()
  })
})

test.describe('the shopping guide', () => {
  test('answers with goods, and shows what was said before', async ({ client, page }) => {
    await client.signIn('kehu')
    await client.openApp('Client/aiShoppingGuide')
    const { view } = client
    await expect(view.getByText('我是你的专属Ai')).toBeVisible()
    await view.getByRole('button', { name: '发送' }).click()
    await expect(page.getByText('不能发空白内容')).toBeVisible()

    const box = view.getByPlaceholder('请输入您想要搜索的内容')
    await box.fill('有没有遮光的窗帘')
    await view.getByRole('button', { name: '发送' }).click()
    await expect(page.getByText('操作过于频繁，请稍后操作')).toBeVisible()
    await expect(box).toHaveValue('有没有遮光的窗帘')
    await page.waitForTimeout(2000)
    await view.getByRole('button', { name: '发送' }).click()
    await expect(box).toHaveValue('')
    await expect(view.getByText('以下是为您推荐的相关商品')).toBeVisible()

    await view.getByRole('button', { name: '下拉展示历史记录' }).click()
    await expect(view.getByText('客厅用多大的吊灯合适？')).toBeVisible()
    await view.getByRole('button', { name: '清空历史记录' }).click()
    await page.getByRole('button', { name: '同意', exact: true }).click()
    await expect(view.getByText('我是你的专属Ai')).toBeVisible()
    await expect(view.getByText('以上是历史记录')).toBeHidden()

    await box.fill('台灯')
    await view.getByRole('button', { name: '发送' }).click()
    await view.locator('.guide-product').first().click()
    await expect(client.view.getByRole('button', { name: '加入购物车' })).toBeVisible()
  })

  test('a question whose answer got lost can be asked again', async ({ client, platform }) => {
    platform.fail(SearchGoods)
    await client.signIn('kehu')
    await client.openApp('Client/aiShoppingGuide')
    const { view } = client
    await view.getByPlaceholder('请输入您想要搜索的内容').fill('窗帘')
    await view.getByRole('button', { name: '发送' }).click()
    await view.getByRole('button', { name: '重试' }).click()
    await expect(view.getByText('以下是为您推荐的相关商品')).toBeVisible()
    expect(platform.sent(SearchGoods).map(({ Key }) => Key)).toEqual(['窗帘', '窗帘'])
  })

  test('a question can be spoken; one moved away is forgotten', async ({ client, page, platform }) => {
    await page.addInitScript(() => {
      navigator.mediaDevices.getUserMedia = () => {
        const context = new AudioContext()
        const sound = context.createOscillator()
        const target = context.createMediaStreamDestination()
        sound.connect(target)
        sound.start()
        return Promise.resolve(target.stream)
      }
    })
    await client.signIn('kehu')
    await client.openApp('Client/aiShoppingGuide')
    await client.view.getByRole('button', { name: '语音输入' }).click()
    const hold = client.view.locator('.hold')
    // The first press only asks for the microphone.
    await hold.click()
    await page.getByRole('button', { name: '同意', exact: true }).click()
    await page.waitForTimeout(1000)

    const press = async (seconds: number, isMovedUp = false) => {
      await hold.hover()
      await page.mouse.down()
      await expect(client.view.getByText('松开发送，上移取消')).toBeVisible()
      await page.waitForTimeout(seconds * 1000)
      const box = await hold.boundingBox()
      if (isMovedUp) await page.mouse.move(box!.x + 20, box!.y - 40)
      await page.mouse.up()
      await page.waitForTimeout(1100)
    }
    await press(0.5)
    await expect(page.getByText('说话时间太短')).toBeVisible()
    await press(2.3, true)
    expect(platform.sent(GetTextByBase64)).toEqual([])
    await press(2.3)
    await expect(client.view.getByText('有没有遮光的窗帘')).toBeVisible()
    await expect(client.view.getByText('以下是为您推荐的相关商品')).toBeVisible()
  })
})
