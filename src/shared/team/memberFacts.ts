import type { DistriMember, DistriMemberInfo } from '@/platform/Distribution.ts'
import { formatMoney } from '@/kit/format/money.ts'
import { phoneInGroups } from '@/kit/format/phone.ts'

export interface MemberFact {
  title: string
  value: string
  isMissing?: boolean
}

const money = (sum: number | undefined): string => formatMoney(sum ?? 0, '¥')

type Person = Pick<DistriMember, 'WXName' | 'Name' | 'PhoneNumber'>

/** A person's name in WeChat, or else their own. */
export const callOf = ({ WXName, Name }: Person): string => WXName || Name

/** "杨敏 138 0012 0276", without a name that stands above it already. */
export const reachOf = ({ WXName, Name, PhoneNumber }: Person): string =>
  [WXName && Name, phoneInGroups(PhoneNumber)].filter(Boolean).join(' ')

const known = (title: string, value: string | undefined, missing: string): MemberFact => ({
  title,
  value: value || missing,
  isMissing: !value,
})

/** Personal data of somebody who is a distributor, or wants to be. */
export const personFacts = (one: DistriMemberInfo): MemberFact[] => [
  known('身份证号', one.IDCard, '暂无身份证'),
  known('出生日期', one.BirthDay, '暂无出生日期'),
  known('微信号', one.WeChat, '暂无微信'),
  known('QQ', one.QQ, '暂无QQ'),
  known('E-mail', one.Email, '暂无E-mail'),
]

/** What a member has brought its inviter. */
export const broughtFacts = (one: DistriMemberInfo): MemberFact[] => [
  { title: '订单总额', value: money(one.OrderAmount) },
  { title: '贡献佣金', value: money(one.Commission) },
]

/** A member's levels, inviter and state, for the seller's staff. */
export const placeFacts = (one: DistriMemberInfo): MemberFact[] => [
  { title: '分销层级', value: one.DistributionLevelName || '-' },
  { title: '佣金级别', value: one.CommissionLevelName || '-' },
  { title: '邀请人', value: one.InviterName || '-' },
  { title: '所属业务员', value: one.StaffName || '-' },
  { title: '状态', value: one.IsBan ? '已禁用' : '启用中' },
]

/** What a member has sold and earned, for the seller's people. */
export const earnedFacts = (one: DistriMemberInfo): MemberFact[] => [
  { title: '邀请分销员', value: `${one.InviteCount ?? 0}人` },
  { title: '绑定客户', value: `${one.CustomerCount ?? 0}人` },
  { title: '分销订单总额', value: money(one.OrderAmount) },
  { title: '可获佣金', value: money(one.EarnedAmount) },
  { title: '已结算佣金', value: money(one.SettledAmount) },
  { title: '待确认金额', value: money(one.WaitSureAmount) },
  { title: '待结算佣金', value: money(one.WaitSettlementAmount) },
]
