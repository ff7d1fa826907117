/** The number of requests that the page waits for. */
let open = 0
const later = new Set<() => void>()

/** Marks the page as busy, for `whenIdle`, until the returned function is called. */
export function beginWork(): () => void {
  open++
  return () => {
    if (--open) return
    const works = [...later]
    later.clear()
    // Waits for the next idle moment, since an answer often leads to another request.
    works.forEach(whenIdle)
  }
}

/** Runs `work` when the browser is idle and no request is open. For what nobody waits for. */
export function whenIdle(work: () => void): void {
  onBrowserIdle(() => (open ? void later.add(work) : work()))
}

function onBrowserIdle(work: () => void): void {
  if ('requestIdleCallback' in window) requestIdleCallback(work)
  // Safari has no `requestIdleCallback`: there it runs soon after the page has loaded.
  else if (document.readyState === 'complete') setTimeout(work, 200)
  else addEventListener('load', () => setTimeout(work, 200), { once: true })
}
