/** A file from the web; undefined when it isn't to be had. `progress` hears how much of it has come, in percent. */
export async function download(
  address: string,
  progress?: (percent: number) => void,
): Promise<Blob | undefined> {
  try {
    const response = await fetch(address)
    if (response.status !== 200 || !response.body) return undefined
    const size = Number(response.headers.get('content-length'))
    const parts: Uint8Array<ArrayBuffer>[] = []
    let received = 0
    const reader = response.body.getReader()
    for (let part = await reader.read(); !part.done; part = await reader.read()) {
      parts.push(part.value)
      received += part.value.length
      // The size is that of the compressed file, so more than 100 % may arrive.
      if (size) progress?.(Math.min(100, Math.ceil((received / size) * 100)))
    }
    return new Blob(parts, { type: response.headers.get('content-type') ?? '' })
  } catch (error) {
    console.warn('A file was not downloaded', error)
    return undefined
  }
}
