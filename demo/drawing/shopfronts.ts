/*
 * Draws simple pictures of customers' shops, 400 by 400: two street fronts and one shelf of goods.
 * The small helpers return pieces of markup, and the table joins them into finished strings when
 * the module loads. Those helpers are constants, so they have to stay above the table. shopfronts
 * then only looks up a name and wraps the string.
 */
import { svg } from './pictures.ts'

const street =
  '<path d="M0 0h400v400H0z" fill="#cfe0e4"/><path d="M0 60h400v270H0z" fill="#e6dccb"/><path d="M0 330h400v70H0z" fill="#a9aca8"/>'

/**
 * The wares come last so that they lie over the shop window, which spans x 58 to 240 and y 164 to
 * 314.
 */
const front = (sign: string, colour: string, wares: string) =>
  `${street}<path d="M40 90h320v240H40z" fill="#5d4a3b"/><path d="M30 90h340v56H30z" fill="${colour}"/><text x="200" y="128" font-size="30" font-weight="700" text-anchor="middle" fill="#fff">${sign}</text><path d="M58 164h182v150H58z" fill="#f4efe3"/><path d="M262 164h78v166h-78z" fill="#d9e4e2"/><circle cx="274" cy="250" r="5" fill="#8a6a4c"/>${wares}`

const drape = (x: number, colour: string) =>
  `<path d="M${x} 168h34q-8 70 0 142h-34q8-70 0-142z" fill="${colour}"/>`

/**
 * Boxes are 48 wide, 64 apart, and stand on the board at y. The fifth ends at 46 + 256 + 48 = 350;
 * a sixth would stick out past the board's end at 370.
 */
const shelf = (y: number, colours: string[]) =>
  `<path d="M30 ${y}h340v8H30z" fill="#8a6a4c"/>${colours.map((colour, index) => `<path d="M${46 + index * 64} ${y - 62}h48v62h-48z" fill="${colour}"/><path d="M${50 + index * 64} ${y - 20}h40v14h-40z" fill="#fff"/>`).join('')}`

const drawings: Record<string, string> = {
  curtains: front(
    '窗帘布艺',
    '#0e7a5f',
    drape(66, '#c17a5c') + drape(110, '#9fae95') + drape(154, '#8ba1b3') + drape(198, '#d2a746'),
  ),
  lamps: front(
    '灯饰家居',
    '#34465f',
    '<path d="M100 164v40M150 164v60M200 164v36" stroke="#5b6064" stroke-width="3"/><path d="m80 232 20-30 20 30zM130 252l20-30 20 30zM180 228l20-30 20 30z" fill="#f0c65a"/>',
  ),
  shelf: `<path d="M0 0h400v400H0z" fill="#eef0ec"/>${shelf(110, ['#c17a5c', '#9fae95', '#c17a5c', '#d2a746', '#8ba1b3'])}${shelf(230, ['#8ba1b3', '#5b6064', '#9fae95', '#9fae95', '#c79a91'])}${shelf(350, ['#d2a746', '#d2a746', '#c17a5c', '#5b6064', '#8ba1b3'])}`,
}

/** Customers' shops as salesmen photograph them. */
export function shopfronts(name: string): string | undefined {
  // An unknown name passes undefined straight through.
  const drawing = drawings[name]
  return drawing && svg(400, 400, drawing)
}
