/** What a poster is drawn with. Positions of texts are baselines. */
export type Pen = CanvasRenderingContext2D

export interface PosterCanvas {
  canvas: HTMLCanvasElement
  pen: Pen
}

/** A canvas that is never shown. `density` is how many pixels a unit has. */
export function newPoster(width: number, height: number, density = 1): PosterCanvas {
  const canvas = document.createElement('canvas')
  canvas.width = width * density
  canvas.height = height * density
  const pen = canvas.getContext('2d')!
  pen.scale(density, density)
  return { canvas, pen }
}

export interface TextStyle {
  font: string
  color: string
  align?: CanvasTextAlign
}

/** Writes a text. It sets all of its style, so that no other text changes it. */
export function write(
  pen: Pen,
  text: string,
  [x, y]: readonly [number, number],
  { font, color, align = 'left' }: TextStyle,
  maxWidth?: number,
): void {
  setStyle(pen, { font, color, align })
  pen.fillText(text, x, y, maxWidth)
}

export interface Wrap {
  width: number
  /** How far a line stands below the one before. */
  advance: number
  lines: number
}

/** Lines no wider than `width`; the last one tells when there is more. Answers how many were drawn. */
export function wrapText(
  pen: Pen,
  text: string,
  [x, y]: readonly [number, number],
  style: TextStyle,
  { width, advance, lines }: Wrap,
): number {
  setStyle(pen, style)
  const shown = firstLines(pen, text, width, lines)
  shown.forEach((line, index) => pen.fillText(line, x, y + index * advance))
  return shown.length
}

function setStyle(pen: Pen, { font, color, align = 'left' }: TextStyle): void {
  pen.font = font
  pen.fillStyle = color
  pen.textAlign = align
}

/** A Latin word or number stays whole, and no line begins with a closing sign. */
const unbroken = /(?:[\w.%×*/+-]+|.)[，。、；：！？）】》”’,;:!?)\]]*/gsu

/**
 * Breaks a text where a reader would, in the current font, best at a space. What is too wide by itself is broken
 * anywhere.
 */
export function wrapLines(pen: Pick<Pen, 'measureText'>, text: string, width: number): string[] {
  const fits = (line: string) => pen.measureText(line).width <= width
  const lines: string[] = []
  let line = ''
  const add = (piece: string) => {
    while (line && !fits(line + piece)) {
      const gap = line.trimEnd().lastIndexOf(' ')
      const end = gap >= line.length / 2 ? gap : line.length
      lines.push(line.slice(0, end).trimEnd())
      line = line.slice(end).trimStart()
    }
    line += line ? piece : piece.trimStart()
  }
  for (const [piece] of text.matchAll(unbroken)) {
    if (fits(piece)) add(piece)
    else for (const character of piece) add(character)
  }
  return line ? [...lines, line] : lines
}

/** The first lines of a text; the last one tells when there is more. */
export function firstLines(
  pen: Pick<Pen, 'measureText'>,
  text: string,
  width: number,
  count: number,
): string[] {
  const all = wrapLines(pen, text, width)
  const shown = all.slice(0, count)
  if (all.length > count) shown[count - 1] = cutLine(pen, all.slice(count - 1).join(''), width)
  return shown
}

/** Cuts a text to the width, in the current font. */
export function cutLine(pen: Pick<Pen, 'measureText'>, text: string, width: number): string {
  if (pen.measureText(text).width <= width) return text
  const characters = [...text]
  while (characters.length && pen.measureText(characters.join('') + '…').width > width) characters.pop()
  return characters.join('') + '…'
}

type Box = readonly [x: number, y: number, width: number, height: number]

export function roundRect(pen: Pen, [x, y, width, height]: Box, radius: number): void {
  const [right, foot] = [x + width, y + height]
  pen.beginPath()
  pen.moveTo(x + radius, y)
  pen.arcTo(right, y, right, foot, radius)
  pen.arcTo(right, foot, x, foot, radius)
  pen.arcTo(x, foot, x, y, radius)
  pen.arcTo(x, y, right, y, radius)
  pen.closePath()
}

export function fillRoundRect(pen: Pen, box: Box, radius: number, color: string): void {
  roundRect(pen, box, radius)
  pen.fillStyle = color
  pen.fill()
}

export function fillBox(pen: Pen, box: Box, color: string): void {
  pen.fillStyle = color
  pen.fillRect(...box)
}

export function drawRound(pen: Pen, picture: HTMLImageElement, x: number, y: number, radius: number): void {
  pen.save()
  pen.beginPath()
  pen.arc(x + radius, y + radius, radius, 0, 2 * Math.PI)
  pen.clip()
  drawPicture(pen, picture, [x, y, 2 * radius, 2 * radius])
  pen.restore()
}

/**
 * Fills the box without bending the picture: what is too long is cut off at both ends. Vector drawings may have no
 * size of their own, so that no part of them can be named.
 */
export function drawPicture(pen: Pen, picture: HTMLImageElement, [x, y, width, height]: Box): void {
  const scale = Math.max(width / picture.naturalWidth, height / picture.naturalHeight)
  const [wide, high] = [picture.naturalWidth * scale, picture.naturalHeight * scale]
  pen.save()
  pen.beginPath()
  pen.rect(x, y, width, height)
  pen.clip()
  pen.drawImage(picture, x + (width - wide) / 2, y + (height - high) / 2, wide, high)
  pen.restore()
}

/** All of the picture, in the middle of the box. */
export function drawWhole(pen: Pen, picture: HTMLImageElement, [x, y, width, height]: Box): void {
  const scale = Math.min(width / picture.naturalWidth, height / picture.naturalHeight)
  const [wide, high] = [picture.naturalWidth * scale, picture.naturalHeight * scale]
  pen.drawImage(picture, x + (width - wide) / 2, y + (height - high) / 2, wide, high)
}
