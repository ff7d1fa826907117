/*
 * Keeps small pictures as a base colour plus SVG text and turns one into a complete svg on
 * request. The texts carry the letters C, D and L where a colour belongs, and icon puts in the
 * base colour, a darker and a lighter shade of it. Changing the one colour therefore recolours the
 * whole picture, ground included. The results use flat colours and define no ids, so several can
 * stand in one page without clashing.
 */
import { tone } from './paint.ts'
import { svg } from './pictures.ts'

/** What services show on the home, in a square of 120. */
const icons: Record<string, [colour: string, drawing: string]> = {
  deposit: [
    '#0e7a5f',
    '<rect x="22" y="38" width="76" height="50" rx="10" fill="C"/><path d="M30 38 76 24q7-2 9 5l2 9z" fill="D"/><rect x="70" y="54" width="34" height="20" rx="10" fill="L"/><circle cx="81" cy="64" r="4.6" fill="C"/>',
  ],
  member: [
    '#b9812c',
    '<path d="m24 42 18 16 18-28 18 28 18-16-8 42H32z" fill="C"/><path d="M32 88h56v8H32z" fill="D"/><circle cx="60" cy="28" r="6" fill="D"/><circle cx="23" cy="40" r="5" fill="D"/><circle cx="97" cy="40" r="5" fill="D"/>',
  ],
  points: [
    '#c17a5c',
    '<circle cx="60" cy="60" r="36" fill="D"/><circle cx="60" cy="57" r="34" fill="C"/><path d="m60 35 6.6 14 15.4 2-11.3 10.7 2.8 15.3L60 69.6 46.5 77l2.8-15.3L38 51l15.4-2z" fill="L"/>',
  ],
  package: [
    '#54697d',
    '<path d="m60 24 36 16v40L60 96 24 80V40z" fill="C"/><path d="m24 40 36 16 36-16-36-16z" fill="L"/><path d="M60 56v40l36-16V40z" fill="D"/><path d="m42 32 36 16v14l-9 4V52L33 36z" fill="#fff" opacity=".75"/>',
  ],
  lesson: [
    '#8a5f43',
    '<rect x="16" y="46" width="88" height="30" rx="6" fill="C"/><path d="M28 46v14M40 46v10M52 46v14M64 46v10M76 46v14M88 46v10" stroke="#fff" stroke-width="4"/><path d="M16 68h88v2q0 6-6 6H22q-6 0-6-6z" fill="D"/>',
  ],
  standard: [
    '#5f7a68',
    '<rect x="30" y="24" width="60" height="74" rx="8" fill="C"/><rect x="46" y="17" width="28" height="15" rx="6" fill="D"/><path d="m43 60 12 12 23-25" fill="none" stroke="#fff" stroke-width="8" stroke-linecap="round" stroke-linejoin="round"/>',
  ],
  clearance: [
    '#9a6a60',
    '<path d="M26 30h30l40 40q5 5 0 10L76 98q-5 4-10 0L26 60z" fill="C"/><circle cx="42" cy="46" r="7" fill="L"/><path d="m58 72 16-16" stroke="#fff" stroke-width="6" stroke-linecap="round"/>',
  ],
  cut: [
    '#cc3a15',
    '<path d="M18 36h84v15q-9 2-9 9t9 9v15H18V69q9-2 9-9t-9-9z" fill="C"/><path d="M48 36v48" stroke="#fff" stroke-width="3" stroke-dasharray="5 5"/><path d="M60 60h24" stroke="#fff" stroke-width="8" stroke-linecap="round"/>',
  ],
  rate: [
    '#0e7a5f',
    '<circle cx="60" cy="60" r="36" fill="C"/><path d="M76 44 44 76" stroke="#fff" stroke-width="7" stroke-linecap="round"/><circle cx="48" cy="48" r="7" fill="#fff"/><circle cx="72" cy="72" r="7" fill="#fff"/>',
  ],
  gift: [
    '#b9812c',
    '<rect x="26" y="54" width="68" height="42" rx="6" fill="C"/><rect x="20" y="40" width="80" height="20" rx="5" fill="D"/><path d="M54 40h12v56H54z" fill="L"/><path d="M60 40q-26-2-22-16t22 16q18-30 22-16t-22 16" fill="none" stroke="D" stroke-width="7"/>',
  ],
}

export function icon(name: string): string | undefined {
  // A name without an entry, such as sofa, gives undefined instead of an empty picture, so callers
  // have to handle that case.
  const found = icons[name]
  if (!found) return undefined
  const [colour, drawing] = found
  // These keys must match the letters in the pattern below. A new placeholder needs both a shade
  // here and a place in that pattern, or it stays in the markup as an invalid colour.
  const shades: Record<string, string> = { C: colour, D: tone(colour, -0.22), L: tone(colour, 0.72) }
  // Only a letter that fills a whole quoted value is replaced, in fill and stroke alike, so a C or
  // L inside path data stays a command. The scale of .85 shrinks 120 to 102, and the shift of 9 on
  // each side keeps the middle at 60. The ground lies outside that group and fills the full
  // square.
  return svg(
    120,
    120,
    `<path d="M0 0h120v120H0z" fill="${tone(colour, 0.88)}"/><g transform="translate(9 9) scale(.85)">${drawing.replace(/"([CDL])"/g, (_, shade: string) => `"${shades[shade] ?? ''}"`)}</g>`,
  )
}
