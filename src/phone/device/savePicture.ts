import { settings } from '../../settings.ts'
import { isWrapped, phoneSystem } from './app.ts'
import { readDataUrl } from './readDataUrl.ts'

/** Saves a picture in the phone's album; in a browser it is downloaded. False when the phone refused. */
export async function savePicture(dataUrl: string, name: string): Promise<boolean> {
  if (isWrapped()) return intoAlbum('savePhoto', dataUrl, name)
  offerDownload(dataUrl, name)
  return true
}

/** As `savePicture`, for a file that is a picture or a video. */
export async function saveFile(file: Blob, name: string): Promise<boolean> {
  if (isWrapped()) {
    return intoAlbum(/^video\//.test(file.type) ? 'saveVideo' : 'savePhoto', await readDataUrl(file), name)
  }
  const address = URL.createObjectURL(file)
  offerDownload(address, name)
  setTimeout(() => URL.revokeObjectURL(address), 60_000)
  return true
}

/** Has the browser download what lies on the web. A picture of another site may open beside the page instead. */
export function offerDownload(href: string, name: string): void {
  Object.assign(document.createElement('a'), {
    href,
    download: name,
    target: '_blank',
    rel: 'noopener',
  }).click()
}

async function intoAlbum(how: 'savePhoto' | 'saveVideo', path: string, name: string): Promise<boolean> {
  try {
    const { Media } = await import('@capacitor-community/media')
    const albumIdentifier = phoneSystem() === 'android' ? await ownAlbum(Media) : undefined
    await Media[how]({ path, albumIdentifier, fileName: name.replace(/\.\w+$/, '') })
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
