/** Whether a text is a web page, such as a proxy's error page. */
export const isWebPage = (text: string): boolean => /^\s*<(!doctype|html|head|body|\?xml)\b/i.test(text)

/** What a server says, as a text that can be shown: no markup, no JSON, no web page. "" when nothing is left of it. */
export function readableText(text: string): string {
  if (isWebPage(text)) return ''
  const record = recordIn(text)
  if (record) return typeof record.Message === 'string' ? readableText(record.Message) : ''
  const words = withoutErrors(text)
  if (!/[<&]/.test(words)) return words
  return decoded(
    words
      .replace(/<(script|style)\b[^>]*>.*?<\/\1\s*>/gis, '')
      .replace(/<br\b[^>]*>|<\/(p|div|li|tr|h\d)\s*>/gi, '\n')
      // "满100减5，<5件" is no markup.
      .replace(/<\/?[a-z!][^<>]*>/gi, ''),
  )
    .replace(/[^\S\n]*\n\s*/g, '\n')
    .trim()
}

/** What a server says of its own faults: names of errors, places in its code. */
const fault = new RegExp(
  [
    /\b[A-Z][\w.]*(?:Exception|Error)\b/,
    /\b[A-Z]:\\/,
    /(?:\bat|在) [\w`]+(?:\.[\w`<>]+)+\(/,
    /Object reference not set|未将对象引用设置到/,
  ]
    .map(({ source }) => source)
    .join('|'),
)

export const isServerError = (text: string): boolean => fault.test(text)

/** Cuts the technical part off an error text. If no Chinese words are left, a general message takes their place. */
function withoutErrors(text: string): string {
  if (!isServerError(text)) return text
  // Refusals by the server's own rules arrive as such exceptions.
  const said = text.replace(/^\s*System\.(?:Application)?Exception:\s*/, '')
  const words = said.split(fault, 1)[0]!.replace(/[\s:：,，;；([（【-]+$/, '')
  return /\p{Script=Han}/u.test(words) ? words : '系统出错，请稍后重试'
}

export function recordIn(text: string): Record<string, unknown> | undefined {
  if (!/^\s*[[{]/.test(text)) return undefined
  try {
    return JSON.parse(text) as Record<string, unknown>
  } catch {
    // "[公告]今日不发货" is a text.
    return undefined
  }
}

/** Text with entities such as "&yen;", as the browser reads them. */
function decoded(text: string): string {
  // Browsers also read old entities without ";": "&timestamp=" in an address would become "×tamp=".
  const source = text.replaceAll('<', '&lt;').replace(/&(?!#?\w+;)/g, '&amp;')
  const page = new DOMParser().parseFromString(source, 'text/html')
  return page.body.textContent.replaceAll('\u00a0', ' ')
}
