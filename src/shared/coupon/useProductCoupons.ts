import { proxyRefs, shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import type { Coupon } from '@/platform/goods.ts'
import { GetProductCouponList, LeadCoupon } from '@/platform/coupons.ts'
import { verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** The coupons that the customer can claim for a product; a visitor can claim none. */
export function useProductCoupons() {
  const { session, side, checkOwnAccount } = usePage()
  /** Guests aren't shown any. */
  const hasCoupons = Boolean(session.customerId) && side !== 'nologin'
  const coupons = shallowRef<Coupon[]>([])
  const state = shallowRef<'waiting' | 'ready' | 'failed'>('ready')
  let productId = ''
  let newest = 0

  /** Product id "0" asks for the coupons of all products. A failure leaves the list as it is, and answers false. */
  async function loadCoupons(id: string): Promise<boolean> {
    if (!hasCoupons) return false
    const turn = ++newest
    productId = id
    const reply = await GetProductCouponList({
      mid: session.ParentmanufacturersId,
      affiDataId: session.manufacturersId,
      customerId: session.customerId,
      productId: id,
    })
    if (turn !== newest) return !reply.failed
    state.value = reply.failed ? 'failed' : 'ready'
    if (reply.empty) coupons.value = []
    else if (reply.Result && Array.isArray(reply.ReturnObj)) coupons.value = reply.ReturnObj
    return !reply.failed
  }

  /**
   * Loads the coupons beside the request for what stands `below` their row, so that both are drawn at once. Its reply
   * waits for them only a moment; `CouponRow` keeps a place for later ones.
   */
  async function loadWith<Reply>(below: Promise<Reply>, id: string): Promise<Reply> {
    coupons.value = []
    if (hasCoupons) state.value = 'waiting'
    const answered = loadCoupons(id)
    const reply = await below
    await Promise.race([answered, new Promise((resolve) => setTimeout(resolve, 200))])
    return reply
  }

  async function claim(couponId: string): Promise<void> {
    if (!checkOwnAccount()) return
    const claimed = () => coupons.value.find(({ IdStr }) => IdStr === couponId)?.LeadQty ?? 0
    const before = claimed()
    const request = LeadCoupon({
      mid: session.ParentmanufacturersId,
      affiDataId: session.manufacturersId,
      customerId: session.customerId,
      couponId,
    })
    const reply = await verifyIfLost(request, async () =>
      (await loadCoupons(productId)) ? claimed() > before : undefined,
    )
    toast(reply.Message || (reply.Result ? '领取成功' : '领取失败，请稍后重试'))
    // Also after a refusal: it may have been claimed before.
    await loadCoupons(productId)
  }

  return proxyRefs({ coupons, state, loadCoupons, loadWith, claim })
}

export type ProductCoupons = ReturnType<typeof useProductCoupons>
