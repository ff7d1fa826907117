/*
 * Checks which choices the address wheels offer for a record's region. The listed regions and the
 * record go through `withRecorded`, and `offered` then walks down the result one level at a time,
 * following the record's own ids.
 */
import { expect, test } from 'vitest'
import type { Region } from '@/kit/session/storage.ts'
import { recordedRegion, withRecorded, withTextIds } from './regionTree.ts'

/**
 * Ids start as numbers and become texts here, since a record's '33' would never equal 33.
 */
const regions = withTextIds([
  {
    id: 11,
    value: '北京市',
    childs: [{ id: 1101, value: '北京市', childs: [{ id: 110101, value: '东城区' }] }],
  },
  {
    id: 33,
    value: '浙江省',
    childs: [{ id: 3301, value: '杭州市', childs: [{ id: 330102, value: '上城区' }] }],
  },
  { id: 44, value: '广东省', childs: [{ id: 4419, value: '东莞市', childs: [] }] },
] as unknown as Region[])

/** What the wheels offer where those of a record stand, from the province down. */
function offered(ids: string[], names: string[] = []): string[] {
  const own = recordedRegion(ids, names)
  const all: string[] = []
  let wheel: Region[] | undefined = withRecorded(regions, own)
  while (own.length && wheel) {
    // A city without areas still has an empty list, which gives '' as its third wheel.
    all.push(wheel.map(({ value }) => value).join())
    // `all` already counts the wheel just pushed, so its last index is the record's level.
    wheel = wheel.find(({ id }) => id === own[all.length - 1]?.id)?.childs
  }
  return all
}

test.each([
  ['as it is listed', ['33', '3301', '330102'], ['北京市,浙江省,广东省', '杭州市', '上城区']],
  [
    'with a district of its own',
    ['33', '3301', '330199'],
    ['北京市,浙江省,广东省', '杭州市', '钱塘区,上城区'],
  ],
  ['without a district', ['33', '3301', '0'], ['北京市,浙江省,广东省', '杭州市', '未选择,上城区']],
  ['in a city that has none', ['44', '4419', '0'], ['北京市,浙江省,广东省', '东莞市', '']],
  ['without any', ['0', '0', '0'], []],
])('a region stands among the choices %s', (_, ids, wheels) => {
  expect(offered(ids, ['浙江省', '杭州市', '钱塘区'])).toEqual(wheels)
})
