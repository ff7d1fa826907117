import type { PhotoDetectReply } from '../../src/platform/uploads.ts'
import { familiesOf, isOffered } from './catalogue.ts'

/** The demo platform can't see: the picture's bytes decide which of the goods look like it. */
export function recognise(png: Buffer, address: string, manufacturer: string): PhotoDetectReply {
  const width = png.readUInt32BE(16)
  const height = png.readUInt32BE(20)
  const sum = png.reduce((total, byte) => total + byte, 0)
  const families = familiesOf(manufacturer).filter((family) => family.products.some(isOffered))
  const like = families[sum % families.length]
  const matches = families.filter(({ category }) => category === like?.category)
  return {
    ImgUrlUrl: address,
    position: {
      left: Math.round(width * 0.2),
      top: Math.round(height * 0.2),
      width: Math.round(width * 0.6),
      height: Math.round(height * 0.6),
    },
    proList: JSON.stringify(matches.flatMap(({ products }) => products.map(({ id }) => ({ IdStr: id })))),
  }
}

/** The products that a list of matches names, as a search by ids takes them. */
export function matchedIds(imgHash: string): string {
  return (JSON.parse(imgHash) as { IdStr: string }[]).map(({ IdStr }) => IdStr).join(',')
}
