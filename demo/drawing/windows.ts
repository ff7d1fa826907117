/*
 * Draws curtains, blinds and their hardware as strings of SVG for a square of 400. A covering on a
 * wall starts with the view from `pane`, followed by its shadow, the covering itself and its rail;
 * SVG paints later elements over earlier ones, so the order in the string is the order in depth.
 * Fills and shaded cloth come from the `Paint` handed in, lighter and darker shades from `tone`.
 * The exported table is the way in: it ties a kind to its drawing function, its place and its
 * material.
 */
import { tone, type Paint } from './paint.ts'
import type { Thing } from './thing.ts'

/** The view outside, in its frame. */
function pane(paint: Paint, x: number, y: number, width: number, height: number): string {
  // The callers choose x and width so that this is 200, the middle of the square: 108 + 184 / 2
  // for the curtain, 80 + 240 / 2 for the vertical blind.
  const middle = x + width / 2
  // The white rectangle reaches 8 beyond the glass on each side, hence the 16 in its size. The two
  // curves of the hill are 0.42 and 0.58 of the width, together exactly one width, so the path can
  // drop straight down at the right edge before it closes.
  return `<rect x="${x - 8}" y="${y - 8}" width="${width + 16}" height="${height + 16}" rx="2" fill="#fff"/>
<rect x="${x}" y="${y}" width="${width}" height="${height}" fill="${paint.down('#cfe3ec', '#eef4f1')}"/>
<path d="M${x} ${y + height * 0.72}q${width * 0.2}-34 ${width * 0.42}-8t${width * 0.58}-14V${y + height}H${x}z" fill="#b9cdb8"/>
<path d="M${middle} ${y}v${height}" stroke="#fff" stroke-width="7"/><path d="M${x - 16} ${y + height + 12}h${width + 32}" stroke="#e2dcd2" stroke-width="9"/>`
}

/**
 * The thin lighter line lies 1.6 above the middle of the rod, as the light comes from above.
 */
const rod = (colour: string, y: number) =>
  `<path d="M36 ${y}h328" stroke="${tone(colour, -0.1)}" stroke-width="7" stroke-linecap="round"/><path d="M38 ${y - 1.6}h324" stroke="${tone(colour, 0.4)}" stroke-width="1.6"/><circle cx="34" cy="${y}" r="8" fill="${colour}"/><circle cx="366" cy="${y}" r="8" fill="${colour}"/>`

/**
 * Gives path data, not an element, so that the same outline can be filled twice. The sign of
 * `inner` tells which edge is the inner one: positive for a left panel, negative for a right one.
 */
function panel(x: number, width: number, inner: number): string {
  // The inner edge leans to the window's middle, the hem is a row of folds.
  const left = inner < 0 ? x + inner : x
  // `panel(44, 98, 12)` runs from 44 to 154 at the hem, `panel(258, 98, -12)` from 246 to 356; at
  // the top both keep their width of 98.
  const right = inner > 0 ? x + width + inner : x + width
  // The hem is drawn from right to left, so the six steps must add up to the whole width to end at
  // `left`: 110 / 6 is about 18.3 each. The folds bulge down and up in turn, and each returns to
  // height 356.
  const step = (right - left) / 6
  const hem = Array.from({ length: 6 }, (_, index) => `q${-step / 2} ${index % 2 ? -6 : 6} ${-step} 0`).join(
    '',
  )
  // The control points at height 200 keep the x of the top, so the outer edge stays straight while
  // the inner one starts upright and swings out only towards the hem.
  return `M${x} 54H${x + width}Q${inner > 0 ? x + width : right} 200 ${right} 356${hem}Q${inner < 0 ? x : left} 200 ${x} 54z`
}

function curtain(paint: Paint): string {
  const fill = paint.folds(21)
  // The panels mirror each other about 200 and leave a gap of 92 at the hem through which the
  // window shows.
  const panels = [panel(44, 98, 12), panel(258, 98, -12)]
  // A banded curtain has its panels painted again in a darker shade, clipped to what lies below
  // 252. That way the band follows the folds of the hem and the leaning edge without an outline of
  // its own.
  const isBanded = paint.pattern === 'band'
  return `${pane(paint, 108, 84, 184, 210)}${paint.shadow(98, 359, 150, 9)}${paint.shadow(302, 359, 150, 9)}
${panels.map((d) => paint.cloth(d, fill, 30)).join('')}
${isBanded ? `<clipPath id="low"><path d="M0 252h400v130H0z"/></clipPath><g clip-path="url(#low)">${panels.map((d) => `<path d="${d}" fill="${paint.folds(21, tone(paint.colour, -0.32))}"/>`).join('')}</g><path d="M44 252h106M250 252h106" stroke="${tone(paint.colour, 0.55)}" stroke-width="3"/>` : ''}
${rod('#8a7a66', 52)}`
}

function sheer(paint: Paint): string {
  // After the first fold, `t` mirrors the control point before it, which carries the wave on along
  // the hem.
  const d = 'M50 54H350L356 354q-13 7-25 0t-25 0-25 0-25 0-25 0-25 0-25 0-25 0-25 0-25 0-25 0-37 0z'
  return `${pane(paint, 96, 84, 208, 210)}${paint.shadow(200, 359, 330, 9, 0.2)}
<g opacity=".78">${paint.cloth(d, paint.folds(17, tone(paint.colour, 0.25), 0.55))}</g>
<path d="M50 54H350" stroke="${tone(paint.colour, -0.15)}" stroke-width="3"/>${rod('#a9adae', 52)}`
}

function vertical(paint: Paint): string {
  const strips = Array.from({ length: 13 }, (_, index) => {
    // Strips stand 22 apart: 14 of cloth and 8 of translucent white. The last starts at 58 + 12 *
    // 22 = 322 and ends at 344, still under the rail, which is drawn last to cover the upper ends.
    const x = 58 + index * 22
    return `<path d="M${x} 62h14v288h-14z" fill="${paint.across(tone(paint.colour, 0.3), tone(paint.colour, -0.12))}"/><path d="M${x + 14} 62h8v288h-8z" fill="#fff" opacity=".55"/>`
  })
  return `${pane(paint, 80, 76, 240, 254)}${paint.shadow(200, 356, 320, 8, 0.2)}${strips.join('')}<rect x="48" y="46" width="304" height="18" rx="3" fill="${paint.down('#fff', '#cfcac2')}"/>`
}

function roller(paint: Paint): string {
  // The cloth stops at 222 while the glass goes down to 328, so the blind looks half lowered. The
  // dark shape reaches 8 further down than the cloth and shows below it as a shadow on the window.
  return `${pane(paint, 92, 78, 216, 250)}
<path d="M84 64h232v166H84z" fill="#3b3028" opacity=".12"/>${paint.cloth('M82 60h236v162H82z', paint.down(tone(paint.colour, -0.12), tone(paint.colour, 0.08), paint.colour))}
<rect x="80" y="218" width="240" height="10" rx="5" fill="${tone(paint.colour, -0.18)}"/><rect x="74" y="46" width="252" height="22" rx="11" fill="${paint.down('#fdfcfa', '#cbc6be')}"/>
<path d="M310 66v150" stroke="#b9b2a8" stroke-width="2.4" stroke-dasharray="2 3"/><circle cx="310" cy="222" r="6" fill="#fff" stroke="#b9b2a8" stroke-width="2"/>`
}

function blind(paint: Paint): string {
  const slats = Array.from({ length: 17 }, (_, index) => {
    // Slats are 9 high at a distance of 13.6, so 4.6 of the view shows between them. The last one
    // ends at 294.6, just above the bottom bar at 298.
    const y = 68 + index * 13.6
    return `<path d="M78 ${y}h244l-4 9H82z" fill="${paint.down(tone(paint.colour, 0.4), tone(paint.colour, -0.16))}"/>`
  }).slice(0, 17)
  return `${pane(paint, 92, 78, 216, 250)}${slats.join('')}
<path d="M122 62v240M278 62v240" stroke="${tone(paint.colour, -0.3)}" stroke-width="2"/><rect x="74" y="48" width="252" height="20" rx="3" fill="${paint.down(tone(paint.colour, 0.4), tone(paint.colour, -0.1))}"/>
<rect x="78" y="298" width="244" height="10" rx="3" fill="${tone(paint.colour, -0.14)}"/><path d="M96 68v126" stroke="#d8d2c8" stroke-width="3" stroke-linecap="round"/>`
}

function roman(paint: Paint): string {
  // Each fold hangs a little over the next: the first spans 196 to 216, the second starts at 213.
  // They are therefore painted in reverse, the lowest first, so that the upper ones lie on top.
  const folds = [0, 1, 2].map(
    (index) =>
      `<path d="M80 ${196 + index * 17}h240v${20 + index * 2}q-120 12-240 0z" fill="${paint.down(tone(paint.colour, 0.18), tone(paint.colour, -0.2))}"/>`,
  )
  return `${pane(paint, 92, 78, 216, 250)}<path d="M86 68h236v196H86z" fill="#3b3028" opacity=".1"/>
${paint.cloth('M80 56h240v146H80z', paint.down(tone(paint.colour, 0.1), paint.colour, tone(paint.colour, -0.08)))}
<path d="M80 104h240M80 152h240" stroke="${tone(paint.colour, -0.16)}" stroke-width="1.6"/>${folds.reverse().join('')}<rect x="76" y="48" width="248" height="12" rx="2" fill="${tone(paint.colour, -0.1)}"/>`
}

const metal = (paint: Paint, colour = paint.colour) =>
  paint.down(tone(colour, -0.1), tone(colour, 0.55), colour, tone(colour, -0.35))

function curtainRod(paint: Paint): string {
  // Heights are relative to `y`, and both bars turn about the same point, so they stay parallel.
  const bar = (y: number) => `<g transform="rotate(-14 200 200)">${paint.shadow(205, y + 38, 350, 13, 0.26)}
<rect x="44" y="${y}" width="290" height="24" rx="4" fill="${metal(paint)}"/><circle cx="346" cy="${y + 12}" r="25" fill="${paint.round()}"/><rect x="318" y="${y - 3}" width="12" height="30" rx="3" fill="${metal(paint)}"/>
<path d="M112 ${y - 4}h18v46q0 12-12 12h-4" fill="none" stroke="${tone(paint.colour, -0.28)}" stroke-width="7"/></g>`
  return bar(128) + bar(218)
}

function track(paint: Paint): string {
  const gliders = Array.from({ length: 7 }, (_, index) => {
    // Seven gliders from 92 to 296 stay within the front face, which spans 36 to 336. They sit in
    // the turned group and tilt with the track.
    const x = 92 + index * 34
    return `<path d="M${x} 222v16" stroke="#9a958c" stroke-width="4"/><circle cx="${x}" cy="246" r="8" fill="none" stroke="#b9b4aa" stroke-width="4.4"/>`
  })
  return `<g transform="rotate(-10 200 200)">${paint.shadow(204, 276, 330, 14, 0.24)}
<path d="M52 150h300l-16 24H36z" fill="${tone(paint.colour, 0.5)}" stroke="#ddd7cd"/><path d="M36 174h300v44H36z" fill="${paint.down('#ffffff', '#d6d1c8', '#efece6')}"/><path d="m336 174 16-24v42l-16 26z" fill="#bdb7ad"/>
<path d="M36 206h300" stroke="#8f8a82" stroke-width="6"/>${gliders.join('')}</g>`
}

/** Cloth gathered by the band. */
function tieback(paint: Paint): string {
  // The outline narrows to 58 between the heights 196 and 226, where the band is laid over it. The
  // cloth has a fixed neutral colour; the paint's own colour goes to the band. Of the band's two
  // strokes the lower is 6 wider, which leaves a dark rim.
  const d = 'M70 0H330Q318 120 232 196q-14 14 0 30 66 66 78 174H96q12-108 78-174 14-16 0-30Q88 120 70 0z'
  return `<path d="${d}" fill="${paint.folds(23, '#d8d3c8')}"/><path d="M170 190q32 16 64 0l4 34q-36 16-72 0z" fill="#3b3028" opacity=".16"/>
<path d="M160 196q42 22 82-2" fill="none" stroke="${tone(paint.colour, -0.3)}" stroke-width="30" stroke-linecap="round"/><path d="M160 194q42 22 82-2" fill="none" stroke="${tone(paint.colour, 0.12)}" stroke-width="24" stroke-linecap="round" stroke-dasharray="11 4"/>
<circle cx="204" cy="204" r="27" fill="${paint.round('#c9a06d')}"/><circle cx="204" cy="204" r="13" fill="none" stroke="#a57d4e" stroke-width="2.4"/><path d="M192 190q6-8 16-8" fill="none" stroke="#fff" opacity=".6" stroke-width="3" stroke-linecap="round"/>`
}

/**
 * Entries on a "wall" are those whose function calls `pane`; a new one that draws no window needs
 * another place.
 */
export const windows: Record<string, Thing> = {
  curtain: { draw: curtain, on: 'wall', of: 'cloth' },
  sheer: { draw: sheer, on: 'wall', of: 'cloth' },
  vertical: { draw: vertical, on: 'wall', of: 'cloth' },
  roller: { draw: roller, on: 'wall', of: 'cloth' },
  blind: { draw: blind, on: 'wall', of: 'metal' },
  roman: { draw: roman, on: 'wall', of: 'cloth' },
  rod: { draw: curtainRod, on: 'flat', of: 'metal' },
  track: { draw: track, on: 'flat', of: 'metal' },
  tieback: { draw: tieback, on: 'hung', of: 'cloth' },
}
