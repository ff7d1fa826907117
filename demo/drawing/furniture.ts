/*
 * Draws boxes, shelves, seats, small tables, a vase and a mirror as pieces of SVG in a square of
 * 400 units. A function takes a Paint, derives lighter and darker shades from its colour and
 * returns shapes from back to front, so their order in the markup decides what hides what. The
 * result isn't a whole picture: the caller adds the Paint's definitions, read after drawing, and
 * sets the place and scale. The table at the end ties names to these functions.
 */
import { tone, type Paint } from './paint.ts'
import type { Thing } from './thing.ts'

function fabricBox(paint: Paint): string {
  const { colour } = paint
  // The dark top comes first and reads as the open inside, then the side, a shade darker than the
  // front. The light rim repeats the outline of the top to cover the seams, so the two paths have
  // to change together.
  return `${paint.shadow(204, 314, 310, 20)}<path d="M82 148h204l40 30H122z" fill="${tone(colour, -0.4)}"/>${paint.cloth('M82 148l40 30v134l-40-28z', tone(colour, -0.22), 30)}${paint.cloth('M122 178h204v134H122z', paint.down(tone(colour, 0.16), tone(colour, -0.06)), 30)}
<path d="M82 148h204l40 30H122z" fill="none" stroke="${tone(colour, 0.34)}" stroke-width="6" stroke-linejoin="round"/><path d="M188 226q0 34 36 34t36-34" fill="none" stroke="#a57d4e" stroke-width="10" stroke-linecap="round"/><circle cx="188" cy="224" r="6" fill="#c5a059"/><circle cx="260" cy="224" r="6" fill="#c5a059"/>`
}

/**
 * Two see-through boxes, one on the other. The Paint's colour tints the plastic and the lids,
 * while the folded contents keep fixed shades.
 */
function clearBox(paint: Paint): string {
  const { colour } = paint
  // The contents lie between two panes of the same size. The half-transparent one in front veils
  // them, which makes the box look clear.
  const one = (y: number, content: string) =>
    `<g transform="translate(0 ${y})"><rect x="82" y="24" width="236" height="84" rx="12" fill="#ffffff" opacity=".5"/>${content}<rect x="82" y="24" width="236" height="84" rx="12" fill="${paint.slanted('#ffffff', tone(colour, 0.4), '#ffffff')}" opacity=".52" stroke="${tone(colour, -0.14)}" stroke-width="2"/><rect x="72" y="10" width="256" height="20" rx="9" fill="${paint.down(tone(colour, 0.3), tone(colour, -0.14))}"/><rect x="174" y="26" width="52" height="18" rx="6" fill="${tone(colour, -0.1)}"/></g>`
  // Piles are 48 wide and start every 52 units from 98. Four end at 302, inside the box's right
  // edge at 318; a fifth would stick out at 354.
  const folded = (shades: string[]) =>
    shades
      .map(
        (shade, index) =>
          `<rect x="${98 + index * 52}" y="50" width="48" height="52" rx="8" fill="${shade}"/><path d="M${102 + index * 52} 68h40M${102 + index * 52} 84h40" stroke="#fff" opacity=".4" stroke-width="2"/>`,
      )
      .join('')
  // The offsets belong together: the upper box ends at 114 + 108 = 222, just where the lower lid
  // begins, at 212 + 10.
  return `${paint.shadow(200, 324, 300, 16)}${one(212, folded(['#c79a91', '#ece5d8', '#8ba1b3', '#d8c7ab']))}${one(114, folded(['#9fae95', '#c17a5c', '#ece5d8', '#b3b7b8']))}`
}

function basket(paint: Paint): string {
  const { colour } = paint
  const rows = Array.from({ length: 8 }, (_, row) =>
    Array.from({ length: 11 }, (_, column) => {
      // Rows shrink by 5 units to follow the sloping sides: row 0 is 234 wide at y 166, row 7 is
      // 199 wide at y 292.
      const [width, y] = [234 - row * 5, 166 + row * 18]
      const step = width / 11
      // Neighbours alternate between light and dark by the parity of row plus column, which gives
      // the look of weaving. A strip is 1.2 narrower than its step, so the dark body shows through
      // as a thin gap.
      return `<rect x="${200 - width / 2 + column * step + 0.6}" y="${y}" width="${step - 1.2}" height="16" rx="7" fill="${tone(colour, (row + column) % 2 ? 0.2 : -0.12)}"/>`
    }).join(''),
  )
  // The body's outline is used twice: dark beneath the strips, and above them as a translucent
  // gradient that shades the whole weave from left to right. The rim, the opening, the cloth and
  // the handle then cover the upper edge.
  return `${paint.shadow(200, 318, 280, 17)}<path d="M78 160h244l-22 152q-100 12-200 0z" fill="${tone(colour, -0.42)}"/>${rows.join('')}<path d="M78 160h244l-22 152q-100 12-200 0z" fill="${paint.across('#ffffff33', '#ffffff00', '#2a242055')}"/>
<ellipse cx="200" cy="160" rx="124" ry="24" fill="${tone(colour, 0.12)}"/><ellipse cx="200" cy="162" rx="110" ry="17" fill="${tone(colour, -0.6)}"/><path d="M104 158q20-44 74-36 60-24 96 18 14 6 18 20-90 24-188-2z" fill="${paint.round('#ece5d8')}"/><path d="M140 152q30-22 60-14M210 150q30-14 50-4" stroke="#cfc3b0" stroke-width="3" fill="none"/>
<path d="M140 170q-4-62 60-62t60 62" fill="none" stroke="${tone(colour, -0.2)}" stroke-width="11"/><path d="M138 170q-4-62 60-62t60 62" fill="none" stroke="${tone(colour, 0.24)}" stroke-width="5" stroke-dasharray="8 4"/>`
}

function shelf(paint: Paint): string {
  const { colour } = paint
  // The y is the top of the board, the line on which goods stand. The faint band below the board
  // is its shadow.
  const board = (y: number) =>
    `<path d="M92 ${y}h216v11H92z" fill="${paint.down(tone(colour, 0.2), tone(colour, -0.2))}"/><path d="M92 ${y + 11}h216v5H92z" fill="#3b3028" opacity=".12"/>`
  // Just the boards take the Paint's colour. The goods end exactly at the tops of their boards,
  // 126, 212 and 296, so moving a board means moving what stands on it. Boards come last and pass
  // in front of the posts.
  return `${paint.shadow(200, 352, 260, 11)}<path d="M96 42v306M304 42v306" stroke="#4a4540" stroke-width="8" stroke-linecap="round"/><path d="M110 42v296M290 42v296" stroke="#6f6861" stroke-width="4"/>
<path d="M128 82h16v44h-16z" fill="#8ba1b3"/><path d="M146 74h12v52h-12z" fill="#c17a5c"/><path d="M160 86h18v40h-18z" fill="#ece5d8"/><path d="m182 88 12-4 12 40-12 3z" fill="#3f5a4c"/><path d="M240 126h34l4-24h-42z" fill="#f4f1ea"/><path d="M256 102q-20-30-8-44 12 16 10 44 4-34 22-36 0 22-20 36z" fill="#7d9a7c"/>
<rect x="122" y="166" width="70" height="46" rx="5" fill="#d8c7ab"/><path d="M146 184h22" stroke="#8a7a66" stroke-width="5"/><rect x="206" y="166" width="70" height="46" rx="5" fill="#c9b699"/><path d="M230 184h22" stroke="#8a7a66" stroke-width="5"/><path d="M128 296q-6-42 14-44t14 44z" fill="${paint.round('#c17a5c')}"/><path d="M192 284h84v12h-84zM200 272h70v12h-70z" fill="#b3b7b8"/>${board(126)}${board(212)}${board(296)}${board(40)}`
}

function bathShelf(paint: Paint): string {
  const { colour } = paint
  // The lower bar lies 26 units below the given y and is 8 thick. For 158 its upper edge is at
  // 180, just under bottles whose base is at 178.
  const rack = (y: number) =>
    `<path d="M76 ${y}h248v26H76z" fill="none" stroke="${colour}" stroke-width="6"/><path d="M76 ${y - 2}h248" stroke="${tone(colour, 0.5)}" stroke-width="2"/><path d="M78 ${y + 26}h244" stroke="${tone(colour, -0.3)}" stroke-width="8"/>`
  // The y is the base, and the bottle grows upwards from it. With base 178 and height 74 the body
  // starts at 104, the cap at 89, and the label covers 126.2 to 155.8.
  const bottle = (x: number, y: number, height: number, shade: string) =>
    `<rect x="${x}" y="${y - height}" width="34" height="${height}" rx="7" fill="${paint.across(tone(shade, 0.3), shade, tone(shade, -0.16))}"/><rect x="${x + 11}" y="${y - height - 15}" width="12" height="16" fill="#6f6861"/><path d="M${x + 4} ${y - height - 15}h20" stroke="#6f6861" stroke-width="5"/><rect x="${x + 6}" y="${y - height * 0.7}" width="22" height="${height * 0.4}" fill="#fff" opacity=".75"/>`
  // The racks are drawn after the goods, so their rails run in front and seem to hold them. There
  // is no ground shadow, because this piece hangs.
  return `<path d="M96 90v210M304 90v210" stroke="${tone(colour, -0.1)}" stroke-width="7"/>${bottle(104, 178, 74, '#b9814f')}${bottle(148, 178, 66, '#9fae95')}${bottle(192, 178, 78, '#ece5d8')}<rect x="246" y="132" width="54" height="46" rx="6" fill="#e3bfc0"/>${bottle(110, 290, 64, '#8ba1b3')}<rect x="166" y="252" width="112" height="38" rx="16" fill="${paint.down('#f9f6f0', '#ddd5c8')}"/><path d="M176 270h96" stroke="#cfc5b6" stroke-width="2"/>${rack(158)}${rack(270)}`
}

const leg = (x: number, y: number, toX: number, toY: number, shade = '#a57d4e') =>
  `<path d="M${x} ${y} ${toX} ${toY}" stroke="${shade}" stroke-width="11" stroke-linecap="round"/><path d="M${x - 2} ${y} ${toX - 2} ${toY}" stroke="#fff" opacity=".3" stroke-width="2"/>`

function chair(paint: Paint): string {
  const { colour } = paint
  // The far legs come first, in a darker wood, and end at 346; the near ones reach 352 and 354,
  // which sets them in front. The seat is drawn last and covers the tops of the legs and the feet
  // of the back posts.
  return `${paint.shadow(204, 354, 230, 13)}${leg(150, 236, 128, 346, '#8b673e')}${leg(266, 236, 288, 346, '#8b673e')}${leg(132, 246, 108, 352)}${leg(250, 250, 262, 354)}
${leg(134, 210, 142, 70)}${leg(268, 210, 276, 70)}${paint.cloth('M126 72q78-28 158 0 10 4 8 16l-6 46q-2 12-12 10-66-14-136 0-10 2-12-10l-8-46q-2-12 8-16z', paint.down(tone(colour, 0.26), tone(colour, -0.08)), 26)}
${paint.cloth('M114 214q0-16 18-18 70-8 142 0 18 2 20 18l4 24q2 18-18 19-78 8-152 0-18-1-16-19z', paint.down(tone(colour, 0.3), colour, tone(colour, -0.24)), 26)}`
}

function armchair(paint: Paint): string {
  const { colour } = paint
  // The back is drawn twice: once with its rounded shading, then as cloth with the fill "none", so
  // that the shading stays visible. The arms follow the cushion and hide its ends and the tops of
  // the legs. The left arm is lighter than the right, as if lit from the left.
  return `${paint.shadow(200, 350, 330, 16)}${leg(96, 312, 88, 346)}${leg(304, 312, 312, 346)}<path d="M84 190q-8-112 116-112t116 112v90H84z" fill="${paint.round(tone(colour, 0.04))}"/>${paint.cloth('M84 190q-8-112 116-112t116 112v90H84z', 'none', 34)}
<path d="M102 236h196v70H102z" fill="${tone(colour, -0.3)}"/>${paint.cloth('M98 236q0-18 20-18h164q20 0 20 18v26q0 16-18 16H116q-18 0-18-16z', paint.down(tone(colour, 0.36), tone(colour, 0.04)), 34)}
<path d="M48 216q0-34 32-34t32 34v98q0 10-10 10H62q-14 0-14-14z" fill="${paint.across(tone(colour, 0.24), colour, tone(colour, -0.16))}"/><path d="M288 216q0-34 32-34t32 34v94q0 14-14 14h-40q-10 0-10-10z" fill="${paint.across(tone(colour, 0.14), tone(colour, -0.06), tone(colour, -0.28))}"/><path d="M108 280h184v40q0 4-4 4H112q-4 0-4-4z" fill="${paint.down(tone(colour, -0.04), tone(colour, -0.22))}"/>`
}

function sideTable(paint: Paint): string {
  const { colour } = paint
  // The top is one ellipse drawn twice, 10 units apart, and the darker lower one shows as the
  // thickness of the edge. It also hides the upper ends of the legs, so it has to follow them.
  return `${paint.shadow(200, 346, 230, 14)}${leg(136, 196, 106, 342, tone(colour, -0.24))}${leg(264, 196, 294, 342, tone(colour, -0.24))}${leg(200, 200, 200, 352, tone(colour, -0.12))}<ellipse cx="200" cy="188" rx="126" ry="34" fill="${tone(colour, -0.32)}"/><ellipse cx="200" cy="178" rx="126" ry="34" fill="${paint.slanted(tone(colour, 0.32), colour)}"/><path d="M92 174q104-24 216-2M84 184q110-14 232 0M112 198q90 10 176-2" stroke="${tone(colour, -0.2)}" stroke-width="1.6" opacity=".5" fill="none"/>
<path d="M214 178h50l-5-50h-40z" fill="${paint.round('#f4f1ea')}"/><path d="M238 128q-30-28-20-56 22 18 22 56 0-46 26-56 6 32-24 56z" fill="#7d9a7c"/><path d="M130 168h56v9h-56z" fill="#8ba1b3"/><path d="M136 160h52v8h-52z" fill="#ece5d8"/>`
}

function nightstand(paint: Paint): string {
  const { colour } = paint
  // A drawer is 68 high with its knob at half of that. At 152 and 232 the two leave a gap of 12
  // and stay within the body, which spans 136 to 316.
  const drawer = (y: number) =>
    `<rect x="108" y="${y}" width="184" height="68" rx="5" fill="${paint.down(tone(colour, 0.24), tone(colour, 0.02))}"/><path d="M116 ${y + 18}q86 10 170 0M116 ${y + 46}q90-8 170 2" stroke="${tone(colour, -0.22)}" opacity=".4" fill="none"/><circle cx="200" cy="${y + 34}" r="9" fill="${paint.round('#c5a059')}"/>`
  // The books and the little vase stand at y 123, the upper edge of the top board.
  return `${paint.shadow(200, 350, 270, 13)}${leg(116, 310, 106, 346, '#7f573c')}${leg(284, 310, 294, 346, '#7f573c')}<rect x="94" y="136" width="212" height="180" rx="9" fill="${paint.across(tone(colour, 0.06), tone(colour, -0.16))}"/><path d="M86 130q0-7 7-7h214q7 0 7 7v11H86z" fill="${tone(colour, 0.26)}"/>${drawer(152)}${drawer(232)}
<path d="M120 123h58v-9h-58z" fill="#8ba1b3"/><path d="M126 114h48v-8h-48z" fill="#ece5d8"/><path d="M236 123q-8-40 12-40t12 40z" fill="${paint.round('#c17a5c')}"/><path d="M248 84q-14-22-4-38M248 84q12-20 24-26" stroke="#7d9a7c" stroke-width="4" fill="none"/>`
}

function vase(paint: Paint): string {
  const { colour } = paint
  // The stem rises straight from 200, 170 and is then turned about that point; a negative turn
  // leans left. Seven grains alternate sides, 8 units apart from the tip down, so they take up 48
  // units of the length.
  const stalk = (turn: number, length: number) =>
    `<g transform="rotate(${turn} 200 170)"><path d="M200 170V${170 - length}" stroke="#a9926c" stroke-width="3"/>${Array.from({ length: 7 }, (_, index) => `<ellipse cx="${200 + (index % 2 ? 7 : -7)}" cy="${170 - length + index * 8}" rx="8" ry="4.6" transform="rotate(${index % 2 ? -40 : 40} 200 ${170 - length + index * 8})" fill="${index % 2 ? '#dcc7a0' : '#cdb487'}"/>`).join('')}</g>`
  // The stalks come first, so the neck hides the point where they meet. The body's outline is laid
  // down twice, with the shading below and the print above; both copies need the same path.
  return `${paint.shadow(200, 342, 200, 15)}${stalk(-24, 116)}${stalk(-8, 138)}${stalk(10, 128)}${stalk(28, 110)}<path d="M176 152h48q-6 40 20 70 40 56 4 104-12 14-48 14t-48-14q-36-48 4-104 26-30 20-70z" fill="${paint.round()}"/><path d="M176 152h48q-6 40 20 70 40 56 4 104-12 14-48 14t-48-14q-36-48 4-104 26-30 20-70z" fill="${paint.print(34)}"/><ellipse cx="200" cy="152" rx="24" ry="6" fill="${tone(colour, -0.45)}"/><path d="M160 246q-16 30-4 58" stroke="#fff" stroke-width="8" opacity=".4" fill="none" stroke-linecap="round"/>`
}

function mirror(paint: Paint): string {
  // The shadow is the frame's circle moved by 8 and 12. The glass has a radius of 118 against 130,
  // which leaves a frame 12 wide, the one part that takes the Paint's colour.
  return `<circle cx="208" cy="184" r="130" fill="#3b3028" opacity=".16"/><circle cx="200" cy="172" r="130" fill="${paint.slanted(tone(paint.colour, 0.4), paint.colour, tone(paint.colour, -0.3))}"/><circle cx="200" cy="172" r="118" fill="${paint.slanted('#f4f9fa', '#cddde1', '#e9f1f2')}"/><path d="M126 232 254 76M150 262 306 122" stroke="#fff" stroke-width="15" opacity=".5"/>`
}

/**
 * Keys have no hyphen, because banners cut a drawing's name at the first one and take the rest as
 * its print. Banners also read "on", where just "ceiling" is treated as hanging; "hung" is placed
 * like the standing pieces.
 */
export const furniture: Record<string, Thing> = {
  fabricbox: { draw: fabricBox, on: 'table', of: 'cloth' },
  clearbox: { draw: clearBox, on: 'table', of: 'plastic' },
  basket: { draw: basket, on: 'floor', of: 'rattan' },
  shelf: { draw: shelf, on: 'floor', of: 'wood' },
  bathshelf: { draw: bathShelf, on: 'hung', of: 'metal' },
  chair: { draw: chair, on: 'floor', of: 'cloth' },
  armchair: { draw: armchair, on: 'floor', of: 'cloth' },
  sidetable: { draw: sideTable, on: 'floor', of: 'wood' },
  nightstand: { draw: nightstand, on: 'floor', of: 'wood' },
  vase: { draw: vase, on: 'table', of: 'ceramic' },
  mirror: { draw: mirror, on: 'hung', of: 'glass' },
}
