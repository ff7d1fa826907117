/*
 * Holds who handles a package and loads the staff to choose from. The kept operator starts as the
 * session's own account, and loading begins at once without being awaited, so the list is empty at
 * first.
 */
import { proxyRefs, shallowRef } from 'vue'
import { GetStaffDataByPower } from '@/platform/people.ts'
import type { StaffItem } from '@/platform/staff.ts'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** Who handles a package: the account itself, or another member of staff. */
export function useOperator() {
  const { session } = usePage()
  const { Id = '', Account = '' } = session.accountInfo ?? {}
  const operator = useKeptValue<Pick<StaffItem, 'Id' | 'Account'>>('operator', () => ({ Id, Account }))
  const staff = shallowRef<readonly StaffItem[]>([])
  const isUnknown = shallowRef(false)

  async function load(): Promise<void> {
    const { data = [], failed } = await GetStaffDataByPower({
      dbkey: session.dbkey,
      systemUserId: session.SystemUserId ?? '',
      where: '',
    })
    // A failed call without data leaves an empty list; only the flag tells that from having no
    // staff.
    staff.value = data
    isUnknown.value = !!failed
  }
  void load()

  return proxyRefs({
    operator,
    staff,
    /** The staff couldn't be loaded: `load` asks again. */
    isUnknown,
    load,
    // Keeps two fields, not the whole staff record.
    choose: ({ Id, Account }: StaffItem) => (operator.value = { Id, Account }),
  })
}
