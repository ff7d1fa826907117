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
