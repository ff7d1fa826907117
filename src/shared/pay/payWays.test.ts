import { expect, test } from 'vitest'
import { offeredWays } from './payWays.ts'

const all = {
  isAppAlPay: true,
  isAppWxPay: true,
  isWebWxPay: true,
  isWebAlPay: true,
  isOffPayment: true,
  isBalancePayment: true,
  isWxBusinessPay: true,
  isPartPay: false,
}

test.each([
  ['app', {}, ['deposit', 'transfer', 'alipay', 'wechat', 'business']],
  ['wechat', {}, ['deposit', 'transfer', 'wechat', 'business']],
  ['browser', {}, ['deposit', 'transfer', 'alipay', 'business']],
  ['app', { isAppAlPay: false, isAppWxPay: false, isOffPayment: false }, ['deposit', 'business']],
  ['wechat', { isWebWxPay: false, isBalancePayment: false, isWxBusinessPay: false }, ['transfer']],
] as const)('in %s with %o', (where, offers, ways) => {
  expect(offeredWays({ ...all, ...offers }, where)).toEqual(ways)
})
