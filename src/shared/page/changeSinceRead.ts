interface Read {
  readonly failure: string
  renew: () => Promise<boolean>
}

/**
 * Whoever decides about a record decides about what they have read. While they read the question, the record is renewed:
 *
 *     const change = changeSinceRead(order, () => termsOf(order.value), '订单已被修改，请核对后再审核')
 *     if (!(await confirm('确定审核通过?'))) return
 *     const refusal = await waitFor(change)
 *     if (refusal) return toast(refusal)
 *
 * "" when it is still as it was. Otherwise the page shows it as it is now, and the next tap decides about that. `tell`
 * names what counts, never a whole reply: a field that differs with each request would hold the decision up for good.
 */
export async function changeSinceRead(record: Read, tell: () => unknown, changed: string): Promise<string> {
  const read = JSON.stringify(tell())
  if (!(await record.renew())) return record.failure || '网络异常，请稍后重试'
  return JSON.stringify(tell()) === read ? '' : changed
}
