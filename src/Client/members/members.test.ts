/*
 * Tests the pure helpers of the member pages: the card and period to begin with, the question
 * before a card is replaced, the lists of privileges, the text for a purchase's validity and the
 * reading of Alipay's answer. The card and centre data at the top are shared, and each case
 * overrides only the fields it is about.
 */
import { expect, it } from 'vitest'
import type { MemberBuyRecord, MemberCard } from '@/platform/MemberCard.ts'
import { privilegesOf } from './card/privileges.ts'
import { playedResult, readAlipayResult } from './memberPayList/alipay.ts'
import { firstChoice, membershipLine, replacementQuestion } from './myMemberContent/choice.ts'
import { validityText } from './purchase/purchaseText.ts'

/**
 * Builds a card from its id and the ids of its periods; the cast allows the other fields to be
 * left out.
 */
const card = (CardIdStr: string, ...rules: string[]) =>
  ({
    CardIdStr,
    CardName: `卡${CardIdStr}`,
    RuleList: rules.map((RuleIdStr) => ({ RuleIdStr })),
  }) as MemberCard
const center = {
  IsMember: true,
  MemberState: 0,
  CardIdStr: '2',
  CardName: '卡2',
  CardEndDate: '2027-01-31',
  CardList: [card('1', '11', '12'), card('2', '21')],
}

// Each row holds a name, changes to the centre, the ids from the link and the expected choice.
// With cid "1" and rid "21", card 1 wins but the period belongs to card 2, so no period is chosen.
// An own card "3" is not in the list and counts as gone, whereas "0" means no card at all.
it.each([
  ['the own card', {}, {}, { cardId: '2', isGone: false }],
  ['a shared card and period', {}, { cid: '1', rid: '12' }, { cardId: '1', ruleId: '12', isGone: false }],
  ['the card of a shared period', {}, { rid: '12' }, { cardId: '1', ruleId: '12', isGone: false }],
  ['no period of another card', {}, { cid: '1', rid: '21' }, { cardId: '1', ruleId: undefined }],
  ['an own card that is gone', { CardIdStr: '3' }, {}, { cardId: '1', isGone: true }],
  ['the first card for everyone else', { CardIdStr: '0' }, {}, { cardId: '1', isGone: false }],
])('the member centre begins with %s', (_, info, launch, expected) => {
  // Compares only the fields that a row names.
  expect(firstChoice({ ...center, ...info }, { cid: '', rid: '', ...launch })).toMatchObject(expected)
})

it('only a valid card is lost to another one', () => {
  const other = card('1')
  expect(replacementQuestion(center, other)).toBe('你已开通卡2，开通新的会员卡2将失效；确定继续开通卡1吗？')
  expect(replacementQuestion(center, card('2'))).toBe('')
  // MemberState 1 is a membership that has run out, so nothing would be lost and no question is
  // asked.
  expect(replacementQuestion({ ...center, MemberState: 1 }, other)).toBe('')
  expect(replacementQuestion({ ...center, IsMember: false }, other)).toBe('')
  expect(membershipLine(center)).toBe('卡2有效至2027-01-31')
  expect(membershipLine({ ...center, MemberState: 1 })).toBe('会员已过期')
})

it('privileges are counted without those that a card lacks', () => {
  const given = {
    Discount: 85,
    IsPointMultiple: true,
    PointMultiple: 3,
    IsPointMultipleForBirthday: true,
    PointMultipleForBirthday: 2,
  }
  const names = (more: object) => privilegesOf({ ...given, ...more }).map(({ name }) => name)
  expect(privilegesOf(given)[0]?.text).toBe('全场商品享受 8.5 折')
  expect(names({})).toEqual(['商品折扣', '下单返积分', '生日特权'])
  expect(names({ IsPointMultiple: false })).toEqual(['商品折扣', '生日特权'])
})

it('a purchase says for how long it holds', () => {
  const bought = { CardName: '金卡', RuleName: '体验', EffectiveValue: 30 } as MemberBuyRecord
  // EffectiveType picks the unit for the same value of 30: 0 is days, 1 months, 2 years.
  const texts = [0, 1, 2].map((EffectiveType) => validityText({ ...bought, EffectiveType }))
  expect(texts).toEqual(['金卡-体验-30天', '金卡-体验-30月', '金卡-体验-30年'])
})

it("Alipay's answer is read on both systems, and one that can't be read is none", () => {
  const trade = { msg: 'Success', trade_no: 'T1', total_amount: '99.90', out_trade_no: 'HY1' }
  // The result is JSON text inside a JSON record, so it has to be parsed twice.
  const result = JSON.stringify({ alipay_trade_app_pay_response: trade })
  expect(readAlipayResult(JSON.stringify({ result }))).toEqual(trade)
  // Two records run together here. Replacing the seam between them with a comma leaves one record
  // with `result` and `isDisplayResult`.
  const android = `{"result":${JSON.stringify(result)}}};extendInfo={{"isDisplayResult":true}`
  expect(readAlipayResult(android)).toEqual(trade)
  expect(readAlipayResult('{"memo":"6001"}')).toBeUndefined()

  const order = new URLSearchParams({ biz_content: '{"out_trade_no":"HY1","total_amount":"99.90"}' })
  // The played answer takes its trade_no from the clock, so only its type can be checked; the
  // amount and order number come from the request.
  expect(readAlipayResult(playedResult(order.toString()))).toMatchObject({
    ...trade,
    trade_no: expect.any(String),
  })
})
