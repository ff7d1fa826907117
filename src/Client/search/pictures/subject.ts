import type { Size } from '@/phone/device/scalePicture.ts'

export interface Box extends Size {
  left: number
  top: number
}

const most = 1500

/** What is sent to be recognised: a picture is made smaller only when both of its sides are long. */
export function searchSize({ width, height }: Size): Size {
  if (width <= most || height <= most) return { width, height }
  return width > height
    ? { width: most, height: Math.round((height * most) / width) }
    : { width: Math.round((width * most) / height), height: most }
}

/** Where the recognised subject lies on a picture that is shown `pageWidth` wide. */
export function subjectBox(subject: Box, sent: Size, pageWidth: number): Box {
  const shownHeight = Math.round((pageWidth * sent.height) / sent.width)
  return {
    width: Math.round((pageWidth * subject.width) / sent.width),
    height: Math.round((shownHeight * subject.height) / sent.height),
    top: Math.round((shownHeight * subject.top) / sent.height),
    left: Math.round((pageWidth * subject.left) / sent.width),
  }
}
