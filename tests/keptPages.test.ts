import { expect, test, type Client } from './client.ts'

test.beforeEach(({ page }) =>
  page.addInitScript(() =>
    addEventListener('pageshow', ({ persisted }) => {
      if (persisted) localStorage.setItem('kept', location.pathname)
    }),
  ),
)

/** Nothing loads for that: the browser has kept the page before. */
const goBack = ({ page }: Client) => page.goBack({ waitUntil: 'commit' })

/** The way back has led to this page, and the browser had kept it. */
async function expectKept(client: Client, page: string) {
  await expect(client.page).toHaveURL(new RegExp(page))
  await expect.poll(() => client.stored('kept')).toBe(`/${page}.html`)
}

const news = ({ view }: Client) =>
  view.getByRole('button', { name: '消息', exact: true }).getByLabel('有新消息')

/** What is done from a page on, until the way back has led to it again, and what it has to show then. */
const cases: {
  what: string
  as: string
  from: string
  act: (client: Client) => Promise<void>
  after: (client: Client) => Promise<void>
}[] = [
  {
    what: 'the balance after a top-up, and that it is booked',
    as: 'changjia',
    from: 'Manage/forcustomerDepositList',
    async act({ view, page }) {
      const row = view.getByRole('article').filter({ hasText: '若溪布艺工作室' })
      await row.getByRole('button', { name: '充值' }).click()
      await view.getByPlaceholder('请输入充值金额').fill('100')
      await view.getByLabel('摘要').click()
      await page.getByRole('radio', { name: '返点' }).click()
      await view.getByRole('button', { name: '保存' }).click()
    },
    async after({ view, page }) {
      await expect(page.getByText('充值成功')).toBeVisible()
      await expect(view.getByRole('article').filter({ hasText: '若溪布艺工作室' })).toContainText('11486.00')
    },
  },
  {
    what: 'no mark of new messages once they were read',
    as: 'kehu',
    from: 'Client/my_brisko',
    async act(client) {
      await expect(news(client)).toBeVisible()
      await client.press('消息')
      for (const kind of [/消息通知/, /业务消息/]) {
        await client.view.getByRole('button', { name: kind }).click()
        await client.press('标记全部已读')
        await expect(client.view.locator('.message-new')).toHaveCount(0)
        await goBack(client)
      }
      await goBack(client)
    },
    after: (client) => expect(news(client)).toBeHidden(),
  },
  {
    what: 'a goods list without the sheet in which goods were just ordered',
    as: 'kehu',
    from: 'Client/ProductList_mobile',
    async act(client) {
      const { view, page } = client
      await view.getByRole('article').first().getByRole('button', { name: '加入购物车' }).click()
      await client.press('立即购买')
      await client.press('提交订单')
      await page.getByRole('button', { name: '继续提交' }).click()
      await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
      await expect(page).toHaveURL(/submit_order/)
      await goBack(client)
    },
    async after({ view }) {
      await expect(view.getByRole('article').first()).toBeVisible()
      await expect(view.getByRole('dialog')).toHaveCount(0)
    },
  },
]

for (const { what, as, from, act, after } of cases) {
  test(`the way back shows ${what}`, async ({ client }) => {
    await client.signIn(as)
    await client.openBrowser(from)
    await act(client)
    await expectKept(client, from)
    await after(client)
  })
}

test('a customer who was saved can be changed again', async ({ client, page }) => {
  await client.signIn('yuangong')
  await client.openBrowser('Manage/custorInfor', { cid: 'C2200' })
  const name = client.view.getByLabel('客户姓名')
  await name.fill('王小国')
  await client.press('保存')
  await expect(page).toHaveURL(/customer\.html/)
  await goBack(client)
  await expectKept(client, 'Manage/custorInfor')
  await name.fill('王大国')
  await client.press('保存')
  await expect(page).toHaveURL(/customer\.html/)
})

test('a page is there as it was left, also when goods were removed from the cart meanwhile', async ({
  client,
}) => {
  const { view, page } = client
  await client.signIn('kehu')
  await client.openBrowser('Client/ProductList_mobile')
  const row = view.getByRole('article').filter({ hasText: '亚麻提花靠垫' })
  await row.getByRole('button', { name: '加入购物车' }).click()
  const sheet = view.getByRole('dialog')
  const quantity = sheet.getByRole('textbox', { name: '数量' })
  await quantity.fill('4')
  await sheet.getByRole('button', { name: /^[\d+ ]*购物车$/ }).click()
  await view.getByRole('listitem').first().getByRole('button', { name: '删除' }).click()
  await client.press('删除', page.getByRole('dialog'))
  await client.rest()
  await goBack(client)
  await expectKept(client, 'Client/ProductList_mobile')
  await expect(quantity).toHaveValue('4')
})

test.describe('in WeChat', () => {
  test.use({ userAgent: 'Chrome/126.0 Mobile MicroMessenger/8.0' })

  test('who comes back from a payment learns that its outcome is unclear', async ({ client, page }) => {
    await client.signIn('huiyuan')
    await client.openBrowser('Client/RechargeDeposit')
    await client.view.getByLabel('充值金额').fill('200')
    await client.view.getByText('微信充值').click()
    await page.getByRole('button', { name: '取消' }).click()
    await expectKept(client, 'Client/RechargeDeposit')
    await expect(client.view.getByText(/^上次支付的￥200\.00是否成功还不清楚/)).toBeVisible()
  })
})
