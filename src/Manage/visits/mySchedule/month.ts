/** A month's days in weeks that begin on Sunday; 0 where a day belongs to another month. */
export function weeksOf(year: number, month: number): number[][] {
  const before = new Date(year, month, 1).getDay()
  const length = new Date(year, month + 1, 0).getDate()
  return Array.from({ length: Math.ceil((before + length) / 7) }, (_, week) =>
    Array.from({ length: 7 }, (_, place) => {
      const day = week * 7 + place - before + 1
      return day > 0 && day <= length ? day : 0
    }),
  )
}

export type Swipe = 'back' | 'on' | 'unfold' | 'fold'

/** The direction of a swipe by `x` to the right and `y` down. A slanted one counts as sideways. */
export function swipeOf(x: number, y: number): Swipe | undefined {
  if (Math.abs(x) > 20) return x > 0 ? 'back' : 'on'
  if (Math.abs(y) > 20) return y > 0 ? 'unfold' : 'fold'
  return undefined
}
