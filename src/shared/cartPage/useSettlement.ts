import { toast } from '@/phone/dialogs.ts'
import { CheckRobProductMaxOrMinCount } from '@/platform/cart.ts'
import { formatDecimal } from '@/kit/format/decimal.ts'
import { closeKeyboard } from '@/phone/closeKeyboard.ts'
import { pointTo } from '@/kit/form/refuse.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { openConfirmation } from '@/shared/cart/openConfirmation.ts'
import type { CartList } from './useCartList.ts'

/** The lines to be checked are sent in the URL, and servers refuse long ones. */
const linesPerCheck = 15

/** Leads from the cart to order confirmation, once the server holds what the screen shows. */
export function useSettlement(list: CartList) {
  const { view, checkOwnAccount } = usePage()
  const { dbkey, customerId, promotionMainId } = list.owner

  function checkLimits() {
    const arraryCartData = list.rows.value
      .filter(({ isTicked }) => isTicked)
      .map(({ line, count }) => ({
        pid: line.ProductIdStr,
        unitId: line.UnitIdStr,
        buycount: formatDecimal(count),
        customSpecs: line.CustomSpecs,
      }))
    const checks = []
    while (arraryCartData.length) {
      const proinfojson = arraryCartData.splice(0, linesPerCheck)
      checks.push(CheckRobProductMaxOrMinCount({ dbkey, customerId, proinfojson }))
    }
    return checks
  }

  /** Says why the cart can't be ordered, and points to the line that the reason names. */
  function refuseLine(reason: string): void {
    toast(reason)
    const names = list.rows.value.filter(({ isTicked }) => isTicked).map(({ line }) => line.PName)
    const name = names.find((one) => one && reason.includes(one))
    const ticks = document.querySelectorAll('.view:not([data-hidden]) .cart-item [aria-checked="true"]')
    const tick = [...ticks].find((one) => name && one.getAttribute('aria-label') === `选择${name}`)
    const line = tick?.closest<HTMLElement>('.cart-item')
    if (line) pointTo(line)
  }

  /** Whether the server has accepted all that is ticked now. */
  async function isAccepted(): Promise<boolean> {
    const [saved, ...checks] = await Promise.all([list.sendTicks(), ...checkLimits()])
    const refusal = [...checks, saved].find(({ Result }) => !Result)
    if (refusal && 'command' in refusal && refusal.command === 'Refresh') await list.lookAgain()
    else if (refusal) refuseLine(refusal.Message || '结算没有成功，请稍后重试')
    return !refusal
  }

  async function settle(): Promise<void> {
    if (!checkOwnAccount()) return
    // Takes a quantity that is still being typed.
    closeKeyboard()
    let before: number
    do {
      if (!(await list.isSettled())) return
      if (!list.totals.value.selectproduct) return toast('请选择要结算的商品')
      before = list.changes.count
      if (!(await isAccepted())) return
      // Checks again if the cart was changed meanwhile.
    } while (before !== list.changes.count)
    await openConfirmation(view, { from: 'cart', ...(promotionMainId && { promotionMainId }) })
  }

  return settle
}
