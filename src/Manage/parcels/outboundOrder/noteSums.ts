import type { OutboundNoteLine } from '@/platform/delivery.ts'
import { numAdd, numMulti } from '@/kit/format/decimal.ts'

/** How many goods a note has, and how many cubic metres they take. */
export function noteSums(lines: readonly Pick<OutboundNoteLine, 'OutputCount' | 'ProductVolume'>[]) {
  return lines.reduce(
    ({ count, volume }, { OutputCount, ProductVolume = 0 }) => ({
      count: numAdd(count, OutputCount),
      volume: numAdd(volume, numMulti(ProductVolume, OutputCount)),
    }),
    { count: 0, volume: 0 },
  )
}
