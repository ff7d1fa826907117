import type { MemberCenterInfo } from '@/platform/MemberCard.ts'

export interface CardChoice {
  cardId?: string
  ruleId?: string
}

/** Some lists write no id as "0". */
const isId = (id: string | undefined): id is string => !!id && id !== '0'

/**
 * The card to begin with: the one that a link names, or the customer's own. `isGone`: it can't be bought any more, and
 * another one takes its place.
 */
export function firstChoice(
  { CardIdStr, CardList = [] }: MemberCenterInfo,
  { cid, rid }: { cid: string; rid: string },
): CardChoice & { isGone: boolean } {
  const ofRule = CardList.find((card) => card.RuleList?.some(({ RuleIdStr }) => RuleIdStr === rid))
  const wanted = cid || (rid ? ofRule?.CardIdStr : CardIdStr)
  const card = CardList.find((one) => one.CardIdStr === wanted)
  return {
    cardId: (card ?? CardList[0])?.CardIdStr,
    ruleId: card && card === ofRule ? rid : undefined,
    isGone: !card && isId(wanted),
  }
}

type Membership = Pick<MemberCenterInfo, 'IsMember' | 'MemberState' | 'CardName' | 'CardEndDate'>

const isValid = ({ IsMember, MemberState }: Membership) => IsMember && MemberState === 0

export function membershipLine(info: Membership): string {
  if (!info.IsMember) return '您还不是会员'
  return isValid(info) ? `${info.CardName ?? ''}有效至${info.CardEndDate ?? ''}` : '会员已过期'
}

/** What to ask before another card takes the place of a valid one; "" when nothing is lost. */
export function replacementQuestion(info: MemberCenterInfo, card: { CardIdStr: string; CardName: string }) {
  if (!isValid(info) || card.CardIdStr === info.CardIdStr) return ''
  return `你已开通${info.CardName}，开通新的会员${info.CardName}将失效；确定继续开通${card.CardName}吗？`
}
