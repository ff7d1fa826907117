/*
 * Follows or unfollows a shop and hands the caller the new state, leaving the given item
 * unchanged. `underWay` is shared by the calls of one returned function, so a second tap on the
 * same shop is ignored until the first is answered.
 */
import { toast } from '@/phone/dialogs.ts'
import { CancelConcernShop, ConcernShop, GetShopInfo, type ShopListItem } from '@/platform/DeliverShop.ts'
import { verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import { useGoodsLog } from '@/shared/service/useGoodsLog.ts'
import { usePage } from '@/kit/session/usePage.ts'

type Followed = Pick<ShopListItem, 'IsConcern' | 'ConcernQty'>

/** Follows a shop, or unfollows it. Returns what changed; undefined after a failure. */
export function useFollowShop() {
  const { checkOwnAccount } = usePage()
  const { tellGoodsLog } = useGoodsLog()
  const underWay = new Set<string>()

  return async function followShop({
    ShopAffiDataId: shopAffiDataId,
    IsConcern,
    ConcernQty,
  }: ShopListItem): Promise<Followed | undefined> {
    if (underWay.has(shopAffiDataId) || !checkOwnAccount()) return
    underWay.add(shopAffiDataId)
    const change = IsConcern ? CancelConcernShop : ConcernShop
    // For a lost answer the shop is read again: an `IsConcern` that differs from the one before
    // the tap means the change went through.
    const reply = await verifyIfLost(change({ shopAffiDataId }), async () => {
      const { BizData } = await GetShopInfo({ shopAffiDataId })
      return BizData && BizData.IsConcern !== IsConcern
    })
    underWay.delete(shopAffiDataId)
    if (!reply.Result) return void toast(reply.Message)
    if (!IsConcern) tellGoodsLog(shopAffiDataId, 6)
    // A missing count is taken as 0, and unfollowing at 0 stays at 0.
    return { IsConcern: !IsConcern, ConcernQty: Math.max(0, (ConcernQty ?? 0) + (IsConcern ? -1 : 1)) }
  }
}
