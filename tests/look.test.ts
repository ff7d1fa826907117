import type { Route } from '@playwright/test'
import { expect, test } from './client.ts'

test('a list shows what was asked for last, goes on after a failure, and comes back to its place', async ({
  client,
  page,
}) => {
  await page.addInitScript(() => {
    const row = (id: number, name: string) => ({ id, name: `${name} ${id}`, spec: '', unit: '套', price: 10 })
    window.answer = async (search, number) => {
      await new Promise((resolve) => setTimeout(resolve, search === '慢' ? 500 : 30))
      if (number === 3 && !sessionStorage.getItem('failed')) {
        sessionStorage.setItem('failed', 'true')
        return { Result: false, Message: '网络异常，请稍后重试' }
      }
      const count = search === '无' ? 0 : number === 4 ? 5 : 20
      return {
        rows: Array.from({ length: count }, (_, index) => row((number - 1) * 20 + index, search || '花洒')),
      }
    }
  })
  await client.openApp('Client/look', { part: 'lists' })
  const content = client.view.locator('.page-content')
  const toEnd = () => content.evaluate((element) => element.scrollTo(0, element.scrollHeight))
  const search = client.view.getByRole('searchbox')
  await expect(client.view.getByText('花洒 0', { exact: true })).toBeVisible()

  await toEnd()
  await expect(async () => {
    await toEnd()
    await expect(client.view.getByText('网络异常，请稍后重试')).toBeInViewport({ timeout: 100 })
  }).toPass()
  await client.view.getByText('重试', { exact: true }).click()
  await expect(client.view.getByText('花洒 59', { exact: true })).toBeAttached()

  await client.view.getByText('花洒 45', { exact: true }).evaluate((element) => element.scrollIntoView())
  await page.waitForTimeout(500)
  await page.reload()
  await expect(client.view.getByText('花洒 45', { exact: true })).toBeInViewport()

  await search.fill('慢')
  await search.press('Enter')
  await search.fill('快')
  await search.press('Enter')
  await expect(client.view.getByText('快 0', { exact: true })).toBeInViewport()
  await page.waitForTimeout(600)
  await expect(client.view.getByText('慢 0', { exact: true })).toHaveCount(0)
  await expect(async () => {
    await toEnd()
    await expect(client.view.getByText('没有更多了')).toBeInViewport({ timeout: 100 })
  }).toPass()

  // At the end of the list the button would cover the last rows: it shows when one scrolls back up.
  const toTop = client.view.getByRole('button', { name: '返回顶部' })
  await expect(toTop).toHaveCount(0)
  await content.evaluate((element) => element.scrollBy(0, -200))
  await toTop.click()
  await expect(client.view.getByText('快 0', { exact: true })).toBeInViewport()
  await expect(toTop).toHaveCount(0)

  await search.fill('无')
  await search.press('Enter')
  await expect(client.view.getByText('没有找到商品')).toBeVisible()
})

test('a quantity counts when it is settled, and a refused one goes back', async ({ client, page }) => {
  await client.signIn('kehu', { IsSupportPointInput: 'true' })
  await client.openApp('Client/look', { part: 'forms' })
  const saved = client.view.locator('[data-test=saved]')
  const box = client.view.getByRole('group', { name: '数量', exact: true })
  const field = box.getByRole('textbox')

  await field.click()
  await page.keyboard.type('12.345x')
  await expect(field).toHaveValue('12.34')
  await expect(saved).toBeEmpty()
  await field.press('Enter')
  await expect(saved).toHaveText('12.34')
  await box.getByRole('button', { name: '增加' }).click()
  await field.fill('')
  await field.blur()
  await expect(field).toHaveValue('13.34')
  await field.fill('500')
  await field.blur()
  await expect(field).toHaveValue('99')
  await expect(saved).toHaveText('12.34,13.34,99')

  const refused = client.view.getByRole('group', { name: '被拒绝的数量' })
  await refused.getByRole('button', { name: '增加' }).click()
  await expect(refused.getByRole('textbox')).toHaveValue('6')
  await expect(refused.getByRole('button', { name: '增加' })).toBeDisabled()
  await expect(refused.getByRole('textbox')).toHaveValue('5')

  await client.view.getByText('交货日期').click()
  await client.view.getByRole('dialog').getByText('02月').click()
  await client.view.getByRole('dialog').getByText('确认').click()
  await expect(client.view.getByLabel('交货日期').first()).toHaveValue('2026-02-28')

  await client.view.getByText('再次购买').click()
  await expect(client.view.getByRole('status', { name: '加载中' })).toBeVisible()
  await expect(client.view.getByRole('status', { name: '加载中' })).toBeHidden()
  await client.view.getByRole('button', { name: '提交订单 0' }).dblclick()
  await expect(client.view.getByRole('button', { name: '提交订单 1' })).toBeVisible()
})

test('rich text keeps its form and runs nothing', async ({ client, page }) => {
  const html = `<h2 onclick="bad()">说明</h2><script>bad()</script><img src="/none" onerror="bad()"><iframe src="/"></iframe>
    <a href="javascript:bad()">坏链接</a><a href="https://example.com/a" target="_top">好链接</a>
    <form action="/x"><input name="a"></form><svg><animate onbegin="bad()"/></svg><math><mi xlink:href="data:x">1</mi></math>
    <div id="cover" class="view" style="position:fixed;inset:0;z-index:99;background:url(/x);color:red">盖住</div>
    <table><tr><td>800</td></tr></table>
    <video poster="/data/QorvwebCartService%2easmx/UpdateCartByJson?paramJson=1"></video>`
  await page.addInitScript(() =>
    Object.assign(window, { bad: () => document.body.setAttribute('data-bad', 'true') }),
  )
  await client.openApp('Client/look', { part: 'texts', html })
  const text = client.view.locator('.rich-text')
  await expect(text.getByRole('heading', { name: '说明' })).toBeVisible()
  await expect(text.locator('td')).toHaveText('800')
  await expect(
    text.locator('script, iframe, form, input, svg, math, [onclick], [onerror], [class], [id]'),
  ).toHaveCount(0)
  // This poster's address changes the cart: showing the video would be enough.
  await expect(text.locator('video')).not.toHaveAttribute('poster')
  await expect(text.getByText('盖住')).toHaveAttribute('style', 'color: red;')
  // The broken picture got its placeholder, and stays with it.
  await expect(text.locator('img')).toHaveAttribute('src', /svg/)

  await text.getByText('坏链接').click()
  const opened = page.waitForEvent('popup')
  await text.getByText('好链接').click()
  expect((await opened).url()).toMatch(/^(https:\/\/example\.com\/a|about:blank|chrome-error:)/)
  await expect(page.locator('body')).not.toHaveAttribute('data-bad')
  await expect(text).toBeVisible()
})

test.describe('on a desk', () => {
  test.use({ isMobile: false, hasTouch: false, viewport: { width: 1280, height: 900 } })
  test('pictures follow the mouse, and a drag is no click', async ({ client, page }) => {
    await client.openApp('Client/look', { part: 'popups' })
    const row = client.view.locator('.van-cell').getByText('看图片', { exact: true })
    await row.click()
    await expect(page.getByText('2 / 2')).toBeVisible()
    // The pictures can be moved once they have come up.
    await expect(async () => {
      await page.mouse.move(560, 450)
      await page.mouse.down()
      await page.mouse.move(760, 450, { steps: 8 })
      await page.mouse.up()
      await expect(page.getByText('1 / 2')).toBeVisible({ timeout: 500 })
    }).toPass()
    await page.goBack()
    await expect(page.getByText('1 / 2')).toBeHidden()

    const box = await row.boundingBox()
    await page.mouse.move(box!.x + 5, box!.y + 5)
    await page.mouse.down()
    await page.mouse.move(box!.x + 45, box!.y + 5, { steps: 4 })
    await page.mouse.up()
    await page.waitForTimeout(300)
    await expect(page.getByText('2 / 2')).toBeHidden()
  })
})

test("a phone browser's back key closes a popup, not the page", async ({ client, page }) => {
  await client.openBrowser('Client/look', { part: 'popups' })
  // On a computer, Escape closes popups like the back key.
  for (const name of ['付款方式', '确认框', '日期']) {
    await client.view.locator('.van-cell').getByText(name, { exact: true }).click()
    await expect(page.getByRole('dialog')).toBeVisible()
    await page.keyboard.press('Escape')
    await expect(page.getByRole('dialog')).toBeHidden()
  }
})

test('a popup whose code went with a former version comes with the new one', async ({ client, page }) => {
  const code = /assets\/SideMenu-.*\.js/
  const filter = client.view.getByRole('button', { name: '筛选', exact: true })
  await client.signIn('kehu')
  await page.route(code, (route) => route.fulfill({ status: 404 }))
  await client.openApp('Client/ProductList_mobile')
  await page.route(client.site + '/', async (route) => {
    if (route.request().resourceType() === 'document') await page.unroute(code)
    else return route.fulfill({ body: '<script type="module" src="/assets/newer.js"></script>' })
    await route.continue()
  })
  const renewed = page.waitForEvent('load')
  await filter.click()
  await renewed
  await filter.click()
  await expect(client.view.getByRole('dialog')).toBeVisible()
})

for (const [what, lose] of [
  ['was lost', (route: Route) => route.abort()],
  // Some servers answer so for files that they don't have.
  ['came as a page', (route: Route) => route.fulfill({ contentType: 'text/html', body: '<p>首页</p>' })],
] as const) {
  test(`a popup whose code ${what} comes with the next tap, in browsers too that remember lost modules`, async ({
    client,
    page,
  }) => {
    const code = /assets\/SideMenu-.*\.js/
    const lost: string[] = []
    await client.signIn('kehu')
    await page.route(code, (route) => {
      lost.push(route.request().resourceType())
      return lose(route)
    })
    await client.openApp('Client/ProductList_mobile')
    await expect.poll(() => lost.length).toBeGreaterThan(0)
    await client.rest()
    await page.unroute(code)
    await client.view.getByRole('button', { name: '筛选', exact: true }).click()
    await expect(client.view.getByRole('dialog')).toBeVisible()
    // The module loader is asked only for what is there.
    expect(lost).not.toContain('script')
  })
}

test('a popup whose code comes late opens with the tap that asked for it, unless back was faster', async ({
  client,
  page,
}) => {
  const code = /assets\/SideMenu-.*\.js/
  const filter = client.view.getByRole('button', { name: '筛选', exact: true })
  const popup = client.view.getByRole('dialog')
  await client.signIn('kehu')
  await page.route(code, (route) => route.abort())
  await client.openApp('Client/ProductList_mobile')
  await filter.click()
  await expect(page.getByText('加载失败，请检查网络后重试')).toBeVisible()

  let arrive = () => {}
  const arrival = new Promise<void>((resolve) => (arrive = resolve))
  await page.unroute(code)
  await page.route(code, async (route) => (await arrival, route.continue()))
  const wait = page.getByRole('status', { name: '加载中' })
  await filter.click()
  await expect(wait).toBeVisible()
  await page.goBack()
  await expect(wait).toBeHidden()
  await filter.click()
  await expect(wait).toBeVisible()
  arrive()
  await expect(popup).toBeVisible()
  await expect(wait).toBeHidden()
  await page.goBack()
  await expect(popup).toBeHidden()
  await expect(filter).toBeVisible()
})

test('of two questions the second waits for the answer to the first', async ({ client, page }) => {
  await client.openApp('Client/look', { part: 'popups' })
  for (const name of ['确认框', '提示框']) {
    await client.view.locator('.van-cell').getByText(name, { exact: true }).dispatchEvent('click')
  }
  const answer = page.getByRole('dialog').getByRole('button', { name: '确认' })
  await expect(page.getByText('确定要取消这个订单吗？')).toBeVisible()
  await answer.click()
  await expect(client.view.locator('[data-test=said]')).toHaveText('true')
  await expect(page.getByText('提交成功')).toBeVisible()
  await answer.click()
  await expect(page.getByRole('dialog')).toBeHidden()
})

test('in a browser that keeps its back to itself, back closes a filter', async ({ client, page }) => {
  await page.addInitScript(() => Reflect.deleteProperty(window, 'CloseWatcher'))
  await client.openBrowser('login')
  await client.openBrowser('Client/look', { part: 'popups' })
  const filter = page.getByRole('dialog', { name: '筛选' })
  const open = () => client.view.locator('.van-cell').getByText('筛选', { exact: true }).click()
  await open()
  await expect(filter).toBeVisible()
  await page.goBack()
  await expect(filter).toBeHidden()
  await open()
  await filter.getByRole('button', { name: '确定' }).click()
  await expect(filter).toBeHidden()
  await page.goBack()
  await expect(page).toHaveURL(/login/)
})

test.describe('in WeChat', () => {
  test.use({ userAgent: 'Mozilla/5.0 (Linux; Android 14) Chrome/130.0 Mobile MicroMessenger/8.0' })

  test('back closes the choice of a specification, also after a look at the order', async ({
    client,
    page,
  }) => {
    await client.signIn('kehu')
    await client.openBrowser('Client/my_brisko')
    await client.openBrowser('Client/ProductList_mobile')
    const choice = page.locator('.van-popup').filter({ hasText: '立即购买' })
    const open = () =>
      client.view.getByRole('article').first().getByRole('button', { name: '加入购物车' }).click()
    await open()
    await expect(choice).toBeVisible()
    await page.goBack()
    await expect(choice).toBeHidden()
    await expect(page).toHaveURL(/ProductList_mobile/)
    await open()
    await choice.getByRole('button', { name: '立即购买' }).click()
    await expect(page).toHaveURL(/confirm_order/)
    await page.goBack()
    await expect(page).toHaveURL(/ProductList_mobile/)
    await expect(client.view.getByRole('article').first()).toBeVisible()
    // A page that was loaded anew shows the choice again once its code has come.
    await client.rest()
    if (await choice.isVisible()) {
      await page.goBack()
      await expect(choice).toBeHidden()
    }
    await page.evaluate(() => history.back())
    await expect(page).toHaveURL(/my_brisko/)
  })
})

test('a question takes the place of what was said before it', async ({ client, page }) => {
  await client.openApp('Client/look', { part: 'popups' })
  await client.view.getByText('轻提示', { exact: true }).click()
  await expect(page.locator('.phone-toast')).toBeVisible()
  await client.view.getByText('确认框', { exact: true }).click()
  await expect(page.getByRole('dialog')).toBeVisible()
  // The question removes the toast at once, before its time is up.
  expect(await page.locator('.phone-toast').count()).toBe(0)
})

test('popups hand back what was chosen, and back closes only them', async ({ client, page }) => {
  await client.openApp('Client/look', { part: 'popups' })
  const said = client.view.locator('[data-test=said]')
  const row = (name: string) => client.view.locator('.van-cell').getByText(name, { exact: true })
  const sheet = client.view.getByRole('dialog')

  await row('付款方式').click()
  await expect(sheet.getByRole('radio', { checked: true })).toContainText('预存款余额：￥12800.5')
  await expect(sheet.getByText('返利 <b>"账户"</b>', { exact: true })).toBeVisible()
  await sheet.getByRole('radio').first().click()
  await page.goBack()
  await expect(sheet).toBeHidden()
  await expect(said).toBeEmpty()
  await row('付款方式').click()
  await expect(sheet.getByRole('radio', { checked: true })).toContainText('预存款')
  await sheet.getByRole('radio').first().click()
  await sheet.getByRole('button', { name: '确认' }).click()
  await expect(said).toHaveText('[{"Code":1,"Title":"微信支付","SurplusAmount":0}]')

  await row('配送员').click()
  for (const name of ['周敏', '陈晓芸', '林国强', '林国强'])
    await sheet.getByRole('checkbox', { name }).click()
  await sheet.getByRole('button', { name: '确认' }).click()
  await expect(said).toHaveText('[{"id":"0","name":"陈晓芸"},{"id":"2","name":"周敏"}]')

  await row('单位').click()
  await sheet.getByRole('radio', { name: '只', exact: true }).click()
  await expect(sheet.getByRole('button', { name: '取消' })).toBeVisible()
  await sheet.getByRole('radio', { name: '箱（12 只）' }).click()
  await expect(sheet).toBeHidden()
  await expect(said).toHaveText('{"Id":2,"Name":"箱（12 只）"}')

  await row('地区').click()
  await sheet.getByRole('button', { name: '确认' }).click()
  await expect(said).toHaveText(/^\["[^"]+","[^"]+","[^"]+"\]$/)

  await page.route(/assets\/imagePreview-.*\.js/, (route) => route.abort())
  await row('看图片').click()
  await expect(page.getByText('加载失败，请检查网络后重试')).toBeVisible()
  await page.unroute(/assets\/imagePreview-.*\.js/)
  // Two taps before the code is there open one preview, which one press of the key closes.
  await row('看图片').evaluate((cell: HTMLElement) => (cell.click(), cell.click()))
  await expect(page.getByText('2 / 2')).toBeVisible()
  await page.goBack()
  await expect(page.getByText('2 / 2')).toBeHidden()
  await page.goBack()
  await expect(page.getByText('再按一次退出应用')).toBeVisible()
})
