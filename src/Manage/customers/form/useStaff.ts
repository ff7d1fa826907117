import { computed, proxyRefs } from 'vue'
import { GetStaffDataByPowerNew } from '@/platform/people.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** Who can serve a customer, asked once for all rows of a form. */
export function useStaff() {
  const { session } = usePage()
  const { dbkey, SystemUserId: systemUserId = '' } = session
  const all = useRecord(
    () => GetStaffDataByPowerNew({ dbkey, systemUserId, where: '', type: 1 }),
    // Records and lists write an id now as a number, now as a text.
    ({ data }) => data?.map((one) => ({ ...one, Id: String(one.Id) })),
  )
  const active = computed(() => all.value?.filter(({ Isban }) => !Isban) ?? [])

  return proxyRefs({
    all,
    active,
    services: computed(() => active.value.filter(({ IsCustomerService }) => IsCustomerService)),
    /** The account itself, where it is one of them. */
    own: computed(() => all.value?.find(({ Id }) => Id === systemUserId)),
  })
}

export type Staff = ReturnType<typeof useStaff>
