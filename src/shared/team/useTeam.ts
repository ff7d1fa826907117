import { shallowRef } from 'vue'
import { GetDistriMemberList } from '@/platform/Distribution.ts'
import { usePager } from '@/kit/list/usePager.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { usePage } from '@/kit/session/usePage.ts'

type Query = Parameters<typeof GetDistriMemberList>[0]

/** One page of the account's team, or of who has asked to join it (`isVerData`). */
function useTeamCall() {
  const { session } = usePage()
  return async (query: Pick<Query, 'isVerData' | 'pageIndex'> & Partial<Query>) => {
    const reply = await GetDistriMemberList({
      mid: session.ParentmanufacturersId,
      affiDataId: session.manufacturersId,
      InviterId: session.SystemUserId,
      pageSize: teamPage,
      orderBy: '',
      searchContent: '',
      ...query,
    })
    if (!reply.Result && !reply.empty) return reply
    return { rows: reply.ReturnObj ?? [], total: Number(reply.State) || 0 }
  }
}

const teamPage = 10

/** The account's team as a list, which reloads when its page comes back into sight. */
export function useTeam<Filter extends object = object>(
  query: (filter: Readonly<Filter>) => Pick<Query, 'isVerData'> & Partial<Query>,
  filter?: () => Filter,
) {
  const ask = useTeamCall()
  const pager = usePager((pageIndex, asked: Readonly<Filter>) => ask({ ...query(asked), pageIndex }), {
    filter,
    key: ({ IdStr }) => IdStr,
    pageSize: teamPage,
  })
  useShownAgain(pager.renew)
  return pager
}

/** How many have asked to join. */
export function useWaitingCount() {
  const waiting = shallowRef(0)
  const ask = useTeamCall()
  async function countWaiting(): Promise<void> {
    const reply = await ask({ isVerData: true, pageIndex: 1 })
    if ('total' in reply) waiting.value = reply.total
  }
  void countWaiting()
  useShownAgain(() => void countWaiting())
  return { waiting, countWaiting }
}
