/** What the customer changed and the server hasn't settled yet. */
export class UnderWay {
  private readonly works = new Set<Promise<unknown>>()
  /** How many changes there have been. A list that was asked for before the last of them is out of date. */
  count = 0

  async add<Value>(work: Promise<Value>): Promise<Value> {
    this.count++
    this.works.add(work)
    try {
      return await work
    } finally {
      this.works.delete(work)
    }
  }

  async done(): Promise<void> {
    while (this.works.size) await Promise.all(this.works)
  }
}
