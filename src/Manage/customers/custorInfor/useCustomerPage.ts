import { proxyRefs, watch } from 'vue'
import { viewId } from '@/phone/address.ts'
import { powData } from '@/platform/powData.ts'
import { GetCustomerByJson } from '@/platform/customerDetail.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { usePowers } from '@/shared/power/usePowers.ts'
import { runStorage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** The customer of the page, and what its user may do with them. */
export function useCustomerPage() {
  const { view, session, launch } = usePage<'custorInfor'>()
  const { dbkey, SystemUserId: sysUserId = '' } = session
  const cid = launch.text('cid') || runStorage.get('cid') || ''

  const rights = usePowers([...powData.cusomerList, ...powData.customerVisit, ...powData.custorInfor])

  const record = useRecord(
    () => GetCustomerByJson({ paramJson: { customerId: cid, dbkey, sysUserId } }),
    ({ data }) => data,
  )
  // Opening a newly assigned customer marks them as seen: the home page updates its count.
  watch(
    () => record.value,
    (found) => found && view.fire(viewId('indexApp'), 'CustomerCountNew'),
  )
  // Reloads when the page shows again: orders, visits and addresses change on other pages.
  useShownAgain(record.renew)

  return proxyRefs({ cid, record, rights })
}

export type CustomerPage = ReturnType<typeof useCustomerPage>
