import type { Client } from './client.ts'

/** What the phone has stored once its user let the app take photos and find its place. */
export const granted = { permissionMap: 'set', permissionCamera: 'set', permissionAlbum: 'set' }

/** Takes a photo with the first tile that adds one; `album` picks it there. */
export async function takePhoto({ page, view }: Client, { album = false } = {}): Promise<void> {
  const choosing = page.waitForEvent('filechooser')
  await view.getByRole('button', { name: '添加图片' }).first().click()
  if (album) await page.getByText('从相册选择').click()
  await (await choosing).setFiles('public/icon-192.png')
}

/** Puts the phone into a street of Hangzhou. */
export async function standInHangzhou({ page }: Client): Promise<void> {
  await page.context().grantPermissions(['geolocation'])
  await page.context().setGeolocation({ longitude: 120.2058, latitude: 30.2486 })
}
