import { alert } from '@/phone/dialogs.ts'
import type { OrderDetail } from '@/platform/order.ts'
import { dayOf } from '@/shared/format/date.ts'
import { numCompare, numSum } from '@/shared/format/decimal.ts'
import { orderTotal } from '@/shared/orders/orderTotal.ts'
import type { OrderChoices } from './order/useOrderChoices.ts'
import type { FoundOrder } from './sentOrders.ts'

/** An order as it stands on the screen. What a page doesn't know yet, or doesn't ask for, isn't compared. */
export interface OrderOnScreen extends Partial<OrderChoices> {
  addressId?: string
  deliveryId?: string
  goods?: readonly { pid: string; buycount: string | number; remark?: string }[]
  /** What is to be paid. */
  money?: string
}

/** What was changed on the screen after a try that had gone through, by the rows in which it stands. */
export function changedSince(order: OrderDetail, screen: OrderOnScreen): string[] {
  const lines = order.ProductDetailList.filter(({ IsGift }) => !IsGift)
  const countOf = (pid: string) =>
    numSum(lines.filter((line) => line.ProductIdStr === pid).map(({ OrderCount }) => OrderCount))
  const countOnScreen = (pid: string) =>
    numSum((screen.goods ?? []).filter((one) => one.pid === pid).map(({ buycount }) => buycount))
  const products = screen.goods && [
    ...lines.map((line) => line.ProductIdStr),
    ...screen.goods.map(({ pid }) => pid),
  ]
  const remarks = screen.goods?.filter(({ remark }) => remark !== undefined)
  const rows: [row: string, isChanged: boolean | undefined][] = [
    ['收货地址', isOther(screen.addressId, order.ReceiveAddressDataList?.[0]?.IdStr)],
    ['商品数量', products?.some((pid) => numCompare(countOf(pid), countOnScreen(pid)) !== 0)],
    [
      '商品备注',
      remarks?.some(
        ({ pid, remark }) =>
          !lines.some((line) => line.ProductIdStr === pid && !isOther(remark, line.Remark)),
      ),
    ],
    ['交货日期', isOther(screen.date, dayOf(order.ReceiveTime))],
    ['项目名称', isOther(screen.projectName, order.OrderProjectName)],
    [
      '开具发票',
      isOther(
        screen.invoice === null ? '' : screen.invoice?.InvoiceIdStr,
        order.CustomerInvoice?.InvoiceIdStr,
      ),
    ],
    ['配送方式', isOther(screen.deliveryId, order.DeliveryMethodId > 0 ? order.DeliveryMethodIdStr : '')],
    ['订单备注', isOther(screen.remark, order.Remark)],
    ['应付金额', screen.money !== undefined && numCompare(screen.money, orderTotal(order)) !== 0],
  ]
  return rows.filter(([, isChanged]) => isChanged).map(([row]) => row)
}

const isOther = (mine: string | undefined, stored: string | null | undefined) =>
  mine !== undefined && mine.trim() !== (stored ?? '').trim()

/** Says what of the screen isn't in an order that a former try has placed. */
export async function tellWhatIsMissing(
  { orderNo, detail }: FoundOrder,
  screen: OrderOnScreen,
): Promise<void> {
  const rows = changedSince(detail, screen)
  if (!rows.length) return
  await alert(
    `订单${orderNo}上次已经提交成功，仍是当时的内容。您之后修改的${rows.join('、')}不在订单里，请打开订单核对。`,
    { title: '提示' },
  )
}
