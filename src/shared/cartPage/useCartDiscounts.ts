import { computed, shallowRef, type Ref } from 'vue'
import { GetCartPromotions, type CartPromotion } from '@/platform/cart.ts'
import { numSub } from '@/kit/format/decimal.ts'
import type { CartOwner } from '@/shared/cart/cartCalls.ts'
import { InTurn } from '@/kit/sending/InTurn.ts'
import { tickedIds, type CartRow } from './rows.ts'
import { cartTotals, discountOfLines } from './totals.ts'

type Promotions = readonly CartPromotion[]

/**
 * The sums of a cart. They follow each tap at once, with the prices known so far; what promotions make of it comes from
 * the server.
 */
export function useCartDiscounts(rows: Readonly<Ref<readonly CartRow[]>>, owner: CartOwner) {
  const promotions = shallowRef<Promotions>([])
  /** What comes off the ticked lines as a whole, beside what is off their own prices. */
  const orderDiscount = shallowRef(0)

  function setTotalDiscount(TotalDiscountPrice: number) {
    orderDiscount.value = numSub(TotalDiscountPrice, discountOfLines(rows.value))
  }

  const asking = new InTurn<void>(async () => {
    const idsJson = tickedIds(rows.value)
    const { data } = idsJson.length ? await GetCartPromotions({ ...owner, idsJson }) : {}
    if (asking.waits()) return
    const prices = new Map(data?.LinePriceList.map(({ IdStr, MarkPrice }) => [IdStr, MarkPrice]))
    for (const row of rows.value) row.price = prices.get(row.line.IdStr) ?? row.price
    if (data) setTotalDiscount(data.TotalDiscountPrice)
    if (data || !idsJson.length) promotions.value = withFormer(data?.PromotionList ?? [], promotions.value)
  })

  return {
    promotions,
    totals: computed(() => cartTotals(rows.value, orderDiscount.value)),
    setTotalDiscount,
    /** Asks what promotions do for the lines that are ticked now. */
    renewDiscounts: () => asking.put(),
  }
}

/** Keeps promotions whose goods aren't ticked any more: they can still be read about. */
function withFormer(promotions: Promotions, former: Promotions): Promotions {
  const ids = promotions.map(({ PromotionIdStr }) => PromotionIdStr)
  const others = former.filter(({ PromotionIdStr }) => !ids.includes(PromotionIdStr))
  return [...promotions, ...others.map((promotion) => ({ ...promotion, IsReached: false }))]
}
