import { encode } from 'uqr'
import { svg } from './pictures.ts'

/** Where the picture of a code lies that holds this text. */
export const shareCodePath = (text: string): string =>
  `/web/Upload/code/${Buffer.from(text).toString('base64url')}.svg`

/** A code that a phone reads. The white margin belongs to it. */
export function shareCode(text: string): string {
  const { data, size } = encode(Buffer.from(text, 'base64url').toString(), { ecc: 'L', border: 2 })
  const dark = data.flatMap((row, y) => row.map((isDark, x) => (isDark ? `M${x} ${y}h1v1h-1z` : '')))
  const ground = `<path d="M0 0h${size}v${size}H0z" fill="#fff"/>`
  return svg(size, size, `${ground}<path d="${dark.join('')}" shape-rendering="crispEdges"/>`)
}
