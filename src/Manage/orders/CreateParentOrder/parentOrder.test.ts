/*
 * Checks which order lines go on to the supplier, and how priced lines find their way back to
 * them.
 */
import { expect, test } from 'vitest'
import type { CartLine } from '@/platform/cart.ts'
import type { StaffOrderLine } from '@/platform/staffOrder.ts'
import { linesForOthers, passedOn, pricedBy } from './parentOrder.ts'

test('gifts and lines without an id are not passed on', () => {
  const line = { IdStr: '1', ProductIdStr: 'P1', OrderCount: 2, UnitName: '套', UnitId: 'U', Conversion: 1 }
  // Of three lines only the first remains: the second is a gift, and the id '0' counts as none.
  const lines = [line, { ...line, IsGift: true }, { ...line, IdStr: '0' }] as StaffOrderLine[]
  expect(linesForOthers(passedOn(lines))).toEqual([
    { ProductId: 'P1', UnitCount: '2', UnitName: '套', Remark: '', UnitId: 'U', Conversion: '1' },
  ])
})

test('lines of one product are told apart', () => {
  const line = (IdStr: string, UnitId: string, CustomSpecs = '') =>
    ({ IdStr, ProductIdStr: 'P1', UnitId, CustomSpecs }) as StaffOrderLine
  const priced = (UnitIdStr: string, more: Partial<CartLine> = {}) =>
    ({ ProductIdStr: 'P1', UnitIdStr, ...more }) as CartLine
  // 'piece' and 'again' agree in product, unit and material, so only their order separates them:
  // the first plain U1 in the reply takes 'piece', the next one 'again'.
  const lines = [line('piece', 'U1'), line('box', 'U2'), line('linen', 'U1', '7'), line('again', 'U1')]
  const reply = [
    priced('U2'),
    priced('U1', { IsGift: true }),
    priced('U1'),
    priced('U1', { CustomSpecs: '7' }),
    priced('U1'),
  ]
  // The gift gets no line and uses none up, otherwise it would take 'piece' from the line after
  // it.
  const found = pricedBy(reply, lines)
  expect(reply.map((one) => found.get(one)?.IdStr)).toEqual(['box', undefined, 'piece', 'linen', 'again'])
})
