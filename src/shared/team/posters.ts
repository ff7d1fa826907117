import { createDistributionQRCode, type DistributionCodeReply } from '@/platform/Distribution.ts'
import type { Session } from '@/kit/session/session.ts'

/**
 * Loads code and template of the poster that recruits distributors (1) or opens the shop (2). Staff recruit by their
 * account, without being distributors.
 */
async function loadCode(
  session: Session,
  disMemberId: string,
  flagType: 1 | 2,
): Promise<DistributionCodeReply> {
  const { ParentmanufacturersId: mid, manufacturersId: cid, SystemUserId } = session
  const recruiter = disMemberId ? {} : { systemUserId: SystemUserId }
  const { data, Message } = await createDistributionQRCode({ mid, cid, disMemberId, flagType, ...recruiter })
  if (!data?.Result) throw new Error(data?.Message || Message)
  return data
}

/** Draws the poster that recruits distributors (1) or opens the shop (2). Fails without its code. */
export async function drawDistributorPoster(
  session: Session,
  disMemberId: string,
  flagType: 1 | 2,
): Promise<string> {
  const [{ drawDistributionPoster }, code] = await Promise.all([
    import('@/shared/share/poster/distributionPoster.ts'),
    loadCode(session, disMemberId, flagType),
  ])
  return drawDistributionPoster(session, code)
}

/** The recruiting code alone, to be scanned from this screen. */
export async function drawRecruitCode(session: Session, disMemberId: string): Promise<string> {
  const [{ storedPicture }, { ReturnObj3 = '' }] = await Promise.all([
    import('@/shared/share/poster/storedPicture.ts'),
    loadCode(session, disMemberId, 1),
  ])
  return storedPicture(ReturnObj3)
}
