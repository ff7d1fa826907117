import type { Browser } from '@playwright/test'
import type { SamplePlatform } from '../demo/index.ts'
import { Client, expect } from './client.ts'

/** Staff of the manufacturer review an order, let its goods out of the warehouse and send them. */
export async function sendOrder(
  browser: Browser,
  site: string,
  platform: SamplePlatform,
  orderid: string,
): Promise<void> {
  const desk = await browser.newContext()
  const staff = new Client(await desk.newPage(), site, platform)
  const { page, view } = staff
  await staff.signIn('yuangong')
  await staff.openApp('Manage/orderDetail', { orderid })
  for (const review of ['订单审核', '财务审核']) {
    await staff.press(review)
    await page.locator('.phone-dialog:visible').getByRole('button', { name: '确定' }).click()
  }
  await expect(view.getByRole('heading', { name: '待出库' })).toBeVisible()
  await view
    .locator('.van-cell')
    .filter({ has: page.getByText('出库/发货记录：', { exact: true }) })
    .click()
  await expect(view.getByText('待出库商品清单')).toBeVisible()
  await staff.press('出库')
  await staff.press('确认出库')
  await staff.press('发货')
  await staff.press('保存')
  await expect(page.getByText('发货成功')).toBeVisible()
  await desk.close()
}
