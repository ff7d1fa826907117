import { AddCustomerSuggestion } from '../src/platform/customer.ts'
import { GetCommPanyInfo } from '../src/platform/company.ts'
import { InsertCart } from '../src/platform/cart.ts'
import { UpdateCustomerJson } from '../src/platform/profile.ts'
import { uploadFile } from '../src/platform/uploads.ts'
import { expect, test } from './client.ts'

test.describe('a visitor of the open mall', () => {
  test.beforeEach(({ client }) => client.signIn('guest-1001'))

  test('reads who sells and how to follow them, and logs in for the rest', async ({
    client,
    page,
    platform,
  }) => {
    const { view } = client
    const mine = () => client.openBrowser('Shop/join_mywork')
    platform.fail(GetCommPanyInfo)
    await mine()
    // The hotline's number failed to load: a tap loads it again.
    await view.getByRole('button', { name: '服务热线' }).click()
    await expect(view.getByRole('button', { name: '服务热线 0571-55501001' })).toBeVisible()
    await view.getByRole('button', { name: '关注商城' }).click()
    await view.getByRole('button', { name: '放大公众号二维码' }).click()
    const large = page.locator('.van-image-preview img').first()
    await expect(large).toHaveAttribute('src', /weixin-1001/)
    await large.tap()
    await expect(large).toBeHidden()

    for (const [entry, shown] of [
      ['供货商信息', '公司名称'],
      ['关于', '由安禾家居制造提供商品服务'],
    ] as const) {
      await mine()
      await view.getByRole('button', { name: entry }).click()
      await expect(view.getByText(shown)).toBeVisible()
    }

    await mine()
    await view.getByRole('button', { name: '我的收货地址' }).click()
    await page.getByRole('button', { name: '取消' }).click()
    await expect(page).toHaveURL(/\/Shop\/join_mywork\.html/)
    await view.getByRole('button', { name: '我的收货地址' }).click()
    await page.getByRole('button', { name: '确认' }).click()
    await client.logIn()
    await expect(page).toHaveURL(/\/Shop\/rec_address\.html/)
    await view.getByRole('button', { name: '返回' }).click()
    await expect(view.getByRole('heading', { name: 'kehu' })).toBeVisible()
  })

  test('logs in from the top of the page, and is back there with an account', async ({ client, page }) => {
    await client.openApp('Shop/join_mywork')
    await client.view.getByRole('button', { name: '点击登录/注册，使用全部功能' }).click()
    await client.logIn()
    await expect(client.view.getByRole('heading', { name: 'kehu' })).toBeVisible()
    await expect(page.getByText('点击登录/注册')).toHaveCount(0)
  })
})

test('who changes their data in the mall finds them on the ordering side, and stays in the mall on leaving', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  await client.signIn('kehu')
  await client.openBrowser('Shop/join_mywork')
  await expect(view.getByRole('button', { name: '消息通知 有新消息' })).toBeVisible()
  await view.getByRole('button', { name: '设置' }).click()
  await view.getByRole('button', { name: '姓名 陈晓芸' }).click()
  const field = view.getByPlaceholder('请输入姓名')
  await field.fill(' ')
  await view.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('姓名不能为空')).toBeVisible()
  await field.fill('陈小芸')
  platform.loseAnswer(UpdateCustomerJson)
  await view.getByRole('button', { name: '保存' }).click()
  await expect(view.getByRole('button', { name: '姓名 陈小芸' })).toBeVisible()
  expect(platform.sent(UpdateCustomerJson)).toMatchObject([
    { paramJson: { LinkmanName: '陈小芸', Position: '店长' } },
  ])
  await client.openBrowser('Client/user_account')
  await expect(view.getByRole('button', { name: '昵称 陈小芸' })).toBeVisible()

  await client.openBrowser('Shop/user_account')
  await view.getByRole('button', { name: '退出登录' }).click()
  await page.getByRole('button', { name: '退出', exact: true }).click()
  await expect(page).toHaveURL(/\/Shop\/index\.html/)
  await page.locator('.tab-bar').getByText('我的').click()
  await expect(view.getByText('点击登录/注册，使用全部功能')).toBeVisible()
})

test('another account of the same phone stays in the mall, at its own seller', async ({ client, page }) => {
  const { view } = client
  await client.signIn('sanhe')
  await client.openBrowser('Shop/join_mywork')
  await view.getByRole('button', { name: '切换平台' }).click()
  // Accounts of staff aren't offered here, since staff don't order.
  const rows = page.locator('.account-name')
  await expect(rows).toHaveCount(1)
  await rows.click()
  await page.getByPlaceholder('请输入密码').fill('123456')
  await page.getByRole('button', { name: '登录', exact: true }).click()
  await expect(page).toHaveURL(/\/Shop\/index\.html/)
  expect(JSON.parse((await client.stored('accountInfo'))!)).toMatchObject({ Account: 'sanhe-lc' })
})

test("a shop's remark tells its seller something, and changes nothing else", async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  await client.signIn('kehu')
  await client.openApp('Shop/company_info')
  await expect(view.getByRole('button', { name: '备注 送货前请先打电话' })).toBeVisible()
  await expect(view.getByText('资料认证')).toHaveCount(0)
  await view.getByRole('button', { name: '备注 送货前请先打电话' }).click()
  await page.getByPlaceholder('请输入备注').fill('周一店休')
  platform.answer(UpdateCustomerJson, 'False')
  await page.getByRole('button', { name: '保 存' }).click()
  await expect(page.getByText('保存失败')).toBeVisible()
  await page.reload()
  await view.getByRole('button', { name: '备注 送货前请先打电话' }).click()
  await expect(page.getByPlaceholder('请输入备注')).toHaveValue('周一店休')
  await page.getByRole('button', { name: '保 存' }).click()
  await expect(view.getByRole('button', { name: '备注 周一店休' })).toBeVisible()
  await client.openApp('Client/company_info')
  for (const text of ['周一店休', '富春路298号晓芸家居生活馆', '0571-55502001'])
    await expect(view.getByText(text)).toBeVisible()
})

test('feedback names its kind, and waits with its text while a file is chosen', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  await client.signIn('kehu', { uploadCount: '3' })
  await client.openBrowser('Shop/user_feedback')
  const files = view.getByRole('button', { name: /^附件/ })
  await expect(files).not.toContainText('3')
  await view.getByPlaceholder('请描述一下您的问题').fill('下单时数量会跳回1')
  await view.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('请选择您要反馈的问题类型').last()).toBeVisible()
  await view.getByRole('button', { name: '系统bug' }).click()

  await files.click()
  await expect(page).toHaveURL(/\/Shop\/order_accessory\.html/)
  const choosing = page.waitForEvent('filechooser')
  await view.getByRole('button', { name: '附件', exact: true }).click()
  await (await choosing).setFiles({ name: 'log.txt', mimeType: 'text/plain', buffer: Buffer.from('1 2 1') })
  await view.getByRole('button', { name: '保存', exact: true }).click()

  await expect(page).toHaveURL(/\/Shop\/user_feedback\.html/)
  await expect(files).toContainText('1')
  await view.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('提交成功')).toBeVisible()
  const [feedback] = platform.sent(AddCustomerSuggestion)
  expect(feedback?.Content).toBe('系统bug：下单时数量会跳回1')
  expect(platform.sent(uploadFile)).toMatchObject([{ category: '117', bussessId: feedback?.AttachmentId }])
})

test('the second home leads to promotions and own orders, and fills the cart', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  await client.signIn('kehu')
  await client.openBrowser('Shop/index2')
  await expect(page.locator('.tab-bar button')).toHaveText(['首页', '商品', /购物车/, '我的'])
  await expect(view.locator('.banner img').first()).toBeVisible()
  await view
    .getByRole('article')
    .first()
    .getByRole('button', { name: /规格|购物车/ })
    .click()
  const sheet = page.getByRole('dialog', { name: '选择规格' })
  await expect(sheet.getByRole('button', { name: '立即购买' })).toHaveCount(0)
  await sheet.getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('已加入购物车').first()).toBeVisible()
  expect(platform.sent(InsertCart)).toMatchObject([{ customerId: 'C2001', count: '1' }])

  await client.openBrowser('Shop/index2')
  await view.getByRole('button', { name: '2 待收货' }).click()
  await expect(page).toHaveURL(/\/Shop\/my_order\.html/)
  await expect(view.getByRole('tab', { name: '待收货', selected: true })).toBeVisible()
})
