import { proxyRefs, shallowRef } from 'vue'
import { GetStaffDataByPower } from '@/platform/people.ts'
import type { StaffItem } from '@/platform/staff.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** Who handles a package: the account itself, or another member of staff. */
export function useOperator() {
  const { session } = usePage()
  const { Id = '', Account = '' } = session.accountInfo ?? {}
  const operator = shallowRef<Pick<StaffItem, 'Id' | 'Account'>>({ Id, Account })
  const staff = shallowRef<readonly StaffItem[]>([])

  async function load() {
    const { data = [] } = await GetStaffDataByPower({
      dbkey: session.dbkey,
      systemUserId: session.SystemUserId ?? '',
      where: '',
    })
    staff.value = data
  }
  void load()

  return proxyRefs({ operator, staff, choose: (one: StaffItem) => (operator.value = one) })
}
