import { GetBankAccountDataList, GetBankAccountSuDataList } from '@/platform/payment.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** The seller's bank accounts that take money now. What was chosen before may no longer be among them. */
export function useReceivingAccounts() {
  const { customerId, dbkey, isStaffOrder, manufacturersId } = usePage().session
  return useRecord(
    () =>
      isStaffOrder
        ? GetBankAccountSuDataList({ dbkey, ManufacturersId: manufacturersId })
        : GetBankAccountDataList({ customerId, dbkey }),
    ({ data }) => data?.filter(({ IsBan }) => !IsBan),
  )
}
