/*
 * The returned function asks `buying` first, then looks at the quantity, and resolves to false at
 * the first check that stops it.
 */
import { toast } from '@/phone/dialogs.ts'
import type { Buying } from '@/shared/goodsSpec/buy.ts'
import type { SpecProduct } from '@/shared/goodsSpec/useSpecProduct.ts'
import { useAddAjaxCart } from './usePresellList.ts'

/** Puts what is chosen in `goods` on the list of a presale order. */
export function usePresellAdding(goods: SpecProduct, buying: Buying, onAdded: () => void) {
  const AddAjaxCart = useAddAjaxCart()

  return async (): Promise<boolean> => {
    if (!(await buying.isReady())) return false
    if (goods.quantity <= 0) {
      // Zero or less becomes 1, but this call still ends with false, so nothing is sent before the
      // next one.
      goods.quantity = 1
      toast('数量不能为0')
      return false
    }
    const { hiddproductIdstr: ProductId, hiddunitId: UnitId, buyNum: UnitCount } = goods.fields
    if (!(await AddAjaxCart({ ProductId, UnitId, UnitCount, OpType: 0 }))) return false
    onAdded()
    return true
  }
}
