import { kehu, partPaidOrder } from '../demo/samples.ts'
import { expect, test } from './client.ts'

test('a transfer that was announced is cancelled, and leaves the list of what waits', async ({
  client,
  page,
  platform,
}) => {
  const waiting = platform.state.payments.filter(({ state, customer }) => state === 1 && customer === 'C2001')
  await client.signIn('changjia')
  await client.openApp('Manage/forProceedsList', { attName: '1005' })
  const { view } = client
  const row = view.getByRole('article').filter({ hasText: waiting[0]!.no })
  await row.getByRole('button', { name: '取消' }).click()
  const sheet = view.getByRole('dialog', { name: '提示' })
  await sheet.getByRole('textbox').fill('没有到账')
  await sheet.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('取消成功')).toBeVisible()
  await expect(row).toBeHidden()
  expect(waiting[0]).toMatchObject({ state: 3, remark: '没有到账' })
})

test('who cancels a payment that a colleague has confirmed reads how it stands', async ({
  client,
  page,
  platform,
}) => {
  const payment = platform.state.payments.find(({ state, customer }) => state === 1 && customer === 'C2001')!
  await client.signIn('changjia')
  await client.openApp('Manage/forProceedsList')
  const row = client.view.getByRole('article').filter({ hasText: payment.no })
  await row.getByRole('button', { name: '取消' }).click()
  payment.state = 2
  const sheet = client.view.getByRole('dialog', { name: '提示' })
  await sheet.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('当前状态：已收款')).toBeVisible()
  await expect(sheet).toBeHidden()
  await expect(row.getByRole('button', { name: '作废' })).toBeVisible()
})

test('who voids a payment is asked about its money as the order stands by then', async ({
  client,
  page,
  platform,
}) => {
  const payment = platform.state.payments.find(({ order, money }) => order === partPaidOrder && money > 0)!
  const before = platform.customer(kehu).deposits[0]!.balance
  await client.signIn('changjia')
  await client.openApp('Manage/forProceedsList')
  const row = client.view.getByRole('article').filter({ hasText: payment.no })
  await row.getByRole('button', { name: '作废' }).click()
  // A colleague cancels the order, and leaves its money there.
  platform.order(partPaidOrder).state = 7
  await client.press('确定', client.view.getByRole('dialog', { name: '提示' }))
  await expect(page.getByText('作废后是否把金额退到预存款余额?')).toBeVisible()
  await client.press('退到预存款', page.getByRole('dialog').last())
  await expect(page.getByText('作废成功')).toBeVisible()
  expect(platform.customer(kehu).deposits[0]!.balance - before).toBeCloseTo(payment.money)
})

test('the deposits of customers are found, and one is seen by its categories', async ({ client }) => {
  await client.signIn('changjia')
  await client.openApp('Manage/forcustomerDepositList')
  await client.view.getByText('若溪布艺工作室').click()
  await expect(client.view.getByText('返点专户')).toBeVisible()
})

test('a voucher that is added to a payment is counted there', async ({ client, page, platform }) => {
  const { view } = client
  await client.signIn('changjia')
  await client.openApp('Manage/forProceedsInfo', { ProcessId: platform.state.payments[0]!.id })
  const files = view.locator('.van-cell').filter({ hasText: '附件' })
  await files.click()
  const choosing = page.waitForEvent('filechooser')
  await view.getByRole('button', { name: '图片', exact: true }).click()
  await (await choosing).setFiles({ name: 'a.png', mimeType: 'image/png', buffer: Buffer.from('a') })
  await view.getByRole('button', { name: '保存', exact: true }).click()
  await expect(view.getByRole('heading', { name: '收款详情' })).toBeVisible()
  await expect(files).toContainText('1')
})
