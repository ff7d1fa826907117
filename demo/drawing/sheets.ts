/*
 * Composes larger pictures out of the things in product.ts: a moving living room and the
 * instruction sheets that customers download. Both go through place, which paints one thing with
 * its own Paint and sets it at a position and scale. Several Paints meet in one document here, so
 * every call within a picture passes a different letter as the Paint's name. The sheets are built
 * by paper and step when file asks for them.
 */
import { colours } from './colours.ts'
import { Paint } from './paint.ts'
import { svg } from './pictures.ts'
import { thingNamed } from './product.ts'

function place(drawing: string, colour: string, x: number, y: number, size: number, name: string): string {
  const [kind = '', pattern] = drawing.split('-')
  const paint = new Paint(colours[colour] ?? '#d8c7ab', pattern, name)
  // Drawn before paint.definitions is read in the next line. An unknown thing leaves an empty
  // group, and an unknown colour falls back to beige.
  const drawn = thingNamed(kind)?.draw(paint) ?? ''
  return `${paint.definitions}<g transform="translate(${x} ${y}) scale(${size})">${drawn}</g>`
}

/** A living room with these goods, as a picture that moves from side to side. */
export function livingRoom(drawing: string): string | undefined {
  // Checked up front because place would silently leave a gap where the goods should be.
  if (!thingNamed(drawing.split('-')[0] ?? '')) return undefined
  const paint = new Paint('#e4e1d8', '', 'r')
  const room = `<path d="M0 0h1100v800H0z" fill="${paint.slanted('#f1eee7', '#ddd8cc')}"/><path d="M0 520h1100v280H0z" fill="${paint.down('#c9ab84', '#dcc29e')}"/><path d="M0 512h1100v9H0z" fill="#fbf9f5"/><path d="M0 590h1100M0 680h1100M160 520 60 800M420 520l-50 280M690 520l50 280M950 520l120 280" stroke="#b39469" opacity=".4"/>`
  // The room is 1100 wide and the view 390, so the slide stops at -710, where the right wall meets
  // the edge. It takes 12 seconds each way. Armchair and side table come after the goods in the
  // string and stand in front of them.
  return svg(
    390,
    800,
    `${paint.definitions}<g><animateTransform attributeName="transform" type="translate" values="0 0;-710 0;0 0" dur="24s" calcMode="spline" keySplines=".4 0 .6 1;.4 0 .6 1" keyTimes="0;.5;1" repeatCount="indefinite"/>${room}${place('curtain', '燕麦', 20, 60, 1.18, 'a')}${place('globes', '黄铜', 470, 0, 0.8, 'b')}${place('arc', '黄铜', 720, 130, 1.05, 'c')}${place(drawing, '藏青', 240, 330, 1.45, 'd')}${place('armchair', '焦糖', 380, 280, 0.95, 'e')}${place('sidetable', '胡桃木', 700, 400, 0.62, 'f')}</g>
<rect x="115" y="740" width="160" height="32" rx="16" fill="#1c2521" opacity=".55"/><text x="195" y="761" text-anchor="middle" font-size="14" fill="#fff">安禾本家 · 客厅</text>`,
  ).replace('<svg ', '<svg preserveAspectRatio="xMidYMid slice" ')
}

/**
 * Steps start at 430 and lie 74 apart. A fourth would end at about 694, just inside the sheet's
 * 700; a fifth would fall off. SVG text does not wrap, so each line has to fit to the right of x
 * 92.
 */
const step = (index: number, title: string, text: string) =>
  `<g transform="translate(40 ${430 + index * 74})"><circle cx="18" cy="18" r="18" fill="#0e7a5f"/><text x="18" y="25" text-anchor="middle" font-size="19" fill="#fff">${index + 1}</text><text x="52" y="16" font-size="19" font-weight="700" fill="#1c2521">${title}</text><text x="52" y="42" font-size="16" fill="#5f6a64">${text}</text></g>`

const paper = (title: string, picture: string, steps: [title: string, text: string][]) =>
  svg(
    600,
    700,
    `<path d="M0 0h600v700H0z" fill="#fff"/><text x="40" y="56" font-size="26" font-weight="700" fill="#1c2521">${title}</text>${picture}${steps.map(([title, text], index) => step(index, title, text)).join('')}`,
  )

/** What customers download with goods. */
const files: Record<string, () => string> = {
  // The red measuring lines use the sheet's coordinates, not the curtain's. They fit because the
  // curtain's lower edge is at 76 + 0.82 × 400 = 404; moving or scaling it means moving them too.
  measure: () =>
    paper(
      '量窗尺寸图',
      `${place('curtain', '雾霾蓝', 140, 76, 0.82, 'm')}<g stroke="#cc3a15" stroke-width="2.4" fill="none"><path d="M170 404h260M170 396v16M430 396v16M496 120v246M488 120h16M488 366h16"/></g><g font-size="17" fill="#cc3a15"><text x="300" y="396" text-anchor="middle">帘宽</text><text x="512" y="248">帘高</text></g>`,
      [
        ['量宽', '窗框外各加15厘米，再乘1.5到2倍褶量'],
        ['量高', '从轨道下沿量到地面，减2厘米'],
        ['复核', '左右各量一次，取小的那个数'],
      ],
    ),
  mount: () =>
    paper('安装步骤', place('track', '珍珠白', 120, 60, 0.9, 'm'), [
      ['定点', '两端距墙10厘米，中间每60厘米一个支架'],
      ['打孔', '6毫米钻头，孔深40毫米，装膨胀管'],
      ['卡轨', '先卡后沿，再按前沿，听到一声响'],
    ]),
}

export const file = (name: string): string | undefined => files[name]?.()
