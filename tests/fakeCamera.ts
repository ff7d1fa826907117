import type { Page } from '@playwright/test'
import { encode } from 'uqr'

const codeOf = (text: string) => (text ? encode(text, { border: 4 }).data : [])

/** Draws a code of black squares on a grey wall. */
function drawCode(squares: boolean[][]): HTMLCanvasElement {
  const canvas = Object.assign(document.createElement('canvas'), { width: 640, height: 480 })
  const pen = canvas.getContext('2d')!
  const size = Math.floor(420 / (squares.length || 1))
  pen.fillStyle = '#d8dcd9'
  pen.fillRect(0, 0, 640, 480)
  squares.forEach((row, y) =>
    row.forEach((isDark, x) => {
      pen.fillStyle = isDark ? '#000' : '#fff'
      pen.fillRect(110 + x * size, 30 + y * size, size, size)
    }),
  )
  return canvas
}

/** Puts a camera in place that sees this QR code from now on; "" is an empty wall. */
export async function showCode(page: Page, text: string): Promise<void> {
  const script = `(() => {
    window.seen = (${drawCode.toString()})(${JSON.stringify(codeOf(text))})
    navigator.mediaDevices.getUserMedia = () => {
      const canvas = Object.assign(document.createElement('canvas'), { width: 640, height: 480 })
      const pen = canvas.getContext('2d')
      // A still canvas sends no frames.
      const draw = () => pen.drawImage(window.seen, 0, 0)
      setInterval(draw, 50)
      draw()
      return Promise.resolve(canvas.captureStream(20))
    }
  })()`
  await page.addInitScript(script)
  await page.evaluate(script)
}

/** A picture of this QR code, as the album has it. */
export async function codePicture(page: Page, text: string) {
  const address = await page.evaluate<string>(
    `(${drawCode.toString()})(${JSON.stringify(codeOf(text))}).toDataURL('image/png')`,
  )
  return { name: 'code.png', mimeType: 'image/png', buffer: Buffer.from(address.split(',')[1]!, 'base64') }
}
