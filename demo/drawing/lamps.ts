/*
 * Draws lamps as SVG fragments on a canvas of 400 by 400 and lists them in one table. Each
 * function writes its parts from back to front: the glow comes before the shade or globe it
 * surrounds, and joints are hidden by whatever is written later. Gradients and patterns are
 * collected in the Paint passed in, so its definitions must be read after the drawing and placed
 * in the same svg. The metal, cloth or ceramic takes its shades from the goods' colour, while lit
 * surfaces keep fixed warm whites.
 */
import { tone, type Paint } from './paint.ts'
import type { Thing } from './thing.ts'

/**
 * The fade reaches zero at the edge of the circle, so the light has no visible rim. Every call
 * adds a gradient to the paint.
 */
const glow = (paint: Paint, x: number, y: number, radius: number) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${paint.fade('#ffe7b0', 0.85)}"/>`

function dome(paint: Paint): string {
  const { colour } = paint
  // The cable starts at y 0 so that it seems to come from the ceiling, and its end at 120 is
  // covered by the cap. The rim is drawn once filled and once as an outline, over the lower edge
  // of the shade.
  return `${glow(paint, 200, 262, 170)}<path d="M200 0v120" stroke="#4a4540" stroke-width="3.4"/><rect x="186" y="112" width="28" height="26" rx="5" fill="${tone('#c5a059', -0.05)}"/>
<path d="M70 254q2-118 130-118t130 118q-130 24-260 0z" fill="${paint.across(tone(colour, 0.1), tone(colour, 0.3), colour, tone(colour, -0.3))}"/><ellipse cx="200" cy="254" rx="130" ry="17" fill="#fff4d6"/><ellipse cx="200" cy="254" rx="130" ry="17" fill="none" stroke="${tone(colour, -0.24)}" stroke-width="3"/><circle cx="200" cy="258" r="19" fill="#fffdf4"/>
<path d="M104 222q14-52 62-68" stroke="#fff" stroke-width="7" opacity=".32" fill="none" stroke-linecap="round"/>`
}

function globes(paint: Paint): string {
  // The rod runs from the bar down to the top of the globe, so y must exceed the radius by more
  // than 34. For globe(128, 196, 46) it ends at 150, with the cap from 136 to 154 and a glow of
  // radius 87.4. The globe comes last and covers the lowest 4 of the cap at its middle.
  const globe = (x: number, y: number, radius: number) =>
    `<path d="M${x} 34V${y - radius}" stroke="${tone(paint.colour, -0.2)}" stroke-width="3"/><rect x="${x - 9}" y="${y - radius - 14}" width="18" height="18" rx="3" fill="${paint.colour}"/>${glow(paint, x, y, radius * 1.9)}<circle cx="${x}" cy="${y}" r="${radius}" fill="${paint.round('#fbf1da')}"/><ellipse cx="${x - radius * 0.35}" cy="${y - radius * 0.42}" rx="${radius * 0.26}" ry="${radius * 0.14}" fill="#fff" transform="rotate(-36 ${x - radius * 0.35} ${y - radius * 0.42})"/>`
  return `<rect x="104" y="20" width="192" height="15" rx="7" fill="${paint.down(tone(paint.colour, 0.35), tone(paint.colour, -0.2))}"/>${globe(128, 196, 46)}${globe(204, 276, 56)}${globe(276, 158, 39)}`
}

function arc(paint: Paint): string {
  const { colour } = paint
  const bar = tone(colour, -0.06)
  // The thin light line follows the stand 2 to the left and 2 higher, as far as the top of the
  // bend. The foot is two equal ellipses, the dark one 5 lower, which gives it thickness; mushroom
  // and desk build theirs in the same way.
  return `${paint.shadow(108, 350, 170, 12)}${glow(paint, 286, 178, 120)}<path d="M108 342V126Q108 40 196 40t92 74" fill="none" stroke="${bar}" stroke-width="7" stroke-linecap="round"/><path d="M106 340V126Q106 38 196 38" fill="none" stroke="${tone(colour, 0.5)}" stroke-width="1.8"/>
<ellipse cx="108" cy="344" rx="58" ry="12" fill="${tone(colour, -0.3)}"/><ellipse cx="108" cy="339" rx="58" ry="12" fill="${paint.round()}"/><path d="M228 170q0-60 60-60t60 60q-60 12-120 0z" fill="${paint.across(tone(colour, 0.34), colour, tone(colour, -0.28))}"/><ellipse cx="288" cy="170" rx="60" ry="9" fill="#fff2cf"/>`
}

function standing(paint: Paint): string {
  const { colour } = paint
  // The shade is drawn twice with the same path, first in colour and then with the pattern in
  // tiles of 30. For plain goods print returns none, a valid fill, and the second path paints
  // nothing. Both paths must change together. The legs begin at 150, behind the shade.
  return `${paint.shadow(200, 352, 190, 12)}${glow(paint, 200, 120, 150)}<path d="M200 150 142 346M200 150l58 196M200 150v188" stroke="#a57d4e" stroke-width="9" stroke-linecap="round"/><path d="M198 152 141 344" stroke="#dfc198" stroke-width="2.4"/><path d="M164 268h72" stroke="#a57d4e" stroke-width="5"/>
<path d="M148 46h104l30 116q-82 14-164 0z" fill="${paint.across(tone(colour, 0.2), tone(colour, 0.55), tone(colour, 0.3), tone(colour, -0.1))}"/><path d="M148 46h104l30 116q-82 14-164 0z" fill="${paint.print(30)}"/><ellipse cx="200" cy="46" rx="52" ry="7" fill="#fff6df"/>`
}

function mushroom(paint: Paint): string {
  const { colour } = paint
  // The stem is drawn again, narrower, after the foot, so that it stands on the foot instead of
  // behind it. The cap follows and hides the top of both stems, reaching down to 206 while they
  // begin at 178 and 200.
  return `${paint.shadow(200, 336, 220, 14)}${glow(paint, 200, 218, 160)}<path d="M176 178h48l14 142q-38 12-76 0z" fill="${paint.across(tone(colour, 0.2), tone(colour, 0.42), colour, tone(colour, -0.28))}"/><ellipse cx="200" cy="322" rx="60" ry="15" fill="${tone(colour, -0.25)}"/><ellipse cx="200" cy="316" rx="60" ry="15" fill="${paint.round()}"/><path d="M182 200h36l6 112h-48z" fill="${paint.across(tone(colour, 0.2), tone(colour, 0.42), colour, tone(colour, -0.28))}"/>
<path d="M84 194q2-104 116-104t116 104q0 12-14 12H98q-14 0-14-12z" fill="${paint.round(tone(colour, 0.12))}"/><path d="M92 202h216q-10 12-108 12T92 202z" fill="#fff0c8"/><path d="M116 160q16-38 54-48" stroke="#fff" stroke-width="8" opacity=".45" fill="none" stroke-linecap="round"/>`
}

function desk(paint: Paint): string {
  const { colour } = paint
  // The beam comes early and at half opacity, so the arm and head stay clear in front of it. The
  // head is tilted 14 degrees about a point of its own and covers the arm's end at 214, 92; moving
  // either one alone would open the joint.
  return `${paint.shadow(160, 338, 210, 13)}<path d="M170 120h150l48 208H226z" fill="${paint.down('#ffedc2', '#fff8e8')}" opacity=".5"/>
<path d="M146 322 112 204 214 92" fill="none" stroke="${tone(colour, -0.1)}" stroke-width="10" stroke-linejoin="round" stroke-linecap="round"/><path d="M143 320 109 203 212 90" fill="none" stroke="${tone(colour, 0.5)}" stroke-width="2"/><circle cx="112" cy="204" r="12" fill="${tone(colour, -0.3)}"/><circle cx="112" cy="204" r="5" fill="${tone(colour, 0.4)}"/>
<ellipse cx="146" cy="330" rx="74" ry="14" fill="${tone(colour, -0.3)}"/><ellipse cx="146" cy="323" rx="74" ry="14" fill="${paint.round()}"/><g transform="rotate(14 250 102)"><rect x="186" y="84" width="158" height="24" rx="12" fill="${paint.down(tone(colour, 0.4), colour, tone(colour, -0.2))}"/><path d="M198 108h134l-6 6H204z" fill="#fff3cf"/></g>`
}

export const lamps: Record<string, Thing> = {
  dome: { draw: dome, on: 'ceiling', of: 'metal' },
  globes: { draw: globes, on: 'ceiling', of: 'glass' },
  arc: { draw: arc, on: 'floor', of: 'metal' },
  standing: { draw: standing, on: 'floor', of: 'cloth' },
  mushroom: { draw: mushroom, on: 'table', of: 'ceramic' },
  desk: { draw: desk, on: 'table', of: 'metal' },
}
