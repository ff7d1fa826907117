import { isWrapped } from './app.ts'
import { chooseFiles } from './files.ts'
import { readDataUrl } from './readDataUrl.ts'

export interface Picture {
  /** The file's own bytes. */
  dataUrl: string
  /** ".jpg" */
  extension: string
}

/** Undefined when the user takes none. Throws when the camera fails or its file can't be read. */
export async function takePhoto(): Promise<Picture | undefined> {
  if (!isWrapped()) return fromFile(await chooseFile('environment'))
  const { Camera } = await import('@capacitor/camera')
  try {
    // The eye sees no difference to 100, which makes files three times as large: too large for many uploads.
    return await fromApp(await Camera.takePhoto({ quality: 85 }))
  } catch (error) {
    if (codeOf(error) === 'OS-PLUG-CAMR-0006') return
    throw error
  }
}

/** Undefined when the user picks none or the album doesn't open. Throws when the file can't be read. */
export async function pickPicture(): Promise<Picture | undefined> {
  if (!isWrapped()) return fromFile(await chooseFile())
  return fromApp((await fromGallery(1))[0])
}

/** Several at once. Not every album keeps to the limit. Throws when none of them can be read. */
export async function pickPictures(limit: number): Promise<Picture[]> {
  const pictures = isWrapped()
    ? (await fromGallery(limit)).map(fromApp)
    : (await chooseFiles({ accept: 'image/*', several: true })).map(fromFile)
  const read = await Promise.allSettled(pictures)
  const found = read.flatMap((one) => (one.status === 'fulfilled' && one.value) || [])
  const failure = read.find((one) => one.status === 'rejected')
  if (failure && !found.length) throw failure.reason
  return found
}

async function fromGallery(limit: number) {
  const { Camera } = await import('@capacitor/camera')
  try {
    const allowMultipleSelection = limit > 1
    return (await Camera.chooseFromGallery({ allowMultipleSelection, limit, quality: 100 })).results
  } catch (error) {
    console.warn('No picture from the album', error)
    return []
  }
}

/**
 * In a browser the file chooser is the better camera: it opens the phone's own camera app, asks for no permission
 * and gives the picture in full.
 */
async function chooseFile(camera?: 'environment'): Promise<File | undefined> {
  return (await chooseFiles({ accept: 'image/*', camera }))[0]
}

async function fromFile(file: File | undefined): Promise<Picture | undefined> {
  return file && { dataUrl: await readDataUrl(file), extension: extensionOf(file.name, file.type) }
}

async function fromApp(file: { uri?: string; webPath?: string } | undefined): Promise<Picture | undefined> {
  if (!file?.webPath) return
  const response = await fetch(file.webPath)
  if (!response.ok) throw new Error(String(response.status))
  const blob = await response.blob()
  return { dataUrl: await readDataUrl(blob), extension: extensionOf(file.uri ?? file.webPath, blob.type) }
}

/** Albums may hand over a file without an ending; its media type gives one then. */
export function extensionOf(path: string, mediaType: string): string {
  const name = path.slice(path.lastIndexOf('/') + 1)
  if (name.includes('.')) return name.slice(name.lastIndexOf('.'))
  return '.' + (mediaType.split('/')[1] || 'jpg').replace('jpeg', 'jpg')
}

function codeOf(error: unknown) {
  return error && typeof error === 'object' && 'code' in error ? error.code : undefined
}
