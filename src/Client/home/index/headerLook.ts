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

/** The colours of the bar above a decorated page, and of its background. `luminance` tells how light a colour is. */
export function headerLook(
  page: Page | undefined,
  luminance: (colour: string) => number | undefined,
): HeaderLook {
  const isPicture = !!page && page.HeaderBgType !== 0 && !!page.HeaderBgImgUrl
  const colour = page?.HeaderBgColor ?? ''
  const light = isPicture ? 0 : luminance(colour)
  // Light bars get dark text.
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

/** Darkens the header's picture, so that white text can be read on it. */
const shade = 'linear-gradient(rgb(0 0 0 / 38%), rgb(0 0 0 / 38%))'

const picture = (address: string) => `url(${JSON.stringify(address)})`

let canvas: CanvasRenderingContext2D | null | undefined

/** How light a colour is, from 0 (black) to 1 (white); undefined if the text is no colour. Seen on a white ground. */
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
