import { computed, toRef } from 'vue'
import type { DetailCart } from '@/shared/detail/useDetailCart.ts'
import { usePresellList } from '@/shared/presale/usePresellList.ts'

/** The presale list, which takes the place of the cart on the pages of presale goods. */
export function useDetailPresellList(): DetailCart {
  const list = usePresellList()
  const recount = async () => void (await list.getCartNumber())
  void recount()
  return { count: toRef(() => list.count), listId: computed(() => ''), recount, openCart: list.open }
}
