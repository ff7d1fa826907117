import { crc32, deflateSync } from 'node:zlib'
import { colours } from './colours.ts'
import { mix, tone } from './paint.ts'

/**
 * Samples of cloth, as pictures of points. A long list of vector drawings costs a phone far more than the photographs
 * of a real shop do, so the goods that long lists are measured with get these.
 */
const size = 240
const levels = 48
const edge = 14

/** How light a thread lies, from 0 to 1, by the kind of cloth. */
const weaves: Record<string, (x: number, y: number) => number> = {
  linen: (x, y) => (((x >> 1) + (y >> 1)) % 2) * 0.5 + ((x * 7 + (y >> 3) * 5) % 11 === 0 ? 0.5 : 0.2),
  chenille: (x, y) => ((x + (y >> 2) * 3) % 6) / 6,
  satin: (x, y) => ((x + y * 3) % 8 === 0 ? 0.9 : 0.5),
  cord: (x) => 1 - Math.abs((x % 10) - 5) / 5,
  twill: (x, y) => ((x + y) % 5) / 5,
  sheer: (x, y) => (x % 4 === 0 || y % 4 === 0 ? 0.1 : 0.9),
  canvas: (x, y) => (((x >> 2) + (y >> 2)) % 2) * 0.8 + 0.1,
  velvet: (x, y) => ((x * 73 + y * 151 + (x ^ (y * 5)) * 3) % 17) / 17,
  ribbed: (x, y) => (y % 6) / 6 + (x % 3 === 0 ? 0.1 : 0),
}

/** Which of the cloth's three colours lies where: 0 its own, 1 the darker, 2 the lighter. */
const prints: Record<string, (x: number, y: number) => 0 | 1 | 2> = {
  plain: () => 0,
  stripes: (x) => (x % 40 < 6 ? 1 : x % 40 > 22 && x % 40 < 26 ? 2 : 0),
  waves: (x, y) => (Math.abs(((y + Math.sin(x / 9) * 5 + 240) % 24) - 12) < 1.6 ? 2 : 0),
  check: (x, y) => (x % 48 < 10 !== y % 48 < 10 ? 1 : x % 48 === 28 || y % 48 === 28 ? 2 : 0),
  dots: (x, y) => (Math.hypot((x % 32) - 16, (y % 32) - 16) < 4.5 ? 2 : 0),
  leaves: (x, y) => {
    const [u, v] = [(x % 48) - 24, ((y + (Math.floor(x / 48) % 2) * 24) % 48) - 24]
    return Math.abs(u) < 9 - (v * v) / 40 && Math.abs(u) > 0.8 && Math.abs(v) < 18 ? 1 : 0
  },
  weave: (x, y) => ((Math.floor(x / 12) + Math.floor(y / 12)) % 2 ? 1 : 0),
  diamond: (x, y) => {
    const away = Math.abs((x % 40) - 20) + Math.abs((y % 40) - 20)
    return away < 6 ? 2 : Math.abs(away - 16) < 1.6 ? 1 : 0
  },
}

export function clothPicture(weave = '', print = '', colour = ''): Uint8Array | undefined {
  const [thread, ink] = [weaves[weave], prints[print]]
  const shade = Object.values(colours)[Number(colour)]
  if (!thread || !ink || !shade) return undefined

  const palette = [shade, tone(shade, -0.26), tone(shade, 0.5)].flatMap((one) =>
    Array.from({ length: levels }, (_, level) => {
      const light = (level / (levels - 1)) * 2 - 1
      return light < 0 ? mix(one, '#2a2420', -light * 0.42) : mix(one, '#ffffff', light * 0.34)
    }),
  )
  const ground = palette.push('#f4f1eb') - 1
  const shadow = palette.push('#ded8cd') - 1

  const rows = Buffer.alloc((size + 1) * size)
  for (let y = 0; y < size; y++) {
    for (let x = 0; x < size; x++) {
      const place = y * (size + 1) + x + 1
      if (!isCloth(x, y)) {
        rows[place] = isCloth(x - 3, y - 4) ? shadow : ground
        continue
      }
      // Soft folds from corner to corner.
      const fold = Math.sin((x * 0.9 + y * 1.5) / 38) * 0.13 + Math.sin((x * 0.5 + y) / 17) * 0.05
      const light = 0.54 + fold + (thread(x, y) - 0.5) * 0.2
      rows[place] = ink(x, y) * levels + Math.round(Math.min(1, Math.max(0, light)) * (levels - 1))
    }
  }
  return png(rows, palette)
}

/** The zigzag edge of a cloth sample: how deep it is cut at a place. */
const tooth = (at: number) => edge + Math.abs((at % 12) - 6) * 0.8
const isBetween = (at: number, along: number) => at > tooth(along) && at < size - tooth(along)
const isCloth = (x: number, y: number) => isBetween(x, y) && isBetween(y, x)

function png(rows: Buffer, palette: string[]): Uint8Array {
  const header = Buffer.alloc(13)
  header.writeUInt32BE(size, 0)
  header.writeUInt32BE(size, 4)
  header.set([8, 3], 8)
  const colours = Buffer.from(palette.map((colour) => colour.slice(1)).join(''), 'hex')
  return Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    chunk('IHDR', header),
    chunk('PLTE', colours),
    chunk('IDAT', deflateSync(rows)),
    chunk('IEND', Buffer.alloc(0)),
  ])
}

function chunk(name: string, data: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(name, 'latin1'), data])
  const ends = Buffer.alloc(8)
  ends.writeUInt32BE(data.length, 0)
  ends.writeUInt32BE(crc32(body), 4)
  return Buffer.concat([ends.subarray(0, 4), body, ends.subarray(4)])
}
