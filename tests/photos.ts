import type { Page } from '@playwright/test'
import type { Client } from './client.ts'

/** What the phone has stored once its user let the app take photos and find its place. */
export const granted = { permissionMap: 'set', permissionCamera: 'set', permissionAlbum: 'set' }

/** Photos of goods, as if taken with the phone: files for a chooser. */
export const photos = (page: Page, count = 1) =>
  Promise.all(
    ['cushion-dots/8', 'bed-stripes/10', 'towels/6', 'roll/8'].slice(0, count).map(async (name, index) => ({
      name: `photo-${index + 1}.png`,
      mimeType: 'image/png',
      buffer: Buffer.from(
        await page.evaluate(async (src) => {
          const picture = Object.assign(new Image(), { src })
          await picture.decode()
          const canvas = Object.assign(document.createElement('canvas'), { width: 400, height: 400 })
          const pen = canvas.getContext('2d')!
          pen.fillStyle = '#efe6d8'
          pen.fillRect(0, 0, 400, 400)
          pen.drawImage(picture, 0, 0, 400, 400)
          return canvas.toDataURL().split(',')[1]!
        }, `/web/Upload/category/${name}.svg`),
        'base64',
      ),
    })),
  )

/** Takes a photo with the first tile that adds one; `album` picks it there. */
export async function takePhoto({ page, view }: Client, { album = false } = {}): Promise<void> {
  const choosing = page.waitForEvent('filechooser')
  await view.getByRole('button', { name: '添加图片' }).first().click()
  if (album) await page.getByText('从相册选择').click()
  await (await choosing).setFiles(await photos(page))
}

/** Puts the phone into a street of Hangzhou. */
export async function standInHangzhou({ page }: Client): Promise<void> {
  await page.context().grantPermissions(['geolocation'])
  await page.context().setGeolocation({ longitude: 120.2058, latitude: 30.2486 })
}
