import { computed, proxyRefs, shallowRef } from 'vue'
import type { ScanVoucherQrCode } from '@/platform/DeliverOrder.ts'
import { useInterval } from '@/kit/page/listeners.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { storage } from '@/kit/session/storage.ts'
import { clockText, endPermit, isPermitOpen, keepPermit } from '@/kit/session/permit.ts'

type Permit = NonNullable<Awaited<ReturnType<typeof ScanVoucherQrCode>>['BizData']>

/** The time in which a supplier may bring packages into a warehouse. It goes on while the scanner is closed. */
export function usePermit({ ended }: { ended: () => void }) {
  const { session } = usePage()
  const { suplierScanStartTime: start, suplierScanOperationTime: length } = session
  /** The permit may have run out while the scanner was closed. */
  const isStillOpen = isPermitOpen(session)
  const end = shallowRef(isStillOpen ? start + length * 1000 : 0)
  const now = shallowRef(Date.now())
  const remaining = computed(() => Math.max(0, Math.trunc((end.value - now.value) / 1000)))

  const clock = useInterval(() => {
    now.value = Date.now()
    if (remaining.value > 0) return
    clock.stop()
    end.value = 0
    endPermit()
    ended()
  }, 1000)
  if (isStillOpen) clock.start()

  function accept(permit: Permit): void {
    const { VoucherQrCodeEffectiveTime: minutes } = permit
    now.value = Date.now()
    end.value = now.value + minutes * 60_000
    keepPermit(now.value, minutes * 60, permit)
    clock.start()
  }

  return proxyRefs({
    isOpen: computed(() => end.value > 0),
    clock: computed(() => clockText(remaining.value)),
    /** Launch values for the page that confirms a scanned package. */
    ids: () => ({
      qrCodeId: storage.get('supplierQrCode') ?? '',
      OperationVoucherQrCodeId: storage.get('OperationVoucherQrCodeId') ?? '',
    }),
    accept,
  })
}
