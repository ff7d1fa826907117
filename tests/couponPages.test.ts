import { GetProductCouponList, LeadCoupon } from '../src/platform/coupons.ts'
import { expect, test, type Client } from './client.ts'

const coupon = ({ view }: Client, name: string) => view.getByRole('article').filter({ hasText: name })

test('a coupon that is claimed is among the own ones, also when its answer got lost', async ({
  client,
  platform,
}) => {
  await client.signIn('huiyuan')
  await client.openApp('Client/couponList')
  await expect(client.view.getByRole('article')).toHaveText([/冬季焕新券/])
  await client.view.getByRole('button', { name: '领券' }).click()

  platform.loseAnswer(LeadCoupon)
  await coupon(client, '老客立减券').getByRole('button', { name: '领取' }).click()
  await expect(coupon(client, '老客立减券')).toContainText('已领取')
  const owner = platform.state.customers.get('C2003')!
  expect(owner.coupons.map(({ offer }) => offer)).toEqual(['7501', '7502'])

  await client.view.getByRole('button', { name: '我的券包' }).click()
  await expect(client.view.getByRole('article')).toHaveText([/冬季焕新券/, /老客立减券/])
})

test('coupons stand apart by what became of them', async ({ client, platform }) => {
  const owner = platform.state.customers.get('C2001')!
  owner.coupons.find(({ offer }) => offer === '7502')!.usedBy = '9001001'
  await client.signIn('kehu')
  await client.openApp('Client/couponList')
  const shown = client.view.getByRole('tabpanel').getByRole('article')
  await expect(shown).toHaveText([/冬季焕新券/, /窗帘专享券/, /满额大礼券/])
  await client.view.getByRole('tab', { name: '已使用' }).click()
  await expect(shown).toHaveText([/老客立减券.*已使用/])
  await client.view.getByRole('tab', { name: '已过期' }).click()
  await expect(shown).toHaveText([/秋季回馈券.*已过期/])

  // Who has spent a coupon isn't offered it again.
  await client.openApp('Client/couponCenterList')
  await expect(coupon(client, '床品尝新券')).toBeVisible()
  await expect(coupon(client, '老客立减券')).toHaveCount(0)
})

test('the coupon centre is asked again after a failure', async ({ client, platform }) => {
  platform.fail(GetProductCouponList)
  await client.signIn('kehu')
  await client.openApp('Client/couponCenterList')
  await client.view.getByRole('button', { name: '重试' }).click()
  await expect(coupon(client, '床品尝新券').getByRole('button', { name: '领取' })).toBeVisible()
})

test('a coupon for some goods leads to them', async ({ client }) => {
  await client.signIn('kehu')
  await client.openApp('Client/couponList')
  await coupon(client, '窗帘专享券').getByRole('button', { name: '限部分商品' }).click()
  await expect(client.view.getByRole('article')).toHaveCount(3)
  await client.view.getByRole('button', { name: '清除分类' }).click()
  await expect(client.view.getByRole('article').nth(3)).toBeVisible()
})

test('a visitor of the mall who claims a coupon logs in, and is back at the coupons then', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('guest-1001')
  await client.openBrowser('Shop/couponCenterList')
  await expect(page).toHaveTitle('领劵中心')
  const claim = () => coupon(client, '老客立减券').getByRole('button', { name: '领取' }).click()
  await claim()
  await page.getByRole('button', { name: '确认' }).click()
  await client.logIn('huiyuan')
  await expect(page).toHaveURL(/\/Shop\/couponCenterList/)
  await claim()
  await expect(coupon(client, '老客立减券')).toContainText('已领取')
  expect(platform.sent(LeadCoupon)).toHaveLength(1)

  // The goods of one lie over the coupons, not among the categories.
  await client.view.getByRole('button', { name: '限部分商品' }).first().click()
  await expect(page).toHaveURL(/\/Shop\/ProductList_mobile/)
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(page).toHaveURL(/\/Shop\/couponCenterList/)
  await client.view.getByRole('button', { name: '我的券包' }).click()
  await expect(page).toHaveURL(/\/Shop\/couponList/)
})
