/**
 * The browser's history, of which only this writes. Each step back that the app can make has an entry, added when
 * something opens (browsers skip entries that a page adds without a tap). An entry that is left over when something
 * closes by itself just serves the next press.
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
  }

  ensure(steps: number): void {
    while (this.at < steps) history.pushState({ step: ++this.at }, '')
  }

  /** Leaves the document by its own history, where it can't be closed. */
  leave(): void {
    history.go(-this.at - 1)
  }
}
