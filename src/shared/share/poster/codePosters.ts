/*
 * Draws three posters around a mini-program code and answers each as a JPEG data address. The
 * exported functions describe a poster as a list of blocks, and `draw` runs them side by side on
 * one shared canvas, so that a slow picture holds up only its own block. The code is requested on
 * the way, for the shop and record that were passed in. A cover that can't be loaded gives way to
 * a placeholder, but without its code the whole poster fails.
 */
import { createSmallQRCode, type CodeTarget } from '@/platform/shareCodes.ts'
import { placeholders } from '@/kit/picture/placeholders.ts'
import type { Session } from '@/kit/session/session.ts'
import {
  drawPicture,
  drawWhole,
  fillBox,
  newPoster,
  wrapText,
  write,
  type Pen,
  type TextStyle,
} from './canvas.ts'
import { loadPicture } from './loadPicture.ts'

/** What a poster with a mini-program code can be of. */
export type PosterType = 'lifeDetail' | 'lifeBanner' | 'wholeHouse' | 'whPackageInfo' | 'myMemberContent'

export interface PosterOptions {
  id: string
  type: PosterType
  /** The name of a member card. */
  title: string
  coverImgURL: string
  /** "128.00" of a linked package, "￥128.00" of a member card. */
  price?: string
  /** The name of a member card's rule. */
  tip?: string
  lifeDecorateImgList?: readonly { SpaceImageURL: string }[]
  totalPrice?: string
  productCount?: number
}

type Owner = Pick<Session, 'ParentmanufacturersId' | 'manufacturersId' | 'wechatAppId' | 'SystemUserId'>

/**
 * The request field that carries the id: a `whPackageInfo` poster with the id "7" sends it as
 * `whPackageId`.
 */
const targets: Record<PosterType, keyof CodeTarget> = {
  lifeDetail: 'lifedecorateid',
  lifeBanner: 'lifeslideshowid',
  wholeHouse: 'wholeHouseId',
  whPackageInfo: 'whPackageId',
  myMemberContent: 'memberCardRuleId',
}

const ink = '#333333'
const faint = '#999999'
const red = '#F10215'
const style = (size: number, color: string, align?: CanvasTextAlign): TextStyle => ({
  font: `${size}pt "PingFang SC", "Noto Sans CJK SC", sans-serif`,
  color,
  align,
})

/** The cover poster, 303 by 444. */
export async function codePoster(owner: Owner, options: PosterOptions): Promise<string> {
  const { title, coverImgURL, type, price } = options
  return draw(303, 444, [
    async (pen) => {
      const cover = await loadPicture(coverImgURL, placeholders.goods)
      // Banners have words in their pictures, up to the edges.
      const draw = type === 'lifeBanner' ? drawWhole : drawPicture
      draw(pen, cover, [10, 10, 283, 196])
      const wrap = { width: 283, advance: 22, lines: 2 }
      // Two lines end at 242 + 22 = 264, so the price moves from 272 down to 287.
      const lines = wrapText(pen, title, [151, 242], style(12, ink, 'center'), wrap)
      // A long title reaches down to where the price stands.
      if (type === 'whPackageInfo' && price)
        write(pen, `￥${price}起`, [151, lines > 1 ? 287 : 272], style(11, red, 'center'), 283)
    },
    async (pen) => {
      pen.drawImage(await code(coverCode(owner, options)), 101, 297, 100, 100)
      write(pen, '长按识别小程序码，查看更多精彩', [151, 422], style(10, faint, 'center'))
    },
  ])
}

/**
 * Limits the canvas: ten rooms make 380 + 210 × 10 = 2480 units, times the pixel ratio.
 */
const mostSpaces = 10

/** A case with pictures of its rooms, 303 wide. */
export async function longPoster(owner: Owner, options: PosterOptions): Promise<string> {
  const { id, title, coverImgURL, productCount = 0, totalPrice = '' } = options
  const spaces = options.lifeDecorateImgList?.slice(0, mostSpaces) ?? []
  // Each room takes 210: a picture 190 high and a gap of 20. With two rooms the poster is 800
  // high, and the pictures reach from 390 to 580 and from 600 to 790.
  return draw(303, 380 + 210 * spaces.length, [
    async (pen) => {
      fillBox(pen, [10, 334.5, 275, 1], '#F3F3F3')
      write(pen, '空间图片', [115, 365], style(12, ink))
    },
    async (pen) => {
      const cover = await loadPicture(coverImgURL, placeholders.goods)
      drawPicture(pen, cover, [10, 10, 283, 150])
      wrapText(pen, title, [10, 200], style(12, ink), { width: 125, advance: 22, lines: 2 })
      write(pen, `商品清单：${productCount}个`, [10, 260], style(12, ink), 125)
      write(pen, `商品价格：￥${totalPrice}`, [10, 290], style(12, ink), 125)
    },
    async (pen) => {
      // The id goes out as `lifedecorateid` whatever `options.type` says, and without the account
      // that `coverCode` adds.
      pen.drawImage(await code({ ...shop(owner), lifedecorateid: id }), 190, 180, 80, 80)
      const hint = '长按识别小程序码查看更多精彩'
      wrapText(pen, hint, [230, 280], style(10, faint, 'center'), { width: 95, advance: 18, lines: 2 })
    },
    ...spaces.map(({ SpaceImageURL }, index) => async (pen: Pen) => {
      drawPicture(pen, await loadPicture(SpaceImageURL, placeholders.goods), [
        10,
        390 + 210 * index,
        283,
        190,
      ])
    }),
  ])
}

/** Width of a member card's texts, which stand beside its code. */
const cardColumn = 101

/** A member card, 270 by 480. */
export async function memberPoster(owner: Owner, options: PosterOptions): Promise<string> {
  const { title, tip = '', price = '', coverImgURL } = options
  return draw(270, 480, [
    async (pen) => {
      drawPicture(pen, await loadPicture(coverImgURL, placeholders.goods), [0, 0, 270, 313])
      const line = { width: cardColumn, advance: 0, lines: 1 }
      wrapText(pen, title, [16, 353], style(12, '#6D2B2B'), line)
      wrapText(pen, tip, [16, 380], style(12, '#6D2B2B'), line)
      // Takes each character of the tip as 20 wide. After a tip of two, a price up to 61 wide
      // still fits the column and stands at x 56; a wider one goes to the next line at 406. It is
      // measured in the font that the tip has just left on the pen, so no `await` may come
      // between.
      const beside = 20 * tip.length
      const fits = beside + pen.measureText(price).width <= cardColumn
      write(pen, price, fits ? [16 + beside, 380] : [16, 406], style(12, '#B6291F'), cardColumn)
    },
    async (pen) => {
      // The type is set here so that the id goes out as `memberCardRuleId`.
      pen.drawImage(await code(coverCode(owner, { ...options, type: 'myMemberContent' })), 121, 337, 100, 100)
      write(pen, '识别二维码 进行购买', [171, 462], style(9, faint, 'center'))
    },
  ])
}

/** Each block is drawn when its pictures have come. The poster is done with the last of them. */
async function draw(width: number, height: number, blocks: ((pen: Pen) => Promise<void>)[]): Promise<string> {
  const { canvas, pen } = newPoster(width, height, window.devicePixelRatio || 1)
  // JPEG has no transparency: what stayed unpainted would come out black.
  fillBox(pen, [0, 0, width, height], '#fff')
  pen.imageSmoothingEnabled = false
  // Blocks take turns on the pen at each `await`, so a block must set font and colour after its
  // last one and can't count on being drawn before another. They therefore keep to areas of their
  // own. One failing block fails the poster.
  await Promise.all(blocks.map((block) => block(pen)))
  return canvas.toDataURL('image/jpeg', 1)
}

function shop({ ParentmanufacturersId: mid, manufacturersId: cid, wechatAppId: appId }: Owner) {
  return { mid, cid, shopId: 0, appId, page: 'pages/share/share' } as const
}

function coverCode(owner: Owner, { type, id }: PosterOptions) {
  const account = { staffId: '', accountId: owner.SystemUserId, disMemberId: '' }
  return { ...shop(owner), ...account, [targets[type]]: id }
}

async function code(request: Parameters<typeof createSmallQRCode>[0]): Promise<HTMLImageElement> {
  // Without reply data there is no address, and `loadPicture` throws; a code has no placeholder.
  const { data } = await createSmallQRCode(request)
  return loadPicture(data?.ReturnObj3)
}
