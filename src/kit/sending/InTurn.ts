/**
 * Sends changes one after the other, in the order in which they were made. Of those that wait, the newest under a key
 * takes the place of the others: ten quick taps are two requests, and none overtakes another.
 */
export class InTurn<Change> {
  private readonly waiting = new Map<string, Change>()
  private running: Promise<void> | undefined

  constructor(private readonly send: (change: Change) => Promise<void>) {}

  /** Settles when nothing is left to send. */
  put(change: Change, key = ''): Promise<void> {
    this.waiting.delete(key)
    this.waiting.set(key, change)
    return (this.running ??= this.run())
  }

  /** Whether a change waits, under this key or any. */
  waits(key?: string): boolean {
    return key === undefined ? this.waiting.size > 0 : this.waiting.has(key)
  }

  get isBusy(): boolean {
    return !!this.running
  }

  /**
   * Sends what waits at once, and the next change that is put in as well. For "pagehide": the answer that they wait for
   * won't reach this page any more.
   */
  flush(): void {
    this.running = undefined
    for (const [key, change] of this.waiting) {
      this.waiting.delete(key)
      void this.send(change)
    }
  }

  private async run() {
    try {
      // The loop also reaches changes that are put in meanwhile.
      for (const [key, change] of this.waiting) {
        this.waiting.delete(key)
        await this.send(change)
      }
    } finally {
      this.running = undefined
    }
  }
}
