/**
 * Sends one value at a time. What changes meanwhile waits, and only the newest of it goes next: ten quick taps are two
 * requests, and none overtakes another.
 */
export class NewestOnly<Value> {
  private next: { value: Value } | undefined
  private running: Promise<void> | undefined

  constructor(private readonly send: (value: Value) => Promise<void>) {}

  /** Settles when nothing is left to send. */
  put(value: Value): Promise<void> {
    this.next = { value }
    return (this.running ??= this.run())
  }

  /** A newer value waits: what the current one brings is out of date. */
  get isOvertaken(): boolean {
    return this.next !== undefined
  }

  private async run() {
    try {
      while (this.next) {
        const { value } = this.next
        this.next = undefined
        await this.send(value)
      }
    } finally {
      this.running = undefined
    }
  }
}
