/*
 * Draws three kinds of upright poster in one size: for a shop, for up to three goods and for an
 * activity. Each loads its pictures together and then paints without a pause from the ground
 * upwards, so that what comes later lies on top. A code that can't be loaded fails the poster.
 * Names are broken by `twoLines` before they are written, and the goods layouts move theirs aside
 * by what `drawTag` answers.
 */
import { placeholders } from '@/kit/picture/placeholders.ts'
import type { Session } from '@/kit/session/session.ts'
import {
  cutLine,
  drawRound,
  drawPicture,
  fillBox,
  fillRoundRect,
  firstLines,
  newPoster,
  roundRect,
  write,
  type Pen,
  type TextStyle,
} from './canvas.ts'
import { loadPicture } from './loadPicture.ts'

const [width, height] = [750, 1334]
const whole = [0, 0, width, height] as const
const middle = width / 2

const style = (weight: number, size: number, color: string, align?: CanvasTextAlign): TextStyle => ({
  font: `${weight} ${size}px 'Helvetica Neue', Helvetica, sans-serif`,
  color,
  align,
})

interface ShopPoster {
  qrImgUrl: string | undefined
  logoImgUrl: string | undefined
  companyName: string
}

/** Draws the poster that stands on a shop's counter, as PNG. */
export async function drawShopPoster(
  { pcwebUrl }: Pick<Session, 'pcwebUrl'>,
  { qrImgUrl, logoImgUrl, companyName }: ShopPoster,
): Promise<string> {
  const { canvas, pen } = newPoster(width, height)
  const [ground, logo, code] = await Promise.all([
    loadPicture(`${pcwebUrl}/Content/Images/shopPromotionBg.png`),
    loadPicture(logoImgUrl, `${pcwebUrl}/Content/images/Mobile/logo.png`),
    loadPicture(qrImgUrl),
  ])
  drawPicture(pen, ground, whole)
  drawRound(pen, logo, 100, 260, 56)
  const name = style(500, 40, 'black', 'center')
  twoLines(pen, companyName, name, 360).forEach((line, index) => {
    write(pen, line, [420, 320 + 60 * index], name)
  })
  write(pen, '微信扫一扫，码上开店', [middle, 1209], style(300, 32, 'black', 'center'))
  pen.drawImage(code, 120, 499, 520, 520)
  pen.save()
  roundRect(pen, [100, 479, 560, 560], 30)
  // The stroke runs along the middle of the path, and the clip takes its outer half away: of 20
  // only the inner 10 show, from 100 to 110 on the left, and the code starts at 120. `restore`
  // lifts the clip again.
  pen.clip()
  pen.strokeStyle = '#ECDDC5'
  pen.lineWidth = 20
  pen.stroke()
  pen.restore()
  return canvas.toDataURL('image/png')
}

export interface GoodsPosterItem {
  img: string | undefined
  Name: string
  /** "型号：A12" */
  ModelNum: string
  /** "预售": the tag in front of the name. */
  PromotionName: string
  /** When a presale runs. */
  time?: string
  price: string
}

interface GoodsPoster {
  qrImgUrl: string | undefined
  /** Without one they stand on plain grey. */
  bgImgUrl: string | undefined
  /** Three of them at most are drawn. */
  goodsInfo: readonly GoodsPosterItem[]
  showPrice: boolean
}

export async function drawGoodsPoster(poster: GoodsPoster): Promise<string> {
  const { canvas, pen } = newPoster(width, height)
  // No more than there are places in `cards`.
  const goods = poster.goodsInfo.slice(0, 3)
  // The pictures keep the order of the requests, so `pictures[index]` belongs to `goods[index]`. A
  // ground that is named but doesn't load fails the poster; only a missing address leads to the
  // grey.
  const [ground, code, ...pictures] = await Promise.all([
    poster.bgImgUrl ? loadPicture(poster.bgImgUrl) : undefined,
    loadPicture(poster.qrImgUrl),
    ...goods.map(({ img }) => loadPicture(img, placeholders.goods)),
  ])
  fillBox(pen, whole, '#F5F5F5')
  if (ground) drawPicture(pen, ground, whole)
  goods.forEach((item, index) => {
    const shown = { ...item, price: poster.showPrice ? item.price : '' }
    if (goods.length === 1) drawSingle(pen, shown, pictures[0]!)
    else drawCard(pen, shown, pictures[index]!, cards[index]!)
  })
  fillRoundRect(pen, [276, 1080, 200, 200], 40, 'white')
  pen.drawImage(code, 286, 1090, 180, 180)
  return canvas.toDataURL('image/jpeg')
}

const nameStyle = style(502, 26, '#4A4A4A')
const secondLine = style(300, 26, '#333')
const tagStyle = style(300, 26, 'white')
const red = '#B6291F'
const tagColor = '#FDA660'

function drawSingle(pen: Pen, item: GoodsPosterItem, picture: HTMLImageElement): void {
  fillBox(pen, [32, 200, 686, 686], 'white')
  drawPicture(pen, picture, [124, 232, 502, 502])
  // "预售" is about 52 wide and with 15 on both sides fills the usual 82: the name starts at 216 and
  // has 410. A tag of three characters is 26 wider, so the name starts at 242 and has 384. A tag
  // without a name is left out.
  const tag = item.PromotionName
  const wider = tag && item.Name ? drawTag(pen, tag, [124, 750], 15) : 0
  // The period takes the place of the second line.
  const lines = twoLines(pen, item.Name, nameStyle, tag ? 410 - wider : 502, item.time ? 1 : 2)
  if (lines[0]) write(pen, lines[0], [tag ? 216 + wider : 124, 784], nameStyle)
  let y = 784
  if (item.time) write(pen, item.time, [middle, (y += 40)], style(502, 24, red, 'center'))
  else if (lines[1]) write(pen, lines[1], [124, (y += 36)], secondLine)
  if (item.price) write(pen, item.price, [middle, y + 40], style(502, 28, red, 'center'))
}

/** Where a card, its picture and its first text stand. */
const cards = [
  { top: 200, picture: 230, text: 260 },
  { top: 470, picture: 500, text: 520 },
  { top: 740, picture: 770, text: 780 },
] as const

function drawCard(
  pen: Pen,
  { Name, ModelNum, PromotionName: tag, time, price }: GoodsPosterItem,
  picture: HTMLImageElement,
  card: (typeof cards)[number],
): void {
  fillBox(pen, [32, card.top, 686, 240], 'white')
  drawPicture(pen, picture, [50, card.picture, 180, 180])
  const x = 270
  // Typed as a number, since `cards` is constant and `y` would otherwise take only 260, 520 or
  // 780.
  let y: number = card.text
  if (ModelNum) {
    const model = style(502, 24, '#666666')
    write(pen, twoLines(pen, ModelNum, model, 430, 1)[0]!, [x, y], model)
  }
  // In the first card the model stands at 260, the name at 300, its second line or the period at
  // 346 and the price at 392; the card ends at 440.
  if (Name) y += 40
  const wider = tag && Name ? drawTag(pen, tag, [x, y - 30], 10) : 0
  // The period takes the place of the second line.
  const lines = twoLines(pen, Name, nameStyle, tag ? 320 - wider : 420, time ? 1 : 2)
  if (lines[0]) write(pen, lines[0], [tag ? 380 + wider : x, y], nameStyle)
  if (time) write(pen, time, [x, (y += 46)], style(502, 24, red), 430)
  else if (lines[1]) write(pen, lines[1], [x, (y += 46)], secondLine)
  if (price) write(pen, price, [x, y + 46], style(502, 30, red), 430)
}

interface ActivityPoster {
  qrImgUrl: string | undefined
  bgImgUrl: string
  /** The background's file name. */
  imgName: string
  /** Nothing but the code stands on the background. */
  isOnlyQRCode: boolean
  name: string
  beginTime: string
  endTime: string
}

export async function drawActivityPoster(poster: ActivityPoster): Promise<string> {
  const { canvas, pen } = newPoster(width, height)
  const [ground, code] = await Promise.all([loadPicture(poster.bgImgUrl), loadPicture(poster.qrImgUrl)])
  drawPicture(pen, ground, whole)
  if (!poster.isOnlyQRCode) {
    // The one light background.
    const color = poster.imgName === 'ac_2.png' ? '#555555' : '#ffffff'
    const name = style(300, 60, color, 'center')
    const lines = twoLines(pen, poster.name, name, 688)
    lines.forEach((line, index) => write(pen, line, [middle, 330 + 70 * index], name))
    // The baseline of the name's last line, from which the keys below count downwards. Under a
    // name of two lines the end stands at 400 + 290 = 690, above the code's panel at 772.
    const y = lines.length > 1 ? 400 : 330
    const texts = { 120: '活动时间', 190: poster.beginTime, 240: '—', 290: poster.endTime }
    for (const [below, text] of Object.entries(texts))
      write(pen, text, [middle, y + Number(below)], style(300, 40, color, 'center'))
  }
  fillRoundRect(pen, [207, 772, 336, 336], 40, 'white')
  pen.drawImage(code, 241, 806, 268, 268)
  return canvas.toDataURL('image/jpeg')
}

/**
 * Sets the font before measuring, because `firstLines` uses the pen's current one. It draws
 * nothing, and an empty text gives an empty list, which is why callers check `lines[0]` before
 * writing a name.
 */
function twoLines(pen: Pen, text: string, { font }: TextStyle, lineWidth: number, count = 2): string[] {
  pen.font = font
  return firstLines(pen, text, lineWidth, count)
}

/** The tag in front of a name. Answers how much wider than usual it had to be. */
function drawTag(pen: Pen, tag: string, [x, y]: readonly [number, number], inset: number): number {
  pen.font = tagStyle.font
  // The text counts up to 112, the width at which `cutLine` cuts it. With an inset of 15 the most
  // is 112 + 30 − 82 = 60, a box 142 wide; short tags keep the usual 82.
  const more = Math.max(0, Math.min(pen.measureText(tag).width, 112) + 2 * inset - 82)
  fillBox(pen, [x, y, 82 + more, 40], tagColor)
  write(pen, cutLine(pen, tag, 112), [x + inset, y + 30], tagStyle)
  return more
}
