import { installedVersion, phoneSystem } from '@/phone/device/app.ts'
import { openOutside } from '@/phone/device/openOutside.ts'
import { confirm, toast } from '@/phone/dialogs.ts'
import type { View } from '@/phone/view.ts'
import { GetAppVersion } from '@/platform/app.ts'
import { settings } from '@/settings.ts'

/** Does what the tap on "检查更新" asks for, and says so when there is nothing to update. */
export async function appUpdate(view: View, systemUserId: string | undefined): Promise<void> {
  toast(await offerUpdate(view, systemUserId))
}

/**
 * Offers a newer version of the app when its store has one; a browser always runs the newest. Answers why there was
 * nothing to offer, "" when there was.
 */
export async function offerUpdate(view: View, systemUserId: string | undefined): Promise<string> {
  const isNewest = '当前已是最新版本'
  const installed = await installedVersion()
  if (!installed) return isNewest
  const { data, failed, Message } = await GetAppVersion({
    mid: settings.appUpdateMid,
    systemUserId,
    system: phoneSystem(),
  })
  if (failed) return Message
  if (!data?.Version || !data.DownloadUrl || !isNewer(data.Version, installed)) return isNewest
  const wanted = await confirm('发现新版本,请立即前往下载更新', { title: '提示', confirm: '更新' })
  if (wanted) await openOutside(data.DownloadUrl, view)
  return ''
}

/** Versions count by their parts: 1.10 comes after 1.9. */
export function isNewer(offered: string, installed: string): boolean {
  return offered.localeCompare(installed, 'en', { numeric: true }) > 0
}
