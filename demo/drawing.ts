/*
 * Maps the path of a sample picture to the function that draws it. The table pairs patterns with
 * functions, and the lookup walks it from the top, passing the captured parts of the path on as
 * text. The first match decides: if its function returns undefined, no later entry is tried. One
 * entry looks up a product and starts the lookup again with the path of its first picture.
 */
import { certificate } from './drawing/certificate.ts'
import { roomPicture } from './cases/rooms.ts'
import { banner, linkBanner } from './drawing/banners.ts'
import { clothPicture } from './drawing/cloth.ts'
import { cutOut, emptyRoom } from './drawing/emptyRooms.ts'
import { icon } from './drawing/icons.ts'
import { parcels } from './drawing/parcels.ts'
import { shopfronts } from './drawing/shopfronts.ts'
import { brandSign, categoryPicture, code, head, logo } from './drawing/pictures.ts'
import { productPicture } from './drawing/product.ts'
import { posterGround, shopPromotion } from './drawing/posterGrounds.ts'
import { shareCode } from './drawing/shareCode.ts'
import { findProduct } from './goods/catalogue.ts'
import { file, livingRoom } from './drawing/sheets.ts'

/**
 * Group order must match the parameter order of the function beside it. The patterns carry no g
 * flag, so exec keeps no position between calls.
 */
const drawings: [path: RegExp, draw: (...parts: string[]) => string | Uint8Array | undefined][] = [
  [/^\/Upload\/product\/([\w-]+)\/(\d+)-([123])\.svg$/, productPicture],
  [/^\/Upload\/category\/([\w-]+)\/(\d+)\.svg$/, categoryPicture],
  [/^\/Upload\/material\/(\d+)\.svg$/, (colour = '') => productPicture('roll', colour, '3')],
  [/^\/Upload\/banner\/([a-z\d-]+?)(?:_(\d+)x(\d+))?\.svg$/, banner],
  [/^\/Upload\/link\/([a-z\d-]+?)_(\d+)x(\d+)\.svg$/, linkBanner],
  [/^\/Upload\/cloth\/(\w+)-(\w+)\/(\d+)\.png$/, clothPicture],
  [/^\/Upload\/room\/([\w-]+)\.svg$/, roomPicture],
  [/^\/Upload\/scene\/([\w-]+)\.svg$/, emptyRoom],
  [/^\/Upload\/cutout\/([\w-]+)\/(\d+)\.svg$/, cutOut],
  [/^\/Upload\/vr\/([\w-]+)\.svg$/, livingRoom],
  [/^\/Upload\/file\/(\w+)\.svg$/, file],
  [/^\/Upload\/Notice_Sys_Description\/\d+\/\d+\/(\w+)\.svg$/, file],
  [/^\/Upload\/parcel\/(\w+)\.svg$/, parcels],
  [/^\/Upload\/visit\/(\w+)\.svg$/, shopfronts],
  [/^\/Upload\/icon\/(\w+)\.svg$/, icon],
  [/^\/Upload\/logo\/(\d+)\.svg$/, logo],
  [/^\/Upload\/certificate\/(\d+)-(\w+)\.svg$/, certificate],
  [/^\/Upload\/brand\/(\d+)\.svg$/, brandSign],
  [/^\/Upload\/head\/(\d+)\.svg$/, head],
  [/^\/Upload\/\d+\/\d+\/HeadImg\/\w+\/S?(\d+)\.svg$/, head],
  [/^\/Content\/Images\/shopPromotionBg\.png$/, shopPromotion],
  [/^\/Content\/Images\/fixPackageMatch\.png$/, () => linkBanner('package-match')],
  [/\/DistributionRuleImg\/rule\.svg$/, () => banner('distribution')],
  [
    /\/ProductImg\/(\d+)\/[\w.-]+$/,
    (id = '') => drawing(findProduct(id)?.pictures[0]?.slice('/web'.length) ?? ''),
  ],
  [/^\/Upload\/poster\/(\w+)\.svg$/, posterGround],
  [/^\/Upload\/code\/([\w-]+)\.svg$/, shareCode],
  [/^\/Upload\/qr\/([\w-]+)\.svg$/, code],
  [/^\/qr\/code$/, () => code('weixin')],
]

/** The pictures of the sample data, drawn by their path under the web host; undefined where there is none. */
export function drawing(path: string): string | Uint8Array | undefined {
  for (const [pattern, draw] of drawings) {
    const parts = pattern.exec(path)
    // Dropping the whole match leaves the groups: "/Upload/banner/rugs_600x300.svg" gives "rugs",
    // "600", "300". Without a size, the last two are undefined and the function's defaults apply.
    if (parts) return draw(...parts.slice(1))
  }
  // Also the answer for the empty path that stands in for an unknown product.
  return undefined
}
