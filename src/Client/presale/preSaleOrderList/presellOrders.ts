/*
 * Supplies the order list with its tabs and its empty filter, turns listed orders into cards, and
 * decides from an order's state which actions a card offers.
 */
import { PresellOrderState, type ListedPresellOrder } from '@/platform/PresellOrder.ts'
import type { CardOrder } from '@/shared/orders/listedOrder.ts'

export const tabs = [
  { value: '0', text: '全部' },
  { value: '1', text: '待审核' },
  { value: '2', text: '已审核' },
  { value: '3', text: '已作废' },
]

export interface PresellFilter {
  /** Part of an order's number. */
  Search: string
  /** "2026-01-31 09:30", or "" for an open end. */
  BeginDate: string
  EndDate: string
}

export const noFilter: PresellFilter = { Search: '', BeginDate: '', EndDate: '' }

/**
 * The pieces are the entries of the picture list, not the quantities ordered: three entries give
 * 3, and a missing list gives 0 and no products.
 */
export const cardOf = (order: ListedPresellOrder): CardOrder => ({
  OrderNo: order.OrderNo,
  OrderStateStr: order.OrderStateStr,
  NewSumPrice: order.NewSumPrice,
  TotalPieces: order.ProImgList?.length ?? 0,
  CreateTime: order.CreateTimeStr,
  ProductDetailList: (order.ProImgList ?? []).map(({ ImgNameUrl, ProductName }) => ({
    ImgWebUrl: ImgNameUrl,
    PName: ProductName,
  })),
})

export type PresellAction = '再次下单' | '作废' | '继续编辑'

/**
 * Once `voidedOrder` is laid over a waiting order, only ordering again is left.
 */
export const actionsOf = ({ OrderState }: ListedPresellOrder): PresellAction[] =>
  OrderState === PresellOrderState.awaitsReview ? ['再次下单', '作废', '继续编辑'] : ['再次下单']

/** The fields that change when an order is cancelled. */
export const voidedOrder: Partial<ListedPresellOrder> = {
  OrderState: PresellOrderState.void,
  OrderStateStr: '已作废',
}
