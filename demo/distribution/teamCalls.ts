/*
 * Lets recruiters list, look up, ban and answer the people in `state.disTeam`. The handlers work
 * on the shared entries themselves, so a ban or an answer shows in the next list without being
 * written back. An application leaves state 0 once, for 1 or 2, and agreeing to it may also create
 * a customer and a login through `admit`.
 */
import {
  GetDistriMemberInfo,
  GetDistriMemberList,
  UpdateDistriMemberBan,
  VerifyDistriMember,
  type DistriMember,
} from '../../src/platform/Distribution.ts'
import { Refusal, type Platform } from '../platform.ts'
import { moment, onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { admit } from './joinCalls.ts'
import type { TeamMember } from './sampleTeam.ts'

const day = 24 * 60 * 60 * 1000

/** The people whom a distributor has recruited, and who want to be. */
export function serveTeam(platform: Platform, state: State): void {
  const { manufacturer, caller } = rights(state)

  function needMember(id: string): TeamMember {
    const found = state.disTeam.find((one) => one.id === id)
    if (!found) throw new Refusal('没有找到这位分销员')
    return found
  }

  /** Nobody answers their own application, or one that came to somebody else. */
  function recruited(memberId: string, sysUserId: string | undefined): TeamMember {
    const one = needMember(memberId)
    if (one.inviter !== sysUserId) throw new Refusal('只能由招募人处理')
    return one
  }

  platform.serve(
    GetDistriMemberList,
    ({ mid = '', InviterId, searchContent, orderBy, isVerData, pageIndex, pageSize }) => {
      manufacturer(mid)
      const team = state.disTeam.filter(({ inviter }) => inviter === InviterId)
      // Either those awaiting an answer or the members are listed; refused people, in state 2,
      // appear in neither list.
      const rows = team.filter(
        (one) =>
          one.state === (isVerData === 'true' ? 0 : 1) &&
          [one.nick, one.name, one.phone].join(' ').includes(searchContent),
      )
      // `days` counts backwards from today, so it is negated to make the latest to join the
      // largest value.
      const by = orderBy.startsWith('joinTime')
        ? (one: TeamMember) => -one.days
        : (one: TeamMember) => one.sold
      // `rows` is a filtered copy, so sorting it in place leaves the order of `state.disTeam`
      // alone. The largest comes first unless `orderBy` ends in "Asc".
      if (orderBy) rows.sort((one, other) => (by(other) - by(one)) * (orderBy.endsWith('Asc') ? -1 : 1))
      // `State` carries the number of matching rows before paging here, not anybody's state.
      return { Result: true, ReturnObj: onePage(rows, pageIndex, pageSize).map(listed), State: rows.length }
    },
    ['mid', 'InviterId', 'pageIndex', 'pageSize', 'isVerData'],
  )

  /** A member's level, recruiter and earnings, as the seller's staff see them. A part isn't paid out yet. */
  function place({ inviter, isBan, sold, days }: TeamMember) {
    const by = state.accounts.find(({ Id }) => Id === inviter)
    // Reckoned in whole cents: 5% of a sum in yuan is that sum times 5. For 18600 this gives
    // 93000, of which 11625 await confirmation and 18600 settlement. The settled part is what
    // remains, 62775, so the three add up in spite of rounding down.
    const earned = Math.round(sold * 5)
    const [WaitSure, WaitSettlement] = [Math.floor(earned / 8), Math.floor(earned / 5)]
    return {
      DistributionLevelName: by?.Type === 3 ? '一级分销员' : '二级分销员',
      CommissionLevelName: '普通佣金',
      InviterName: by?.Name,
      StaffName: by?.Type === 3 ? by.Name : '许佳',
      IsBan: isBan ?? false,
      InviteCount: days % 4,
      CustomerCount: Math.ceil(sold / 2600),
      EarnedAmount: earned / 100,
      SettledAmount: (earned - WaitSure - WaitSettlement) / 100,
      WaitSureAmount: WaitSure / 100,
      WaitSettlementAmount: WaitSettlement / 100,
    }
  }

  platform.serve(
    GetDistriMemberInfo,
    ({ mid = '', memberId, customerId }, asked) => {
      if (caller(asked).ManufacturersId !== mid) throw new Refusal('没有权限')
      const own = customerId && state.disTeam.find(({ applied }) => applied?.customerId === customerId)
      // Somebody asked about by `customerId` who has never applied gets a bare answer, while an
      // unknown `memberId` is refused. If both are given, the application found by customer wins.
      if (!memberId && !own) return { Result: true }
      const one = own || needMember(memberId)
      // Details come from the application where there is one; sample members with sales get
      // made-up ones. `Commission` is 2% of the sales: 9280 gives 185.6. For anybody but a member
      // the last spread is `false` and adds nothing.
      return {
        Result: true,
        ReturnObj: {
          ...listed(one),
          State: one.state,
          BirthDay: one.applied?.BirthDay ?? (one.sold ? '1990-04-16' : ''),
          WeChat: one.applied?.WeChat ?? (one.sold ? `wx_${one.phone.slice(-6)}` : ''),
          IDCard: one.applied?.IDCard,
          Email: one.applied?.Email,
          QQ: one.applied?.QQ,
          Commission: Math.round(one.sold * 2) / 100,
          ...(one.state === 1 && place(one)),
        },
      }
    },
    ['mid'],
  )

  platform.serve(
    UpdateDistriMemberBan,
    ({ memberId, sysUserId, isBan }) => {
      const one = recruited(memberId, sysUserId)
      if (one.state !== 1) throw new Refusal('还不是分销员')
      one.isBan = isBan === 'true'
      return { Result: true }
    },
    ['mid', 'memberId', 'sysUserId', 'isBan'],
  )

  platform.serve(
    VerifyDistriMember,
    ({ memberId, sysUserId, state: answer }) => {
      const one = recruited(memberId, sysUserId)
      if (one.isTaken) throw new Refusal('该申请人已被其他分销员招募')
      if (one.state !== 0) throw new Refusal('该申请已经审核过了')
      // Any answer other than "1" counts as a refusal.
      one.state = answer === '1' ? 1 : 2
      // From here on `days` counts from the answer instead of the application, so the join date
      // becomes today.
      one.days = 0
      // Sample applicants have no application attached, so agreeing to them creates no customer or
      // login.
      if (one.state === 1 && one.applied) admit(state, one.applied)
      return { Result: true }
    },
    ['mid', 'memberId', 'sysUserId', 'state'],
  )
}

/**
 * `IsThreeDayBefore` needs more than three days: 3 still gives 0, and 4 gives 1.
 */
const listed = (one: TeamMember): DistriMember => ({
  IdStr: one.id,
  WXName: one.nick,
  ImgWebUrl: one.head,
  Name: one.name,
  PhoneNumber: one.phone,
  Remark: one.remark,
  IsThreeDayBefore: one.days > 3 ? 1 : 0,
  IsRecruitedByOther: one.isTaken,
  JoinTimeStr: moment(Date.now() - one.days * day).slice(0, 10),
  OrderAmount: one.sold,
})
