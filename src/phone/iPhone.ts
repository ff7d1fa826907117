/** Corrects what only Safari on an iPhone does. */
export function suitIPhone(): void {
  keepSize()
  keepFields()
  if (window.visualViewport) endAboveKeyboard(window.visualViewport)
}

/**
 * Keeps Safari from zooming into each field with small text. On an iPhone people can still zoom by hand in spite of
 * `maximum-scale`.
 */
function keepSize() {
  const meta = document.querySelector<HTMLMetaElement>('meta[name="viewport"]')
  if (meta) meta.content += ', maximum-scale=1'
}

/**
 * Keeps what fields show when Safari restores a page on the way back. It resets some to their first value: those for
 * passwords, and those that it mustn't fill in. So the value that they show becomes the first one.
 */
function keepFields() {
  const keep = () => {
    for (const field of document.getElementsByTagName('input')) field.defaultValue = field.value
  }
  // Added only on "pagehide", to run after the page's own "pageshow" listeners.
  addEventListener('pagehide', () => addEventListener('pageshow', keep, { once: true }))
}

/** In px: more than the browser's own bars take, less than any keyboard. */
const leastKeyboard = 120

/**
 * Ends the page where the keyboard begins, which would cover its foot. It is enough to resize the body: pages, sheets
 * and dialogs all stand in it.
 */
function endAboveKeyboard(seen: VisualViewport) {
  const { style } = document.body
  const follow = () => {
    const { clientHeight, clientWidth } = document.documentElement
    const isOpen = clientHeight - seen.height * seen.scale > leastKeyboard && clientWidth < 640
    // Who has zoomed in looks at a part of the page, which stays where it is.
    if (isOpen && seen.scale > 1.01) return
    const wasOpen = style.height !== ''
    style.height = isOpen ? `${seen.height}px` : ''
    style.top = isOpen ? `${seen.pageTop}px` : ''
    document.documentElement.style.setProperty('--safe-bottom', isOpen ? '0px' : '')
    if (isOpen && !wasOpen) document.activeElement?.scrollIntoView({ block: 'nearest' })
  }
  seen.addEventListener('resize', follow)
  seen.addEventListener('scroll', follow)
}
