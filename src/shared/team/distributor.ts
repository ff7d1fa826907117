import { watch } from 'vue'
import { parseRecord } from '@/phone/parseRecord.ts'
import { GetDisMember, type DisMember } from '@/platform/Distribution.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { storage } from '@/kit/session/storage.ts'

/**
 * The distributor that the customer is. The phone keeps it until the next login, because the shares of a product name
 * who made them.
 */
export function useDistributor() {
  const member = useRecord(
    () => GetDisMember({}),
    ({ BizData }) => BizData,
    { immediate: false },
  )
  const known = parseRecord<DisMember>(storage.get('disMemberInfo') ?? '')
  if (known) {
    member.set(known)
    void member.renew()
  } else void member.restart()
  watch(
    () => member.value,
    (value) => storage.set('disMemberInfo', value ? JSON.stringify(value) : ''),
  )
  return member
}

/** Whether a distributor has a team: not if another one has recruited them. */
export const hasTeam = (member: DisMember | undefined): boolean =>
  member !== undefined && Number(member.DistributionLevel) !== 2
