import type { LaunchReader } from '@/phone/launch.ts'
import { settings } from '@/settings.ts'
import { storage } from '@/shared/session/storage.ts'

/** Whose customer somebody becomes who registers: the mall's that led here, or the one that the app is made for. */
export function joinedMall(launch: LaunchReader) {
  const mid = launch.text('mid') || settings.registerMid
  return {
    mid,
    cid: launch.text('cid') || mid,
    /** The salesman whose link it was. */
    staffId: launch.text('staffId') || storage.get('TRstaffid') || '',
  }
}
