import { GetProductPageUserList } from '../src/platform/goodsLists.ts'
import { GetShareSettingsClient } from '../src/platform/sharing.ts'
import { bedding, curtain, flashSaleAhead, presale } from '../demo/samples.ts'
import { expect, test } from './client.ts'

const price = /[¥￥]\s*\d|秒杀价|市场价|单价/

test('a seller who hides prices shows them to customers alone', async ({ client, page, platform }) => {
  test.slow()
  const { view } = client
  platform.answer(GetShareSettingsClient, { isShowPrice: 'false' }, Infinity)
  await client.signIn('guest-1001')
  for (const name of [
    'index',
    'ProductList_mobile',
    'proPromotionMain',
    'salesPresellList',
    'sellInAdvance',
  ]) {
    await client.openBrowser(`Shop/${name}`)
    await expect(view.getByRole('article').first(), name).toBeVisible()
    await expect(view.getByText(price), name).toHaveCount(0)
  }
  for (const [page, Pid] of [
    ['Shop', curtain],
    ['Shop', flashSaleAhead],
    ['nologin', curtain],
  ] as const) {
    await client.openBrowser(`${page}/ProductInfo_mobile`, { Pid })
    await expect(view.getByText('登录后查看价格')).toBeVisible()
    await expect(view.getByText(price)).toHaveCount(0)
  }
  await client.openBrowser('Shop/ProductList_mobile')
  await view.getByRole('button', { name: '加入购物车' }).first().click()
  const popup = page.getByRole('dialog', { name: '选择规格' })
  await expect(popup.getByText('登录后查看价格')).toBeVisible()
  await expect(popup.getByText(price)).toHaveCount(0)
  // The setting that hides prices is kept for the visit, not asked for by each page.
  expect(platform.sent(GetShareSettingsClient).length).toBeLessThan(4)

  await popup.getByText('登录后查看价格').click()
  await page.getByRole('button', { name: '确认' }).click()
  await client.logIn()
  await expect(view.getByRole('article').first()).toContainText('¥')
})

test('what a visitor chose in the popup of a page is there again after the login', async ({
  client,
  page,
}) => {
  const { view } = client
  await client.signIn('guest-1001')
  await client.openBrowser('Shop/index2')
  const card = view.getByRole('article').filter({ hasText: '云绒全遮光窗帘' })
  const popup = page.getByRole('dialog', { name: '选择规格' })
  await card.getByRole('button', { name: '加入购物车' }).click()
  await popup.getByRole('button', { name: '燕麦' }).click()
  await popup.getByRole('textbox', { name: '数量' }).fill('7')
  await popup.getByRole('button', { name: '确认' }).click()
  const question = page.getByRole('dialog').filter({ hasText: '您还未登录，请前往登录' })
  await question.getByRole('button', { name: '确认' }).click()
  await client.logIn()
  await card.getByRole('button', { name: '加入购物车' }).click()
  await expect(popup.getByRole('button', { name: '燕麦' })).toHaveAttribute('aria-pressed', 'true')
  await expect(popup.getByRole('textbox', { name: '数量' })).toHaveValue('7')
})

test('no price shows before the seller has answered, who is asked again', async ({ client, platform }) => {
  const { view } = client
  platform.fail(GetShareSettingsClient, Infinity)
  await client.signIn('guest-1001')
  await client.openBrowser('Shop/ProductList_mobile')
  const card = view.getByRole('article').first()
  await expect(card).toBeVisible()
  await expect(view.getByText(price)).toHaveCount(0)
  platform.calm()
  await expect(card).toContainText('¥')
})

test('a link brings its own goods; all others are one step back, and the way to them leads here again', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  const cards = view.getByRole('article')
  await client.signIn('guest-1001', { TRpids: `${curtain},${presale}`, TRcategoryId: '' })
  await client.openBrowser('Shop/ProductList_mobile_shop')
  await expect(cards).toHaveCount(2)
  expect(platform.sent(GetProductPageUserList)[0]).toMatchObject({
    paramJson: { pageIndex: 1, CategoryId: '', productIdStr: `${curtain},${presale}`, isStock: 0 },
  })
  // Neither how a sale stands nor its price.
  await expect(view.getByText(/开售|抢购中|预售价/)).toHaveCount(0)

  await view.getByRole('button', { name: '返回' }).click()
  await expect(page).toHaveURL(/\/Shop\/ProductList_mobile\.html/)
  await expect(cards.nth(5)).toBeVisible()
  await view.getByRole('button', { name: '价格', exact: true }).click()
  await expect(view.getByRole('button', { name: /^默认|从低到高|从高到低/ })).toHaveText([
    '默认',
    '价格从低到高',
    '价格从高到低',
  ])
  await view.getByRole('button', { name: '价格从低到高' }).click()
  await view.getByRole('button', { name: '筛选', exact: true }).click()
  await page.getByRole('button', { name: '仅看有货' }).click()
  await page.getByRole('button', { name: /^确定/ }).click()
  await expect
    .poll(() => platform.sent(GetProductPageUserList).at(-1))
    .toMatchObject({ paramJson: { orderBy: 'priceAsc', isStock: '1' } })

  await view.getByRole('button', { name: '分享的商品' }).click()
  await expect(page).toHaveURL(/\/Shop\/ProductList_mobile_shop\.html/)
  await view.getByRole('button', { name: '返回' }).click()
  await expect(page).toHaveURL(/\/Shop\/ProductList_mobile\.html/)
  await view.getByRole('button', { name: '返回' }).click()
  await expect(page).toHaveURL(/\/Shop\/ProductCategoryList\.html/)
})

test('a product that a link opened in the app leads to the home, and is shared', async ({ client, page }) => {
  const { view } = client
  await client.signIn('kehu')
  await client.openApp('Shop/ProductInfo_mobile', { Pid: curtain })
  await expect(view.locator('.detail-entry')).toHaveText(['店铺', '智配', '购物车'])
  await view.getByRole('button', { name: '分享', exact: true }).click()
  await expect(page.getByRole('tab')).toHaveText(['二维码分享', '链接分享'])
  await expect(page.getByRole('img', { name: /海报$/ })).toBeVisible()
  await expect(page.getByText('分享不显示价格')).toHaveCount(0)
  await page.goBack()
  await view.getByRole('button', { name: '店铺' }).click()
  await expect(view.getByText('店主们都在补')).toBeVisible()
})

test('in the app the goods of a link lead to all others, also when nothing else is open', async ({
  client,
}) => {
  const { view } = client
  await client.signIn('guest-1001', { TRpids: curtain })
  await client.openApp('Shop/ProductList_mobile_shop')
  await expect(view.getByRole('article')).toHaveCount(1)
  await view.getByRole('button', { name: '返回' }).click()
  await expect(view.getByRole('button', { name: '分享的商品' })).toBeVisible()
  await expect(view.getByRole('article').nth(3)).toBeVisible()
})

test('back from what was searched for leads to the page that the search began on, as it was left', async ({
  client,
  page,
}) => {
  const { view } = client
  const search = async (text: string) => {
    await view.getByRole('button', { name: '搜索商品' }).click()
    await view.getByPlaceholder('搜索商品').fill(text)
    await page.keyboard.press('Enter')
    await expect(view.getByRole('article').first()).toContainText(text)
    await view.getByRole('button', { name: '返回' }).click()
  }
  await client.signIn('guest-1001')
  await client.openBrowser('Shop/index')
  await search('窗帘')
  await expect(page).toHaveURL(/\/Shop\/index\.html/)

  await view.getByRole('button', { name: '分类' }).first().click()
  const lamps = view.getByRole('button', { name: '灯具', exact: true })
  await lamps.click()
  await search('窗帘')
  await expect(page).toHaveURL(/\/Shop\/ProductCategoryList\.html/)
  await expect(lamps).toHaveAttribute('aria-current', 'true')
  // Neither page stands there twice.
  await page.goBack()
  await expect(page).toHaveURL(/\/Shop\/index\.html/)
  await page.goBack()
  expect(page.url()).toBe('about:blank')
})

for (const way of ['openApp', 'openBrowser'] as const)
  for (const [place, launch] of [
    ['ProductList_mobile', { proname: '长绒棉四件套', isinitproductlistpage: 'false' }],
    ['ProductInfo_mobile', { Pid: bedding }],
  ] as const)
    test(`what a visitor has chosen is there after the login (${place}, ${way})`, async ({
      client,
      page,
    }) => {
      const { view } = client
      await client.signIn('guest-1001')
      await client[way](`Shop/${place}`, launch)
      const isList = place === 'ProductList_mobile'
      if (isList) await view.getByRole('button', { name: '加入购物车' }).click()
      const shown = isList ? page.getByRole('dialog', { name: '选择规格' }) : view
      await shown.getByRole('button', { name: '鼠尾草', exact: true }).click()
      await shown.getByRole('textbox', { name: '数量' }).fill('4')
      await shown.getByRole('button', { name: '立即购买' }).click()
      await page.getByRole('button', { name: '确认' }).click()
      await client.logIn()
      await expect(view.getByRole('heading', { name: '商品详情' })).toBeVisible()
      await expect(view.getByRole('button', { name: '鼠尾草', exact: true })).toHaveAttribute(
        'aria-pressed',
        'true',
      )
      await expect(view.getByRole('textbox', { name: '数量' })).toHaveValue('4')
    })

test('who logs in on a product that lies over a list is one step from the list', async ({ client, page }) => {
  const { view } = client
  await client.signIn('guest-1001')
  await client.openBrowser('Shop/ProductList_mobile')
  await view.getByRole('article').first().getByRole('heading').click()
  const product = page.frameLocator('iframe')
  await product.getByRole('button', { name: '立即购买' }).click()
  await product.getByRole('button', { name: '确认' }).click()
  await client.logIn()
  await expect(product.getByRole('button', { name: '店铺' })).toBeVisible()
  await product.getByRole('button', { name: '返回' }).click()
  await expect(page.locator('iframe')).toHaveCount(0)
  await expect(view.getByRole('article').first()).toBeVisible()
})
