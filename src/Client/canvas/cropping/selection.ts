export interface Selection {
  x: number
  y: number
  w: number
  h: number
}

export interface Point {
  x: number
  y: number
}

/** How near a finger has to come to a corner or an edge. */
const reach = 15
const handleSize = 8
const leastSide = 50

/** How each area changes the selection: corners clockwise from the top left, edges from the top, and the body. */
const moves: { area: (one: Selection) => Selection; by: Selection }[] = [
  { area: ({ x, y }) => square(x, y), by: { x: 1, y: 1, w: -1, h: -1 } },
  { area: ({ x, y, w }) => square(x + w - reach, y), by: { x: 0, y: 1, w: 1, h: -1 } },
  { area: ({ x, y, w, h }) => square(x + w - reach, y + h - reach), by: { x: 0, y: 0, w: 1, h: 1 } },
  { area: ({ x, y, h }) => square(x, y + h - reach), by: { x: 1, y: 0, w: -1, h: 1 } },
  { area: ({ x, y, w }) => ({ x: x + reach, y, w: w - reach, h: reach }), by: { x: 0, y: 1, w: 0, h: -1 } },
  {
    area: ({ x, y, w, h }) => ({ x: x + w - reach, y: y + reach, w: reach, h: h - reach }),
    by: { x: 0, y: 0, w: 1, h: 0 },
  },
  {
    area: ({ x, y, w, h }) => ({ x: x + reach, y: y + h - reach, w: w - reach, h: reach }),
    by: { x: 0, y: 0, w: 0, h: 1 },
  },
  { area: ({ x, y, h }) => ({ x, y: y + reach, w: reach, h: h - reach }), by: { x: 1, y: 0, w: -1, h: 0 } },
  {
    area: ({ x, y, w, h }) => ({ x: x + reach, y: y + reach, w: w - reach, h: h - reach }),
    by: { x: 1, y: 1, w: 0, h: 0 },
  },
]

function square(x: number, y: number): Selection {
  return { x, y, w: reach, h: reach }
}

/** Index of the area in `moves` at a point; undefined beside the selection. Where two overlap, the first counts. */
export function areaAt(selection: Selection, { x, y }: Point): number | undefined {
  const index = moves.findIndex(({ area }) => {
    const one = area(selection)
    return x >= one.x && x <= one.x + one.w && y >= one.y && y <= one.y + one.h
  })
  return index < 0 ? undefined : index
}

/** Keeps the point where a drag starts within the picture. */
export const startPoint = ({ x, y }: Point, width: number, height: number): Point => ({
  x: Math.min(width, Math.max(0, x)),
  y: Math.min(height, Math.max(0, y)),
})

/** Keeps the point of a dragging finger within the picture. */
export const movePoint = ({ x, y }: Point, width: number, height: number): Point => ({
  x: x >= width ? width - 4 : Math.max(0, x),
  y: Math.min(height, Math.max(0, y)),
})

/** Moves or resizes the selection. It never leaves the picture, even if that makes it smaller than `leastSide`. */
export function dragged(
  selection: Selection,
  area: number,
  { x: dx, y: dy }: Point,
  width: number,
  height: number,
): Selection {
  const by = moves[area]?.by
  if (!by) return selection
  const x = Math.max(0, selection.x + by.x * dx)
  const y = Math.max(0, selection.y + by.y * dy)
  const w = Math.max(leastSide, selection.w + by.w * dx)
  const h = Math.max(leastSide, selection.h + by.h * dy)
  return { x, y, w: Math.min(w, width - x), h: Math.min(h, height - y) }
}

/** The small squares that show what can be dragged. */
export function handlesOf({ x, y, w, h }: Selection): Selection[] {
  const [right, bottom, half] = [x + w - handleSize, y + h - handleSize, handleSize / 2]
  return [
    [x, y],
    [right, y],
    [right, bottom],
    [x, bottom],
    [x + w / 2 - handleSize, y],
    [right, y + h / 2 - half],
    [x + w / 2 - handleSize, bottom],
    [x, y + h / 2 - half],
  ].map(([left = 0, top = 0]) => ({ x: left, y: top, w: handleSize, h: handleSize }))
}

/** Fits a picture into a square: centred, with its own proportions. */
export function fitted({ width, height }: { width: number; height: number }, side: number): Selection {
  const [w, h] = width > height ? [side, (height * side) / width] : [(width * side) / height, side]
  return { x: (side - w) / 2, y: (side - h) / 2, w, h }
}
