/*
 * Draws fittings for furniture and walls as SVG fragments on a canvas of 400 by 400 and lists them
 * in one table. Each function in the table takes a Paint and returns markup without an svg element
 * around it. Gradients asked of the Paint are stored there and come back as url references, so the
 * caller must put paint.definitions into the same picture, read after drawing. Later markup paints
 * over earlier, which is why a shadow is written before the thing that casts it. Screws and plugs
 * share one box and differ in the item scattered before it and in the label.
 */
import { tone, type Paint } from './paint.ts'
import type { Thing } from './thing.ts'

/**
 * The four stops fall at 0, 0.333, 0.667 and 1, so the highlight lies a third of the way down and
 * the lower edge is darkest. Each call adds another gradient to the paint, even for the same
 * colour.
 */
const bright = (paint: Paint) => {
  const { colour } = paint
  return paint.down(tone(colour, 0.1), tone(colour, 0.6), colour, tone(colour, -0.34))
}

function handle(paint: Paint): string {
  const { colour } = paint
  // The bar runs from y - 8 to y + 17, so one(200) covers 192 to 217. The legs are written before
  // it, so that it hides their upper ends.
  const one = (y: number) =>
    `${paint.shadow(206, y + 52, 300, 13, 0.26)}<path d="M92 ${y + 8}v32M308 ${y + 8}v32" stroke="${tone(colour, -0.34)}" stroke-width="19" stroke-linecap="round"/><rect x="54" y="${y - 8}" width="292" height="25" rx="12" fill="${bright(paint)}"/>`
  return `<g transform="rotate(-18 200 200)">${one(112)}${one(200)}${one(288)}</g>`
}

function hinge(paint: Paint): string {
  // The two screws at x 84 fit the rim of the round cup: their centres lie about 57.6 from its
  // centre at 104, 200, so with radius 9 they reach from 48.6 to 66.6, between the inner circle of
  // 48 and the outer one of 68. Changing one of these radii means moving the screws too.
  const { colour } = paint
  return `<g transform="rotate(-12 200 200)">${paint.shadow(204, 292, 300, 22, 0.3)}
<rect x="206" y="136" width="144" height="128" rx="12" fill="${bright(paint)}" stroke="${tone(colour, -0.3)}"/><rect x="190" y="168" width="136" height="62" rx="7" fill="${paint.down(tone(colour, 0.66), colour, tone(colour, -0.2))}" stroke="${tone(colour, -0.3)}"/>
<path d="M112 176h96v48h-96z" fill="${tone(colour, -0.24)}"/><path d="M112 184h96v14h-96z" fill="${tone(colour, 0.5)}"/><circle cx="104" cy="200" r="68" fill="${paint.round()}" stroke="${tone(colour, -0.3)}"/><circle cx="104" cy="200" r="48" fill="${paint.round(tone(colour, -0.14))}"/><path d="M104 176h60v48h-60z" fill="${paint.down(tone(colour, 0.5), tone(colour, -0.2))}"/>
${[
  [230, 153],
  [230, 247],
  [332, 153],
  [332, 247],
  [84, 146],
  [84, 254],
]
  .map(([x = 0, y = 0]) => screwHead(x, y, 9))
  .join('')}${screwHead(258, 199, 13)}${screwHead(300, 199, 10)}</g>`
}

/**
 * Size 9 gives a rim of radius 9, a face of radius 7 and a cross 8.1 long with a stroke of 2.25.
 * The size must stay above 2, or the face has no radius left.
 */
function screwHead(x: number, y: number, size: number): string {
  return `<circle cx="${x}" cy="${y}" r="${size}" fill="#8d9194"/><circle cx="${x}" cy="${y}" r="${size - 2}" fill="#d9dcdd"/><path d="M${x - size * 0.45} ${y}h${size * 0.9}M${x} ${y - size * 0.45}v${size * 0.9}" stroke="#6b7073" stroke-width="${size / 4}"/>`
}

/**
 * The screw is drawn upright from its own origin, head at 0 and tip at 74, then scaled, turned and
 * moved, so x and y place the head. Positive turns run clockwise: at turn 90 and size 1 the tip
 * lies 74 to the left of the head. Taking a plain colour, it adds no gradients.
 */
const screw = (x: number, y: number, turn: number, colour: string, size = 1) =>
  `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${size})"><path d="M-13 0h26l-8 11H-5z" fill="${tone(colour, 0.3)}"/><ellipse rx="13" ry="5" fill="${tone(colour, 0.55)}"/><path d="M-5 10H5v50L0 74l-5-14z" fill="${tone(colour, -0.08)}"/><path d="M-8 20 8 25M-8 29 8 34M-8 38 8 43M-8 47 8 52M-6 56 6 60" stroke="${tone(colour, -0.4)}" stroke-width="2.6"/><path d="M-2 12v46" stroke="#fff" opacity=".5" stroke-width="1.6"/></g>`

/** A box with its contents before it. */
function box(paint: Paint, content: (x: number, y: number, turn: number) => string, text: string): string {
  // The content callback runs once for each of the five places in spread, and its markup comes
  // last so that the items lie over the box. It must apply the position and turn itself.
  const { colour } = paint
  const card = '#d7b98c'
  const spread = [
    [92, 292, 74],
    [144, 316, 100],
    [206, 300, 62],
    [262, 322, 84],
    [314, 296, 112],
  ] as const
  // The nine ellipses in the opening step from 124 to 284 and cycle through the heights 141, 146
  // and 151; odd ones are lighter. Only they take the goods' colour here, as the card keeps its
  // own.
  return `${paint.shadow(200, 300, 320, 20)}<path d="M92 126h196l32 32H124z" fill="${tone(card, 0.36)}"/><path d="M92 126l32 32v128l-32-30z" fill="${tone(card, -0.22)}"/><path d="M124 158h196v128H124z" fill="${paint.down(card, tone(card, -0.06))}"/>
<path d="M124 188h196v62H124z" fill="#34465f"/><text x="222" y="216" text-anchor="middle" font-family="Noto Sans CJK SC,sans-serif" font-weight="700" font-size="23" fill="#fff">${text}</text><path d="M170 232h104" stroke="#9fb2c6" stroke-width="4"/>
<path d="M100 130h180l26 25H128z" fill="${tone(card, -0.5)}"/>${Array.from({ length: 9 }, (_, index) => `<ellipse cx="${124 + index * 20}" cy="${141 + (index % 3) * 5}" rx="11" ry="5" fill="${tone(colour, index % 2 ? 0.3 : 0.05)}" stroke="${tone(colour, -0.3)}"/>`).join('')}${spread.map(([x, y, turn]) => content(x, y, turn)).join('')}`
}

const screws = (paint: Paint) => box(paint, (x, y, turn) => screw(x, y, turn, paint.colour, 0.84), '自攻螺丝')

/**
 * Here each item asks the paint for its own gradient, so one drawing adds five equal ones.
 */
const plugs = (paint: Paint) =>
  box(
    paint,
    (x, y, turn) =>
      `<g transform="translate(${x} ${y}) rotate(${turn}) scale(.84)"><rect x="-9" width="18" height="66" rx="5" fill="${paint.across(tone(paint.colour, 0.2), tone(paint.colour, -0.16))}"/><rect x="-12" y="-3" width="24" height="8" rx="3" fill="${tone(paint.colour, 0.1)}"/><path d="M0 14v52M-9 24H9M-9 34H9M-9 44H9" stroke="${tone(paint.colour, -0.36)}" stroke-width="2"/></g>`,
    '膨胀管',
  )

function hooks(paint: Paint): string {
  const { colour } = paint
  // The wire is one curve stroked twice, wide and dark, then narrower, lighter and 2 to the left,
  // which makes it look round. Its outer edge ends 54.5 right of x, and the next plate begins at
  // 55, since hooks stand 72 apart and plates reach 17 to each side. A closer spacing would make
  // them overlap.
  const one = (x: number) =>
    `<rect x="${x - 17}" y="138" width="34" height="84" rx="16" fill="${paint.across(tone(colour, 0.3), colour, tone(colour, -0.24))}"/><path d="M${x} 200v42q0 26 24 26t24-24" fill="none" stroke="${tone(colour, -0.3)}" stroke-width="13" stroke-linecap="round"/><path d="M${x - 2} 200v42q0 26 24 26t24-24" fill="none" stroke="${tone(colour, 0.24)}" stroke-width="8" stroke-linecap="round"/>${screwHead(x, 158, 7)}`
  return `<path d="M48 152h304v56H48z" fill="#3b3028" opacity=".14" transform="translate(5 9)"/><rect x="46" y="150" width="308" height="56" rx="6" fill="${paint.down('#dcc09a', '#c09a6b')}"/><path d="M54 164h290M54 180q140 8 290 0M54 194h290" stroke="#a9825a" stroke-width="1.6" opacity=".5" fill="none"/>${one(92)}${one(164)}${one(236)}${one(308)}`
}

function rail(paint: Paint): string {
  const { colour } = paint
  // The folds repeat every 44 units, about three times over the 134 of the cloth. The cloth has a
  // fixed colour; the goods' colour shows in the rail and the two stripes at the hem.
  return `<rect x="44" y="118" width="44" height="60" rx="9" fill="${paint.round()}"/><rect x="312" y="118" width="44" height="60" rx="9" fill="${paint.round()}"/><rect x="58" y="140" width="284" height="15" rx="7" fill="${bright(paint)}"/>
<path d="M128 142h132v158q-66 8-132 0z" fill="#3b3028" opacity=".12" transform="translate(8 8)"/><path d="M126 138h134v158q-67 9-134 0z" fill="${paint.folds(44, '#e9dfcf', 0.4)}"/><path d="M126 262q67 9 134 0M126 274q67 9 134 0" stroke="${tone(colour, -0.1)}" stroke-width="4" fill="none"/>`
}

function rings(paint: Paint): string {
  const { colour } = paint
  const places = [
    [110, 130],
    [198, 112],
    [288, 136],
    [90, 220],
    [180, 210],
    [270, 226],
    [140, 300],
    [236, 308],
    [322, 296],
  ] as const
  // Each ring turns 47 degrees further than the one before, so the last stands at 376, which
  // equals 16. The shadow is inside the turned group, so its offset turns with the ring.
  return places
    .map(
      ([x, y], index) =>
        `<g transform="translate(${x} ${y}) rotate(${index * 47})">${paint.shadow(4, 12, 76, 15, 0.3)}<path d="M-17 22v-42q0-13 13-13t13 13v8" fill="none" stroke="${tone(colour, -0.34)}" stroke-width="8" stroke-linecap="round"/><path d="M-17 21v-42q0-13 13-13t13 13v8" fill="none" stroke="${tone(colour, 0.34)}" stroke-width="4.4" stroke-linecap="round"/><path d="M-17 21q0 11 13 11t13-11" fill="none" stroke="${tone(colour, -0.1)}" stroke-width="7" stroke-linecap="round"/></g>`,
    )
    .join('')
}

/**
 * The table holds the functions themselves, and screws and plugs are constants, so it has to come
 * after them or loading the module would fail.
 */
export const hardware: Record<string, Thing> = {
  handle: { draw: handle, on: 'flat', of: 'metal' },
  hinge: { draw: hinge, on: 'flat', of: 'metal' },
  screws: { draw: screws, on: 'table', of: 'metal' },
  plugs: { draw: plugs, on: 'table', of: 'plastic' },
  hooks: { draw: hooks, on: 'hung', of: 'metal' },
  rail: { draw: rail, on: 'hung', of: 'metal' },
  rings: { draw: rings, on: 'flat', of: 'metal' },
}
