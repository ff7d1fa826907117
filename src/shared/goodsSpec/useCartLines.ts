import { proxyRefs, shallowRef } from 'vue'
import type { CartLine } from '@/platform/cart.ts'
import { GetProductCartLines } from '@/platform/QorvwebCartService.ts'
import { useShownAgain } from '@/shared/page/useShownAgain.ts'
import { usePage } from '@/shared/session/usePage.ts'

export type ProductCartLine = Pick<
  CartLine,
  'IdStr' | 'ProductIdStr' | 'SpeName' | 'UnitName' | 'Count' | 'CustomSpecs'
>

/** The lines that a product, in any specification, has in the cart. */
export function useCartLines(productId: () => string, customerId?: string) {
  const { session } = usePage()
  const lines = shallowRef<ProductCartLine[]>()
  let newest = 0

  /** Undefined when nobody can tell. */
  async function BindShopingList(): Promise<ProductCartLine[] | undefined> {
    const turn = ++newest
    const reply = await GetProductCartLines({
      dbkey: session.dbkey,
      customerId: customerId ?? session.customerId,
      pid: productId(),
    })
    if (reply.failed || turn !== newest) return undefined
    return (lines.value = reply.data ?? [])
  }
  // The cart may have been changed meanwhile.
  useShownAgain(() => void (lines.value && BindShopingList()))

  return proxyRefs({ lines, BindShopingList })
}

/** Those that are new or have grown. */
export function grownLines(former: ProductCartLine[], lines: ProductCartLine[]): ProductCartLine[] {
  const counts = new Map(former.map(({ IdStr, Count }) => [IdStr, Count]))
  return lines.filter(({ IdStr, Count }) => Count > (counts.get(IdStr) ?? 0))
}
