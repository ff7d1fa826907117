/** Scripts and styles of the client that have come, or are on their way, by their addresses. */
const coming = new Map<string, Promise<unknown>>()

/**
 * Stands around every `import()` in the built client, which names the `files` that the code needs. Older browsers
 * remember a module that didn't come, and never ask for it again; a `fetch` they forget. So the files are fetched, and
 * imported only when they are in the browser's cache.
 */
export async function importFetched<Code>(
  importCode: () => Promise<Code>,
  files: readonly string[] = [],
): Promise<Code> {
  await Promise.all(files.map(arrivalOf))
  return importCode()
}

function arrivalOf(file: string): Promise<unknown> {
  const address = `/${file}`
  const known = coming.get(address)
  if (known) return known
  const arrival = isInPage(address) ? Promise.resolve() : load(address)
  coming.set(address, arrival)
  arrival.catch(() => coming.delete(address))
  return arrival
}

/** What the document names came with it. Only a `preload` may be a style that no page has asked for yet. */
const isInPage = (address: string) =>
  !!document.querySelector(`[src="${address}"], [href="${address}"]:not([rel="preload"])`)

const load = (address: string) => (address.endsWith('.css') ? addStyles(address) : fetchScript(address))

async function fetchScript(address: string) {
  const reply = await fetch(address)
  if (!reply.ok) throw new Error(`${address} answered ${reply.status}`)
  // A browser may keep only what was read to its end.
  await reply.arrayBuffer()
}

function addStyles(address: string) {
  const link = document.createElement('link')
  Object.assign(link, { rel: 'stylesheet', crossOrigin: '', href: address })
  return new Promise((resolve, reject) => {
    link.addEventListener('load', resolve)
    link.addEventListener('error', () => {
      link.remove()
      reject(new Error(`${address} did not come`))
    })
    document.head.append(link)
  })
}
