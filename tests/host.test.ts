import { expect, test } from './client.ts'

test('opens, goes back by the browser and comes back after a reload', async ({ client, page }) => {
  await client.signIn('kehu')
  await client.openApp()
  await expect(client.view.getByRole('heading', { name: '登录' })).toBeVisible()
  await client.view.getByRole('button', { name: 'home' }).click()
  await expect(client.view.getByText('陈晓芸')).toBeVisible()
  await page.reload()
  await expect(client.view.getByText('陈晓芸')).toBeVisible()
  await page.goBack()
  await expect(client.view.getByRole('heading', { name: '登录' })).toBeVisible()
  await client.view.getByRole('button', { name: 'none' }).click()
  await expect(page.getByText('即将开放')).toBeVisible()
  await page.screenshot({ path: '/tmp/a.png' })
})
