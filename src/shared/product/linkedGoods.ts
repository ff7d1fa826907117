import type { Session } from '@/kit/session/session.ts'

/** The goods, or their category, that somebody shared: the visitor came by that link. Undefined without such a link. */
export function linkedGoods({ TRpids, TRcategoryId }: Pick<Session, 'TRpids' | 'TRcategoryId'>) {
  // Older links wrote the word for "none".
  const productIdStr = TRpids === 'null' ? '' : TRpids
  return productIdStr || TRcategoryId ? { productIdStr, CategoryId: TRcategoryId } : undefined
}
