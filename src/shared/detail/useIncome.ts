import { shallowRef, watch } from 'vue'
import { GetProductRuleOrSale } from '@/platform/goods.ts'
import { numFixed } from '@/kit/format/decimal.ts'
import { shownPrice } from '@/shared/goodsSpec/price.ts'
import { isDistributor } from '@/kit/session/session.ts'
import { usePage } from '@/kit/session/usePage.ts'
import type { Detail } from './useDetail.ts'

/** What a distributor earns on the product, and the month's sales. */
export function useIncome({ goods, isPromoted }: Detail) {
  const { session, side } = usePage()
  const income = shallowRef<{ IncomeText?: string; SaleQtyText?: string }>()

  async function askIncome(): Promise<void> {
    const { product } = goods
    if (!product) return void (income.value = undefined)
    // Others pay the usual price, even if the distributor is a member.
    const { price } = shownPrice(product, { ...session, IsMemberCard: false })
    const reply = await GetProductRuleOrSale({
      mid: session.ParentmanufacturersId,
      customerId: session.customerId,
      pid: product.IdStr,
      isSalesPresell: product.IsSalesPresell ?? false,
      price: typeof price === 'number' ? numFixed(price) : price,
    })
    if (product === goods.product) income.value = reply.ReturnObj
  }
  // In the open mall a distributor earns on all goods.
  if (isPromoted || (side === 'Shop' && isDistributor()))
    watch(() => goods.product, askIncome, { immediate: true })

  return income
}
