/**
 * In a phone browser: a page over another one, which stays as it is below. The browser's history has a step for it, so
 * that the browser's back, the page's arrow and a gesture all lead out of it, and it is there again on the way back
 * from a third page.
 */
export class PageFrame {
  private element: HTMLElement | undefined
  private settle = () => {}

  constructor(
    private readonly changed: (isOpen: boolean) => void,
    signal: AbortSignal,
  ) {
    addEventListener('popstate', () => void this.follow(), { signal })
  }

  get isOpen(): boolean {
    return !!this.element
  }

  async open(address: string): Promise<void> {
    history.pushState({ ...history.state, framed: address, frame: String(Date.now()) }, '')
    await this.follow()
  }

  /** Shows what the present step of the history says. */
  async follow(): Promise<void> {
    const address = (history.state as { framed?: string } | null)?.framed
    if (!address && !this.element) return
    this.element?.remove()
    // A frame that is gone before it has loaded never says so.
    this.settle()
    this.element = address ? document.createElement('div') : undefined
    this.changed(this.isOpen)
    if (!this.element || !address) return
    this.element.className = 'view view-loading page-frame'
    const frame = Object.assign(document.createElement('iframe'), { src: address })
    this.element.append(frame)
    document.body.append(this.element)
    await new Promise<void>((resolve) => {
      this.settle = resolve
      frame.addEventListener('load', () => resolve(), { once: true })
    })
    frame.title = frame.contentDocument?.title ?? ''
  }
}

/** The place of a framed page in the browser's history. Its own document starts anew with each reload of the page below. */
export function framedEntry(): string | undefined {
  const { history } = wholeWindow()
  return history === window.history ? undefined : (history.state as { frame?: string } | null)?.frame
}

/** Where a page that is opened from here belongs: also from within a frame it takes the whole window. */
export function wholeWindow(): Window {
  const isFramed = window.frameElement?.parentElement?.classList.contains('page-frame')
  return isFramed ? window.parent : window
}
