/** What the page has asked for and waits for. */
let open = 0
const later = new Set<() => void>()

/** Until the returned function is called, the page isn't at rest. */
export function beginWork(): () => void {
  open++
  return () => {
    if (--open) return
    const works = [...later]
    later.clear()
    // An answer often leads to the next question.
    works.forEach(whenIdle)
  }
}

/** Does what nobody waits for when the page has nothing else to do, on a slow connection neither. */
export function whenIdle(work: () => void): void {
  onBrowserIdle(() => (open ? void later.add(work) : work()))
}

function onBrowserIdle(work: () => void): void {
  if ('requestIdleCallback' in window) requestIdleCallback(work)
  // Safari doesn't tell when that is: soon after the page has come.
  else if (document.readyState === 'complete') setTimeout(work, 200)
  else addEventListener('load', () => setTimeout(work, 200), { once: true })
}
