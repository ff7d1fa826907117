import { expect, it } from 'vitest'
import { memberWords } from './member.ts'
import { functionEntries, type MineSwitches } from './menu.ts'
import { headPicture, smallHeadPicture } from './profile.ts'

const member = {
  IsShow: true,
  IsMember: true,
  MemberState: 0,
  CardName: '金卡会员',
  SaveAmount: 12.5,
  CardEndDate: '2027-01-31',
}

it('leads members to their card, and everyone else to the offer', () => {
  expect(memberWords({ ...member, IsShow: false })).toBeUndefined()
  for (const [info, expected] of [
    [member, { line: '会员至2027-01-31到期', button: '会员中心', page: 'memberPurchase' }],
    [
      { ...member, MemberState: 1 },
      { line: '您的会员已过期', button: '立即续费', page: 'myMemberContent' },
    ],
    [
      { ...member, IsMember: false },
      { title: '超值会员SVIP', button: '立即领取', page: 'myMemberContent' },
    ],
  ] as const) {
    expect(memberWords(info)).toMatchObject(expected)
  }
})

it('shows the functions of the edition', () => {
  const off: MineSwitches = {
    IsDeliver: false,
    IsPresellOrder: false,
    IsShowReconciliation: false,
    hasKefu: false,
    canJoinAsMerchant: false,
    isDistributor: false,
  }
  const texts = (on: Partial<MineSwitches>) => functionEntries({ ...off, ...on }).map(({ text }) => text)
  expect(texts({})).toContain('优惠劵')
  for (const text of ['店铺关注', '对账单', '在线客服', '预售单', '商家加盟', '分销'])
    expect(texts({})).not.toContain(text)
  expect(texts({ IsDeliver: true })).toContain('店铺关注')
  expect(texts({ IsDeliver: true })).not.toContain('优惠劵')
  expect(texts({ IsShowReconciliation: true, IsPresellOrder: true })).toEqual(
    expect.arrayContaining(['对账单', '预售单']),
  )
})

it('shows a head only where a picture was uploaded', () => {
  const none = { Id: 'C1', HeadImg: '', HeadImgUrl: 'https://web.example/default.png' }
  const own = { Id: 'C1', HeadImg: 'a.png', HeadImgUrl: 'https://web.example/a.png' }
  const folder = { headimgUrl: '/HeadImg' }
  expect([headPicture(none), smallHeadPicture(none, folder)]).toEqual(['', ''])
  expect([headPicture(own), smallHeadPicture(own, folder)]).toEqual([own.HeadImgUrl, '/HeadImg/C1/Sa.png'])
})
