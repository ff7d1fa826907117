import { cutLine, fillBox, newPoster, write, type TextStyle } from './canvas.ts'
import { loadPicture } from './loadPicture.ts'

const [width, height] = [750, 900]
const name: TextStyle = {
  font: `500 36px 'Helvetica Neue', Helvetica, sans-serif`,
  color: '#202A38',
  align: 'center',
}
const hint: TextStyle = { ...name, font: name.font.replace('500 36px', '300 26px'), color: '#666' }

/** The code of a shop, large enough to be read from a counter, with the name of who stands behind it. */
export async function drawShopCode(qrImgUrl: string, company = ''): Promise<string> {
  const { canvas, pen } = newPoster(width, height)
  const code = await loadPicture(qrImgUrl)
  fillBox(pen, [0, 0, width, height], '#fff')
  pen.drawImage(code, 95, 70, 560, 560)
  pen.font = name.font
  write(pen, cutLine(pen, company, 620), [width / 2, 740], name)
  write(pen, '长按识别二维码进入商城', [width / 2, 800], hint)
  return canvas.toDataURL('image/jpeg')
}
