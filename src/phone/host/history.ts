/**
 * The browser's history, of which only this writes. Each step back that the app can make has an entry, added when
 * something opens. Browsers skip entries that a page adds without a tap, such as those of a start with several views, so
 * the first tap adds one more. An entry that is left over just serves the next press.
 */
export class StepsBack {
  /** The document came by an address, not by a reload or on the way back. */
  readonly isNewVisit = history.state === null
  private at: number

  constructor(private readonly onBack: () => void) {
    const state: unknown = history.state
    this.at = state && typeof state === 'object' && 'step' in state ? Number(state.step) : 0
    history.replaceState({ step: this.at }, '')
    addEventListener('popstate', (event) => {
      // No step of ours: another address was entered, which is a visit of its own.
      if (event.state === null) return location.reload()
      const to = Number((event.state as { step?: number }).step ?? 0)
      const back = to < this.at
      this.at = to
      if (back) this.onBack()
    })
    addEventListener('click', () => this.add(), { capture: true, once: true })
  }

  private add(): void {
    history.pushState({ step: ++this.at }, '')
  }

  ensure(steps: number): void {
    while (this.at < steps) this.add()
  }

  /** Leaves the document by its own history, where it can't be closed. */
  leave(): void {
    history.go(-this.at - 1)
  }
}
