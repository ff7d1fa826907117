/*
 * Carries out deletions, unit changes and text edits on the list that `useCartList` holds.
 * Requests are registered with `changes`, which a reload waits for, so the fresh list already
 * reflects them. Where a reply can't be relied on, that list decides what the customer is told. If
 * the reload fails too, the outcome is reported as unsure.
 */
import { viewId } from '@/phone/address.ts'
import { confirm, toast } from '@/phone/dialogs.ts'
import { DeleteCart, DeleteWhere, UpdateCartUnit, type CartLine } from '@/platform/cart.ts'
import { stepPage } from '@/shared/steps/steps.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { unsure, verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { cartChanged } from '@/shared/cart/cartChanges.ts'
import { saveLineRemark } from '@/shared/cart/remark.ts'
import type { CartRow } from './rows.ts'
import type { CartList } from './useCartList.ts'

/** What can be done with the lines of a cart, beside ticking them and setting their quantity. */
export function useCartChanges({ owner, rows, changes, renew, drop }: CartList) {
  const { view, session } = usePage()
  const { waitFor } = useWaiting()
  const { dbkey, customerId, promotionMainId } = owner

  const deleteLine = (id: string) =>
    DeleteCart({ paramJson: { dbkey, id, customerId, CartType: promotionMainId ? 1 : 0, promotionMainId } })

  // Looks up by id, because a reload may have built a new row object for the same line.
  const rowOf = ({ IdStr }: CartLine) => rows.value.find(({ line }) => line.IdStr === IdStr)

  async function removeRow(row: CartRow): Promise<void> {
    if (!(await confirm(`确认删除“${row.line.PName}”？`, { confirm: '删除' }))) return
    // The row disappears before the request is sent; `putBack` restores it at its former place.
    const putBack = drop(row)
    const { Result, Message } = await changes.add(deleteLine(row.line.IdStr))
    cartChanged(view, { isSmaller: true })
    const isKnown = await renew()
    if (isKnown && rowOf(row.line)) toast(Message || '商品没有删除，请稍后重试')
    // With no fresh list, the reply decides: a confirmed deletion stays off the screen, anything
    // else puts the row back.
    if (isKnown || Result) return
    putBack()
    toast(unsure)
  }

  async function clearCart(title: string): Promise<void> {
    if (!(await confirm(`确认清空${title}？`, { title }))) return
    // The call that empties the cart knows no shopping lists: it would empty the cart itself.
    const calls = promotionMainId
      ? rows.value.map(({ line }) => deleteLine(line.IdStr))
      : [DeleteWhere({ customerId, dbkey })]
    // All deletions count as one change, so the reload starts only after the last reply.
    const replies = await waitFor(changes.add(Promise.all(calls)))
    const isKnown = await waitFor(renew())
    cartChanged(view, { isSmaller: true })
    if (!isKnown) return toast(unsure)
    // The reloaded cart tells whether everything was deleted: a reply may have got lost.
    if (rows.value.length) {
      return toast(replies.find(({ Result }) => !Result)?.Message || `${title}没有清空，请稍后重试`)
    }
    if (!view.inApp) return
    view.fire(viewId(stepPage(view, 'goods')), 'Nameproduct')
    view.fire(viewId(stepPage(view, 'product')), 'onShowFun')
  }

  async function changeUnit({ line }: CartRow, unitId: string): Promise<void> {
    // Quantities still on their way must arrive before the line changes its unit.
    await changes.done()
    // Undefined means that the reload failed and nothing is known; a line that has vanished gives
    // false.
    const look = async () => ((await renew()) ? rowOf(line)?.line.UnitIdStr === unitId : undefined)
    const request = changes.add(UpdateCartUnit({ dbkey, customerId, id: line.IdStr, unitId }))
    const reply = await waitFor(verifyIfLost(request, look))
    cartChanged(view)
    // Reloads even after a success, since the row still holds the data of the former unit.
    const isKnown = await waitFor(renew())
    if (!reply.Result) toast(reply.Message || '单位没有更换，请稍后重试')
    else if (!isKnown) toast(unsure)
  }

  /** False when it wasn't saved. */
  async function saveText(
    line: CartLine,
    field: 'Remark' | 'InlocationValue',
    text: string,
  ): Promise<boolean> {
    const texts = field === 'InlocationValue' ? { inlocationValue: text } : { remark: text }
    const look = async () => ((await renew()) ? rowOf(line)?.line[field] === text : undefined)
    const isSaved = await saveLineRemark(session, line.IdStr, texts, promotionMainId, (request) =>
      verifyIfLost(changes.add(request), look),
    )
    // The lookup comes after saving, as checking a lost answer may have reloaded the list. Rows
    // are shallowly reactive, so `line` is replaced as a whole: changing a field inside it would
    // not update the screen.
    const row = rowOf(line)
    if (isSaved && row) row.line = { ...row.line, [field]: text }
    return isSaved
  }

  return { removeRow, clearCart, changeUnit, saveText }
}
