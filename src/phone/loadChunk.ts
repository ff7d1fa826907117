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

/** Whether something that the document preloads hasn't come. */
export const lacksPreload = (): boolean =>
  preloads().some((href) => !performance.getEntriesByName(href).length)

const preloads = () =>
  [...document.querySelectorAll<HTMLLinkElement>('link[rel="modulepreload"]')].map(({ href }) => href)
