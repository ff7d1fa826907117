import { shallowReactive, shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { GetCartLines, UpdateCartSelect, type CartLine } from '@/platform/cart.ts'
import { useProductCoupons } from '@/shared/coupon/useProductCoupons.ts'
import { unsure } from '@/kit/sending/lostAnswer.ts'
import { withPrefetch } from '@/kit/session/firstCalls.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { cartQuery, saveCount, type CartOwner } from '@/shared/cart/cartCalls.ts'
import { cartChanged } from '@/shared/cart/cartChanges.ts'
import { useEventListener } from '@/kit/page/listeners.ts'
import { InTurn } from '@/kit/sending/InTurn.ts'
import { isSelectable, tickedIds, type CartRow } from './rows.ts'
import { UnderWay } from '@/kit/sending/UnderWay.ts'
import { useCartDiscounts } from './useCartDiscounts.ts'

/**
 * The cart engine: the lines of the cart, or of a promotion's shopping list, with what is ticked and how much of each is
 * wanted. The screen follows the customer at once; the server is told in order, and its word holds in the end.
 */
export function useCartList(promotionMainId = '') {
  const { view, session } = usePage()
  const owner: CartOwner = { dbkey: session.dbkey, customerId: session.customerId, promotionMainId }

  const rows = shallowRef<readonly CartRow[]>([])
  const state = shallowRef<'loading' | 'ready' | 'failed'>('loading')
  const failure = shallowRef('')
  const coupons = useProductCoupons()
  const { promotions, totals, setTotalDiscount, renewDiscounts } = useCartDiscounts(rows, owner)

  const changes = new UnderWay()
  /** How many quantities the server has refused. */
  let refusals = 0
  /** A change went out and no answer came: only a new list tells what the server holds. */
  let isUnsure = false

  const loading = new InTurn<void>(async () => {
    let before: number
    let reply: Awaited<ReturnType<typeof GetCartLines>>
    do {
      await changes.done()
      before = changes.count
      const request = withPrefetch(view, GetCartLines, cartQuery(owner, session.isStaffOrder))
      reply = await (state.value === 'ready' ? request : coupons.loadWith(request, '0'))
    } while (!reply.failed && before !== changes.count)

    const lines: unknown = reply.data ?? []
    // Some refusals come as a record where the lines should be.
    if (!reply.failed && Array.isArray(lines)) return takeLines(lines)
    const message = reply.failed === 'timeout' ? '请求超时：获取数据失败，请返回重新刷新' : ''
    if (state.value === 'ready') return toast(message)
    failure.value = message
    state.value = 'failed'
  })

  function load(): Promise<void> {
    if (state.value === 'failed') state.value = 'loading'
    return loading.put()
  }

  /** Lines that are there already keep their rows, so that nothing moves that didn't change. */
  function takeLines(lines: readonly CartLine[]) {
    const former = new Map(rows.value.map((row) => [row.line.IdStr, row]))
    rows.value = lines.map((line) => {
      const known = former.get(line.IdStr)
      const isTicked = line.IsChecked ?? known?.isTicked ?? true
      const row: CartRow = {
        line,
        count: line.Count,
        savedCount: line.Count,
        price: line.MarkPrice,
        isTicked: isTicked && isSelectable({ line }),
      }
      return Object.assign(known ?? shallowReactive(row), row)
    })
    setTotalDiscount(lines.at(-1)?.TotalDiscountPrice ?? 0)
    state.value = 'ready'
    isUnsure = false
    void renewDiscounts()
  }

  const quantities = new WeakMap<CartRow, InTurn<number>>()
  useEventListener(window, 'pagehide', () => rows.value.forEach((row) => quantities.get(row)?.flush()))

  /** Sets how much of a line is wanted. */
  function update(row: CartRow, count: number): void {
    let saves = quantities.get(row)
    if (!saves) quantities.set(row, (saves = new InTurn((wanted) => saveQuantity(row, wanted))))
    row.count = count
    void changes.add(saves.put(count))
  }

  async function saveQuantity(row: CartRow, count: number): Promise<void> {
    const reply = await saveCount(owner, row.line.IdStr, count)
    if (reply.Result) row.savedCount = count
    if (reply.failed) isUnsure = true
    // A newer quantity waits to be sent, or is on its way: its outcome will count.
    if (row.count !== count) return
    if (reply.failed) return void tellLost(row, count, reply.Message)
    if (!reply.Result) {
      refusals++
      row.count = row.savedCount
      toast(reply.Message || '数量没有保存，请稍后重试')
    }
    if (isUnsure) void load()
    else void renewDiscounts()
    cartChanged(view)
  }

  /** After a request without an answer: looks in the reloaded cart whether the quantity was saved, and says if not. */
  async function tellLost(row: CartRow, count: number, message: string): Promise<void> {
    const isKnown = await renew()
    if (row.count === count && row.savedCount === count) return
    if (!isKnown) row.count = row.savedCount
    toast(isKnown ? message || '数量没有保存，请稍后重试' : unsure)
  }

  /** Tells the server which lines are ticked: order confirmation asks it for them. */
  const sendTicks = () => UpdateCartSelect({ ...owner, idsJson: tickedIds(rows.value) })
  const selection = new InTurn<void>(async () => void (await sendTicks()))

  function tick(chosen: readonly CartRow[], isTicked: boolean): void {
    for (const row of chosen) row.isTicked = isTicked && isSelectable(row)
    void changes.add(selection.put())
    void renewDiscounts()
  }

  /** Reloads the cart. False when that failed: nothing can be ordered until it succeeds. */
  async function renew(): Promise<boolean> {
    isUnsure = true
    await load()
    return !isUnsure
  }

  /** Reloads the cart, and asks the customer to check it before ordering. */
  async function lookAgain(): Promise<void> {
    toast((await renew()) ? '购物车已更新，请核对后再结算' : '网络异常，请稍后重试')
  }

  return {
    owner,
    rows,
    state,
    failure,
    coupons,
    promotions,
    totals,
    changes,
    load,
    update,
    tick,
    sendTicks,
    /**
     * Waits until the server has every quantity on the screen. False when it refused one or can't be asked: the
     * customer has been told, and has to check the cart first.
     */
    async isSettled(): Promise<boolean> {
      const before = refusals
      await changes.done()
      if (refusals !== before) return false
      if (!isUnsure) return true
      await lookAgain()
      return false
    },
    renew,
    lookAgain,
    /** Takes a row off the screen before the server has done so. Answers how to put it back. */
    drop(row: CartRow): () => void {
      const place = rows.value.indexOf(row)
      rows.value = rows.value.filter((one) => one !== row)
      return () => (rows.value = [...rows.value.slice(0, place), row, ...rows.value.slice(place)])
    },
  }
}

export type CartList = ReturnType<typeof useCartList>
