import { parseAddress } from '../address.ts'

export type Destination =
  | { kind: 'page'; address: string }
  | { kind: 'site'; address: string }
  | { kind: 'app'; address: string; scheme: string }
  | { kind: 'refused' }

/** Where an address from outside leads: to one of our pages, another site, another app, or nowhere. */
export function whereTo(address: string, origin: string, appSchemes: readonly string[]): Destination {
  const text = address.trim()
  const isLink = /^([a-z][a-z\d+.-]*:|\.{0,2}\/)/i.test(text) || /^[\w-]+\.html(\?|#|$)/.test(text)
  const url = isLink ? readUrl(text, origin) : undefined
  if (!url) return { kind: 'refused' }
  const path = url.pathname + url.search
  // Wrapped for iOS, the client has a scheme of its own, and such addresses have no `origin`.
  const isOwn = url.href.startsWith(origin + '/')
  if (isOwn && url.pathname.endsWith('.html') && parseAddress(path)) return { kind: 'page', address: path }
  const scheme = url.protocol.slice(0, -1)
  if (scheme === 'http' || scheme === 'https') return { kind: 'site', address: url.href }
  const isKnown = appSchemes.some((one) => one.trim().toLowerCase() === scheme)
  return isKnown ? { kind: 'app', address: url.href, scheme } : { kind: 'refused' }
}

function readUrl(text: string, origin: string): URL | undefined {
  try {
    return new URL(text, origin)
  } catch {
    return undefined
  }
}
