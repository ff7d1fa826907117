/** What Safari on an iPhone does by itself, and other phones don't. */
export function suitIPhone(): void {
  keepSize()
  keepFields()
  if (window.visualViewport) endAboveKeyboard(window.visualViewport)
}

/** It zooms into each field with small text. People can still zoom: here this keeps only the browser from it. */
function keepSize() {
  const meta = document.querySelector<HTMLMetaElement>('meta[name="viewport"]')
  if (meta) meta.content += ', maximum-scale=1'
}

/**
 * On the way back it brings a page to life as it was left, but sets some fields back to how they began: those for
 * passwords, and those that it mustn't fill in. So they begin with what they show.
 */
function keepFields() {
  const keep = () => {
    for (const field of document.getElementsByTagName('input')) field.defaultValue = field.value
  }
  // Listening only now, it comes after all that the page itself does on the way back.
  addEventListener('pagehide', () => addEventListener('pageshow', keep, { once: true }))
}

/** More than the browser's own bars take, less than any keyboard. */
const leastKeyboard = 120

/**
 * Its keyboard covers what stands at the foot. The body is the phone's screen, so that it is enough to let the body end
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
