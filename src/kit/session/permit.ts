import type { Session } from '@/kit/session/session.ts'
import { storage } from '@/kit/session/storage.ts'

/** Whether a supplier may bring packages in now, by the permit that the page found when it started. */
export const isPermitOpen = ({ suplierScanStartTime, suplierScanOperationTime }: Session): boolean =>
  suplierScanStartTime > 0 && suplierScanStartTime + suplierScanOperationTime * 1000 > Date.now()

/** Stores the permit of a supplier to bring packages in: from when on, for how many seconds, and by which code. */
export function keepPermit(
  from: number,
  seconds: number,
  { QrCodeId = '', OperationVoucherQrCodeId = '' } = {},
): void {
  storage.set('suplierScanStartTime', from)
  storage.set('suplierScanOperationTime', seconds)
  storage.set('supplierQrCode', QrCodeId)
  storage.set('OperationVoucherQrCodeId', OperationVoucherQrCodeId)
}

export const endPermit = (): void => keepPermit(0, 0)

/** "02:05" */
export function clockText(seconds: number): string {
  const two = (number: number) => String(number).padStart(2, '0')
  return `${two(Math.floor(seconds / 60))}:${two(seconds % 60)}`
}
