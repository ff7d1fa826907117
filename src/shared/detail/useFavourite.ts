/*
 * Keeps two states of one flag: what the server is known to hold, and what the user last asked
 * for. A tap changes only the wish, which is shown while it is set, and a loop saves until both
 * agree or a save fails. The known state is taken again whenever the product's record is replaced.
 */
import { computed, shallowRef, watch } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { AddFacorites, CancelFacorites } from '@/platform/keptGoods.ts'
import { useGoodsLog } from '@/shared/service/useGoodsLog.ts'
import { usePage } from '@/kit/session/usePage.ts'
import type { Detail } from './useDetail.ts'

const product = 2

/** The heart beside the name. It answers at once, and goes back when the server refuses. */
export function useFavourite(detail: Detail) {
  const { session, checkLogin, checkOwnAccount } = usePage()
  const { tellGoodsLog } = useGoodsLog()
  const IsFacorites = shallowRef(false)
  const FacoritesId = shallowRef('0')
  const wanted = shallowRef<boolean>()

  function take(): void {
    IsFacorites.value = detail.goods.product?.IsFacorites ?? false
    FacoritesId.value = detail.goods.product?.FacoritesIdStr ?? '0'
  }
  watch(() => detail.goods.product, take, { immediate: true })

  async function save(): Promise<boolean> {
    const { ParentmanufacturersId: manufacturersId, manufacturersId: affiDataid, customerId } = session
    const itemId = detail.pid
    // Read before the request: another specification may load meanwhile, and change it.
    const adds = !IsFacorites.value
    // A cancel's reply gets ReturnObj '0', so the lines shared with an add reset the id.
    const reply = adds
      ? await AddFacorites({ manufacturersId, affiDataid, customerId, itemId, type: product })
      : { ...(await CancelFacorites({ manufacturersId, facId: FacoritesId.value })), ReturnObj: '0' }
    // Without an answer it may have been saved: the product's record tells.
    if (reply.failed && (await detail.goods.load()) === 'shown') {
      take()
      // The reloaded record already has the state that was asked for, so the lost answer counts as
      // a success.
      if (IsFacorites.value === adds) return true
    }
    if (!reply.Result) {
      toast((!reply.failed && reply.Message) || '请求失败!')
      return false
    }
    IsFacorites.value = adds
    FacoritesId.value = reply.ReturnObj ?? '0'
    if (adds && !detail.side.isForPresellOrder) tellGoodsLog('', 3, itemId)
    return true
  }

  async function toggle(): Promise<void> {
    if (!checkLogin() || !checkOwnAccount()) return
    const isRunning = wanted.value !== undefined
    wanted.value = !(wanted.value ?? IsFacorites.value)
    // The running loop picks up the new wish after its await. Two quick taps on an empty heart set
    // the wish to true, then false; once the add is through, the known state is true, so the loop
    // sends a cancel.
    if (isRunning) return
    while (wanted.value !== IsFacorites.value && (await save()));
    // Without a wish the known state shows again, which is how a refused tap goes back.
    wanted.value = undefined
  }

  return { isFavourite: computed(() => wanted.value ?? IsFacorites.value), toggle }
}
