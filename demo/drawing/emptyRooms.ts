/*
 * Draws scenes to place goods in, and goods to place in them. A room is built from a named entry:
 * wall, optional window, floor with boards, then the furniture already standing there. A cut-out
 * is a single piece on no ground. Both return SVG with a fixed width and height, or undefined for
 * an unknown name.
 */
import { colours } from './colours.ts'
import { Paint, tone } from './paint.ts'
import { svg } from './pictures.ts'
import { painted, thingNamed } from './product.ts'

/**
 * Places are in units of the finished room, 900 wide and 1560 high, with the floor starting at
 * 1110.
 */
interface EmptyRoom {
  wall: string
  floor: string
  /** Where its window begins; goods for windows bring one of their own. */
  window?: number
  /** Furniture that stands there already: drawing, colour, middle, foot, size. */
  props?: [drawing: string, colour: string, x: number, y: number, size: number][]
}

const rooms: Record<string, EmptyRoom> = {
  'living-sand': { wall: '#e6ddcf', floor: '#c9a97f', props: [['armchair', '米白', 660, 1330, 0.8]] },
  'living-sage': { wall: '#cfdbcd', floor: '#cdb08a', window: 130 },
  'bed-mist': { wall: '#d3dde5', floor: '#b99a74' },
  'bed-clay': { wall: '#ecd6c8', floor: '#caa981', props: [['nightstand', '原木', 690, 1290, 0.56]] },
  'dining-oat': {
    wall: '#efe4d0',
    floor: '#a98a66',
    props: [
      ['chair', '燕麦', 260, 1330, 0.72],
      ['chair', '燕麦', 650, 1330, 0.72],
    ],
  },
  'study-blue': { wall: '#c5d1dc', floor: '#bf9d74', window: 470 },
  'shop-white': { wall: '#f1efea', floor: '#cfcac1' },
}

/**
 * The x is the left edge of the glass, 300 wide. The frame reaches 14 further on both sides and
 * the sill 26, so 470 puts the sill from 444 to 796.
 */
const windowAt = (x: number) =>
  `<rect x="${x - 14}" y="286" width="328" height="448" fill="#fbf9f5"/><path d="M${x} 300h300v420H${x}z" fill="#cfe3ee"/><path d="M${x} 640q90-60 170-10t130-30v120H${x}z" fill="#a9c3a0"/><path d="M${x + 144} 300h12v420h-12zM${x} 470h300v10H${x}z" fill="#fbf9f5"/><path d="M${x - 26} 734h352v16H${x - 26}z" fill="#efe9df"/>`

/** A room as high as a phone's screen, with places left for goods. */
export function emptyRoom(name: string): string | undefined {
  const room = rooms[name]
  if (!room) return undefined
  const paint = new Paint(room.wall, '', 'r')
  const props = (room.props ?? []).map(([drawing, colour, x, y, size], index) => {
    const own = new Paint(colours[colour] ?? '#d8c7ab', '', `f${index}_`)
    const drawn = thingNamed(drawing)?.draw(own) ?? ''
    // A drawing's middle is at 200 and its foot at 360 of 400 units. The armchair at 660, 1330
    // with size 0.8 is therefore moved to 500, 1042.
    return `${own.definitions}<g transform="translate(${x - 200 * size} ${y - 360 * size}) scale(${size})">${drawn}</g>`
  })
  // The gaps widen from 130 at the wall to 230 at the front, which gives depth. Board 4 runs
  // straight down at x 450, and the others lean away from it.
  const boards = Array.from(
    { length: 9 },
    (_, board) => `M${board * 130 - 70} 1110 ${board * 230 - 470} 1560`,
  )
  const wall = paint.down(tone(room.wall, 0.3), room.wall)
  const floor = paint.down(tone(room.floor, -0.12), tone(room.floor, 0.2))
  const drawn = `<path d="M0 0h900v1120H0z" fill="${wall}"/><path d="M300 0h240l260 1110H420z" fill="#fff" opacity=".16"/>${room.window === undefined ? '' : windowAt(room.window)}<path d="M0 1110h900v450H0z" fill="${floor}"/><path d="${boards.join('')}M0 1200h900M0 1320h900M0 1460h900" stroke="${tone(room.floor, -0.3)}" stroke-width="2" fill="none" opacity=".35"/><path d="M0 1084h900v28H0z" fill="#fbf9f5"/><path d="M0 1111h900v5H0z" fill="${tone(room.floor, -0.4)}" opacity=".4"/>${props.join('')}`
  // Only the first "<svg " is replaced, which is the outer tag.
  return svg(900, 1560, paint.definitions + drawn).replace('<svg ', '<svg width="900" height="1560" ')
}

/** Goods by themselves, without a background. */
export function cutOut(drawing: string, colour: string): string | undefined {
  const goods = painted(drawing, colour)
  if (!goods) return undefined
  const { thing, paint } = goods
  // Drawn before the definitions are read, as for the furniture above.
  const drawn = thing.draw(paint)
  return svg(400, 400, paint.definitions + drawn).replace('<svg ', '<svg width="800" height="800" ')
}
