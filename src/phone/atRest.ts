/** Does what nobody waits for when the page has nothing else to do. Safari doesn't tell when that is. */
export function atRest(work: () => void): void {
  if ('requestIdleCallback' in window) requestIdleCallback(work)
  else setTimeout(work, 1000)
}
