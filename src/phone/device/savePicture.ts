import { settings } from '../../settings.ts'
import { isWrapped, isWxBrower, phoneSystem } from './app.ts'

/** WeChat's browser downloads nothing: there one keeps a finger on the picture. */
export const canSavePictures = (): boolean => !isWxBrower()

/** Into the phone's album; in a browser a download. False when the phone refused. */
export async function savePicture(dataUrl: string, name: string): Promise<boolean> {
  if (!isWrapped()) {
    Object.assign(document.createElement('a'), { href: dataUrl, download: name }).click()
    return true
  }
  try {
    const { Media } = await import('@capacitor-community/media')
    const albumIdentifier = phoneSystem() === 'android' ? await ownAlbum(Media) : undefined
    await Media.savePhoto({ path: dataUrl, albumIdentifier, fileName: name.replace(/\.\w+$/, '') })
    return true
  } catch (error) {
    console.warn('The album did not take it', error)
    return false
  }
}

/** Android saves only into an album that is named. */
async function ownAlbum(Media: typeof import('@capacitor-community/media').Media) {
  const find = async () =>
    (await Media.getAlbums()).albums.find(({ name }) => name === settings.app_name)?.identifier
  const found = await find()
  if (found) return found
  await Media.createAlbum({ name: settings.app_name })
  return find()
}
