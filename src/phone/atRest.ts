/** Does what nobody waits for when the page has nothing else to do. */
export function atRest(work: () => void): void {
  if ('requestIdleCallback' in window) requestIdleCallback(work)
  // Safari doesn't tell when that is: soon after the page has come.
  else if (document.readyState === 'complete') setTimeout(work, 200)
  else addEventListener('load', () => setTimeout(work, 200), { once: true })
}
