import { expect, test } from './client.ts'

test('the warehouse finds its scanners on its own page', async ({ client, page }) => {
  await client.signIn('cangku', { permissionCamera: 'set' })
  await client.openApp('Manage/indexApp')
  await page.locator('.tab-bar').getByText('我的').click()
  await client.view.getByRole('button', { name: '扫码出库' }).click()
  await expect(client.view.getByRole('heading', { name: '包裹扫码' })).toBeVisible()
  await client.view.getByRole('button', { name: '返回' }).click()
  await client.view.getByRole('button', { name: '包裹查询' }).click()
  await expect(client.view.locator('.parcel').first()).toBeVisible()
})

test('what an account may not use is not there', async ({ client, page, platform }) => {
  platform.state.restrictions.set('3001', ['IsCrmReport', 'AccountList'])
  await client.signIn('changjia')
  await client.openApp('Manage/myWorkplace')
  await expect(client.view.getByRole('button', { name: '任务列表' })).toBeVisible()
  await expect(client.view.getByRole('button', { name: '收款确认' })).toBeVisible()
  for (const name of ['CRM看板', '收款账号', '切换到订货端']) {
    await expect(page.getByText(name)).toHaveCount(0)
  }
})
