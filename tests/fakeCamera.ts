import type { Page } from '@playwright/test'
import { encode } from 'uqr'

/** Puts a camera in place that sees this QR code; "" is an empty wall. */
export async function showCode(page: Page, text: string): Promise<void> {
  const code = text ? encode(text, { border: 4 }).data : []
  const see = (squares: boolean[][]) => {
    const canvas = document.createElement('canvas')
    canvas.width = 640
    canvas.height = 480
    const pen = canvas.getContext('2d')!
    const size = Math.floor(420 / (squares.length || 1))
    const draw = () => {
      pen.fillStyle = '#d8dcd9'
      pen.fillRect(0, 0, 640, 480)
      squares.forEach((row, y) =>
        row.forEach((isDark, x) => {
          pen.fillStyle = isDark ? '#000' : '#fff'
          pen.fillRect(110 + x * size, 30 + y * size, size, size)
        }),
      )
    }
    // A still canvas sends no frames.
    setInterval(draw, 50)
    draw()
    navigator.mediaDevices.getUserMedia = () => Promise.resolve(canvas.captureStream(20))
  }
  await page.addInitScript(see, code)
  await page.evaluate(see, code)
}
