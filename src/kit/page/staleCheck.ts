import { toast } from '@/phone/dialogs.ts'

interface Read {
  readonly failure: string
  renew: () => Promise<boolean>
}

/**
 * Checks that a record is still as the user has read it when they decide about it. What they read is noted before the
 * first question, and compared after the last answer, since the record may change while they think:
 *
 *     const isAsRead = staleCheck(order, () => termsOf(order.value), '订单已被修改，请核对后再审核')
 *     if (!(await confirm('确定审核通过?')) || !(await isAsRead())) return
 *
 * After a change the user is told, the page shows the record as it is now, and the next tap decides about that. `tell`
 * names what counts, never a whole reply: a field that differs with each request would hold the decision up for good.
 */
export function staleCheck(record: Read, tell: () => unknown, changed: string): () => Promise<boolean> {
  const read = JSON.stringify(tell())
  return async () => {
    const isCurrent = await record.renew()
    if (isCurrent && JSON.stringify(tell()) === read) return true
    toast(isCurrent ? changed : record.failure || '网络异常，请稍后重试')
    return false
  }
}
