import { expect, it } from 'vitest'
import { LaunchReader } from '@/phone/launch.ts'
import { settings } from '@/settings.ts'
import type { Session } from '@/kit/session/session.ts'
import { storage } from '@/kit/session/storage.ts'
import { linkSeller } from '@/kit/session/seller.ts'
import { joinedMall } from './joinedMall.ts'

/** The session of a visitor in `owner`'s mall: that of seller 1002, or of one of its dealers. */
const visitor = (owner: string) =>
  ({ ParentmanufacturersId: '1002', manufacturersId: owner }) as Partial<Session> as Session

it.each([
  ['a visitor of the mall', 'Shop', '', '1002', ['1002', '1002', 'sent']],
  ["a visitor of a dealer's mall", 'Shop', '', '3002', ['1002', '3002', 'sent']],
  ['the steps name the seller', 'Shop', 'mid=1002&cid=3002&staffId=named', '3002', ['1002', '3002', 'named']],
  // The stored salesman sent a link to seller 1002: another seller's new customer isn't credited to them.
  ['a link to another seller', 'Shop', 'mid=1003', '1002', ['1003', '1003', '']],
  ['the start page, after a visit', 'Client', '', '1002', ['1001', '1001', '']],
  ['the start page of a mall', 'Client', 'mid=1003&cid=3009', '1002', ['1003', '3009', '']],
])('%s decides whose customer one becomes', (_case, side, query, owner, [mid, cid, staffId]) => {
  Object.assign(settings, { registerMid: '1001' })
  storage.set('TRstaffid', 'sent')
  storage.set('TRshopParam', linkSeller('1002', owner))
  const asking = { side, launch: new LaunchReader(query), session: visitor(owner) }
  expect(joinedMall(asking)).toEqual({ mid, cid, staffId })
})
