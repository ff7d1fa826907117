/*
 * Wraps drawings into complete svg texts: a category's goods, logos, brand signs, heads and a mock
 * code. Everything goes through svg, which sets the drawing area and the fonts. Apart from the
 * goods, which painted supplies together with their paint, the pictures are built here from an id,
 * a number or a text, and the same input gives the same picture. Where an id is not found, the
 * result is undefined.
 */
import { brands } from '../goods/samples/names.ts'
import { tone } from './paint.ts'
import { painted } from './product.ts'

/**
 * With a viewBox but no width or height, the picture takes its size from where it is shown.
 */
export const svg = (width: number, height: number, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" font-family="Noto Sans CJK SC,PingFang SC,Microsoft YaHei,sans-serif">${content}</svg>`

/** A category shows one of its goods, large enough for a small place. */
export function categoryPicture(drawing: string, colour: string): string | undefined {
  const goods = painted(drawing, colour)
  if (!goods) return undefined
  const { thing, paint } = goods
  // Drawing and asking for the ground both add to the paint, so they must happen before
  // definitions is read below; otherwise their references would point at nothing.
  const drawn = thing.draw(paint)
  const ground = paint.down('#f5f1ea', '#e9e3d8')
  return svg(400, 400, `${paint.definitions}<path d="M0 0h400v400H0z" fill="${ground}"/>${drawn}`)
}

/**
 * Some marks repeat their ground colour inside the drawing to look cut out, as 3101 does with its
 * stripes, so both places must change together.
 */
const marks: Record<string, [colour: string, drawing: string]> = {
  '1001': ['#c2410c', '<path d="M24 50 48 26l24 24v22H56V56H40v16H24z" fill="#fff"/>'],
  '1002': [
    '#0f766e',
    '<g fill="none" stroke="#fff" stroke-width="7"><circle cx="38" cy="41" r="14"/><circle cx="58" cy="41" r="14"/><circle cx="48" cy="58" r="14"/></g>',
  ],
  '3101': [
    '#9a6a60',
    '<path d="M26 28h44v40q-11 8-22 0t-22 0z" fill="#fff"/><path d="M37 28v42M48 28v40M59 28v42" stroke="#9a6a60" stroke-width="3"/>',
  ],
  '3102': [
    '#33353a',
    '<path d="M26 52q0-24 22-24t22 24z" fill="#f6d58a"/><path d="M48 16v12M40 58h16l3 14H37z" stroke="#fff" stroke-width="4" fill="#fff"/>',
  ],
  '3103': [
    '#7f573c',
    '<path d="M34 24v50M34 48h28v26M62 48" fill="none" stroke="#fff" stroke-width="8" stroke-linecap="round" stroke-linejoin="round"/>',
  ],
  '3104': [
    '#34465f',
    '<path d="m48 22 23 13v26L48 74 25 61V35z" fill="#fff"/><circle cx="48" cy="48" r="11" fill="#34465f"/>',
  ],
}

export function logo(id: string): string | undefined {
  const mark = marks[id]
  return mark && svg(96, 96, `<rect width="96" height="96" rx="20" fill="${mark[0]}"/>${mark[1]}`)
}

/** A brand's sign: the first letter of its name on its own colour. */
export function brandSign(id: string): string | undefined {
  const brand = brands.find((one) => one.id === id)
  if (!brand) return undefined
  // The id has to read as a whole number: 2003 leaves 3 and takes the fourth colour.
  const colour = ['#2f5d50', '#b0654b', '#c79a3a', '#4b6584', '#7a5c8e'][Number(id) % 5]
  const letter = `<text x="48" y="64" font-size="46" text-anchor="middle" fill="${colour}">${brand.name[0]}</text>`
  return svg(96, 96, `<path d="M0 0h96v96H0z" fill="#f6f4ef"/>${letter}`)
}

const skins = ['#f3cfb3', '#eabf9f', '#f6d9c3', '#d9a886']
const hairs = ['#2f2a28', '#4a362c', '#6a5a50', '#23262c']
const shirts = ['#8ba1b3', '#c17a5c', '#9fae95', '#d2a746', '#5b6064', '#c79a91']

/** Someone's head; the number tells whose. */
export function head(number: string): string {
  const one = Number(number)
  // Number 5 takes the second skin, the third hair, as 5 / 2 rounds down to 2, and the sixth
  // shirt. Hair moves on only every second number, so the combinations repeat after 24.
  const pick = (list: string[], step: number) => list[Math.floor(one / step) % list.length]!
  const [skin, hair, shirt] = [pick(skins, 1), pick(hairs, 2), pick(shirts, 1)]
  // Even numbers get long hair, painted behind the face, and the parting on the other side. The
  // two widths 22 and 16 swap places but must add up to 38, the width of the fringe.
  const isLong = one % 2 === 0
  return svg(
    96,
    96,
    `<clipPath id="f"><path d="M0 0h96v96H0z"/></clipPath><path d="M0 0h96v96H0z" fill="${tone(shirt, 0.66)}"/><g clip-path="url(#f)">${isLong ? `<path d="M24 44q0-28 24-28t24 28v30H24z" fill="${hair}"/>` : ''}<path d="M14 100q2-28 34-28t34 28z" fill="${shirt}"/><path d="M40 60h16v14q-8 8-16 0z" fill="${tone(skin, -0.1)}"/><ellipse cx="48" cy="46" rx="18" ry="21" fill="${skin}"/><path d="M29 44q-1-24 19-24t19 24q-4-12-${isLong ? 22 : 16}-13-12 2-${isLong ? 16 : 22} 13z" fill="${hair}"/></g>`,
  )
}

/** Looks like a code; scanning it gives nothing. */
export function code(text: string): string {
  const size = 29
  // Math.imul keeps the product within 32 bits, so the same text leads to the same start value.
  let random = [...text].reduce((sum, letter) => Math.imul(sum, 31) + letter.charCodeAt(0), 7)
  // Each corner keeps 8 by 8 cells free, 7 for the square and 1 for the gap.
  const isFinder = (x: number, y: number) =>
    (x < 8 && y < 8) || (x > size - 9 && y < 8) || (x < 8 && y > size - 9)
  const isMiddle = (x: number, y: number) => Math.abs(x - 14) < 4 && Math.abs(y - 14) < 4
  let modules = ''
  for (let y = 0; y < size; y++)
    for (let x = 0; x < size; x++) {
      // The sequence moves on for covered cells too, so changing the free areas leaves the other
      // cells as they are. The unsigned shift keeps the remainder from 0 to 99, and about 48 in
      // 100 cells are filled.
      random = Math.imul(random ^ (random >>> 13), 1540483477) + 97
      if (!isFinder(x, y) && !isMiddle(x, y) && (random >>> 9) % 100 < 48) modules += `M${x} ${y}h1v1h-1z`
    }
  // Three nested squares of 7, 5 and 3; the evenodd rule below leaves the middle one hollow.
  const finder = (x: number, y: number) => `M${x} ${y}h7v7h-7zm1 1v5h5v-5zm1 1h3v3h-3z`
  return svg(
    size + 6,
    size + 6,
    `<path d="M0 0h${size + 6}v${size + 6}H0z" fill="#fff"/><g transform="translate(3 3)"><path d="${modules}${finder(0, 0)}${finder(size - 7, 0)}${finder(0, size - 7)}" fill="#22262b" fill-rule="evenodd"/><rect x="11.4" y="11.4" width="6.2" height="6.2" rx="1.4" fill="#1f9d55"/><path d="M13 13.6h3v1.9h-1.4l-.9.9v-.9H13z" fill="#fff"/></g>`,
  )
}
