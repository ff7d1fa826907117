import { shallowRef } from 'vue'
import { GetAllowRequiredCustomerAddress } from '@/platform/address.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** Whether customers need a region and an address. `settle` waits for the answer; false when there is none. */
export function useNeedsAddress() {
  const { session } = usePage()
  const needsAddress = shallowRef(false)

  async function ask(): Promise<boolean> {
    const { Result, failed } = await GetAllowRequiredCustomerAddress({
      mid: session.ParentmanufacturersId,
      affidataId: session.SystemUserId,
    })
    needsAddress.value = Result
    return !failed
  }
  let asked = ask()
  return { needsAddress, settle: async () => (await asked) || (asked = ask()) }
}
