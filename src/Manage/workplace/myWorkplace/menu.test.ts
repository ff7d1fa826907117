/*
 * Checks which blocks and entries of the menu appear for different accounts. Each row changes a
 * few fields of one basic manufacturer and names texts that must and must not be there.
 */
import { expect, it } from 'vitest'
import type { ControlId } from '@/platform/powData.ts'
import { workBlocks, type Workplace } from './menu.ts'

const manufacturer: Workplace = {
  LogingType: 1,
  IsDeliver: false,
  inApp: true,
  isZimo: false,
  hasErp: false,
  IsPromotionTools: true,
  isShowVisitRecords: true,
  IsShowShopPromotion: false,
  // Every right is granted and nothing is taken away, so what a row finds missing comes from its
  // own changes.
  may: () => true,
  isTaken: () => false,
}
/**
 * Titles are listed among the entries' texts, so a row can also check that a whole block is gone.
 */
const textsOf = (more: Partial<Workplace>) =>
  workBlocks({ ...manufacturer, ...more }).flatMap(({ title, entries }) => [
    ...(title ? [title] : []),
    ...entries.map(({ text }) => text),
  ])

it.each<[string, Partial<Workplace>, string[], string[]]>([
  ['the multi-shop edition', { IsDeliver: true }, ['包裹功能', '扫码出库'], ['推广工具', '分享素材']],
  ['the same in a browser', { IsDeliver: true, inApp: false }, [], ['包裹功能', '分享素材', '扫码查单']],
  ['one firm', { isZimo: true }, ['CRM管理', '我的日程'], ['包裹功能']],
  [
    'the firm without visits',
    { isZimo: true, isShowVisitRecords: false },
    ['CRM看板'],
    ['客户拜访', '计划拜访'],
  ],
  ['staff', { LogingType: 3 }, ['商家信息'], []],
  ['a manufacturer', { hasErp: true }, ['ERP客户销量', '推广工具'], ['商家信息', 'CRM管理']],
  [
    'an account that sees no money',
    { isTaken: (id: ControlId) => id === 'AccountList' },
    ['收款确认'],
    ['收款账号'],
  ],
  ['a browser', { hasErp: true, inApp: false }, [], ['ERP客户销量']],
  [
    'somebody without rights',
    { isZimo: true, IsDeliver: false, may: (id: ControlId) => id === 'IsTaskList' },
    ['任务列表'],
    ['CRM看板', '推广工具', '扫码查单'],
  ],
])('%s', (_, more, present, absent) => {
  const texts = textsOf(more)
  // Order and further texts don't matter here, and an empty list passes; such rows rest on the
  // check below.
  expect(texts).toEqual(expect.arrayContaining(present))
  expect(texts.filter((text) => absent.includes(text))).toEqual([])
})
