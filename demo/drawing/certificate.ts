/*
 * Draws a framed certificate of 400 by 520 with the shop's logo, a title by kind, grey bars in
 * place of text and a red seal. An unknown kind or a shop without a logo gives undefined.
 */
import { logo, svg } from './pictures.ts'

const titles: Record<string, string> = {
  licence: '营业执照',
  quality: '质量检验报告',
  brand: '品牌授权书',
}

/** Draws one of a shop's certificates. */
export function certificate(shop: string, kind: string): string | undefined {
  const [title, mark] = [titles[kind], logo(shop)]
  if (!title || !mark) return undefined
  // Swapping the opening tag nests the logo as an inner picture, 80 units wide and centred at x
  // 200.
  const small = mark.replace(/<svg[^>]*>/, '<svg x="160" y="52" width="80" height="80" viewBox="0 0 96 96">')
  const lines = [0, 1, 2, 3, 4]
    .map(
      (line) =>
        `<path d="M70 ${250 + line * 34}h${line % 2 ? 190 : 260}" stroke="#c9c2b2" stroke-width="8"/>`,
    )
    .join('')
  return svg(
    400,
    520,
    `<path d="M0 0h400v520H0z" fill="#fbf7ec"/><path d="M18 18h364v484H18z" fill="none" stroke="#b99a5b" stroke-width="5"/><path d="M28 28h344v464H28z" fill="none" stroke="#d9c79c" stroke-width="2"/>${small}<text x="200" y="190" text-anchor="middle" font-size="42" font-weight="700" fill="#3a3322">${title}</text>${lines}<circle cx="300" cy="430" r="38" fill="none" stroke="#cc3a15" stroke-width="5"/><path d="m300 408 6 15 16 1-12 10 4 16-14-9-14 9 4-16-12-10 16-1z" fill="#cc3a15"/>`,
  )
}
