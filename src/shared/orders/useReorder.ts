import { confirm, decide, toast } from '@/phone/dialogs.ts'
import { ProductReorderByJson } from '@/platform/cart.ts'
import { cartChanged } from '@/shared/cart/cartChanges.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { runStorage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'

type Replace = '' | 'True' | 'False'

/**
 * Puts an order's goods into the cart again, and leads there. One press, one reorder. `isAnswered`: the customer was
 * asked about goods that were there already.
 */
export function useReorder(openCart: (orderid: string, isAnswered: boolean) => Promise<void>) {
  const { view, session } = usePage()
  const { waitFor } = useWaiting()
  let isBusy = false

  /** The customer for whom staff order; "" for one's own order. */
  let buyer = ''
  const ProductReorder = (orderId: string, IsReplace: Replace) =>
    waitFor(
      ProductReorderByJson({
        paramJson: {
          dbkey: session.dbkey,
          orderId,
          customerId: buyer || session.customerId,
          sysUserId: buyer && (session.SystemUserId ?? ''),
          IsReplace,
          IsSeachNoStartSalesPresell: true,
        },
      }),
    )

  function showCart(orderId: string, isAnswered: boolean): Promise<void> {
    cartChanged(view)
    return openCart(orderId, isAnswered)
  }

  async function ask(orderId: string, IsReplace: Replace): Promise<void> {
    const isAnswered = IsReplace !== ''
    // In a browser the customer may go back before the cart has come, which removes this note.
    if (!view.inApp) runStorage.set('reordered', orderId)
    const reply = await ProductReorder(orderId, IsReplace)
    if (reply.Result) return showCart(orderId, isAnswered)
    if (reply.failed) return askToLook(orderId, isAnswered)
    runStorage.remove('reordered')
    if (reply.Message !== 'RepeatCustomSpec') return toast(reply.Message)
    if (IsReplace) return toast('购物车已变化，请刷新订单列表再次点击购买')
    const isReplaced = await decide('购物车已存在相同定制类型的商品，是否确定替换？', {
      title: '提示',
      confirm: '是',
      cancel: '否',
    })
    if (isReplaced !== undefined) await ask(orderId, isReplaced ? 'True' : 'False')
  }

  /** For goods that may be in the cart all the same: a second press would order them twice. */
  async function askToLook(orderId: string, isAnswered = false): Promise<void> {
    const question = '没有收到再次订购的结果，商品可能已加入购物车。请先查看购物车，再决定是否重试。'
    if (await confirm(question, { title: '提示', confirm: '查看购物车', cancel: '留在这里' }))
      return showCart(orderId, isAnswered)
    runStorage.remove('reordered')
  }

  return async function reorder(orderId: string, customerId = ''): Promise<void> {
    if (isBusy) return
    isBusy = true
    buyer = customerId
    const isUnsure = runStorage.get('reordered') === orderId
    await (isUnsure ? askToLook(orderId) : ask(orderId, '')).finally(() => (isBusy = false))
  }
}
