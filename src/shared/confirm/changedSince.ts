import { alert } from '@/phone/dialogs.ts'
import type { StaffTerms } from '@/platform/confirmation.ts'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import type { OrderChoices } from './order/useOrderChoices.ts'
import type { PlacedOrder } from './sentOrders.ts'

/** An order as it stands on the screen. What the page doesn't know yet, or doesn't ask for, is missing. */
export type OrderOnScreen = Partial<
  Omit<OrderChoices, 'invoice'> &
    StaffTerms & {
      invoiceId: string
      addressId: string
      deliveryId: string
      /** JSON texts. */
      goods: string
      gifts: string
    }
>

/** What the message about changes calls each value. Coupon and points aren't named: the placed order has spent them. */
const rows: Record<keyof OrderOnScreen, string> = {
  addressId: '收货地址',
  goods: '商品数量或备注',
  gifts: '赠品',
  payMethodId: '结算方式',
  deliveryPersonId: '配送员',
  communication: '内部沟通',
  projectName: '项目名称',
  invoiceId: '开具发票',
  deliveryId: '配送方式',
  date: '交货日期',
  remark: '订单备注',
  loadingFee: '装车费',
  specicalPrice: '特批价',
  specialCauseStr: '特批价',
  couponId: '',
  pointType: '',
  pointValue: '',
}

function changedSince(said: OrderOnScreen, screen: OrderOnScreen): string[] {
  const isOther = (field: keyof OrderOnScreen) =>
    said[field] !== undefined && screen[field] !== undefined && said[field] !== screen[field]
  const changed = (Object.keys(rows) as (keyof OrderOnScreen)[]).filter(isOther).map((field) => rows[field])
  return [...new Set(changed)].filter(Boolean)
}

/** Remembers what an order said when it was sent, for as long as its page stands. */
export function useSaidOrder() {
  const said = useKeptValue<OrderOnScreen & { orderId?: string }>('said', () => ({}))

  /** Tells which later changes aren't in an order that was already placed. */
  async function tellWhatIsMissing({ orderId, orderNo }: PlacedOrder, screen: OrderOnScreen): Promise<void> {
    const missing = said.value.orderId === orderId ? changedSince(said.value, screen) : []
    if (!missing.length) return
    await alert(
      `订单${orderNo}上次已经提交成功，仍是当时的内容。您之后修改的${missing.join('、')}不在订单里，请打开订单核对。`,
      { title: '提示' },
    )
  }

  return {
    keepSaid: (orderId: string, screen: OrderOnScreen) => void (said.value = { ...screen, orderId }),
    tellWhatIsMissing,
  }
}
