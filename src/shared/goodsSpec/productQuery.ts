/*
 * Builds the query for one product in layers: blanks, then what the caller asks, then the
 * session's fields. Callers can thus replace the blanks, but not the customer.
 */
import type { View } from '@/phone/view.ts'
import type { ProductDetailQuery } from '@/platform/goods.ts'
import type { Session } from '@/kit/session/session.ts'

/**
 * An explicit undefined here would also replace a blank.
 */
type Asked = Pick<ProductDetailQuery, 'Pid'> &
  Partial<Pick<ProductDetailQuery, 'wid' | 'SpecData' | 'affid' | 'promotionMainId'>>

/** Asks for one product as the customer sees it. */
export const productQuery = (session: Session, { inApp }: View, asked: Asked): ProductDetailQuery => ({
  wid: '',
  SpecData: '',
  affid: '',
  ...asked,
  customerId: session.customerId,
  mid: session.ParentmanufacturersId,
  imgUrl: session.productImgUrl,
  isClient: !session.isStaffOrder,
  IsSeachNoStartSalesPresell: true,
  Source: inApp ? 2 : 3,
})
