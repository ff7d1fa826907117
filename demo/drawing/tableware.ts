/*
 * Draws crockery and cookware as SVG fragments in a square of 400 units. Each function gets a
 * Paint, takes shades of its colour and returns markup whose fills refer to that Paint's
 * definitions, so the caller must put those into the same document. Later shapes cover earlier
 * ones, which is why shadows come first and highlights near the end. bowlAt and mugAt draw around
 * their own origin, so that a piece can be reused at other places and sizes.
 */
import { tone, type Paint } from './paint.ts'
import type { Thing } from './thing.ts'

function plates(paint: Paint): string {
  const { colour } = paint
  // A plate is three ellipses: a dark one 8 lower for the edge, the rim, and the hollow at 0.7 of
  // the radius.
  const plate = (x: number, y: number, size: number) =>
    `<ellipse cx="${x}" cy="${y + 8}" rx="${size}" ry="${size * 0.36}" fill="${tone(colour, -0.3)}"/><ellipse cx="${x}" cy="${y}" rx="${size}" ry="${size * 0.36}" fill="${tone(colour, 0.24)}"/><ellipse cx="${x}" cy="${y + 2}" rx="${size * 0.7}" ry="${size * 0.23}" fill="${paint.down(tone(colour, -0.12), tone(colour, 0.3))}"/>`
  // Stacked from the bottom up, so each plate covers the one beneath. The foot of the bowl comes
  // to 176 + 0.52 × 116, about 236, which is still on the top plate, whose front edge is near 248.
  return `${paint.shadow(200, 304, 350, 32)}${plate(200, 278, 148)}${plate(200, 262, 148)}${plate(200, 246, 148)}${plate(200, 224, 104)}${plate(200, 211, 104)}${bowlAt(paint, 200, 176, 0.52)}`
}

/**
 * The foot is drawn before the body, which covers the join. Everything hangs on the origin: the
 * rim lies at -20 and the foot ends near 120 before scaling.
 */
function bowlAt(paint: Paint, x: number, y: number, size: number): string {
  const { colour } = paint
  return `<g transform="translate(${x} ${y}) scale(${size})"><path d="M-46 96h92l-6 20q-40 10-80 0z" fill="${tone(colour, -0.3)}"/><path d="M-138-20q6 122 92 126h92q86-4 92-126z" fill="${paint.across(tone(colour, 0.24), colour, tone(colour, -0.3))}"/><ellipse cy="-20" rx="138" ry="36" fill="${tone(colour, 0.4)}"/><ellipse cy="-16" rx="126" ry="29" fill="${paint.down(tone(colour, -0.26), tone(colour, 0.14))}"/><path d="M-112 16q10 48 46 66" stroke="#fff" stroke-width="9" opacity=".4" fill="none" stroke-linecap="round"/></g>`
}

const bowl = (paint: Paint) => `${paint.shadow(200, 312, 260, 22)}${bowlAt(paint, 200, 196, 1.02)}`

/**
 * The handle is a dark stroke of 21 under a lighter one of 14, which leaves a dark outline. The
 * body follows and hides both ends. colour defaults to the paint's own, and mug overrides it for
 * the cup behind, so two shades come from one Paint.
 */
function mugAt(paint: Paint, x: number, y: number, size: number, colour = paint.colour): string {
  return `<g transform="translate(${x} ${y}) scale(${size})"><path d="M70-36q62-6 62 44T66 66" fill="none" stroke="${tone(colour, -0.18)}" stroke-width="21"/><path d="M70-38q60-6 60 44T66 62" fill="none" stroke="${tone(colour, 0.16)}" stroke-width="14"/><path d="M-82-74H82l-7 154q-3 22-26 22h-98q-23 0-26-22z" fill="${paint.across(tone(colour, 0.1), tone(colour, 0.34), colour, tone(colour, -0.26))}"/><ellipse cy="-74" rx="82" ry="21" fill="${tone(colour, 0.45)}"/><ellipse cy="-71" rx="73" ry="16" fill="#6f4a32"/><path d="M-56-40v96" stroke="#fff" stroke-width="9" opacity=".36" stroke-linecap="round"/></g>`
}

const mug = (paint: Paint) =>
  `${paint.shadow(206, 318, 330, 20)}${mugAt(paint, 248, 170, 0.82, tone(paint.colour, 0.44))}${mugAt(paint, 152, 222, 0.92)}`

function glass(paint: Paint): string {
  // The tints are fixed, so the chosen colour does not change the glasses themselves. The streaks
  // narrow by 0.84 towards the foot as the sides do: the one at 38 ends at about 32.
  const one = (x: number, y: number, size: number) =>
    `<g transform="translate(${x} ${y}) scale(${size})"><path d="M-60-110H60L50 96q-2 14-16 14h-68q-14 0-16-14z" fill="${paint.across('#ffffff', '#e3eeee', '#f7fbfb', '#cadada')}" opacity=".82" stroke="#b4c8c8" stroke-width="2"/><path d="M-56-34H56l-7 126q-2 10-12 10h-74q-10 0-12-10z" fill="${paint.across('#cfe4ea', '#a9ccd7', '#c2dde4')}" opacity=".75"/><ellipse cy="-34" rx="56" ry="11" fill="#dff0f3"/><ellipse cy="-110" rx="60" ry="13" fill="#fff" stroke="#b4c8c8" stroke-width="2.4"/>${[-38, -20, 0, 20, 38].map((line) => `<path d="M${line}-94 ${line * 0.84} 94" stroke="#fff" stroke-width="4" opacity=".55"/>`).join('')}</g>`
  return `${paint.shadow(206, 320, 320, 18, 0.22)}${one(264, 184, 0.94)}${one(146, 208, 1)}`
}

/**
 * The wooden handle and its metal collar come first, because the pan's body and rim, reaching to x
 * 290, must cover the place where they join.
 */
function pan(paint: Paint): string {
  const { colour } = paint
  return `${paint.shadow(170, 292, 310, 26)}<path d="m278 210 96-60q14-6 18 6t-8 18l-92 58z" fill="${paint.down('#c9a06d', '#8b633b')}"/><path d="m268 214 30-18 12 22-32 18z" fill="#9da1a3"/>
<path d="M32 214q6 84 92 88h72q86-4 92-88z" fill="${paint.across(tone(colour, 0.16), colour, tone(colour, -0.4))}"/><ellipse cx="160" cy="212" rx="130" ry="44" fill="${tone(colour, 0.4)}"/><ellipse cx="160" cy="215" rx="121" ry="38" fill="${paint.down(tone(colour, -0.4), tone(colour, 0.04))}"/><path d="M70 208q40-22 100-20" stroke="#fff" opacity=".24" stroke-width="6" fill="none" stroke-linecap="round"/>`
}

/**
 * The handles start at x 74, inside the body that begins at 70, and are painted before it, so
 * their open ends disappear. The lid overhangs the body by 8 on both sides and overlaps its top
 * edge, leaving no gap.
 */
function pot(paint: Paint): string {
  const { colour } = paint
  return `${paint.shadow(200, 320, 330, 20)}<path d="M74 212H44q-14 0-14 15t14 15h30M326 212h30q14 0 14 15t-14 15h-30" fill="none" stroke="${tone(colour, -0.24)}" stroke-width="14"/><path d="M70 176h260v108q0 32-34 32H104q-34 0-34-32z" fill="${paint.across(tone(colour, 0.12), tone(colour, 0.34), colour, tone(colour, -0.3))}"/>
<path d="M62 176q4-58 138-58t138 58q0 9-9 9H71q-9 0-9-9z" fill="${paint.round(tone(colour, 0.06))}"/><path d="M66 180h268" stroke="${tone(colour, -0.36)}" stroke-width="3"/><rect x="188" y="100" width="24" height="20" fill="#9b7a3c"/><ellipse cx="200" cy="98" rx="27" ry="11" fill="${paint.round('#c5a059')}"/><path d="M92 204v70" stroke="#fff" stroke-width="10" opacity=".28" stroke-linecap="round"/>`
}

/**
 * "on" chooses the scene in product.ts and "of" the close-up of the material. The keys become part
 * of drawing names, so they may not contain a hyphen.
 */
export const tableware: Record<string, Thing> = {
  plates: { draw: plates, on: 'table', of: 'ceramic' },
  bowl: { draw: bowl, on: 'table', of: 'ceramic' },
  mug: { draw: mug, on: 'table', of: 'ceramic' },
  glass: { draw: glass, on: 'table', of: 'glass' },
  pan: { draw: pan, on: 'table', of: 'metal' },
  pot: { draw: pot, on: 'table', of: 'ceramic' },
}
