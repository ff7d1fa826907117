/**
 * Loads the code of a page or of its start, and tries once more. WebKit remembers a failed preload: every later import of
 * that file fails at once, on other pages too, until it is fetched in another way.
 */
export function loadChunk<Code>(load: () => Promise<Code>): Promise<Code> {
  return load().catch(() => {
    for (const { href } of document.querySelectorAll<HTMLLinkElement>('link[rel="modulepreload"]'))
      void fetch(href, { method: 'HEAD' }).catch(() => undefined)
    return load()
  })
}
