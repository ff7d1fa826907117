/*
 * Draws furnished rooms as SVG and says where the labels of their goods belong. A room names a
 * scene, a wall colour and a list of products; the scene supplies the positions. Picture and
 * labels are tied together by index alone: the product at index 1 stands at places[1] and is
 * marked at dots[1]. How a product looks is read from the address of its catalogue picture, so
 * rooms follow the catalogue without a table of their own.
 */
import type { SpaceImageLabel } from '../../src/platform/LifeDecorate.ts'
import { colours } from '../drawing/colours.ts'
import { Paint } from '../drawing/paint.ts'
import { svg } from '../drawing/pictures.ts'
import { thingNamed } from '../drawing/product.ts'
import { findProduct } from '../goods/catalogue.ts'

/** Where a thing stands: its middle, then its foot, or its top for what hangs, and its size. */
type Place = [x: number, y: number, size: number]

/** Furniture that isn't for sale: drawing, colour, and where it stands. */
type Prop = [drawing: string, colour: string, ...Place]

/** A kind of room, with places for goods from back to front. */
interface Scene {
  /**
   * Needs at least as many entries as the longest goods list of a room using the scene, and dots
   * likewise: a missing one makes the spread or destructuring by index throw.
   */
  places: Place[]
  /** Where the dot of each place is. */
  dots: [x: number, y: number][]
  props?: Prop[]
}

const scenes: Record<string, Scene> = {
  living: {
    places: [
      [104, 6, 0.6],
      [205, 286, 0.5],
      [330, 262, 0.52],
      [252, 236, 0.22],
    ],
    dots: [
      [40, 70],
      [130, 252],
      [330, 118],
      [250, 200],
    ],
    props: [['armchair', '米白', 205, 262, 0.5]],
  },
  bedroom: {
    places: [
      [82, 6, 0.56],
      [216, 276, 0.66],
      [345, 206, 0.3],
    ],
    dots: [
      [36, 70],
      [196, 200],
      [345, 148],
    ],
    props: [['nightstand', '原木', 345, 270, 0.34]],
  },
  dining: {
    places: [
      [196, 0, 0.48],
      [190, 206, 0.3],
      [272, 206, 0.22],
      [62, 6, 0.5],
    ],
    dots: [
      [196, 92],
      [184, 176],
      [262, 178],
      [60, 58],
    ],
    props: [
      ['chair', '燕麦', 96, 272, 0.5],
      ['chair', '燕麦', 300, 272, 0.5],
    ],
  },
  study: {
    places: [
      [300, 8, 0.54],
      [92, 268, 0.62],
      [300, 276, 0.4],
      [206, 268, 0.5],
    ],
    dots: [
      [290, 78],
      [84, 140],
      [306, 234],
      [206, 128],
    ],
  },
}

interface Room {
  scene: string
  wall: string
  /** In the order of the scene's places. */
  goods: string[]
}

/**
 * The order of goods decides where they stand. In dining-warm, 1007101 is second and so gets the
 * place [190, 206, 0.3] and the dot [184, 176].
 */
const rooms: Record<string, Room> = {
  'living-sage': { scene: 'living', wall: '#dde5d9', goods: ['1000201', '1003501', '1004701', '1003901'] },
  'living-mist': { scene: 'living', wall: '#dbe4ea', goods: ['1000501', '1003601', '1005501', '1004001'] },
  'living-clay': { scene: 'living', wall: '#efe0d4', goods: ['1000401', '1003701', '1005401', '1002901'] },
  'bed-mist': { scene: 'bedroom', wall: '#e3e8ec', goods: ['1000101', '1002101', '1004601'] },
  'bed-leaves': { scene: 'bedroom', wall: '#e6e9dd', goods: ['1000501', '1002201', '1005601'] },
  'bed-kids': { scene: 'bedroom', wall: '#f1e6dc', goods: ['1000301', '1002301', '1004601'] },
  'dining-warm': { scene: 'dining', wall: '#f1e6d7', goods: ['1004501', '1007101', '1007301', '1000901'] },
  'dining-green': { scene: 'dining', wall: '#dfe6dc', goods: ['1004501', '1007401', '1007201', '1000701'] },
  'study-oak': { scene: 'study', wall: '#e8e4db', goods: ['1000801', '1005401', '1005301', '1004701'] },
  'study-soft': { scene: 'study', wall: '#e4dfe6', goods: ['1000601', '1005501', '1005101', '1004701'] },
}

function roomNamed(name: string): Room {
  const room = rooms[name]
  if (!room) throw new Error(`There is no room ${name}`)
  return room
}

/**
 * Hands out the room's own array, so a caller that changed it would change the room.
 */
export const goodsIn = (name: string): string[] => roomNamed(name).goods

/** The drawing and colour of goods, as their own pictures have them. */
function lookOf(product: string): [drawing: string, colour: string] {
  // From an address with product/cushion/3- in it this takes "cushion" and "3". With no match the
  // drawing stays empty.
  const [, drawing = '', colour = ''] =
    /product\/([\w-]+)\/(\d+)-/.exec(findProduct(product)?.pictures[0] ?? '') ?? []
  // The number is a position among the keys of colours, so reordering that table would recolour
  // the goods in the rooms.
  return [drawing, Object.keys(colours)[Number(colour)] ?? '']
}

/**
 * Decides what a place's y means: the top for things on a wall, on a ceiling or hung, the foot for
 * the rest. Only the part before the first hyphen names the thing.
 */
const hangs = (drawing: string) => {
  const on = thingNamed(drawing.split('-')[0] ?? '')?.on
  return on === 'wall' || on === 'ceiling' || on === 'hung'
}

function drawThing([drawing, colour, x, y, size]: Prop, name: string): string {
  const [kind = '', pattern] = drawing.split('-')
  // The definitions of several things end up in one SVG, so the caller passes a different name for
  // each one.
  const paint = new Paint(colours[colour] ?? '#d8c7ab', pattern, name)
  const drawn = thingNamed(kind)?.draw(paint) ?? ''
  // Drawings are placed as if 400 wide with their foot at 360. A standing thing at [205, 286, 0.5]
  // is moved to x 205 - 100 = 105 and y 286 - 180 = 106, so that its foot lands on 286.
  const top = hangs(drawing) ? y : y - 360 * size
  return `${paint.definitions}<g transform="translate(${x - 200 * size} ${top}) scale(${size})">${drawn}</g>`
}

/** Draws a room with its goods, in 4:3 and as wide as a phone. */
export function roomPicture(name: string): string | undefined {
  // Unknown names give undefined here, before roomNamed would throw.
  if (!(name in rooms)) return undefined
  const { scene, wall, goods } = roomNamed(name)
  const { places, props = [] } = scenes[scene]!
  const things = goods.map((product, index): Prop => [...lookOf(product), ...places[index]!])
  const isBehind = ([drawing]: Prop) => hangs(drawing) || /rug/.test(drawing)
  // What comes later in an SVG covers what came before, so hanging things and rugs are drawn
  // first, then the props, then the remaining goods. The pattern for rugs matches roundrug as
  // well.
  const all = [...things.filter(isBehind), ...props, ...things.filter((thing) => !isBehind(thing))]
  const paint = new Paint(wall, '', 'r')
  const table =
    scene === 'dining'
      ? `<path d="M92 204h216l8 12H84z" fill="#d9bd96"/><path d="M84 216h232v8H84z" fill="#c4a377"/><path d="M110 224h10v48h-10zM280 224h10v48h-10z" fill="#b08d60"/>`
      : ''
  const ground = paint.down('#c9ab84', '#dcc29e')
  const drawn = all.map((thing, index) => drawThing(thing, `t${index}_`))
  // Marks where the table goes: after the things behind and the props, before the other goods. The
  // dining chairs are thus partly covered by the table, and tableware appears on top of it.
  const behind = all.filter(isBehind).length + props.length
  return svg(
    390,
    293,
    `${paint.definitions}<path d="M0 0h390v293H0z" fill="${wall}"/><path d="M150 0h90l110 210h-120z" fill="#fff" opacity=".22"/>
<path d="M0 208h390v85H0z" fill="${ground}"/><path d="M0 236h390M0 266h390M70 208 40 293M190 208v85M310 208l34 85" stroke="#b39469" opacity=".4"/><path d="M0 203h390v6H0z" fill="#fbf9f5"/>
${drawn.slice(0, behind).join('')}${table}${drawn.slice(behind).join('')}`,
  )
}

/**
 * Keyed by the part of a drawing's name before the hyphen; a kind without an entry gets an empty
 * label.
 */
const words: Record<string, string> = {
  curtain: '窗帘',
  sheer: '纱帘',
  vertical: '柔纱帘',
  roller: '卷帘',
  blind: '百叶帘',
  roman: '罗马帘',
  bed: '四件套',
  rug: '地毯',
  roundrug: '圆毯',
  cushion: '抱枕',
  blanket: '盖毯',
  standing: '落地灯',
  mushroom: '台灯',
  dome: '吊灯',
  sidetable: '边几',
  shelf: '置物架',
  basket: '藤篮',
  fabricbox: '收纳箱',
  vase: '花瓶',
  plates: '餐具',
  mug: '马克杯',
  pot: '汤锅',
  bowl: '汤碗',
}

/** Each of the room's goods, with its text where there is room for it. */
export function labelsOf(name: string): SpaceImageLabel[] {
  const { scene, goods } = roomNamed(name)
  return goods.map((product, index) => {
    // Uses the same index as roomPicture does for places, which keeps a dot on its own product.
    const [LabelX, LabelY] = scenes[scene]!.dots[index]!
    const [drawing = ''] = lookOf(product)[0].split('-')
    // The picture is 390 wide, and dots beyond 290 get the other text position: in a living room
    // the dot at 330 gets 1 and the one at 40 gets 2. Exactly 290, as in the study, still gets 2.
    return {
      LabelX,
      LabelY,
      TextPosition: LabelX > 290 ? 1 : 2,
      LabelText: words[drawing] ?? '',
      ProductIdStr: product,
    }
  })
}
