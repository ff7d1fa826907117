/** A part of a picture, in shares of its width and height. */
export interface Cut {
  x: number
  y: number
  w: number
  h: number
}

export const whole: Cut = { x: 0, y: 0, w: 1, h: 1 }

/** A product's picture in the room. */
export interface Placed {
  /** Tells two of the same goods in a room apart. */
  key: number
  /** The product's id. */
  title: string
  name: string
  src: string
  /** The middle of the goods. All lengths are in units of the room, which is 1000 wide. */
  x: number
  y: number
  width: number
  angle: number
  flipX: boolean
  cut: Cut
}

export const roomWidth = 1000

/** Where new goods are put, and how large: it depends on which part of the room is in sight. */
export interface Place {
  pic_left: number
  pic_top: number
  /** The longest side of the goods. */
  pic_initSize: number
}

export interface Size {
  width: number
  height: number
}

export function newlyPlaced(
  product: Pick<Placed, 'title' | 'name' | 'src'>,
  { width, height }: Size,
  { pic_left, pic_top, pic_initSize }: Place,
  others: readonly Placed[],
): Placed {
  return {
    ...product,
    key: Math.max(0, ...others.map(({ key }) => key)) + 1,
    x: pic_left,
    y: pic_top,
    width: (pic_initSize * width) / Math.max(width, height),
    angle: 0,
    flipX: false,
    cut: whole,
  }
}

/** Cuts a picture in the room. The rest keeps its scale, and moves to the middle of the former picture. */
export function withCut(placed: Placed, cut: Cut): Placed {
  return { ...placed, cut, width: (placed.width * cut.w) / placed.cut.w }
}

/** Moves goods back into the room if they are outside, as after a change to a lower one. */
export function withinRoom(placed: Placed, roomHeight: number): Placed {
  const within = (value: number, end: number) => Math.min(end, Math.max(0, value))
  const [x, y] = [within(placed.x, roomWidth), within(placed.y, roomHeight)]
  return x === placed.x && y === placed.y ? placed : { ...placed, x, y }
}

/**
 * The addresses of a product's picture from the largest size down: "XXL" stands before the name of the largest one,
 * "XL" before the next.
 */
export function sizesOf(address: string): string[] {
  const start = address.lastIndexOf('/') + 1
  const [folder, name] = [address.slice(0, start), address.slice(start)]
  if (name.startsWith('XXL')) return [address, ...sizesOf(folder + name.slice(1))]
  return name.startsWith('XL') ? [address, folder + name.slice(2)] : [address]
}

/** A rectangle on the screen. */
interface Box {
  x: number
  y: number
  w: number
  h: number
}

/** Which part of a picture lies in a frame; undefined when the picture lies beside it. */
export function cutOf(frame: Box, picture: Box): Cut | undefined {
  const left = Math.max(frame.x, picture.x)
  const top = Math.max(frame.y, picture.y)
  const w = Math.min(frame.x + frame.w, picture.x + picture.w) - left
  const h = Math.min(frame.y + frame.h, picture.y + picture.h) - top
  if (w < 1 || h < 1) return undefined
  return {
    x: (left - picture.x) / picture.w,
    y: (top - picture.y) / picture.h,
    w: w / picture.w,
    h: h / picture.h,
  }
}

/** The frame that cuts this part out. */
export const frameOf = (cut: Cut, picture: Box): Box => ({
  x: picture.x + cut.x * picture.w,
  y: picture.y + cut.y * picture.h,
  w: cut.w * picture.w,
  h: cut.h * picture.h,
})

/** The same part of the picture after mirroring. */
export const mirrored = (cut: Cut): Cut => ({ ...cut, x: 1 - cut.x - cut.w })
