/*
 * Turns a drawing name, a colour number and a shot number into a square SVG of a product. The
 * tables of things from the sibling files are merged into one, painted resolves the name and
 * colour to a Thing and a Paint, and productPicture passes both to studio, room or material. The
 * Thing's "on" decides the surroundings and its "of" the close-up. One Paint serves the whole
 * picture, so goods and scenery share its definitions.
 */
import { colours } from './colours.ts'
import { furniture } from './furniture.ts'
import { hardware } from './hardware.ts'
import { lamps } from './lamps.ts'
import { isLight, Paint, tone } from './paint.ts'
import { tableware } from './tableware.ts'
import { textiles } from './textiles.ts'
import type { Thing } from './thing.ts'
import { windows } from './windows.ts'

/**
 * Names share one space across the files: if two tables use the same key, the table spread later
 * wins.
 */
const things: Record<string, Thing> = {
  ...windows,
  ...textiles,
  ...lamps,
  ...furniture,
  ...tableware,
  ...hardware,
}

export const thingNamed = (name: string): Thing | undefined => things[name]

/** Goods as samples name them: a thing with its pattern ("rug-stripes"), and the number of its colour. */
export function painted(drawing: string, colour: string): { thing: Thing; paint: Paint } | undefined {
  // "rug-stripes" gives the thing "rug" and the pattern "stripes"; plain "rug" leaves the pattern
  // undefined. A key in the tables therefore can't contain a hyphen, since only the part before
  // the first one is looked up.
  const [name = '', pattern] = drawing.split('-')
  const thing = thingNamed(name)
  // The number is a position in colours, counted from 0, so inserting or reordering colours there
  // changes what existing numbers mean. A number past the end, or text that isn't a number, finds
  // no shade and painted returns undefined; an empty string counts as 0.
  const shade = Object.values(colours)[Number(colour)]
  return thing && shade ? { thing, paint: new Paint(shade, pattern) } : undefined
}

/** Picture 1 shows the thing alone, 2 in a room, 3 what it is made of. */
export function productPicture(drawing: string, colour: string, shot: string): string | undefined {
  const goods = painted(drawing, colour)
  if (!goods) return undefined
  const { thing, paint } = goods
  // Any shot other than '2' or '3' gets the studio picture. The content is drawn before
  // paint.definitions is read below; keep that order, because the fills used in the drawing have
  // to be among the definitions.
  const content = shot === '3' ? material(thing, paint) : (shot === '2' ? room : studio)(thing, paint)
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 400 400">${paint.definitions}${content}</svg>`
}

function studio(thing: Thing, paint: Paint): string {
  const drawn = thing.draw(paint)
  if (thing.on === 'wall')
    return `<path d="M0 0h400v400H0z" fill="${paint.slanted('#f6f3ee', '#e9e4db')}"/><path d="M0 344h400v56H0z" fill="${paint.down('#d9cdbb', '#e6dccd')}"/><path d="M0 338h400v7H0z" fill="#fbf9f5"/>${drawn}`
  // Light goods get the darker of the two sets of background shades, so that their edges stay
  // visible.
  const ground = isLight(paint.colour) ? ['#eee8de', '#e7dfd3', '#dbd1c2'] : ['#f7f5f1', '#f1eee8', '#e8e3da']
  return `<path d="M0 0h400v400H0z" fill="${paint.down(...ground)}"/>${drawn}`
}

function room(thing: Thing, paint: Paint): string {
  // Light goods want a wall that sets them off.
  const wall = isLight(paint.colour) ? '#dde4db' : tone(paint.colour, 0.74)
  const light = `<path d="M60 0h120l120 300H150zM210 0h60l130 300h-74z" fill="#fff" opacity=".2"/>`
  // The goods shrink to 328 by 360 and start at (36, 10). Sofa and plant come later in the string
  // and so stand in front of them.
  if (thing.on === 'wall')
    return `<path d="M0 0h400v400H0z" fill="${wall}"/><path d="M0 332h400v68H0z" fill="${paint.down('#c9ab84', '#d8bd98')}"/><path d="M0 326h400v7H0z" fill="#fbf9f5"/><g transform="translate(36 10) scale(.82 .9)">${thing.draw(paint)}</g>${sofa(paint)}${plant(348, 352, 0.9)}`
  // At scale .84 the 400 units become 336, and the shift of 32 centres them. Goods are lowered by
  // 40, except those on the ceiling, which must keep touching the top edge. On a table, a pot
  // whose base is at 316 lands at 40 + 0.84 × 316, about 305, below the table's edge at 276.
  const drawn = `<g transform="translate(32 ${thing.on === 'ceiling' ? 0 : 40}) scale(.84)">${thing.draw(paint)}</g>`
  const walled = `<path d="M0 0h400v400H0z" fill="${wall}"/>${light}`
  if (thing.on === 'hung') return `${walled}${drawn}`
  if (thing.on === 'flat') return `${boards(paint)}${drawn}`
  if (thing.on === 'ceiling') return `${walled}${table(paint, 312)}${plant(92, 330, 0.6)}${drawn}`
  if (thing.on === 'table') return `${walled}${table(paint, 276)}${plant(352, 300, 0.62)}${drawn}`
  // Reached by whatever the checks above did not take, which is how things on the floor get their
  // floorboards.
  return `${walled}<path d="M0 262h400v138H0z" fill="${paint.down('#c9ab84', '#dcc29e')}"/><path d="M0 300h400M0 346h400M90 262 60 400M230 262l6 138M340 262l40 138" stroke="#b39469" opacity=".4"/><path d="M0 254h400v9H0z" fill="#fbf9f5"/>${plant(46, 300, 0.9)}${drawn}`
}

const table = (paint: Paint, y: number) =>
  `<path d="M0 ${y}h400v${400 - y}H0z" fill="${paint.down('#d9bd96', '#c4a377')}"/><path d="M0 ${y}h400v5H0z" fill="#ead4b4"/>`

/** A table seen from above. */
const boards = (paint: Paint) =>
  `<path d="M0 0h400v400H0z" fill="${paint.slanted('#e6cfae', '#d0b088')}"/><path d="M0 96h400M0 200h400M0 304h400" stroke="#a98558" stroke-width="2" opacity=".55"/><path d="M0 40q200 22 400 0M0 150q200-24 400 4M0 250q180 16 400-6M0 352q220-20 400 4" stroke="#b8946a" fill="none" opacity=".35" stroke-width="3"/>`

/**
 * The loose cushion is filled from the goods' own paint, which ties the sofa to the product on the
 * wall.
 */
function sofa(paint: Paint): string {
  return `${paint.shadow(190, 388, 320, 12, 0.3)}<g fill="#cfc4b4"><rect x="66" y="286" width="236" height="70" rx="16"/><rect x="48" y="314" width="42" height="62" rx="14" fill="#c2b6a5"/><rect x="278" y="314" width="42" height="62" rx="14" fill="#c2b6a5"/><rect x="84" y="328" width="200" height="46" rx="9" fill="#dbd1c3"/></g><path d="M184 330v42" stroke="#c2b6a5" stroke-width="2"/><rect x="96" y="290" width="50" height="46" rx="9" transform="rotate(-8 120 312)" fill="${paint.round()}"/>`
}

/**
 * The origin is the foot of the pot, so x and y say where it stands. Leaves start at -30, just
 * below the rim at -36, and the pot is drawn after them to hide their stalks. The tallest leaf
 * reaches 146 above the foot, or about 131 at size 0.9.
 */
function plant(x: number, y: number, size: number): string {
  const leaf = (turn: number, length: number, green: string) =>
    `<path d="M0-30q-14-${length * 0.5} 0-${length}q14 ${length * 0.5} 0 ${length}" transform="rotate(${turn} 0 -30)" fill="${green}"/>`
  return `<g transform="translate(${x} ${y}) scale(${size})"><ellipse cy="2" rx="34" ry="7" fill="#3b3028" opacity=".16"/>${leaf(-48, 74, '#7d9a7c')}${leaf(48, 78, '#6c8b6d')}${leaf(-24, 98, '#6c8b6d')}${leaf(24, 104, '#86a384')}${leaf(0, 116, '#779676')}<path d="M-24-36h48l-6 38h-36z" fill="#efe9df"/><path d="M-24-36h48l-1 8h-46z" fill="#ddd4c6"/></g>`
}

function material({ of }: Thing, paint: Paint): string {
  const { colour } = paint
  const whole = 'M0 0h400v400H0z'
  // Each material is a function, so only the chosen one runs and asks the paint for fills. The
  // Record type makes the compiler demand an entry for every value of Thing's "of".
  const drawings: Record<Thing['of'], () => string> = {
    cloth: () => {
      // The weave needs a second Paint beside the product's own, and both would use the id p0 in
      // one document. Renaming it to w0 in the definitions and in the fill keeps them apart. Only
      // p0 is renamed, so ask this Paint for a single fill, and do so before reading its
      // definitions.
      const thread = new Paint(colour, 'weave')
      const weave = thread.print(12)
      return `${thread.definitions.replaceAll('p0', 'w0')}<path d="${whole}" fill="${colour}"/><path d="${whole}" fill="${weave.replace('p0', 'w0')}"/><path d="${whole}" fill="${paint.print(110)}"/>
<g transform="rotate(-24 200 200)"><path d="M-120-120h640v640h-640z" fill="${paint.down('#ffffff00', '#ffffff44', '#2a242000', '#2a242040', '#ffffff00', '#ffffff38', '#2a242030', '#ffffff00')}"/></g>`
    },
    // Fifteen grain lines lie 28 apart, from 4 to 396. The remainders by 3, 2 and 4 vary bend and
    // thickness, so that neighbours differ while the picture stays the same on each call.
    wood: () =>
      `<path d="${whole}" fill="${paint.down(tone(colour, 0.18), colour, tone(colour, -0.08))}"/>${Array.from({ length: 15 }, (_, index) => `<path d="M-10 ${index * 28 + 4}q110 ${index % 3 ? 16 : -18} 210 0t210 ${index % 2 ? 8 : -6}" fill="none" stroke="${tone(colour, -0.3)}" stroke-width="${1 + (index % 4)}" opacity=".3"/>`).join('')}<path d="M0 0h400v134H0z" fill="#fff" opacity=".08"/><path d="M0 134h400" stroke="${tone(colour, -0.5)}" stroke-width="2.5" opacity=".5"/>`,
    metal: () =>
      `<path d="${whole}" fill="${paint.slanted(tone(colour, 0.5), colour, tone(colour, -0.2), tone(colour, 0.3))}"/>${Array.from({ length: 66 }, (_, index) => `<path d="M0 ${index * 6 + 3}h400" stroke="#fff" opacity="${0.06 + (index % 5) * 0.05}"/>`).join('')}<path d="M250-20 400 90v80L150-20z" fill="#fff" opacity=".25"/>`,
    // The specks are scattered by multiplication and remainder instead of chance, so the same
    // goods give the same picture. Speck 5 lies at x 485 % 400 = 85 and y 335, with radius 3.
    ceramic: () =>
      `<path d="${whole}" fill="${tone(colour, 0.3)}"/><circle cx="210" cy="250" r="250" fill="${paint.round()}"/><ellipse cx="120" cy="130" rx="66" ry="24" transform="rotate(-38 120 130)" fill="#fff" opacity=".55"/>${Array.from({ length: 40 }, (_, index) => `<circle cx="${(index * 97) % 400}" cy="${(index * 61 + 30) % 400}" r="${1 + (index % 3)}" fill="${tone(colour, -0.4)}" opacity=".35"/>`).join('')}`,
    glass: () =>
      `<path d="${whole}" fill="${paint.slanted('#f2f7f6', tone(colour, 0.2), '#eef4f3')}"/><circle cx="230" cy="230" r="210" fill="none" stroke="#fff" stroke-width="30" opacity=".7"/><circle cx="230" cy="230" r="150" fill="none" stroke="${tone(colour, -0.18)}" stroke-width="5" opacity=".4"/><path d="M60 80Q160-10 300 20" fill="none" stroke="#fff" stroke-width="20" stroke-linecap="round"/>`,
    plastic: () =>
      `<path d="${whole}" fill="${paint.slanted(tone(colour, 0.4), colour)}"/><rect x="60" y="90" width="420" height="420" rx="60" fill="${paint.slanted(tone(colour, 0.25), tone(colour, -0.12))}"/><path d="M90 190q0-70 70-70h200" fill="none" stroke="#fff" stroke-width="10" stroke-linecap="round" opacity=".6"/>`,
    // A grid of ten by ten tiles, 40 units each. Adding the row number to the index shifts every
    // other row by one, which makes a chequerboard: tile 0 is an upright strand, tile 10 below it
    // (10 + 1, odd) a lying one. Strands are 48 long and overlap the neighbouring tiles by 4 at
    // each end.
    rattan: () =>
      `<path d="${whole}" fill="${tone(colour, -0.35)}"/>${Array.from({ length: 100 }, (_, index) => {
        const [x, y] = [(index % 10) * 40, Math.floor(index / 10) * 40]
        return (index + Math.floor(index / 10)) % 2
          ? `<rect x="${x - 4}" y="${y + 5}" width="48" height="30" rx="13" fill="${tone(colour, 0.14)}"/><path d="M${x} ${y + 14}h40" stroke="#fff" opacity=".3" stroke-width="3"/>`
          : `<rect x="${x + 5}" y="${y - 4}" width="30" height="48" rx="13" fill="${tone(colour, -0.08)}"/>`
      }).join('')}`,
  }
  return drawings[of]()
}
