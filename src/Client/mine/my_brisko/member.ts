/*
 * Chooses the wording and the target page of the member block from the customer's card record.
 * Hidden block, non-member, expired card and current card are tried in this order, and the first
 * that fits decides.
 */
import type { PlainPage } from '@/phone/pages.ts'
import type { MemberMineInfo } from '@/platform/MemberCard.ts'

export interface MemberWords {
  title: string
  line: string
  button: string
  /** Where a tap leads. */
  page: PlainPage
}

/** What the member block says; undefined when it isn't shown. */
export function memberWords(info: MemberMineInfo | undefined): MemberWords | undefined {
  if (!info?.IsShow) return
  const offer = 'myMemberContent'
  if (!info.IsMember) {
    return { title: '超值会员SVIP', line: '下单享受更低优惠折扣', button: '立即领取', page: offer }
  }
  const title = `${info.CardName ?? ''} 为您节省${info.SaveAmount ?? 0}元`
  // Anything but 0 counts as expired, a missing state included.
  if (info.MemberState !== 0) return { title, line: '您的会员已过期', button: '立即续费', page: offer }
  return {
    title,
    line: info.CardEndDate ? `会员至${info.CardEndDate}到期` : '',
    button: '会员中心',
    page: 'memberPurchase',
  }
}
