import { expect, test } from './client.ts'

test('broken settings leave a usable client', async ({ client, page }) => {
  await page.route('**/settings.js', (route) => route.fulfill({ body: 'window.settings = {' }))
  await client.openApp()
  await expect(client.view.getByRole('button', { name: '登录' })).toBeVisible()
})

test('a client whose scripts do not load says so and tries again', async ({ client, page }) => {
  await page.route('**/assets/host-*.js', (route) => route.abort())
  await client.openApp()
  await expect(page.getByRole('alert')).toContainText('页面没有打开')
  await page.unroute('**/assets/host-*.js')
  await page.getByRole('button', { name: '重新加载' }).click()
  await expect(client.view.getByRole('button', { name: '登录' })).toBeVisible()
})

test('a page without any script is not blank', async ({ client, page }) => {
  await page.route('**/assets/*.js', (route) => route.abort())
  await client.openBrowser('Client/index')
  await expect(page.getByText('页面没有打开')).toBeHidden()
  await page.evaluate(() => document.getAnimations().forEach((animation) => animation.finish()))
  await expect(page.getByText('页面没有打开')).toBeVisible()
})
