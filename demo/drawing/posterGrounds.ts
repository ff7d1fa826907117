/*
 * Builds the portrait backgrounds, 750 by 1334, over which a poster's own content is laid.
 * shopPromotion is one fixed picture, while posterGround looks a name up in a table of gradients
 * and optional wording. Both hand their markup to svg.
 */
import { svg } from './pictures.ts'

const [width, height] = [750, 1334]

/** Background of the poster for a shop's counter: logo and name go on top, the code below them. */
export const shopPromotion = () =>
  svg(
    width,
    height,
    `<path d="M0 0h750v1334H0z" fill="#f3e3c8"/><path d="M0 0h750v170q-375 90-750 0z" fill="#b4552d"/><text x="375" y="120" fill="#fff" font-size="58" font-weight="700" text-anchor="middle">扫码进店 轻松订货</text><rect x="50" y="220" width="650" height="1050" rx="36" fill="#fff"/>`,
  )

const grounds: Record<string, [top: string, foot: string, title?: string, text?: string]> = {
  warm: ['#c8643c', '#f0b27a'],
  green: ['#1f6b55', '#8cc3a6'],
  light: ['#f7f0e4', '#e6d6bb'],
  recruit: ['#0e7a5f', '#7fbf9f', '一起卖好窗帘', '扫码申请，成为分销员'],
  sale: ['#a8322f', '#eab08a', '年终备货节', '扫码看看有哪些优惠'],
  visit: ['#b4552d', '#f0b27a', '软装好货，工厂直发', '扫码进店，看看新款'],
}

/** A background for goods and promotions. */
export function posterGround(name: string): string | undefined {
  // An unlisted name falls back to an empty array, so top is undefined and the caller gets
  // undefined. 'warm' has two entries only: title and text become empty strings, and the gradient
  // appears without words.
  const [top, foot, title = '', text = ''] = grounds[name] ?? []
  if (!top) return undefined
  const shade = `<linearGradient id="g" x2="0" y2="1"><stop stop-color="${top}"/><stop offset="1" stop-color="${foot}"/></linearGradient>`
  return svg(
    width,
    height,
    `${shade}<path d="M0 0h750v1334H0z" fill="url(#g)"/><g fill="#fff" opacity=".1"><circle cx="90" cy="80" r="180"/><circle cx="700" cy="1180" r="260"/></g><g fill="#fff" text-anchor="middle"><text x="375" y="420" font-size="72" font-weight="700">${title}</text><text x="375" y="500" font-size="34">${text}</text></g>`,
  )
}
