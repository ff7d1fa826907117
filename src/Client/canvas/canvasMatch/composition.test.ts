/*
 * Checks the arithmetic of goods in a room: picture sizes by address, widths, cuts and edges.
 */
import { expect, test } from 'vitest'
import { newlyPlaced, sizesOf, whole, withCut, withinRoom } from './composition.ts'

// Only the file name counts: "XXL" as a folder adds no sizes.
test.each([
  ['/a/XXLlamp.png', ['/a/XXLlamp.png', '/a/XLlamp.png', '/a/lamp.png']],
  ['/a/XLlamp.png', ['/a/XLlamp.png', '/a/lamp.png']],
  ['/XXL/lamp.png', ['/XXL/lamp.png']],
])('%s is looked for in its sizes', (address, sizes) => {
  expect(sizesOf(address)).toEqual(sizes)
})

const place = { pic_left: 500, pic_top: 400, pic_initSize: 300 }
const lamp = { title: '7', name: '灯', src: '/lamp.png' }

test('the longest side of something new has its size, and each has a key of its own', () => {
  const tall = newlyPlaced(lamp, { width: 50, height: 100 }, place, [])
  const wide = newlyPlaced(lamp, { width: 100, height: 50 }, place, [tall])
  // The tall picture gets 300 as its height, so its width is 300 × 50 / 100 = 150.
  expect([tall.width, wide.width]).toEqual([150, 300])
  expect(wide.key).not.toBe(tall.key)
})

test('what is left after a cut stays as large as it was', () => {
  const placed = newlyPlaced(lamp, { width: 100, height: 100 }, place, [])
  const half = withCut(placed, { ...whole, w: 0.5 })
  expect(half.width).toBe(150)
  // A cut is a share of the whole picture, not of the former cut: 150 × 1 / 0.5 gives 300 again.
  expect(withCut(half, whole).width).toBe(300)
})

test('nothing is lost below the edge of a lower room', () => {
  const placed = newlyPlaced(lamp, { width: 100, height: 100 }, { ...place, pic_top: 1400 }, [])
  expect(withinRoom(placed, 750)).toMatchObject({ x: 500, y: 750 })
})
