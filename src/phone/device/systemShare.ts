/** Whether the browser has the phone's own share sheet, and it takes this. */
export function canShareBySystem(data: ShareData): boolean {
  return typeof navigator.canShare === 'function' && navigator.canShare(data)
}

/** Must begin in the tap itself. False when the sheet failed; closing it is no failure. */
export async function shareBySystem(data: ShareData): Promise<boolean> {
  try {
    await navigator.share(data)
    return true
  } catch (error) {
    return error instanceof DOMException && error.name === 'AbortError'
  }
}
