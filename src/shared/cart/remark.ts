import { toast } from '@/phone/dialogs.ts'
import type { Settled } from '@/platform/call.ts'
import { UpdateCartRemark } from '@/platform/cart.ts'
import { verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import type { Session } from '@/kit/session/session.ts'

/** A line of the cart, or of a promotion's shopping list. */
export interface AddedLine {
  IdStr: string
  /** "" is the cart. */
  promotionMainId: string
}

export interface LineRemark {
  remark?: string
  /** The lamp position. */
  inlocationValue?: string
}

/**
 * Saves remark and lamp position of a cart line; what isn't given stays. False, with a message, when that failed.
 * `outcomeOf` can find out what became of a request without an answer.
 */
export async function saveLineRemark(
  session: Session,
  cartLineId: string,
  { remark = 'undefined', inlocationValue = 'undefined' }: LineRemark,
  promotionMainId = '',
  outcomeOf = (request: Promise<Settled>) => verifyIfLost(request, async () => undefined),
): Promise<boolean> {
  const request = UpdateCartRemark({
    paramJson: {
      id: cartLineId,
      count: 0,
      dbkey: session.dbkey,
      remark,
      inlocationValue,
      promotionMainId,
      CartType: promotionMainId ? 1 : 0,
    },
  })
  const { Result, Message } = await outcomeOf(request)
  if (!Result) toast(Message || '备注保存失败')
  return Result
}

/** Saves one text of a cart line: kind "1" is its lamp position, any other its remark. */
export function updateRemark(
  session: Session,
  cartLineId: string,
  text: string,
  kind: string,
  promotionMainId = '',
): Promise<boolean> {
  const texts = kind === '1' ? { inlocationValue: text } : { remark: text }
  return saveLineRemark(session, cartLineId, texts, promotionMainId)
}
