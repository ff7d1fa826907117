import type { Locator } from '@playwright/test'
import { paidOrder, unpaidOrder } from '../demo/samples.ts'
import * as Service from '../src/platform/QorvwebCustomrOrderService.ts'
import type { StaffOrderQuery } from '../src/platform/staffOrder.ts'
import { expect, test, type Client } from './client.ts'

const cards = (client: Client) => client.view.getByRole('tabpanel').locator('.order-card')
const card = (client: Client, id: string) => cards(client).filter({ hasText: id.slice(-6) })
const field = (place: Locator, title: string) =>
  place.locator('section').filter({ hasText: title }).getByRole('textbox')
const press = (place: Locator, name: string) => place.getByRole('button', { name, exact: true }).click()

test.describe('the orders of a seller', () => {
  test('are narrowed from the panel, and a salesman begins with the own customers', async ({
    client,
    platform,
  }) => {
    await client.signIn('yuangong')
    await client.openApp('Manage/orderList')
    await expect(cards(client).first()).toBeVisible()
    await press(client.view, '筛选')
    const panel = client.view.getByRole('dialog', { name: '筛选' })
    await expect(field(panel, '所属业务员')).toHaveValue('许佳')
    await field(panel, '订单号').fill(unpaidOrder.slice(-6))
    await press(panel, '待付款')
    await press(panel, '确定')
    await expect(cards(client)).toHaveCount(1)
    await client.view.getByRole('tab', { name: '待出库' }).click()
    await expect(client.view.getByText('暂无相关订单')).toBeVisible()
    const asked = platform
      .sent(Service.GetSuOrderListByJson)
      .map(({ paramJson }) => paramJson as StaffOrderQuery)
      .map(({ state, staffId, Payment, orderno }) => [state, staffId, Payment, orderno])
    expect(asked).toEqual([
      [0, '', '', ''],
      [0, '3003', '待付款', unpaidOrder.slice(-6)],
      [3, '3003', '待付款', unpaidOrder.slice(-6)],
    ])
  })

  test('open only for who may see them', async ({ client, platform, page }) => {
    platform.state.restrictions.set('3001', ['IsOrder_view'])
    await client.signIn('changjia')
    await client.openApp('Manage/orderList')
    await card(client, paidOrder).click()
    await expect(page.getByText('没有该操作权限')).toBeVisible()
  })
})
