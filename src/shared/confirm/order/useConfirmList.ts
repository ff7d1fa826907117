import { computed, ref, shallowRef } from 'vue'
import { type CartLine, type GiftEntry, GetCartHtmlListByJson } from '@/platform/cart.ts'
import type { PointDeductionType } from '@/platform/confirmation.ts'
import { updateRemark } from '@/shared/cart/remark.ts'
import {
  buyCartOf,
  isOrdered,
  keepRemarks,
  parseBuyCart,
  type BuyCartEntry,
} from '@/shared/confirm/buyCart.ts'
import { chooseHandOver, isFromCart } from '@/shared/confirm/handOver.ts'
import { buysBasket, ownPurchase } from '@/shared/cart/purchase.ts'
import { useNewest } from '@/kit/page/useNewest.ts'
import { usePage } from '@/kit/session/usePage.ts'

const noData = '获取数据失败，请返回购物车重新刷新提交'

/** The goods of the order, as the platform sees them with the gifts that were chosen. */
export function useConfirmList() {
  const { view, session, launch } = usePage<'confirm_order'>()
  const promotionMainId = launch.text('promotionMainId')
  const handOver = chooseHandOver({
    promotionMainId,
    saleData: ownPurchase.get('saleData'),
    fixPackageList: ownPurchase.get('fixPackageList'),
    linkagePackageList: ownPurchase.get('linkagePackageList'),
  })
  if (isFromCart(handOver)) buysBasket(view, promotionMainId)

  /** "updating": the former lines still stand there, but can't be ordered. */
  const state = ref<'loading' | 'updating' | 'ready' | 'failed'>('loading')
  const message = ref('')
  const lines = shallowRef<readonly CartLine[]>([])
  const gifts = shallowRef<readonly GiftEntry[]>([])
  /** The goods on the screen. Only these are ever ordered, whatever stands in storage. */
  const buyCart = shallowRef<readonly BuyCartEntry[]>([])
  const begin = useNewest()

  function setBuyCart(entries: readonly BuyCartEntry[]) {
    buyCart.value = entries
    ownPurchase.set('buyCart', entries.length ? JSON.stringify(entries) : '')
  }

  /**
   * Loads the order's goods. True once they stand there as the platform has them now. Without an answer those on the
   * screen stay, unless other gifts were chosen for them.
   */
  async function loadLines(pointType: PointDeductionType): Promise<boolean> {
    const isNewest = begin()
    const isSecondLook = state.value === 'ready' && !hasOtherGifts()
    if (!isSecondLook) state.value = lines.value.length ? 'updating' : 'loading'
    const chosen = ownPurchase.get('dataJson') ?? []
    const { data, failed } = await GetCartHtmlListByJson({
      paramJson: {
        customerId: session.customerId,
        type: handOver.getDataType,
        dbkey: session.dbkey,
        selectJsonData: chosen.length ? JSON.stringify(chosen) : '',
        bugNowJsonData: handOver.bugNowJsonData,
        isMancOrder: session.isStaffOrder,
        IsSeachNoStartSalesPresell: true,
        ...(promotionMainId && { promotionMainId }),
        deductionType: pointType,
      },
    })
    if (!isNewest()) return false
    if (!Array.isArray(data)) {
      if (isSecondLook && failed) return false
      message.value = failed === 'timeout' ? `请求超时：${noData}` : noData
      buyCart.value = []
      lines.value = []
      state.value = 'failed'
      return false
    }
    const entries = buyCartOf(data, handOver, promotionMainId)
    setBuyCart(keepRemarks(entries, parseBuyCart(ownPurchase.get('buyCart')), handOver))
    lines.value = isFromCart(handOver) ? data : withOwnRemarks(data, buyCart.value)
    gifts.value = chosen
    state.value = 'ready'
    return true
  }

  /** Whether other gifts were chosen since the goods loaded: the gift page leaves its choice in storage. */
  const hasOtherGifts = () =>
    JSON.stringify(ownPurchase.get('dataJson') ?? []) !== JSON.stringify(gifts.value)

  /** False when it wasn't saved. */
  async function saveRemark(line: CartLine, field: 'Remark' | 'InlocationValue', text: string) {
    const isLamp = field === 'InlocationValue'
    if (isFromCart(handOver)) {
      const isSaved = await updateRemark(session, line.IdStr, text, isLamp ? '1' : '', promotionMainId)
      if (!isSaved) return false
    }
    // Looked up by identity first: outside a cart several lines may have the same ids.
    const shown = lines.value.includes(line)
      ? line
      : lines.value.find(
          ({ IdStr, ProductIdStr }) => IdStr === line.IdStr && ProductIdStr === line.ProductIdStr,
        )
    if (!isFromCart(handOver)) {
      const place = lines.value.filter(isOrdered).findIndex((one) => one === shown)
      const name = isLamp ? 'inlocationValue' : 'remark'
      setBuyCart(buyCart.value.map((entry, at) => (at === place ? { ...entry, [name]: text } : entry)))
    }
    lines.value = lines.value.map((one) => (one === shown ? { ...one, [field]: text } : one))
    return true
  }

  return {
    promotionMainId,
    handOver,
    state,
    message,
    lines,
    gifts,
    buyCart,
    /** Whether the order can name a delivery date: one line that allows it is enough. */
    isDateAllowed: computed(() => lines.value.some(({ IsAllowReceiveTime }) => IsAllowReceiveTime)),
    loadLines,
    saveRemark,
  }
}

export type ConfirmList = ReturnType<typeof useConfirmList>

/** Adds the customer's remarks to goods that come from no cart: the platform doesn't know them yet. */
function withOwnRemarks(lines: readonly CartLine[], entries: readonly BuyCartEntry[]): CartLine[] {
  const left = [...entries]
  return lines.map((line) => {
    const { remark, inlocationValue } = (isOrdered(line) && left.shift()) || {}
    return {
      ...line,
      Remark: remark ?? line.Remark,
      InlocationValue: inlocationValue ?? line.InlocationValue,
    }
  })
}
