/** In ms: a page waits no longer for a style sheet that was lost, and one that was lost again is asked for once more. */
const retryDelay = 5000

/**
 * Waits for the document's style sheets: pages measure themselves when they begin. One that was lost is asked for again;
 * if that fails too the page begins without it, and it follows later.
 */
export async function stylesStand(): Promise<void> {
  const sheets = () => [...document.getElementsByTagName('link')].filter(({ rel }) => rel === 'stylesheet')
  const areComing = () => document.readyState === 'loading' || sheets().some(({ sheet }) => !sheet)
  while (areComing() && document.readyState !== 'complete')
    await new Promise((resolve) => setTimeout(resolve, 10))
  await Promise.all(sheets().filter(isLost).map(askAgain))
}

/** Browsers have no sheet then, or one that they don't let anybody read. */
function isLost({ sheet }: HTMLLinkElement): boolean {
  try {
    return !sheet?.cssRules
  } catch {
    return true
  }
}

function askAgain(lost: HTMLLinkElement): Promise<void> {
  const link = lost.cloneNode() as HTMLLinkElement
  return new Promise((resolve) => {
    link.onload = () => resolve()
    link.onerror = () => {
      setTimeout(() => void askAgain(link), retryDelay)
      resolve()
    }
    setTimeout(resolve, retryDelay)
    lost.replaceWith(link)
  })
}
