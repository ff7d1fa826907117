import type { Session } from '@/shared/session/session.ts'

/** Whether a supplier may bring packages in now, by the permit that the page found when it started. */
export const isPermitOpen = (
  { suplierScanStartTime, suplierScanOperationTime }: Session,
  now = Date.now(),
): boolean => suplierScanStartTime > 0 && suplierScanStartTime + suplierScanOperationTime * 1000 > now
