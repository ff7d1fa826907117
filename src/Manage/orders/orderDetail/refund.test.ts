/*
 * Checks the question that staff are asked about overpaid money, or that none is asked. Each row
 * overrides parts of one reply with a balance of 35.00.
 */
import { expect, test } from 'vitest'
import { refundQuestion, type RefundReply } from './refund.ts'

/**
 * The two texts use different yen signs, ¥ here and ￥ in `plain`, and `toBe` compares them
 * exactly.
 */
const open = '系统检测到有2笔付款记录未确认收款，是否自动确认收款并且将余额¥35.00转存到预存款类目?'
const plain = '是否将余额￥35.00转存到预存款账号?'

test.each<[string, Partial<RefundReply>, { categories?: boolean; approved?: boolean }, string | undefined]>([
  ['open payments', { Result: true, ReturnObj2: true }, {}, open],
  ['open payments, moving switched off', { Result: true, ReturnObj2: false }, {}, undefined],
  ['the same after an approved change', { Result: true, ReturnObj2: false }, { approved: true }, open],
  ['a balance', { ReturnObj2: true }, {}, plain],
  ['no balance', { ReturnObj2: true, ReturnObj: '0.00' }, {}, undefined],
  [
    'categories',
    { ReturnObj2: true, ReturnObj3: ['通用：￥35'] },
    { categories: true },
    `${plain}\n通用：￥35`,
  ],
  ['no categories', { ReturnObj2: true, ReturnObj3: undefined }, { categories: true }, plain],
  ['categories that are off', { ReturnObj2: true, ReturnObj3: ['通用：￥35'] }, {}, plain],
])('%s', (_, reply, { categories = false, approved }, question) => {
  // The row is spread last, so its fields win: a `ReturnObj` of 0.00 replaces the balance, and no
  // question is expected.
  const whole = { Result: false, Message: '', State: 2, ReturnObj: '35.00', ...reply }
  expect(refundQuestion(whole, categories, approved)).toBe(question)
})
