import { createDistributionQRCode } from '@/platform/Distribution.ts'
import type { Session } from '@/shared/session/session.ts'

/** A distributor's poster, whose code recruits others (1) or opens the shop (2). Fails without the code. */
export async function drawDistributorPoster(
  session: Session,
  disMemberId: string,
  flagType: 1 | 2,
): Promise<string> {
  const { ParentmanufacturersId: mid, manufacturersId: cid } = session
  const [{ setQRDistributionPosterImg }, { data, Message }] = await Promise.all([
    import('@/shared/share/poster/distributionPoster.ts'),
    createDistributionQRCode({ mid, cid, disMemberId, flagType }),
  ])
  if (!data?.Result) throw new Error(data?.Message || Message)
  return setQRDistributionPosterImg(session, data)
}
