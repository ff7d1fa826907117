/** A step of the browser's history at which a page lies over another one. */
interface FramedStep {
  /** The address that the frame shows. */
  framed: string
  /** Tells this step from others with the same page. */
  frame: string
  /** The page below. */
  below: string
}

/**
 * In a phone browser: a page over another one, which stays as it is below. The browser's history has a step for it, so
 * that the browser's back, the page's arrow and a gesture all lead out of it, and it is there again on the way back
 * from a third page. The address in the bar is that of the page on top: people send it on by the browser's menu.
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

  /** `framed` is the address with what only the frame is told: browsers refuse a frame with the address of its window. */
  async open(address: string, framed: string): Promise<void> {
    const below = location.pathname + location.search
    const step: FramedStep = { framed, frame: String(Date.now()), below }
    history.pushState({ ...history.state, ...step }, '', address)
    await this.follow()
  }

  /** Shows the framed page of the current step in the history, or removes the frame if that has none. */
  async follow(): Promise<void> {
    const address = (history.state as Partial<FramedStep> | null)?.framed
    if (!address && !this.element) return
    this.element?.remove()
    // Ends the wait for the former frame: once removed, it never fires "load".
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

/** The address of the page that this document starts with: of two that lie over each other, the lower one. */
export function startAddress(): string {
  return (history.state as Partial<FramedStep> | null)?.below ?? location.pathname + location.search
}

/** The place of a framed page in the browser's history. Its own document starts anew with each reload of the page below. */
export function framedEntry(): string | undefined {
  const { history } = wholeWindow()
  return history === window.history ? undefined : (history.state as Partial<FramedStep> | null)?.frame
}

/** Where a page that is opened from here belongs: also from within a frame it takes the whole window. */
export function wholeWindow(): Window {
  const isFramed = window.frameElement?.parentElement?.classList.contains('page-frame')
  return isFramed ? window.parent : window
}
