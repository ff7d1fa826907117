import { proxyRefs, shallowRef, watch } from 'vue'
import type { Attachment } from '@/platform/goods.ts'
import { GetAttachList, GetProductDescription, GetProductRuleOrSale } from '@/platform/QorvWebService.ts'
import { numFixed } from '@/shared/format/decimal.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { shownPrice } from '@/shared/goodsSpec/price.ts'
import type { Detail } from './useDetail.ts'

/** What arrives after the product: its files, its long description, and what a distributor earns on it. */
export function useDetailTexts({ goods, isPromoted }: Detail) {
  const { session } = usePage()
  const { ParentmanufacturersId: mid, manufacturersId: ManufacturersId, dbkey, customerId } = session
  const files = shallowRef<Attachment[]>([])
  const description = shallowRef('')
  const income = shallowRef<{ IncomeText?: string; SaleQtyText?: string }>()

  async function loadFile(itemId: string): Promise<Attachment[]> {
    // A visitor names no tenant.
    if (!dbkey) return []
    const query = { dbkey, itemId, category: '2', flag: '', ManufacturersId, isAffId: false } as const
    const { data } = await GetAttachList(query)
    return Array.isArray(data) ? data : []
  }

  async function getProductRuleOrSale(): Promise<void> {
    const { product } = goods
    if (!product) return
    // It is sold at the usual price, also by a member.
    const { price } = shownPrice(product, { ...session, IsMemberCard: false })
    const reply = await GetProductRuleOrSale({
      mid,
      customerId,
      pid: product.IdStr,
      isSalesPresell: product.IsSalesPresell ?? false,
      price: typeof price === 'number' ? numFixed(price) : price,
    })
    if (product === goods.product) income.value = reply.ReturnObj
  }

  watch(
    () => goods.product,
    async (product) => {
      if (!product) {
        // Another one is coming, which these don't belong to.
        files.value = []
        description.value = ''
        income.value = undefined
        return
      }
      if (isPromoted) void getProductRuleOrSale()
      const found = await loadFile(product.IdStr)
      if (product !== goods.product) return
      files.value = found
      const { data, failed } = await GetProductDescription({ mid, pid: product.IdStr })
      if (product === goods.product && !failed) description.value = data ?? ''
    },
  )

  return proxyRefs({ files, description, income })
}
