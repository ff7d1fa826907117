import { isWrapped } from './app.ts'

/** False when the phone refused. */
export async function copyText(text: string): Promise<boolean> {
  try {
    if (isWrapped()) await (await import('@capacitor/clipboard')).Clipboard.write({ string: text })
    // Browsers allow this only within the tap itself, before anything is waited for.
    else await navigator.clipboard.writeText(text)
    return true
  } catch {
    return copyByHand(text)
  }
}

/** Browsers give the clipboard to pages on https only; the older way works on all. */
function copyByHand(text: string): boolean {
  const field = Object.assign(document.createElement('textarea'), { value: text, readOnly: true })
  field.style.position = 'fixed'
  field.style.opacity = '0'
  document.body.append(field)
  field.select()
  const copied = document.execCommand('copy')
  field.remove()
  return copied
}
