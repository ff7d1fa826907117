/**
 * In ms: for so long after a tap, browsers count a new history entry as the user's own doing. Some do so for longer.
 */
const ownDoing = 5000

/** An entry of the browser's history. */
interface Step {
  step: number
  /** Whether the entry was added soon after a tap: browsers skip others. */
  byTap: boolean
}

/**
 * The browser's history, of which only this writes. Each step back that the app can make has an entry, added when
 * something opens. Browsers skip entries that a page adds without a tap, such as those of a start with several views or
 * of a page that opened by itself, so the next tap adds as many. An entry that is left over just serves the next press.
 */
export class StepsBack {
  /** The document came by an address, not by a reload or on the way back. */
  readonly isNewVisit = history.state === null
  private at: number
  private steps = 0
  private tappedAt = -ownDoing

  constructor(private readonly onBack: () => void) {
    const { step = 0, byTap = false } = (history.state ?? {}) as Partial<Step>
    this.at = Number(step)
    history.replaceState({ step: this.at, byTap } satisfies Step, '')
    addEventListener('popstate', (event) => {
      // Not an entry of the app: another address was entered, which is a visit of its own.
      if (event.state === null) return location.reload()
      const to = Number((event.state as Partial<Step>).step ?? 0)
      const back = to < this.at
      this.at = to
      if (back) this.onBack()
    })
    addEventListener('click', () => this.answerTap(), { capture: true })
  }

  private answerTap(): void {
    this.tappedAt = performance.now()
    if ((history.state as Step).byTap) return
    for (let n = 0; n < this.steps; n++) this.add()
  }

  private add(): void {
    const byTap = performance.now() - this.tappedAt < ownDoing
    history.pushState({ step: ++this.at, byTap } satisfies Step, '')
  }

  ensure(steps: number): void {
    this.steps = steps
    while (this.at < steps) this.add()
  }

  /** Leaves the document by its own history, where it can't be closed. */
  leave(): void {
    history.go(-this.at - 1)
  }
}
