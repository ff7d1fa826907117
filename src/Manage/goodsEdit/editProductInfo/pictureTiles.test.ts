/*
 * Checks how picture changes made here and by others are merged, and how uploaded pictures are
 * found again under their new ids.
 */
import { expect, it } from 'vitest'
import { arrivedAs, mergeTiles, type PictureTile } from './pictureTiles.ts'

/** "ab1": pictures a and b of the platform, and 1, which was chosen now. */
const tiles = (text: string): PictureTile[] =>
  [...text].map((id) => ({
    id,
    address: id,
    ...(id < 'a' && { chosen: { fileName: '', base64: id, index: 1, addid: id } }),
  }))
const textOf = (list: readonly PictureTile[]) => list.map(({ id }) => id).join('')

// The texts are before, mine, now and merged. In the third case only the others moved pictures, so
// their order cab wins and 1 follows; in the fourth the own order wins and b, removed there, drops
// out.
it.each([
  ['added here and there', 'abc', 'a1bc', 'abcd', 'a1bcd'],
  ['removed here and there', 'abc', 'bc', 'ab', 'b'],
  ['put in another order by others', 'abc', 'abc1', 'cab', 'cab1'],
  ['put in another order here, and removed there', 'abc', 'c1ab', 'ac', 'c1a'],
  ['put in another order here, and added there', 'ab', 'ba', 'abc', 'bac'],
])('pictures that were %s', (_, before, mine, now, merged) => {
  expect(textOf(mergeTiles(tiles(before), tiles(mine), tiles(now)))).toBe(merged)
})

// Places are compared: a1b2 against axby gives x for 1 and y for 2. In the last case a known
// picture stands where 1 was put, so nothing is found.
it.each([
  ['are there', 'a1b2', 'ab', 'axby', 'xy'],
  ['are there beside another that somebody added', 'ab1', 'ab', 'abxy', 'x'],
  ['have not come', 'ab1', 'ab', 'ab', undefined],
  ['stand elsewhere than they were put', '1ab', 'ab', 'abx', undefined],
])('pictures that were sent %s', (_, sent, before, now, found) => {
  const arrived = arrivedAs(tiles(sent), tiles(before), tiles(now))
  expect(arrived && textOf([...arrived.values()])).toBe(found)
})
