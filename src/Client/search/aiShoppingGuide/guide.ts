import type { GuideProduct } from '@/platform/AiShoppingGuide.ts'

/** "2024-3-5 9:7:2", as the platform compares it. */
export function endTimeOf(now: Date): string {
  const day = [now.getFullYear(), now.getMonth() + 1, now.getDate()].join('-')
  return `${day} ${[now.getHours(), now.getMinutes(), now.getSeconds()].join(':')}`
}

const slideSize = 3

/** The goods of an answer as its slides show them. */
export function slidesOf(goods: readonly GuideProduct[]): GuideProduct[][] {
  const slides: GuideProduct[][] = []
  for (let at = 0; at < goods.length; at += slideSize) slides.push(goods.slice(at, at + slideSize))
  return slides
}

/** Which of several specifications it is, or how many there are. */
export function specLine({ SpecCount, SpeValue }: GuideProduct, showType: 1 | 2): string {
  if (showType === 2) return SpeValue ?? ''
  return Number(SpecCount ?? 0) > 0 ? `${SpecCount}种规格` : ''
}
