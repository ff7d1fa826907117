/*
 * Checks the wording and target page for a hidden block, a current member, an expired one and a
 * non-member.
 */
import { expect, it } from 'vitest'
import { memberWords } from './member.ts'

/**
 * A current member; the cases below override at most one field.
 */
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
    // Compares only the fields listed, so a member's `title` goes unchecked.
    expect(memberWords(info)).toMatchObject(expected)
  }
})
