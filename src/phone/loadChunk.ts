/**
 * Loads a page or what it starts with, and tries once more. WebKit remembers a script that was named ahead and didn't
 * come: every later try fails at once, on other pages too, until somebody asks for the same address as something else.
 */
export function loadChunk<Code>(load: () => Promise<Code>): Promise<Code> {
  return load().catch(() => {
    for (const { href } of document.querySelectorAll<HTMLLinkElement>('link[rel="modulepreload"]'))
      void fetch(href, { method: 'HEAD' }).catch(() => undefined)
    return load()
  })
}
