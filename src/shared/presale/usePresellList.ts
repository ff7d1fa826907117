import { proxyRefs, shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { AddCart, GetCartCount } from '@/platform/PresellOrder.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { failureText } from '@/kit/sending/lostAnswer.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** The list of goods for a presale order: how much is in it, and the way to it. */
export function usePresellList() {
  const { view } = usePage()
  const count = shallowRef(0)
  let newest = 0

  /** True when it was counted. */
  async function getCartNumber(): Promise<boolean> {
    const turn = ++newest
    const reply = await GetCartCount({})
    if (turn !== newest) return false
    if (reply.Result) count.value = reply.BizData ?? 0
    else if (!reply.failed) toast(reply.Message)
    return reply.Result
  }
  // In a browser no events come from other pages.
  if (!view.inApp) useShownAgain(getCartNumber)

  return proxyRefs({ count, getCartNumber, open: () => view.open('preSaleCart') })
}

/** Puts goods on the list for a presale order. Calls during a request are dropped, and get no reply. */
export function useAddAjaxCart() {
  const { checkOwnAccount } = usePage()
  let isAdding = false

  return async (line: Parameters<typeof AddCart>[0]) => {
    if (isAdding || !checkOwnAccount()) return undefined
    isAdding = true
    const reply = await AddCart(line)
    isAdding = false
    toast(reply.Result ? '成功加入预售单！' : failureText(reply, '商品没有加入，请稍后重试'))
    return reply
  }
}
