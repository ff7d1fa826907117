/**
 * Loads the code of a page or of its start, and tries once more. WebKit remembers a failed preload: every later import of
 * that file fails at once, on other pages too, until it is fetched in another way.
 */
export function loadChunk<Code>(load: () => Promise<Code>): Promise<Code> {
  return load().catch(() => {
    for (const href of preloads()) void fetch(href, { method: 'HEAD' }).catch(() => undefined)
    return load()
  })
}

/**
 * Whether the document preloads a file that could be had by now, and still doesn't come. The module loader waits for it,
 * and never asks again: only a new document does. On a slow line both take their time. iPhones before iOS 17 preload no
 * scripts at all.
 */
export async function hasStuckPreload(): Promise<boolean> {
  if (!document.createElement('link').relList.supports('modulepreload')) return false
  const missing = () => preloads().filter((href) => !hasCome(href))
  const load = async (href: string) => (await fetch(href, { cache: 'no-store' })).arrayBuffer()
  const files = missing()
  if (!files.length || !(await Promise.all(files.map(load)).catch(() => undefined))) return false
  await new Promise((resolve) => setTimeout(resolve, 1000))
  return missing().length > 0
}

/** A `fetch` of the same file tells nothing about its preload. */
const hasCome = (href: string) =>
  (performance.getEntriesByName(href) as PerformanceResourceTiming[]).some(
    ({ initiatorType }) => initiatorType !== 'fetch',
  )

const preloads = () =>
  [...document.querySelectorAll<HTMLLinkElement>('link[rel="modulepreload"]')].map(({ href }) => href)
