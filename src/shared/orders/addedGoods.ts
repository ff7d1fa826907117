import { parseRecord } from '@/phone/parseRecord.ts'
import type { StaffOrderLine } from '@/platform/staffOrder.ts'
import { storage } from '@/kit/session/storage.ts'
import { newRecordId } from '@/kit/session/newRecordId.ts'

interface HandedGoods {
  orderid: string
  lines: StaffOrderLine[]
}

/** An order line for goods that are being added. */
export const newOrderLine = (goods: Partial<StaffOrderLine>): StaffOrderLine => ({
  IdStr: '',
  ProductIdStr: '',
  WIdStr: '0',
  PName: '',
  ModelNum: '',
  SpeName: '',
  ImgWebUrl: '',
  UnitId: '',
  UnitName: '',
  UnitList: [],
  OrderCount: 1,
  Price: 0,
  OldPrice: goods.Price ?? 0,
  Conversion: 1,
  IsGift: false,
  PoromtionRuleName: '',
  ActivityTpye: 0,
  DepositCategoryName: '',
  Remark: '',
  InlocationValue: '',
  ArrivalTime: '',
  CustomSpecs: '',
  ...goods,
})

/**
 * Hands goods to the page of the order that they are for. They get their ids here, by which the platform knows them
 * when a change is sent twice.
 */
export function handAddedGoods({ orderid, lines }: HandedGoods): void {
  const handed: HandedGoods = { orderid, lines: lines.map((line) => ({ ...line, IdStr: newRecordId() })) }
  storage.set('addproductJson', JSON.stringify(handed))
}

/** Takes the goods that were handed to this order, once. */
export function takeAddedGoods(orderid: string): StaffOrderLine[] {
  const handed = parseRecord<HandedGoods>(storage.get('addproductJson'))
  if (handed?.orderid !== orderid) return []
  storage.empty('addproductJson')
  return handed.lines
}
