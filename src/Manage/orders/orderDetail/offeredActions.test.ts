/*
 * Checks which actions staff are offered for an order, by its state, the seller and their rights.
 * Each row changes a few fields of one base situation and compares the button texts in order.
 */
import { expect, test } from 'vitest'
import type { OrderStateCode } from '@/platform/order.ts'
import { offeredActions } from './offeredActions.ts'

type Situation = Parameters<typeof offeredActions>[1]
const situation: Situation = {
  session: { manufacturersId: '1', ParentmanufacturersId: '1', IsDeliver: false },
  may: () => true,
  canSave: true,
  hasInput: false,
  hidesAgainBuy: false,
}
/**
 * Unequal ids mean the seller isn't the own supplier: reordering goes, and passing the order on
 * comes, unless it is void (state 7).
 */
const dealer = { session: { ...situation.session, manufacturersId: '2' } }

test.each<[OrderStateCode, Partial<Situation>, string, string]>([
  [1, {}, '保存订单 【订单审核】', '再次订购 取消订单'],
  [1, { hasInput: true }, '【保存订单】 订单审核', '再次订购 取消订单'],
  [2, dealer, '保存订单 【财务审核】', '撤销审核 取消订单 生成上游订单'],
  [3, { may: (control) => control !== 'btnverfy' }, '保存订单 【出库】', '再次订购 撤销审核 取消订单'],
  [6, { canSave: false }, '再次订购', '作废订单'],
  [7, { ...dealer, canSave: false }, '', '删除订单'],
])('an order in state %i', (OrderState, differs, foot, more) => {
  const offered = offeredActions({ OrderState, WType: 0 }, { ...situation, ...differs })
  // The brackets mark the main button, which unsaved input moves from the review to saving.
  expect(offered.foot.map(({ text, isMain }) => (isMain ? `【${text}】` : text)).join(' ')).toBe(foot)
  expect(offered.more.map(({ text }) => text).join(' ')).toBe(more)
})
