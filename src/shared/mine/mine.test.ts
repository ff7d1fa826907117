/*
 * Checks which functions the switches bring or remove, and that avatar addresses appear only for
 * uploaded pictures. Both parts call pure functions with literal data, so nothing of the platform
 * is needed.
 */
import { expect, it } from 'vitest'
import { functionEntries, type MineSwitches } from './menu.ts'
import { avatarUrl, smallAvatarUrl } from './profile.ts'

it('shows the functions of the edition', () => {
  const off: MineSwitches = {
    IsDeliver: false,
    IsPresellOrder: false,
    IsShowReconciliation: false,
    hasKefu: false,
    canJoinAsMerchant: false,
    isDistributor: false,
  }
  // Starts from all switches off, so that each case names just the ones it turns on.
  const texts = (on: Partial<MineSwitches>) => functionEntries({ ...off, ...on }).map(({ text }) => text)
  expect(texts({})).toContain('优惠券')
  for (const text of ['店铺关注', '对账单', '在线客服', '预售单', '商家加盟', '分销'])
    expect(texts({})).not.toContain(text)
  expect(texts({ IsDeliver: true })).toContain('店铺关注')
  expect(texts({ IsDeliver: true })).not.toContain('优惠券')
  expect(texts({ IsShowReconciliation: true, IsPresellOrder: true })).toEqual(
    expect.arrayContaining(['对账单', '预售单']),
  )
})

it('shows a head only where a picture was uploaded', () => {
  // A default picture has an address in HeadImgUrl too, so only an empty HeadImg tells that
  // nothing was uploaded.
  const none = { Id: 'C1', HeadImg: '', HeadImgUrl: 'https://web.example/default.png' }
  const own = { Id: 'C1', HeadImg: 'a.png', HeadImgUrl: 'https://web.example/a.png' }
  const folder = { headimgUrl: '/HeadImg' }
  expect([avatarUrl(none), smallAvatarUrl(none, folder)]).toEqual(['', ''])
  expect([avatarUrl(own), smallAvatarUrl(own, folder)]).toEqual([own.HeadImgUrl, '/HeadImg/C1/Sa.png'])
})
