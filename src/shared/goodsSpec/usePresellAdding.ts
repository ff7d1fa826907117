/*
 * Adds the chosen goods to the presale list and remembers, in `runStorage`, products whose last
 * request failed without a clear outcome. Adding such a product again needs a confirmation first,
 * since it could count twice.
 */
import { confirm, toast } from '@/phone/dialogs.ts'
import type { Buying } from '@/shared/goodsSpec/useBuying.ts'
import type { SpecProduct } from '@/shared/goodsSpec/useSpecProduct.ts'
import { runStorage } from '@/kit/session/storage.ts'
import { useAddAjaxCart } from '@/shared/presale/usePresellList.ts'

const mayBeDoubled = '上次加入没有收到回复，商品可能已经在预售单中。再次加入会增加数量，仍要加入吗？'

const unsureGoods = () => (runStorage.get('unsurePresellGoods') ?? '').split(',').filter(Boolean)

function keepUnsure(ProductId: string, isUnsure: boolean): void {
  // Removing the id first keeps it from being listed twice: with "7,9" stored, 9 gives "7,9" when
  // unsure and "7" when settled.
  const others = unsureGoods().filter((id) => id !== ProductId)
  runStorage.set('unsurePresellGoods', [...others, ...(isUnsure ? [ProductId] : [])].join())
}

/** Puts what is chosen in `goods` on the list of a presale order. */
export function usePresellAdding(goods: SpecProduct, buying: Buying, onAdded: () => void) {
  const AddAjaxCart = useAddAjaxCart()

  return async (): Promise<boolean> => {
    if (!(await buying.isReady())) return false
    if (goods.quantity <= 0) {
      goods.quantity = 1
      toast('数量不能为0')
      return false
    }
    const { productId: ProductId, unitId: UnitId, count } = goods.chosen
    if (unsureGoods().includes(ProductId) && !(await confirm(mayBeDoubled, { confirm: '再次加入' })))
      return false
    const reply = await AddAjaxCart({ ProductId, UnitId, UnitCount: String(count), OpType: 0 })
    // Any answer, even a refusal, settles the doubt; without a reply the record stays as it was.
    if (reply) keepUnsure(ProductId, !!reply.failed)
    if (!reply?.Result) return false
    onAdded()
    return true
  }
}
