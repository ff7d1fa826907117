import type { Size } from '@/phone/device/scalePicture.ts'

export const mostBytes = 5 * 1024 * 1024

const most = 1500

/** Scales a picture down if both of its sides are long: a narrow strip stays readable. */
export function cardSize({ width, height }: Size): Size {
  if (width <= most || height <= most) return { width, height }
  const scale = most / Math.max(width, height)
  return { width: Math.round(width * scale), height: Math.round(height * scale) }
}
