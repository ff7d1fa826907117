import { expect, test, type Client } from './client.ts'

/** On the way back no document loads: the browser has kept the page. */
const goBack = ({ page }: Client) => page.goBack({ waitUntil: 'commit' })

/** Leaves something on the page's window, which only a kept page still has on the way back. */
const mark = ({ page }: Client) => page.evaluate(() => void Object.assign(window, { isMarked: true }))
const isMarked = ({ page }: Client) => page.evaluate(() => 'isMarked' in window)

const news = ({ view }: Client) =>
  view.getByRole('button', { name: '消息', exact: true }).getByLabel('有新消息')

/** What was done on the next page, and what the page before then has to show. */
const cases: {
  what: string
  as: string
  from: string
  act: (client: Client) => Promise<void>
  after: (client: Client) => Promise<void>
}[] = [
  {
    what: 'a top-up: the new balance, and that it is booked',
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
    what: 'messages that were read: no mark of new ones',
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
    what: 'an order: a goods list without the sheet in which it was bought',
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
  test(`a page that was left shows on the way back what has happened since. ${what}`, async ({
    client,
    page,
  }) => {
    await client.signIn(as)
    await client.openBrowser(from)
    await mark(client)
    await act(client)
    await expect(page).toHaveURL(new RegExp(from))
    console.log('marked', await isMarked(client))
    await page.screenshot({ path: `/tmp/${from.replace('/', '_')}.png` })
    await after(client)
  })
}
