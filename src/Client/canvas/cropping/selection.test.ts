import { expect, test } from 'vitest'
import { areaAt, dragged, fitted, movePoint } from './selection.ts'

const all = { x: 0, y: 0, w: 300, h: 300 }
const middle = { x: 100, y: 100, w: 100, h: 100 }

test.each([
  ['a corner outweighs its edges', { x: 115, y: 110 }, 0],
  ['an edge', { x: 150, y: 105 }, 4],
  ['the body', { x: 150, y: 150 }, 8],
  ['beside it', { x: 99, y: 150 }, undefined],
])('%s', (_, point, area) => {
  expect(areaAt(middle, point)).toBe(area)
})

test.each([
  ['a right edge stops at the least side', middle, 5, { x: -90, y: 0 }, { ...middle, w: 50 }],
  ['a top left corner then pushes the box', middle, 0, { x: 90, y: 0 }, { x: 190, y: 100, w: 50, h: 100 }],
  ['the body stops at the left', middle, 8, { x: -150, y: 0 }, { ...middle, x: 0 }],
  ['the body is pressed together at the right', middle, 8, { x: 130, y: 0 }, { ...middle, x: 230, w: 70 }],
  ['near the edge it can be narrower', middle, 0, { x: 180, y: 0 }, { x: 280, y: 100, w: 20, h: 100 }],
  ['the whole picture', all, 8, { x: 0, y: 0 }, all],
])('%s', (_, selection, area, step, expected) => {
  expect(dragged(selection, area, step, 300, 300)).toEqual(expected)
})

test('a finger beyond the right edge stays a little within', () => {
  expect(movePoint({ x: 400, y: 400 }, 300, 300)).toEqual({ x: 296, y: 300 })
})

test('a wide picture is a band across the square', () => {
  expect(fitted({ width: 200, height: 100 }, 300)).toEqual({ x: 0, y: 75, w: 300, h: 150 })
})
