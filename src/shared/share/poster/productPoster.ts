/*
 * Draws a poster of one product, with its picture, texts and code, as a JPEG data address. Both
 * pictures are loaded first; after that everything is painted in one go, and later parts lie over
 * earlier ones, so the order of the calls matters. `saleNames` decides by the kind of sale whether
 * a band lies over the picture and what goes before the price. The texts beside the code flow down
 * from the name, each placed by the line before it.
 */
import { formatDateTime } from '@/kit/format/date.ts'
import { placeholders } from '@/kit/picture/placeholders.ts'
import {
  firstLines,
  drawPicture,
  fillBox,
  cutLine,
  newPoster,
  write,
  type Pen,
  type TextStyle,
} from './canvas.ts'
import { loadPicture } from './loadPicture.ts'

export interface ProductPosterTexts {
  pName: string
  pModelName: string
  /** "颜色:米白,幅宽:2.8米" */
  pSpecName: string
  /** The market price and the price: "¥98.00/箱,¥501.00/箱". */
  pPrice: string
  /** Prices stand in place of the specifications. */
  isShowPrice: boolean
  isShowMarkPrice: boolean
  /** 1 presale, 3 flash sale. */
  PresellType?: number
  presellTitle?: string
  presellEndTime?: Date
  /** The time is the sale's end, not its start. */
  isEnd?: boolean
  /** Stands under the code. */
  text: string
  linkman?: string
  company?: string
}

export interface ProductPoster {
  /** Taller, with the salesman and the company. */
  isSupplier?: boolean
  qrImgUrl: string | undefined
  targetImgUrl: string | undefined
  textOptions: ProductPosterTexts
}

const Canvas_Width = 750
const Canvas_Height = 940
const supplierHeight = 1120

const style = (weight: number, size: number, color: string, align?: CanvasTextAlign): TextStyle => ({
  font: `${weight} ${size}px 'Helvetica Neue', Helvetica, sans-serif`,
  color,
  align,
})
const middle = Canvas_Width / 2
/**
 * The picture is 500 wide, so 125 stays free on either side; the texts start at its edge.
 */
const left = 125
/** The width of the texts, up to the code. */
const column = 300

/** A product with the code that leads to it. Fails without the code. */
export async function drawProductPoster(poster: ProductPoster): Promise<string> {
  const { isSupplier = false, textOptions: texts } = poster
  const height = isSupplier ? supplierHeight : Canvas_Height
  const { canvas, pen } = newPoster(Canvas_Width, height)
  const [picture, code] = await Promise.all([
    loadPicture(poster.targetImgUrl, placeholders.goods),
    loadPicture(poster.qrImgUrl),
  ])
  fillBox(pen, [0, 0, Canvas_Width, height], '#F8F8F8')
  write(pen, '推荐一个好物给你，请查收', [left, 90], style(700, 32, '#202A38'))
  drawPicture(pen, picture, [left, 135, 500, 500])
  // Must follow the picture, which reaches down to 635 and would cover the band at 550.
  if (saleNames[texts.PresellType ?? 0]) drawSale(pen, texts)
  pen.drawImage(code, 445, 660, 180, 180)
  drawTexts(pen, texts)
  if (isSupplier) {
    const foot = style(300, 24, '#666', 'center')
    if (texts.linkman) write(pen, `专属热线:${texts.linkman}`, [middle, 1000], foot)
    if (texts.company) write(pen, texts.company, [middle, 1040], foot)
  }
  return canvas.toDataURL('image/jpeg')
}

const saleNames: Partial<Record<number, string>> = { 1: '预售价：', 3: '秒杀价：' }

function drawSale(pen: Pen, { presellTitle = '', presellEndTime, isEnd }: ProductPosterTexts): void {
  const red = 'rgba(207,20,27,0.8)'
  fillBox(pen, [150, 550, 150, 52], 'rgba(255,255,255,0.8)')
  pen.strokeStyle = red
  pen.lineWidth = 1
  pen.strokeRect(150, 550, 150, 50)
  fillBox(pen, [300, 550, 300, 52], red)
  // Spreading splits by code points, so that no surrogate pair is cut in half. Six Chinese
  // characters at 24px take 144 of the 150 there is.
  write(pen, [...presellTitle].slice(0, 6).join(''), [225, 585], style(300, 24, '#B6291F', 'center'))
  const time = presellEndTime ? formatDateTime(presellEndTime) + (isEnd ? '结束' : '开始') : ''
  write(pen, time, [450, 585], style(300, 24, 'white', 'center'))
}

function drawTexts(pen: Pen, texts: ProductPosterTexts): void {
  const { pName, pModelName, pSpecName, pPrice, isShowPrice, isShowMarkPrice, PresellType, text } = texts
  const small = style(300, 24, '#333')
  const name = style(700, 28, '#333')
  // `firstLines` measures in the pen's current font, so it has to be set before.
  pen.font = name.font
  const lines = firstLines(pen, pName, 280, 2)
  if (lines[0]) write(pen, lines[0], [left, 700], name)
  if (lines[1]) write(pen, lines[1], [left, 746], name)
  // The baseline of the name's last line. After two lines the model stands at 786 and the
  // specifications at 826 and 866. Without a model `y` goes back by 40, so that they move up into
  // its place.
  let y = lines[1] ? 746 : 700

  pen.font = small.font
  if (pModelName) write(pen, '型号:' + cutLine(pen, pModelName, 240), [left, y + 40], small)
  else y -= 40

  if (!isShowPrice) {
    pSpecName
      .split(',')
      .filter(Boolean)
      .slice(0, 2)
      .forEach((entry, index) => {
        pen.font = small.font
        write(pen, cutLine(pen, entry, column), [left, y + 80 + 40 * index], small)
      })
  } else if (pPrice) {
    const [marketPrice = '', price = ''] = pPrice.split(',')
    y += 80
    // A text put together from a missing value holds the word "undefined" and counts as no market
    // price; the price then takes this line.
    if (isShowMarkPrice && marketPrice && !marketPrice.includes('undefined')) {
      const label = '市场价：'
      const former = style(300, 26, '#4A4A4A')
      write(pen, label, [left, y], former)
      const start = pen.measureText(label).width
      // `fillText` squeezes a text that is wider than its limit, so the line through it is limited
      // too. The label takes about 104 of the 300, which leaves about 196.
      const length = Math.min(pen.measureText(marketPrice).width, column - start)
      write(pen, marketPrice, [left + start, y], former, column - start)
      fillBox(pen, [left + start, y - 10, length, 1.5], '#333')
      y += 40
    }
    write(pen, (saleNames[PresellType ?? 0] ?? '') + price, [left, y], style(700, 28, '#B6291F'), column)
  }
  if (text) write(pen, text, [430, 874], style(300, 22, '#999999'))
}
