import type { Paint } from './paint.ts'

/** How goods are drawn, in a square of 400, lit from the upper left. */
export interface Thing {
  draw: (paint: Paint) => string
  /** Where it is shown: "wall" draws its window, "hung" hangs on a plain wall, "flat" lies seen from above. */
  on: 'wall' | 'hung' | 'ceiling' | 'floor' | 'table' | 'flat'
  of: 'cloth' | 'wood' | 'metal' | 'ceramic' | 'glass' | 'rattan' | 'plastic'
}
