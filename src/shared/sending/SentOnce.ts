import type { Settled } from '@/platform/call.ts'
import { orLook, unsure } from './lostAnswer.ts'

/** Where something is written down from when it is sent until it is answered. `lastingNote` outlives the app. */
export interface Note<Sent> {
  read(): Sent | undefined
  write(sent: Sent): void
  erase(sent: Sent): void
}

/**
 * Sends what must not happen twice: a new address, a top-up. One whose answer got lost is looked for right away, and
 * again before the next one goes.
 */
export class SentOnce<Sent, Found> {
  /** What an unanswered request turned out to have made. */
  private made: Found | undefined

  constructor(
    private readonly find: (sent: Sent) => Promise<Found | 'missing' | 'unknown'>,
    private readonly note: Note<Sent> = shortNote(),
  ) {}

  /** `request` is given what the platform already has of a former try: that is changed, not made again. */
  async send<Reply extends Settled>(
    sent: Sent,
    request: (made: Found | undefined) => Promise<Reply>,
  ): Promise<Reply | Settled> {
    if ((await this.lookUp()) === undefined) return { Result: false, Message: unsure, failed: 'network' }
    this.note.write(sent)
    const reply = await orLook(request(this.made), () => this.lookUp())
    if (!reply.failed || reply.failed === 'session') this.note.erase(sent)
    if (reply.Result) this.made = undefined
    return reply
  }

  /** Whether the one without an answer exists. One that isn't found may still be on its way, and stays noted. */
  private async lookUp(): Promise<boolean | undefined> {
    const sent = this.note.read()
    if (sent === undefined) return false
    const found = await this.find(sent)
    if (found === 'unknown') return undefined
    if (found === 'missing') return false
    this.made = found
    this.note.erase(sent)
    return true
  }
}

function shortNote<Sent>(): Note<Sent> {
  let note: Sent | undefined
  return {
    read: () => note,
    write: (sent) => (note = sent),
    erase: () => (note = undefined),
  }
}
