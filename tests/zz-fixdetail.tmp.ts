/*
 * Counts the AddOrUpdateCart calls sent by a tap on the cart button, for six products at two
 * screen sizes. It only prints the counts; a test fails just when a step fails or time runs out.
 */
import { AddOrUpdateCart } from '../src/platform/QorvwebCartService.ts'
import { test } from './client.ts'
for (const height of [667, 844])
  test('first tap ' + height, async ({ client, platform, page }) => {
    test.setTimeout(200000)
    await page.setViewportSize({ width: height === 667 ? 375 : 390, height })
    await client.signIn('kehu')
    for (const Pid of ['1000101', '1001301', '1006401', '1004601', '1004701', '1008601']) {
      // Leaves the former product's page, so its state can't carry over.
      await page.goto('about:blank')
      await client.openApp('Client/ProductInfo_mobile', { Pid })
      await client.view.locator('.detail-quantity').first().waitFor()
      await page.waitForTimeout(500)
      const log = []
      for (const turn of [1, 2]) {
        const before = platform.sent(AddOrUpdateCart).length
        await client.view.getByRole('button', { name: '加入购物车', exact: true }).click()
        await page.waitForTimeout(900)
        log.push(`tap ${turn} added ${platform.sent(AddOrUpdateCart).length - before}`)
        // Tap again only if nothing was sent: "tap 1 added 0, tap 2 added 1" shows a first tap
        // without effect.
        if (platform.sent(AddOrUpdateCart).length > before) break
      }
      console.log(height, Pid, log.join(', '))
    }
  })
