/*
 * Lists the entries of the distribution centre, with the team's entries appended for those who
 * have a team.
 */
import { ClipboardList, Megaphone, PackageOpen, Store, UserPlus, UsersRound } from '@lucide/vue'
import type { MineEntry } from '@/shared/mine/menu.ts'

/**
 * `respage` tells the goods list who opened it: `pageBehind` turns 'centerpage' into the centre,
 * where back then leads.
 */
const own: readonly MineEntry[] = [
  { text: '分销订单', icon: ClipboardList, page: 'DistributionOrderList' },
  {
    text: '全部商品',
    icon: PackageOpen,
    page: 'DistributionMoreProductList',
    launch: { respage: 'centerpage' },
  },
  { text: '店铺推广', icon: Store, page: 'DistributionShopPromotion' },
  { text: '我的客户', icon: UserPlus, page: 'DistributionCustomerList' },
]

/**
 * An entry without `page` needs its own handling where the menu is shown.
 */
const ofTeam: readonly MineEntry[] = [
  { text: '我的团队', icon: UsersRound, page: 'DistributionTeamList' },
  { text: '团队招募', icon: Megaphone },
]

/** The distribution centre's menu. "团队招募" has no page: it invites people to the team. */
export const centreEntries = (hasTeam: boolean): readonly MineEntry[] => (hasTeam ? [...own, ...ofTeam] : own)
