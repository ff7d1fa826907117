/** File endings of the pictures that data URLs hold. */
export const MIME: Readonly<Record<string, string>> = {
  'image/jpeg': 'jpg',
  'image/png': 'png',
  'image/gif': 'gif',
  'image/svg+xml': 'svg',
}

export function getContentType(dataUrl: string): string {
  return /^data:([^;]*);/i.exec(dataUrl)?.[1] ?? ''
}

/** The file that a Base64 data URL holds, for an upload. */
export function getBlob(dataUrl: string): Blob {
  const bytes = Uint8Array.from(atob(dataUrl.slice(dataUrl.indexOf(',') + 1)), (letter) =>
    letter.charCodeAt(0),
  )
  return new Blob([bytes], { type: getContentType(dataUrl) })
}
