/*
 * Checks which page a link's query leads to and which stored link values are left after a login.
 * The login cases share one storage, so each writes the link first, then switches account, then
 * reads.
 */
import { expect, test } from 'vitest'
import { LaunchReader } from '@/phone/launch.ts'
import { emptyLeftovers } from '@/kit/login/leftovers.ts'
import { storage } from '@/kit/session/storage.ts'
import { keepSharedLink, readSharedLink, sharedPage } from './sharedLink.ts'

const link = (query: string) => readSharedLink(new LaunchReader(query))

// A pid of "null" is read as empty, so categoryId=3 alone leads to the product list there.
test.each([
  ['mid=1', undefined],
  ['mid=1&flagType=2&disMemberId=9', undefined],
  ['mid=1&flagType=1&disMemberId=9', 'Shop/join_DisIntroduction?disMemberId=9'],
  ['mid=1&pid=7&salesType=1', 'Shop/ProductInfo_mobile?Pid=7'],
  ['mid=1&pid=7,8', 'Shop/ProductList_mobile_shop'],
  ['mid=1&pid=null&categoryId=3', 'Shop/ProductList_mobile_shop'],
  ['mid=1&activityId=5', 'Shop/proActivityinfo?acId=5'],
])('%s opens %s', (query, page) => {
  expect(sharedPage(link(query))).toBe(page)
})

test.each([
  ['the same seller', { ManufacturersId: '1', ParentId: '2' }, '7', '3'],
  ['another dealer', { ManufacturersId: '1', ParentId: '4' }, '', ''],
  ['nobody: a logout', undefined, '', ''],
])('a login at %s', (_case, next, pids, staff) => {
  // The link names manufacturer 1 and parent 2; a next account with parent 4 loses product 7 and
  // staff 3.
  keepSharedLink(link('mid=1&cid=2&pid=7&staffId=3'))
  emptyLeftovers(next)
  expect([storage.get('TRpids'), storage.get('TRstaffid')]).toEqual([pids, staff])
})
