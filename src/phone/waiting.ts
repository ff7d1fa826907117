const indicatorDelay = 200
const least = 300

/**
 * The waiting indicator above all views. A fast answer never shows it, and once shown it stays long enough to be
 * seen. Several waits share it; the newest text counts.
 */
class Waiting {
  private readonly texts = new Map<symbol, string>()
  private element: HTMLElement | undefined
  private timer: ReturnType<typeof setTimeout> | undefined

  /** The returned function ends this wait. `atOnce` removes the indicator even if it has only just appeared. */
  open(text = '', wait = indicatorDelay): (atOnce?: boolean) => void {
    const mark = Symbol()
    this.texts.set(mark, text)
    clearTimeout(this.timer)
    if (this.element) this.draw()
    else this.timer = setTimeout(() => this.draw(), wait)
    return (atOnce = false) => {
      if (!this.texts.delete(mark)) return
      if (this.texts.size) return this.element && this.draw()
      clearTimeout(this.timer)
      if (atOnce || !this.element) this.remove()
      else this.timer = setTimeout(() => this.remove(), least)
    }
  }

  async until<T>(work: Promise<T>, text = ''): Promise<T> {
    const close = this.open(text)
    try {
      return await work
    } finally {
      close()
    }
  }

  private draw() {
    this.element ??= document.body.appendChild(
      Object.assign(document.createElement('div'), { className: 'phone-waiting', role: 'status' }),
    )
    const text = [...this.texts.values()].filter(Boolean).at(-1) ?? ''
    this.element.setAttribute('aria-label', text || '加载中')
    this.element.replaceChildren(
      Object.assign(document.createElement('i')),
      ...(text ? [Object.assign(document.createElement('span'), { textContent: text })] : []),
    )
  }

  private remove() {
    this.element?.remove()
    this.element = undefined
  }
}

export const waiting = new Waiting()
