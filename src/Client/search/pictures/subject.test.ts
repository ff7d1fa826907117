/*
 * Checks that a picture shrinks only when both sides are longer than 1500, and that a subject
 * found on the sent picture is scaled to the width the page shows.
 */
import { describe, expect, it } from 'vitest'
import { searchSize, subjectBox } from './subject.ts'

describe('a picture to search by', () => {
  it.each([
    [3000, 2000, 1500, 1000],
    [2000, 3000, 1000, 1500],
    [2000, 2000, 1500, 1500],
    [1200, 900, 1200, 900],
    [4000, 1200, 4000, 1200],
  ])('%i × %i is sent as %i × %i', (width, height, sentWidth, sentHeight) => {
    expect(searchSize({ width, height })).toEqual({ width: sentWidth, height: sentHeight })
  })

  it('has its subject where the page shows it', () => {
    const subject = { left: 300, top: 200, width: 600, height: 400 }
    // At 375 wide, the 1500 × 1000 picture is 250 high, so left 300 becomes 75 and top 200 becomes
    // 50.
    expect(subjectBox(subject, { width: 1500, height: 1000 }, 375)).toEqual({
      left: 75,
      top: 50,
      width: 150,
      height: 100,
    })
  })
})
