import type { FloorPage } from '@/platform/floor.ts'

export interface HeaderLook {
  /** CSS background of the bar above; `content` is that of the page. */
  header: string
  content: string
  ink: string
  /** Colour of the chosen tab. */
  active: string
  /** Background of the search box. */
  field: string
  isPicture: boolean
}

const whites = ['#fff', '#ffffff', '#FFFFFF', '#FFF']

type Page = Pick<
  FloorPage,
  'HeaderBgType' | 'HeaderBgColor' | 'HeaderBgImgUrl' | 'PageBgType' | 'PageBgColor' | 'PageBgImgUrl'
>

/** Guests see no colours of the manufacturer's. */
export const whitePage: Page = {
  HeaderBgType: 0,
  HeaderBgColor: '#fff',
  HeaderBgImgUrl: '',
  PageBgType: 0,
  PageBgColor: '#fff',
  PageBgImgUrl: '',
}

/** How a decorated page colours the bar above it, and its own ground. `luminance` tells how light a colour is. */
export function headerLook(
  page: Page | undefined,
  luminance: (colour: string) => number | undefined,
): HeaderLook {
  const isPicture = !!page && page.HeaderBgType !== 0 && !!page.HeaderBgImgUrl
  const colour = page?.HeaderBgColor ?? ''
  const light = isPicture ? 0 : luminance(colour)
  // White can't be read on a light colour either, whichever way that is written.
  const isLight = whites.includes(colour) || (light ?? 0) > 0.45
  const hasGroundPicture = !!page && page.PageBgType !== 0 && !!page.PageBgImgUrl
  const ground = page?.PageBgColor ?? ''
  return {
    header: isPicture
      ? `${shade}, ${picture(page.HeaderBgImgUrl)}`
      : light === undefined
        ? 'var(--accent)'
        : colour,
    content: hasGroundPicture
      ? `${picture(page.PageBgImgUrl)} top / 100% auto no-repeat var(--ground)`
      : luminance(ground) === undefined
        ? 'var(--ground)'
        : ground,
    ink: isLight ? '#333' : '#fff',
    active: isLight ? '#F24086' : '#fff',
    field: isLight ? 'var(--ground)' : '#fff',
    isPicture,
  }
}

/** Whatever the picture shows, white labels can be read on it. */
const shade = 'linear-gradient(rgb(0 0 0 / 38%), rgb(0 0 0 / 38%))'

const picture = (address: string) => `url(${JSON.stringify(address)})`

let canvas: CanvasRenderingContext2D | null | undefined

/** 0 for black, 1 for white; undefined for a text that is no colour. What can be seen through shows white paper. */
export function luminanceOf(colour: string): number | undefined {
  if (!colour || !CSS.supports('color', colour)) return
  canvas ??= document.createElement('canvas').getContext('2d', { willReadFrequently: true })
  if (!canvas) return 0
  canvas.fillStyle = '#fff'
  canvas.fillRect(0, 0, 1, 1)
  canvas.fillStyle = colour
  canvas.fillRect(0, 0, 1, 1)
  const [red, green, blue] = [...canvas.getImageData(0, 0, 1, 1).data].map((part) => (part / 255) ** 2.2)
  return 0.2126 * (red ?? 0) + 0.7152 * (green ?? 0) + 0.0722 * (blue ?? 0)
}
