/*
 * Draws a named banner as SVG at the size asked for, with words on the left and goods on the
 * right. The two exported functions differ only in whether a button may be added. Both go through
 * one function, which looks up the entry, derives its measures from width and height, places the
 * goods, fits the letters into what remains and joins the layers from back to front. An unknown
 * name gives undefined.
 */
import { colours } from './colours.ts'
import { Paint, tone } from './paint.ts'
import { svg } from './pictures.ts'
import { thingNamed } from './product.ts'

interface Banner {
  /**
   * Its character count limits the letter size, with each character taken to be as wide as it is
   * high. That suits Chinese; Latin letters come out smaller than they need to be.
   */
  title: string
  /** None for the smallest, where it couldn't be read. */
  text?: string
  /** The wall behind the goods. */
  wall: string
  /** From back to front. Places and sizes are parts of the height; x counts from where the goods begin. */
  things: [drawing: string, colour: string, x: number, size: number, lift?: number][]
  /** A floor lays its own buttons over the lower part. */
  hasButtons?: true
}

/**
 * The things of a banner with a single piece at full height. Having one entry also narrows the
 * stage from 1.24 to 1.08 heights.
 */
const one = (drawing: string, colour: string): Banner['things'] => [[drawing, colour, 0.1, 1]]

/**
 * The keys arrive from picture paths, whose patterns admit lower-case letters, digits and hyphens.
 * A drawing may carry a print after a hyphen, as in "curtain-leaves", and its colour has to be a
 * key of the colour table, or that piece is left out.
 */
const banners: Record<string, Banner> = {
  curtains: {
    title: '新季窗帘到仓',
    text: '整箱免拆包，24小时内发出',
    wall: '#dce5da',
    things: [
      ['curtain', '墨绿', 0.02, 1],
      ['armchair', '米白', 0.62, 0.58],
    ],
  },
  bedding: {
    title: '好睡到天亮',
    text: '60支长绒棉四件套',
    wall: '#dbe5ec',
    things: [
      ['bed', '雾霾蓝', 0, 1.02],
      ['globes', '黄铜', 0.78, 0.5],
    ],
  },
  rugs: {
    title: '脚下的软和',
    text: '客厅地毯，满1000减80',
    wall: '#e4e1dc',
    things: [
      ['rug-diamond', '藏青', 0.06, 1],
      ['armchair', '焦糖', 0.25, 0.62, 0.16],
    ],
  },
  lamps: {
    title: '回家有盏灯',
    text: '台灯、吊灯、落地灯',
    wall: '#f0e0d0',
    things: [
      ['arc', '黄铜', -0.04, 1],
      ['mushroom', '陶土', 0.62, 0.56],
    ],
  },
  windows: {
    title: '一扇窗，配齐再走',
    text: '帘、纱、杆、轨一次选好',
    hasButtons: true,
    wall: '#dde3ea',
    things: [['curtain-leaves', '雾霾蓝', 0.04, 1]],
  },
  fabrics: {
    title: '整卷布料，剪米即发',
    text: '门幅2.8米，五色现货',
    wall: '#efe4d2',
    things: [
      ['roll', '焦糖', 0, 0.96],
      ['swatches', '陶土', 0.66, 0.56],
    ],
  },
  hardware: {
    title: '安装师傅的五金柜',
    text: '按盒买，按箱更省',
    wall: '#e6e1da',
    things: [
      ['screws', '镀锌', 0, 0.74],
      ['handle', '黄铜', 0.52, 0.7],
    ],
  },
  tableware: {
    title: '一桌好碗',
    text: '餐饮门店补货专区',
    wall: '#e1e8dc',
    things: [
      ['plates', '鼠尾草', -0.02, 0.86],
      ['mug', '焦糖', 0.66, 0.52],
    ],
  },
  distribution: {
    title: '分享好物',
    text: '客户下单，您拿佣金',
    wall: '#e2e9df',
    things: [
      ['curtain-leaves', '鼠尾草', 0.02, 1],
      ['armchair', '焦糖', 0.62, 0.58],
    ],
  },
  'points-table': {
    title: '积分换一桌好碗',
    text: '一套只要1280积分',
    wall: '#e9e4d6',
    things: [
      ['plates', '陶土', -0.02, 0.86],
      ['mug', '米白', 0.66, 0.52],
    ],
  },
  'points-sleep': {
    title: '攒积分，换好睡',
    text: '蚕丝被、乳胶枕到仓',
    wall: '#dde6ea',
    things: [
      ['bed', '雾霾蓝', 0, 1.02],
      ['globes', '黄铜', 0.78, 0.5],
    ],
  },
  'points-gain': { title: '订货越多，积分越多', wall: '#efe2d2', things: one('basket', '藤编') },
  presale: { title: '秒杀预售', text: '全场6折起', wall: '#f4ddd3', things: one('pot', '酒红') },
  'in-stock': {
    title: '现货速发',
    text: '48小时内出库',
    wall: '#f2e2d0',
    things: one('curtain-band', '焦糖'),
  },
  bedroom: { title: '卧室', wall: '#e5dfe6', things: one('bed-stripes', '豆沙') },
  scene: { title: '场景搭配', wall: '#e2e7dd', things: one('armchair', '墨绿') },
  cases: { title: '装修案例', wall: '#efe6d8', things: one('sidetable', '原木') },
  living: { title: '客厅', wall: '#efe3d0', things: one('mushroom', '黄铜') },
  tracks: { title: '轨道', wall: '#e4e8ea', things: one('track', '珍珠白') },
  boxes: { title: '收纳', wall: '#f0e7d7', things: one('basket', '藤编') },
  bowls: { title: '餐厨', wall: '#e4eadf', things: one('bowl', '鼠尾草') },
  house: { title: '全屋', wall: '#efe1d8', things: one('chair', '陶土') },
  goods: { title: '全部商品', text: '21款，四家店', wall: '#f1e6d9', things: one('basket', '藤编') },
  shops: { title: '逛好店', text: '四家工厂直营', wall: '#dfe8e6', things: one('nightstand', '原木') },
  'stock-up': {
    title: '年终备货节',
    text: '三场优惠，一次备齐',
    wall: '#f4e0d4',
    things: [
      ['curtain', '酒红', 0.02, 1],
      ['vase', '陶土', 0.74, 0.5],
    ],
  },
  'full-cut': {
    title: '满额立减',
    text: '满3000减300',
    wall: '#e6e3ee',
    things: [
      ['bed', '豆沙', 0, 1],
      ['globes', '黄铜', 0.78, 0.5],
    ],
  },
  'by-quantity': {
    title: '满件打折',
    text: '30件起9折',
    wall: '#dfe8e2',
    things: [
      ['basket', '藤编', 0, 0.8],
      ['mug', '焦糖', 0.66, 0.52],
    ],
  },
  'with-gifts': {
    title: '买窗帘送好礼',
    text: '挂钩、磁吸扣、抱枕套',
    wall: '#dde5e9',
    things: [
      ['curtain-band', '雾霾蓝', 0.02, 1],
      ['cushion-stripes', '燕麦', 0.72, 0.44],
    ],
  },
  seats: {
    title: '坐垫成套买',
    text: '满500减70',
    wall: '#efe4d2',
    things: [
      ['chair', '陶土', 0.04, 0.94],
      ['seat', '石墨', 0.62, 0.6],
    ],
  },
  'package-match': {
    title: '整套搭配更省',
    text: '每件一个，颜色尺寸自己选',
    wall: '#f1e2d2',
    things: [
      ['armchair', '墨绿', 0, 0.84],
      ['standing', '原木', 0.7, 0.8],
    ],
  },
  'whole-house': {
    title: '全屋套餐',
    text: '一张订单送齐',
    wall: '#efe1d8',
    things: [
      ['bed-stripes', '豆沙', 0, 1],
      ['standing', '原木', 0.78, 0.8],
    ],
  },
  'package-living': {
    title: '客厅套餐',
    text: '四件搭好，一个价',
    wall: '#dde5d9',
    things: [
      ['armchair', '米白', 0, 0.84],
      ['sidetable', '原木', 0.7, 0.54],
    ],
  },
  'package-bedroom': {
    title: '卧室套餐',
    text: '窗帘配床品，睡个整觉',
    wall: '#dbe5ec',
    things: [
      ['bed-stripes', '雾霾蓝', 0, 1],
      ['mushroom', '陶土', 0.78, 0.44],
    ],
  },
  'package-dining': {
    title: '餐厅套餐',
    text: '灯、锅、碗，一次备好',
    wall: '#f0e7d7',
    things: [
      ['pot', '墨绿', 0, 0.86],
      ['bowl', '鼠尾草', 0.72, 0.5],
    ],
  },
  'linked-bedroom': {
    title: '卧室组合',
    text: '每组任选一款',
    wall: '#e5dfe6',
    things: [
      ['curtain', '雾霾蓝', 0.02, 1],
      ['nightstand', '原木', 0.74, 0.5],
    ],
  },
  'linked-living': {
    title: '客厅组合',
    text: '边几、灯、靠垫随心换',
    wall: '#e6e2d6',
    things: [
      ['standing', '原木', 0, 0.96],
      ['cushion-stripes', '燕麦', 0.66, 0.5],
    ],
  },
  coupons: {
    title: '领券中心',
    text: '冬季焕新券，满1000减50',
    wall: '#f6e3d9',
    things: [
      ['vase', '陶土', 0.1, 0.9],
      ['towels', '豆沙', 0.74, 0.74],
    ],
  },
  'shop-3101': {
    title: '绒栖布艺馆',
    text: '自己织，自己染',
    wall: '#efdfdb',
    things: [
      ['bed-stripes', '豆沙', 0, 0.96],
      ['cushion-dots', '奶咖', 0.76, 0.44],
    ],
  },
  'shop-3102': {
    title: '灯下白照明',
    text: '三年质保，坏了换新',
    wall: '#eee5d2',
    things: [
      ['arc', '黄铜', 0, 1],
      ['mushroom', '鼠尾草', 0.66, 0.5],
    ],
  },
  'shop-3103': {
    title: '木序间家具',
    text: '出厂前都坐过一遍',
    wall: '#ece0d2',
    things: [
      ['armchair', '焦糖', 0, 0.84],
      ['sidetable', '胡桃木', 0.68, 0.56],
    ],
  },
  'shop-3104': {
    title: '禾匠五金行',
    text: '按盒按箱都卖',
    wall: '#e4e2db',
    things: [
      ['hinge', '不锈钢', 0, 0.7],
      ['handle', '黄铜', 0.56, 0.66],
    ],
  },
}

/** Banner slides and pictures, drawn for the width and height that a floor gives them. */
export const banner = (name: string, width?: string, height?: string) => draw(name, width, height, false)

/** A banner whose tap leads on: where there is room it says "去看看". */
export const linkBanner = (name: string, width?: string, height?: string) => draw(name, width, height, true)

/**
 * Width and height come as text from the path. Their defaults also work in front of the required
 * last parameter, because both callers pass undefined on explicitly.
 */
function draw(name: string, width = '750', height = '360', isLink: boolean): string | undefined {
  const found = banners[name]
  if (!found) return undefined
  const { title, text = '', wall, things, hasButtons } = found
  const [w, h] = [Number(width), Number(height)]
  // Strips wider than three heights get a layout of their own: 750 by 200 is wide, 750 by 360 is
  // not. A wide strip never counts as small, however low it is.
  const isWide = w > h * 3
  const isSmall = h < 250 && !isWide
  const paint = new Paint(wall)
  // Goods stand on the right, in a square as high as the picture, or wider where there is room.
  const stage = Math.min(w * 0.62, h * (things.length > 1 ? 1.24 : 1.08))
  // Where the goods begin. At 750 by 360 with two pieces the stage is min(465, 446.4), so this is
  // 303.6. A wide strip moves them in from the right edge by 0.3 of its height.
  const left = w - stage - (isWide ? h * 0.3 : 0)
  const floor = h * 0.86

  // The order of the list is the order of painting, so a later piece covers an earlier one.
  const drawn = things.map(([drawing, colour, x, size, lift = 0], index) => {
    // "bed-stripes" gives the kind "bed" and the print "stripes". Without a hyphen the print is
    // undefined, which leaves the choice to the Paint's default.
    const [kind = '', pattern] = drawing.split('-')
    const thing = thingNamed(kind)
    const shade = colours[colour]
    if (!thing || !shade) return ''
    // Ids are shared across a whole SVG document, so each piece hands its Paint a different
    // prefix: t0, t1 and so on.
    const one = new Paint(shade, pattern, `t${index}`)
    // This has to run before the definitions are read below, so that whatever the drawing adds to
    // its Paint is included.
    const content = thing.draw(one)
    // Drawings are made in a square of 400 units. A size of 0.58 in a height of 360 gives 208.8
    // pixels, a scale of 0.522.
    const scale = (h * size) / 400
    // What hangs keeps to the top; the rest stands on the floor.
    const top = thing.on === 'ceiling' ? 0 : h * ((isSmall ? 1 : 0.98) - lift) - 400 * scale
    // Translate stands before scale, so the place is in banner units. In "curtains" at 750 by 360
    // the armchair lands at x 303.6 + 223.2 = 526.8 and y 352.8 - 208.8 = 144. The lift raises a
    // standing piece by that part of the height and does nothing for a hanging one.
    return `${one.definitions}<g transform="translate(${round(left + x * h)} ${round(top)}) scale(${round(scale)})">${content}</g>`
  })

  const margin = isSmall ? h * 0.11 : Math.min(h * 0.13, 44)
  // The width left for words. They may reach a little into the stage, further with a single piece,
  // which starts 0.1 of the height in. With two pieces at 750 by 360 it is 303.6 + 21.6 - 44 =
  // 281.2.
  const room = left + (things.length > 1 ? h * 0.06 : h * 0.12) - margin
  // The wanted size gives way to the room. At 360 high with text, 43.92 is wanted; a title of nine
  // characters beside two pieces gets 281.2 / 9, about 31.2.
  const letters = Math.min(h * (isWide ? 0.21 : !text ? 0.23 : isSmall ? 0.17 : 0.122), room / title.length)
  // The lower bound of 0.058 heights yields to the room as well, since the outer min comes last. A
  // missing text counts as one character, which keeps zero out of the division.
  const small = Math.min(Math.max(letters * (isSmall ? 0.62 : 0.52), h * 0.058), room / (text.length || 1))
  // The baseline of the title, not its centre. The wide layout takes precedence over the raised
  // position for buttons, and a title without text sits lower, at half the height.
  const middle = h * (isWide ? 0.5 : hasButtons ? 0.32 : !text ? 0.5 : isSmall ? 0.42 : 0.44)
  const ink = tone(wall, -0.8)
  // The wall's definitions are read after its slanted and down fills have been asked for, since
  // the template is evaluated from left to right. Moving them to the front would read them too
  // early. The button appears just for links, and not on small or wide banners or those with
  // buttons of their own.
  return svg(
    w,
    h,
    `<path d="M0 0h${w}v${h}H0z" fill="${paint.slanted(tone(wall, 0.35), wall, tone(wall, -0.05))}"/><path d="M${w * 0.3} 0h${h * 0.3}l${h * 0.5} ${h}h-${h * 0.46}zM${w * 0.3 + h * 0.44} 0h${h * 0.12}l${h * 0.5} ${h}h-${h * 0.2}z" fill="#fff" opacity=".22"/>
<path d="M0 ${floor}h${w}v${h - floor}H0z" fill="${paint.down(tone(wall, -0.16), tone(wall, -0.07))}"/><path d="M0 ${floor - h * 0.012}h${w}v${h * 0.016}H0z" fill="#fff" opacity=".6"/>${paint.definitions}${drawn.join('')}
<text x="${round(margin)}" y="${round(middle)}" font-size="${round(letters)}" font-weight="700" fill="${ink}">${title}</text><text x="${round(margin)}" y="${round(middle + small * 1.75)}" font-size="${round(small)}" fill="${tone(wall, -0.62)}">${text}</text>${!isLink || isSmall || isWide || hasButtons ? '' : more(margin, middle + small * 2.9, small * 0.86, ink)}`,
  )
}

/**
 * The radius equals half the height, which makes the ends round. All measures follow the letter
 * size: 18.6 gives a button of about 100 by 37.
 */
const more = (x: number, y: number, size: number, ink: string) =>
  `<rect x="${round(x)}" y="${round(y)}" width="${round(size * 5.4)}" height="${round(size * 2)}" rx="${round(size)}" fill="${ink}"/><text x="${round(x + size * 2.7)}" y="${round(y + size * 1.36)}" text-anchor="middle" font-size="${round(size)}" fill="#fff">去看看 ›</text>`

/**
 * Three decimals are finer than a screen shows and keep long fractions out of the markup.
 */
const round = (number: number) => Math.round(number * 1000) / 1000
