import { computed } from 'vue'
import { dial } from '@/phone/device/dial.ts'
import { toast } from '@/phone/dialogs.ts'
import { GetCommPanyInfo } from '@/platform/company.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** The seller's hotline: its number, and the call to it. */
export function useHotline() {
  const { session } = usePage()
  const { waitFor } = useWaiting()
  const company = useRecord(
    () => GetCommPanyInfo({ mid: session.manufacturersId }),
    ({ data }) => data,
  )

  async function callHotline(): Promise<void> {
    // The number may still be loading, or have failed to load.
    if (!company.value && !(await waitFor(company.renew())) && company.failure) return toast(company.failure)
    dial(company.value?.Hotline ?? '')
  }

  return { hotline: computed(() => company.value?.Hotline ?? ''), callHotline, renew: company.renew }
}
