import type { Session } from '@/kit/session/session.ts'
import { drawRound, drawPicture, fillRoundRect, newPoster, write } from './canvas.ts'
import { loadPicture } from './loadPicture.ts'

interface DistributionPoster {
  /** A path, under the web host or under its uploaded files. */
  PosterImgUrl: string
  /** The code is a mini-program code. */
  ifCreateWxQR: boolean
  /** The address of the code's picture. */
  ReturnObj3: string | undefined
  /** The template, which decides where the code goes. */
  PosterModel: number
  /** Where it goes on a template of one's own: "x,y" of its corner, on a poster 750 wide. */
  QrCodePosition?: string
  nickname?: string
  Wxheadimg?: string
  /** The distributor's alias, which goes before the nickname. */
  DistributionName?: string
}

const width = 750
const codeSize = 180

/** Invites people to sell for a distributor, or into their shop. */
export async function drawDistributionPoster(
  { pcwebUrl, ImgurlIP }: Pick<Session, 'pcwebUrl' | 'ImgurlIP'>,
  poster: DistributionPoster,
): Promise<string> {
  const [ground, code, head] = await Promise.all([
    loadPicture(`${poster.ifCreateWxQR ? pcwebUrl : ImgurlIP}/${poster.PosterImgUrl}`),
    loadPicture(poster.ReturnObj3),
    poster.Wxheadimg ? loadPicture(poster.Wxheadimg).catch(() => undefined) : undefined,
  ])
  const height = Math.round((width * ground.naturalHeight) / ground.naturalWidth)
  const { canvas, pen } = newPoster(width, height)
  drawPicture(pen, ground, [0, 0, width, height])
  const [x, y] = codePlace(poster, height)
  fillRoundRect(pen, [x - 12, y - 12, codeSize + 24, codeSize + 24], 16, 'white')
  pen.drawImage(code, x, y, codeSize, codeSize)
  if (head) drawRound(pen, head, 40, 40, 40)
  const font = "500 30px 'Helvetica Neue', Helvetica, sans-serif"
  const name = poster.DistributionName || poster.nickname || ''
  // Readable on any picture.
  pen.shadowColor = 'rgba(0,0,0,0.6)'
  pen.shadowBlur = 6
  write(pen, name, [head ? 140 : 40, 91], { font, color: 'white' }, 570)
  return canvas.toDataURL('image/jpeg')
}

/** By template: at the foot in the middle, on the left, on the right. */
const columns: Partial<Record<number, number>> = {
  1: (width - codeSize) / 2,
  2: 60,
  3: width - codeSize - 60,
}

function codePlace(
  { PosterModel, QrCodePosition = '' }: Pick<DistributionPoster, 'PosterModel' | 'QrCodePosition'>,
  height: number,
): [x: number, y: number] {
  const own = /^\s*(\d+)\s*,\s*(\d+)\s*$/.exec(QrCodePosition)
  const column = columns[PosterModel]
  if (column === undefined && own) {
    return [Math.min(Number(own[1]), width - codeSize), Math.min(Number(own[2]), height - codeSize)]
  }
  return [column ?? columns[1]!, height - codeSize - 60]
}
