import { alert, confirm, toast } from '@/phone/dialogs.ts'
import { CanAddOrder, ReOrder } from '@/platform/PresellOrder.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { openAnew } from '../openAnew.ts'

/** Starts a new presale order, empty or with the goods of a former one. Ignores a second press meanwhile. */
export function usePresellStart() {
  const { view } = usePage()
  const { waitFor } = useWaiting()
  let isBusy = false

  async function mayStart(): Promise<boolean> {
    const { Result, Message, failed } = await waitFor(CanAddOrder({}))
    if (failed) toast(Message)
    else if (!Result) await alert(Message, { title: '提示', confirm: '我知道了' })
    return Result
  }

  /** Puts the goods of a former order on the presale list again. */
  async function reorder(OrderId: string): Promise<void> {
    const reply = await waitFor(ReOrder({ OrderId }))
    // The goods may have been added all the same; a second press would double them.
    const question = '没有收到再次下单的结果，商品可能已加入预售单。请先查看预售单，再决定是否重试。'
    const isThere = reply.failed
      ? await confirm(question, { title: '提示', confirm: '查看预售单', cancel: '留在这里' })
      : reply.Result && reply.BizData !== undefined
    if (isThere) return openAnew(view, 'preSaleCart')
    if (!reply.failed) toast(reply.Message || '再次下单没有成功，请稍后重试')
  }

  async function start(go: () => Promise<void>): Promise<void> {
    if (isBusy) return
    isBusy = true
    try {
      if (await mayStart()) await go()
    } finally {
      isBusy = false
    }
  }

  return {
    startNew: () => start(() => openAnew(view, 'preSaleGoodsList')),
    startAgain: (orderId: string) => start(() => reorder(orderId)),
  }
}
