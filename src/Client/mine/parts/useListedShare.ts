/*
 * Prepares one product of a list for sharing, once sharing is allowed and the product proves to be
 * still on sale. `share` fills `product` before it sets `shown`, so the record is there when
 * `shown` turns true.
 */
import { computed, proxyRefs, shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { GetProductDetailNew, type ProductDetail } from '@/platform/goods.ts'
import { productQuery } from '@/shared/goodsSpec/productQuery.ts'
import { useNewest } from '@/kit/page/useNewest.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { useSharing } from '@/shared/share/useSharing.ts'

/**
 * Shares goods from a list with `ProductShare`. Loads their full record for it: the list has only the prices that its
 * viewer pays.
 */
export function useListedShare() {
  const { view, session } = usePage()
  const { waitFor } = useWaiting()
  const shown = shallowRef(false)
  const product = shallowRef<ProductDetail>()
  const sharing = useSharing()
  const begin = useNewest()

  // Only the newest call goes through: `isNewest` is asked after each wait, so a second product
  // tapped while the first loads leaves the first without effect. A missing or delisted product
  // ends in a toast.
  async function share(Pid: string): Promise<void> {
    const isNewest = begin()
    if (!(await sharing.allows()) || !isNewest()) return
    const reply = await waitFor(GetProductDetailNew({ paramJson: productQuery(session, view, { Pid }) }))
    if (!isNewest()) return
    const shared = reply.data?.[0]
    if (!shared?.IsPutaway) return toast(reply.failed ? reply.Message : '商品已下架，不能分享')
    product.value = shared
    shown.value = true
  }

  return proxyRefs({
    shown,
    product,
    may: computed(() => sharing.may),
    settings: computed(() => sharing.settings),
    share,
  })
}
