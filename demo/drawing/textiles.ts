/*
 * Draws bedding, cushions, rugs, cloth rolls and samples as SVG fragments in a square of 400
 * units. Each function turns a Paint into markup: cloth and print bring in the goods' pattern,
 * while tone derives lighter and darker shades from its colour. The order of the string is the
 * order of depth, so piles are built from the bottom up. The fills refer to the Paint's
 * definitions, which the caller has to add to the same document after drawing.
 */
import { tone, type Paint } from './paint.ts'
import type { Thing } from './thing.ts'

function bed(paint: Paint): string {
  const { colour } = paint
  const sheet = paint.down('#fdfcf9', '#ebe5db')
  // The outline is 106 wide and 68 high, beginning 2 above y. Plain pillows take a flat fill;
  // printed ones go through paint.cloth to get the pattern.
  const pillow = (x: number, y: number, fill: string, isPrinted: boolean) => {
    const d = `M${x} ${y + 12}q-2-14 14-14 40 5 78 0 16 0 14 14-4 20 0 40 0 14-14 14-39-5-78 0-16 0-14-14 4-20 0-40z`
    return isPrinted ? paint.cloth(d, fill, 26) : `<path d="${d}" fill="${fill}"/>`
  }
  // Painted from back to front: headboard, mattress, white pillows, printed pillows, cover,
  // turned-back edge, creases, feet. The printed pillows lie 20 lower than the white ones and meet
  // exactly at x 200 (94 + 106). They end at 232, where the cover begins, so moving either one can
  // open a gap.
  return `${paint.shadow(200, 346, 380, 16, 0.34)}
<path d="M50 98q0-20 20-20h260q20 0 20 20v120H50z" fill="${paint.down('#d9c6a8', '#b99b74')}"/><path d="M62 108q0-16 16-16h244q16 0 16 16v90H62z" fill="#cdb48e"/>
<path d="M44 214h312l10 96q0 12-12 12H46q-12 0-12-12z" fill="${sheet}"/>
${pillow(84, 146, '#fbf8f2', false)}${pillow(210, 146, '#fbf8f2', false)}${pillow(94, 166, paint.round(), true)}${pillow(200, 166, paint.round(), true)}
${paint.cloth('M40 232q160-22 320 0l12 84q2 16-14 15-158 10-316 0-16 1-14-15z', paint.down(tone(colour, 0.2), colour, tone(colour, -0.16)), 36)}
<path d="M40 232q160-22 320 0l4 26q-164-20-328 0z" fill="${paint.down(tone(colour, 0.6), tone(colour, 0.4))}"/>
<path d="M110 262q-12 34-8 70M206 254q6 40-2 80M300 262q12 34 6 68" fill="none" stroke="${tone(colour, -0.3)}" stroke-width="3" opacity=".28"/>
<path d="M56 322v20M344 322v20" stroke="#8f7350" stroke-width="11"/>`
}

function duvet(paint: Paint): string {
  const { colour } = paint
  // inset narrows a layer on both sides and keeps it centred on 200: with 11 it runs from 73 to
  // 327. The stitched line uses the same inset and so stays inside the layer.
  const layer = (y: number, inset: number) =>
    `${paint.cloth(`M${62 + inset} ${y + 22}q0-24 28-24h${220 - 2 * inset}q28 0 28 24v22q0 24-28 24h-${220 - 2 * inset}q-28 0-28-24z`, paint.down(tone(colour, 0.45), tone(colour, 0.1), tone(colour, -0.14)), 34)}<path d="M${86 + inset} ${y + 34}q${114 - inset} 12 ${228 - 2 * inset} 0" fill="none" stroke="${tone(colour, -0.24)}" stroke-width="2.4" opacity=".5"/>`
  // Layers are 70 high but only 58 apart, so each overlaps the one below by 12 and has to be drawn
  // after it. The ribbon runs from 126 to 316 and goes over the whole pile; a change to the number
  // or spacing of layers needs a new length there.
  return `${paint.shadow(200, 318, 330, 17)}${layer(246, 0)}${layer(188, 5)}${layer(130, 11)}
<path d="M178 126h44v190h-44z" fill="${tone(colour, -0.28)}" opacity=".9"/><rect x="166" y="196" width="68" height="50" rx="4" fill="#fbf8f2"/><path d="M178 214h44M184 226h32" stroke="#b7a88f" stroke-width="3"/>`
}

function pillow(paint: Paint): string {
  const { colour } = paint
  // The shape reaches from y - 22 to y + 98. With 202 and 122 the two pillows span 180 to 300 and
  // 100 to 220, so the upper one covers 40 units of the lower.
  const body = (y: number) =>
    `M58 ${y}q-4-24 20-22 122 12 244 0 24-2 20 22-9 38 0 76 4 24-20 22-122-12-244 0-24 2-20-22 9-38 0-76z`
  // The seam lines at 118 and 206 are fixed for the upper pillow's y of 122 and must move with it.
  // They share its group, so they tilt by the same 3 degrees.
  return `${paint.shadow(200, 308, 350, 18)}${paint.cloth(body(202), paint.down(tone(colour, 0.3), colour, tone(colour, -0.16)), 40)}
<g transform="rotate(-3 200 170)">${paint.cloth(body(122), paint.down(tone(colour, 0.55), tone(colour, 0.14), tone(colour, -0.1)), 40)}<path d="M78 118q122 12 244 0M78 206q122-12 244 0" fill="none" stroke="${tone(colour, -0.2)}" stroke-width="2" opacity=".5"/></g>`
}

function blanket(paint: Paint): string {
  const { colour } = paint
  // Nineteen threads, 12 apart, from x 92 to 308, bending left and right in turn. They start at
  // 296, while the lowest fold ends at 300, so the fold has to be painted after them to hide their
  // upper ends.
  const fringe = Array.from(
    { length: 19 },
    (_, index) =>
      `<path d="M${92 + index * 12} 296q${index % 2 ? 3 : -3} 14 0 27" stroke="${tone(colour, 0.12)}" stroke-width="5" stroke-linecap="round" fill="none"/>`,
  )
  // The folds overlap by 10 and 8 units: the lowest spans 238 to 300, the middle one 184 to 248,
  // the top one 130 to 192. The curved lines at the right mark the creases and belong to these
  // heights.
  return `${paint.shadow(200, 326, 300, 14)}${fringe.join('')}
${paint.cloth('M78 250q0-12 14-12h216q14 0 14 12v40q0 10-12 10H90q-12 0-12-10z', paint.down(tone(colour, 0.2), tone(colour, -0.14)), 30)}
${paint.cloth('M74 198q0-14 16-14h222q16 0 16 14v36q0 14-16 14H90q-16 0-16-14z', paint.down(tone(colour, 0.36), colour, tone(colour, -0.14)), 30)}
${paint.cloth('M80 144q0-14 16-14h208q16 0 16 14v34q0 14-16 14H96q-16 0-16-14z', paint.down(tone(colour, 0.46), tone(colour, 0.06), tone(colour, -0.12)), 30)}
<path d="M300 134q18 26 0 56M304 188q18 28 0 58M302 242q16 28 0 56" fill="none" stroke="${tone(colour, -0.28)}" stroke-width="2.4" opacity=".55"/>`
}

function cushion(paint: Paint): string {
  const { colour } = paint
  // The same outline serves the cloth and the darker line around it, so the edge follows any
  // change of shape. The strokes towards the corners have coordinates of their own and would not
  // follow.
  const d =
    'M72 104q-6-26 24-22 104 12 208 0 30-4 24 22-13 98 0 196 6 26-24 22-104-12-208 0-30 4-24-22 13-98 0-196z'
  return `${paint.shadow(200, 336, 260, 16)}${paint.cloth(d, paint.round(), 52)}<path d="${d}" fill="none" stroke="${tone(colour, -0.22)}" stroke-width="4" opacity=".6"/>
<path d="M88 98q30 24 42 48M312 98q-30 24-42 48M88 306q26-20 36-42M312 306q-26-20-36-42" stroke="${tone(colour, -0.4)}" stroke-width="5" fill="none" opacity=".16" stroke-linecap="round"/>`
}

function seat(paint: Paint): string {
  const { colour } = paint
  // The side wall is a plain strip joining two equal ellipses 36 apart; its ends at 58 and 342 are
  // 200 ± 142, so a new radius has to be changed in all of them. The upper ellipse is drawn twice,
  // first in colour and then with the pattern, which leaves the side unpatterned.
  return `${paint.shadow(200, 286, 330, 28)}<ellipse cx="200" cy="244" rx="142" ry="62" fill="${tone(colour, -0.24)}"/><path d="M58 208v36h284v-36z" fill="${paint.across(tone(colour, 0.1), tone(colour, -0.06), tone(colour, -0.3))}"/><ellipse cx="200" cy="208" rx="142" ry="62" fill="${paint.round(tone(colour, 0.12))}"/><ellipse cx="200" cy="208" rx="142" ry="62" fill="${paint.print(38)}"/>
<ellipse cx="200" cy="208" rx="126" ry="52" fill="none" stroke="${tone(colour, -0.2)}" stroke-width="2" stroke-dasharray="6 4"/><ellipse cx="200" cy="208" rx="9" ry="5" fill="${tone(colour, -0.3)}"/>`
}

function rug(paint: Paint): string {
  const { colour } = paint
  // Narrower at the top, 216 against 348 at the bottom, so that the rug seems to lie on the floor
  // and recede.
  const d = 'M92 148h216l66 172H26z'
  // Thirty-five threads from x 28 to about 371, joined into one path, which works because each
  // starts with its own M. They are 9 long, and the dark hem painted last covers 6 of that,
  // leaving 3 to be seen.
  const fringe = Array.from({ length: 35 }, (_, index) => `M${28 + index * 10.1} 320v9`).join('')
  return `${paint.shadow(200, 326, 396, 14, 0.24)}<path d="${fringe}M94 148v-5M306 148v-5" stroke="${tone(colour, 0.4)}" stroke-width="3"/>${paint.cloth(d, paint.down(tone(colour, 0.02), tone(colour, 0.16)), 58)}
<path d="M100 158h200l56 152H44z" fill="none" stroke="${tone(colour, 0.52)}" stroke-width="4"/><path d="M106 166h188l48 134H58z" fill="none" stroke="${tone(colour, -0.3)}" stroke-width="1.6" opacity=".7"/><path d="M26 320h348l2 6H24z" fill="${tone(colour, -0.3)}"/>`
}

function roundRug(paint: Paint): string {
  const { colour } = paint
  // Largest first, or the big ellipses would cover the small ones. Odd positions are light and
  // even ones dark, so both the outermost ring and the centre are dark. The factor 0.52 flattens
  // the circles to the angle of the floor.
  const rings = [158, 124, 90, 56, 24].map(
    (radius, index) =>
      `<ellipse cx="200" cy="238" rx="${radius}" ry="${radius * 0.52}" fill="${tone(colour, index % 2 ? 0.42 : 0.06)}"/>`,
  )
  // The dark ellipse 6 units lower shows as the rug's thickness. The pattern goes on last, across
  // all rings at once.
  return `${paint.shadow(200, 250, 380, 96, 0.26)}<ellipse cx="200" cy="244" rx="166" ry="87" fill="${tone(colour, -0.26)}"/><ellipse cx="200" cy="238" rx="166" ry="87" fill="${tone(colour, 0.2)}"/>${rings.join('')}<ellipse cx="200" cy="238" rx="166" ry="87" fill="${paint.print(24)}"/>`
}

function mat(paint: Paint): string {
  const { colour } = paint
  // The dark shape beneath is the same outline moved down by 6, which gives the mat its thickness;
  // change both together. The matrix on the text squeezes its height to 0.8 to suit the slant, and
  // the 48 makes up for the shift: the baseline at 244 lands at 0.8 × 244 + 48 = 243.2.
  return `${paint.shadow(200, 296, 350, 26, 0.28)}<path d="M88 176h224q12 0 16 12l30 94q4 14-12 14H54q-16 0-12-14l30-94q4-12 16-12z" fill="${tone(colour, -0.32)}"/>${paint.cloth('M88 170h224q12 0 16 12l30 94q4 14-12 14H54q-16 0-12-14l30-94q4-12 16-12z', paint.down(tone(colour, 0.06), tone(colour, 0.22)), 26)}
<path d="M96 182h208l30 96H66z" fill="none" stroke="${tone(colour, 0.6)}" stroke-width="3.4"/><text x="200" y="244" text-anchor="middle" font-family="serif" font-size="38" letter-spacing="6" fill="${tone(colour, 0.72)}" transform="matrix(1 0 0 .8 0 48)">home</text>`
}

function roll(paint: Paint): string {
  const { colour } = paint
  // One roll, 236 long and 66 thick, in its own shade of the same paint. The ellipses at its ends
  // have a radius of 33, half the thickness, so they must change along with it. The three at the
  // right show the wound cloth and its core.
  const one = (x: number, y: number, shade: string) =>
    `<path d="M${x} ${y}h236v66h-236z" fill="${paint.down(tone(shade, 0.3), shade, tone(shade, -0.3))}"/><path d="M${x} ${y}h236v66h-236z" fill="${paint.print(36)}"/><ellipse cx="${x + 236}" cy="${y + 33}" rx="15" ry="33" fill="${tone(shade, 0.24)}"/><ellipse cx="${x + 236}" cy="${y + 33}" rx="10" ry="22" fill="none" stroke="${tone(shade, -0.22)}" stroke-width="2"/><ellipse cx="${x + 236}" cy="${y + 33}" rx="5" ry="11" fill="#8d7355"/><ellipse cx="${x}" cy="${y + 33}" rx="15" ry="33" fill="${tone(shade, -0.14)}"/>`
  // The loose cloth comes between the rear and the front roll, so it seems to run out from under
  // the front one: that roll ends at 312 and the cloth at 324.
  return `${paint.shadow(206, 318, 350, 15)}${one(64, 186, tone(colour, -0.06))}
${paint.cloth('M64 262q-8 40-34 62h236q36-20 34-62z', paint.down(tone(colour, 0.18), colour), 36)}${one(68, 246, colour)}${one(88, 122, tone(colour, 0.34))}`
}

function towels(paint: Paint): string {
  const { colour } = paint
  // Towels are 52 high and placed 50 apart, so each covers the edge of the one below by 2 and no
  // background shows between them. The top one below has a fixed cream colour, whatever colour the
  // goods have.
  const towel = (y: number, shade: string) =>
    `<rect x="82" y="${y}" width="236" height="52" rx="22" fill="${paint.down(tone(shade, 0.36), shade, tone(shade, -0.18))}"/><path d="M104 ${y + 26}h204" stroke="${tone(shade, -0.24)}" stroke-width="2.4" opacity=".6"/><path d="M276 ${y + 1}v50M286 ${y + 1}v50" stroke="${tone(shade, 0.56)}" stroke-width="4"/>`
  return `${paint.shadow(200, 322, 300, 16)}${towel(268, tone(colour, -0.1))}${towel(218, colour)}${towel(168, tone(colour, 0.36))}${towel(118, '#f4f1ea')}`
}

/** A fan of cloth samples, held by a ring. */
function swatches(paint: Paint): string {
  // The goods' colour sits among seven fixed ones at position 5, so it turns by -52 + 5 × 13 = 13
  // degrees, just right of upright. Later samples partly cover earlier ones. The samples show
  // plain colours; the paint's pattern is not used here.
  const shades = ['#8ba1b3', '#9fae95', '#3f5a4c', '#ece5d8', '#d2a746', paint.colour, '#c79a91', '#7d3b40']
  const leaves = shades.map((shade, index) => {
    const angle = -52 + index * 13
    return `<g transform="rotate(${angle} 200 318)"><path d="M166 70h68q8 0 8 8v258q0 8-8 8h-68q-8 0-8-8V78q0-8 8-8z" fill="#3b3028" opacity=".14" transform="translate(4 5)"/><path d="M166 70h68q8 0 8 8v258q0 8-8 8h-68q-8 0-8-8V78q0-8 8-8z" fill="#fbf9f5"/><path d="M165 78h70v186h-70z" fill="${paint.down(tone(shade, 0.14), shade)}"/><path d="M165 96h70M165 118h70M165 140h70M165 162h70M165 184h70M165 206h70M165 228h70M165 250h70" stroke="${tone(shade, -0.16)}" stroke-width="1.4" opacity=".5"/><path d="M172 280h40M172 292h26" stroke="#b9b2a8" stroke-width="4" stroke-linecap="round"/></g>`
  })
  // The shift of 30 keeps the fan centred after scaling: 30 + 0.85 × 200 = 200. The ring is drawn
  // last, close to the point (200, 318) around which the samples turn, so it appears to hold them.
  return `${paint.shadow(200, 338, 250, 15)}<g transform="translate(30 46) scale(.85)">${leaves.join('')}<circle cx="200" cy="322" r="15" fill="none" stroke="#c5a059" stroke-width="6"/></g>`
}

/**
 * "table" and "floor" decide the room in picture 2, while "cloth" gives all of these the woven
 * close-up in picture 3. Names are written without a hyphen, as in roundrug, because the part
 * after one is read as the pattern.
 */
export const textiles: Record<string, Thing> = {
  bed: { draw: bed, on: 'floor', of: 'cloth' },
  duvet: { draw: duvet, on: 'table', of: 'cloth' },
  pillow: { draw: pillow, on: 'table', of: 'cloth' },
  blanket: { draw: blanket, on: 'table', of: 'cloth' },
  cushion: { draw: cushion, on: 'floor', of: 'cloth' },
  seat: { draw: seat, on: 'floor', of: 'cloth' },
  rug: { draw: rug, on: 'floor', of: 'cloth' },
  roundrug: { draw: roundRug, on: 'floor', of: 'cloth' },
  mat: { draw: mat, on: 'floor', of: 'cloth' },
  roll: { draw: roll, on: 'table', of: 'cloth' },
  swatches: { draw: swatches, on: 'table', of: 'cloth' },
  towels: { draw: towels, on: 'table', of: 'cloth' },
}
