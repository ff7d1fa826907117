/** Corrects what only Safari on an iPhone does. */
export function suitIPhone(): void {
  keepSize()
  keepFields()
  if (window.visualViewport) endAboveKeyboard(window.visualViewport)
}

/**
 * Safari zooms into each field with small text. On an iPhone `maximum-scale` keeps only the browser from that: people
 * can still zoom.
 */
function keepSize() {
  const meta = document.querySelector<HTMLMetaElement>('meta[name="viewport"]')
  if (meta) meta.content += ', maximum-scale=1'
}

/**
 * On the way back Safari restores a page as it was left, but resets some fields to their first value: those for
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
 * The keyboard covers the foot of the page. The body is the phone's screen, so that it is enough to let the body end
 * where the keyboard begins: pages, sheets and dialogs all stand in it.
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
