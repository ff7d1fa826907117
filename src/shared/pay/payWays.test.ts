/*
 * Checks which ways of paying are left for given switches and surroundings, and where a hint about
 * Alipay is due.
 */
import { expect, test } from 'vitest'
import { alipayHint } from './payChannels.ts'
import { offeredWays, type PayWay, type Surroundings } from './payWays.ts'

/**
 * Every way is switched on, so a row lists just what it turns off. In 'browser' wechat is still
 * absent although `isWebWxPay` is true, because the place rules it out.
 */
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

// An empty hint needs the anchors in `^$`; without them the pattern would match any text.
test.each([
  [['deposit', 'alipay'], 'app', /^应用内暂不能用支付宝付款，请选择其他方式，或在手机浏览器里登录后付款$/],
  [['alipay'], 'app', /，请在手机浏览器里登录后付款$/],
  [['deposit', 'alipay'], 'browser', /^$/],
  [['deposit'], 'app', /^$/],
] as [PayWay[], Surroundings, RegExp][])('of %s in the %s is said', (offered, where, hint) => {
  expect(alipayHint(offered, where)).toMatch(hint)
})
