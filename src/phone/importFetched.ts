/** In ms: a file without an answer after this time counts as missed. */
export const patience = 8000

interface Asked {
  at: number
  arrival: Promise<unknown>
  state: 'coming' | 'there' | 'lost'
}

/** Scripts and styles of the client that were asked for last, by their addresses. */
const asked = new Map<string, Asked>()

/**
 * Stands around every `import()` in the built client, which names the `files` that the code needs. Older browsers
 * remember a module that didn't come, and never ask for it again; a `fetch` they forget. So the files are fetched, and
 * imported only when they are in the browser's cache.
 */
export async function importFetched<Code>(
  importCode: () => Promise<Code>,
  files: readonly string[] = [],
): Promise<Code> {
  // When a phone changes its network all requests fail, one after the other: the next try must not join the last of them.
  const outcomes = await Promise.allSettled(files.map((file) => arrivalOf(`/${file}`)))
  for (const outcome of outcomes) if (outcome.status === 'rejected') throw outcome.reason
  return importCode()
}

function arrivalOf(address: string): Promise<unknown> {
  const former = asked.get(address)
  const isMissed = former?.state === 'coming' && Date.now() - former.at >= patience
  if (former && former.state !== 'lost' && !isMissed) return former.arrival
  const arrival = former ? askAnew(address, former) : isInPage(address) ? Promise.resolve() : load(address)
  const now: Asked = { at: Date.now(), arrival, state: 'coming' }
  asked.set(address, now)
  arrival.then(
    () => (now.state = 'there'),
    () => (now.state = 'lost'),
  )
  return arrival
}

/** What the document names came with it. Only a `preload` may be a style that no page has asked for yet. */
const isInPage = (address: string) =>
  !!document.querySelector(`[src="${address}"], [href="${address}"]:not([rel="preload"])`)

const load = (address: string) => (address.endsWith('.css') ? addStyles(address) : fetchFile(address))

/**
 * Asks past the browser's cache, which would wait for the former request, or may hold a wrong answer. On a slow line the
 * former one may still be the first to end: until another has ended it keeps its place in the cache.
 */
async function askAnew(address: string, { state, arrival }: Asked): Promise<void> {
  if (state === 'coming') {
    const hasCome = await Promise.any([
      arrival.then(() => true),
      fetchFile(address, 'no-store').then(() => false),
    ])
    if (hasCome) return
  }
  const text = await fetchFile(address, 'reload')
  if (address.endsWith('.css')) putStyles(address, text)
}

async function fetchFile(address: string, cache?: RequestCache): Promise<string> {
  const reply = await fetch(address, { cache })
  // Some servers answer with the start page for a file that isn't there.
  const isPage = reply.headers.get('Content-Type')?.startsWith('text/html')
  if (!reply.ok || isPage) throw new Error(`${address} answered ${isPage ? 'with a page' : reply.status}`)
  // A browser may keep only what was read to its end.
  return reply.text()
}

function addStyles(address: string): Promise<unknown> {
  const link = document.createElement('link')
  Object.assign(link, { rel: 'stylesheet', crossOrigin: '', href: address })
  return new Promise((resolve, reject) => {
    const refuse = () => {
      link.remove()
      reject(new Error(`${address} did not come`))
    }
    link.addEventListener('error', refuse)
    link.addEventListener('load', () => {
      // A page in place of the styles has no rules. A link that is gone was replaced by its styles.
      if (link.sheet?.cssRules.length || !link.isConnected) resolve(link)
      else refuse()
    })
    document.head.append(link)
  })
}

/** Puts styles into the document, in place of a link that still waits for them: WebKit shows no page until it has come. */
function putStyles(address: string, text: string): void {
  const style = document.createElement('style')
  style.textContent = text
  const link = document.querySelector(`link[rel="stylesheet"][href="${address}"]`)
  if (!link) return document.head.append(style)
  link.replaceWith(style)
  link.dispatchEvent(new Event('load'))
}
