import type { Settled } from '@/platform/call.ts'
import { isLost, isOpen, maxRequestTime, unsure, verifyIfLost } from './lostAnswer.ts'

/**
 * Remembers a request until it is answered. `pendingInStorage` outlives the app, `usePendingStore` a reload of the
 * page.
 */
export interface PendingStore<Sent> {
  read(): Sent | undefined
  /** `until`: from then on the request can't be carried out any more. */
  write(sent: Sent, until: number): void
  erase(sent: Sent): void
  until?(): number | undefined
}

/**
 * Sends what must not happen twice: a new address, a top-up. One whose answer got lost is looked for right away, and
 * again before the next one goes; while it may still be on its way, none does.
 */
export class SentOnce<Sent, Found> {
  /** What an unanswered request turned out to have made. */
  private made: { found: Found; of: Sent } | undefined
  private until = 0

  constructor(
    private readonly find: (sent: Sent) => Promise<Found | 'missing' | 'unknown'>,
    private readonly note: PendingStore<Sent> = pendingInMemory(),
    /** Whether a request repeats the former one. If it doesn't, it needn't wait for that one's outcome. */
    private readonly isAgain: (former: Sent, next: Sent) => boolean = () => true,
  ) {}

  /** `request` is given what the platform already has of a former try: that is changed, not made again. */
  async send<Reply extends Settled>(
    sent: Sent,
    request: (made: Found | undefined) => Promise<Reply>,
  ): Promise<Reply | Settled> {
    const former = this.note.read()
    if (former !== undefined && !this.isAgain(former, sent)) this.note.erase(former)
    if (this.made && !this.isAgain(this.made.of, sent)) this.made = undefined
    const isMade = await this.lookUp()
    if (isMade === undefined) return { Result: false, Message: unsure, failed: 'network' }
    if (!isMade && this.isOnItsWay()) {
      return { Result: false, Message: '上次提交的结果还在确认，请稍候再试', failed: 'timeout' }
    }
    this.write(sent, Date.now() + maxRequestTime)
    const reply = await verifyIfLost(request(this.made?.found), () => this.lookUp())
    if (!isLost(reply)) this.note.erase(sent)
    // Only after a timeout may the request still be carried out: otherwise the next one needn't wait.
    else if (reply.failed !== 'timeout' && this.note.read() !== undefined) this.write(sent, Date.now())
    if (reply.Result) this.made = undefined
    return reply
  }

  private write(sent: Sent, until: number) {
    this.until = until
    this.note.write(sent, until)
  }

  private isOnItsWay(): boolean {
    return this.note.read() !== undefined && isOpen(this.note.until?.() ?? this.until)
  }

  /** Whether the request without an answer was carried out. One that isn't found may still be, and stays noted. */
  private async lookUp(): Promise<boolean | undefined> {
    const sent = this.note.read()
    if (sent === undefined) return false
    const found = await this.find(sent)
    if (found === 'unknown') return undefined
    if (found === 'missing') return false
    this.made = { found, of: sent }
    this.note.erase(sent)
    return true
  }
}

function pendingInMemory<Sent>(): PendingStore<Sent> {
  let note: Sent | undefined
  return {
    read: () => note,
    write: (sent) => (note = sent),
    erase: () => (note = undefined),
  }
}
