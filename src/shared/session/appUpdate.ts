/*
 * Compares the installed version with the platform's and, if the user agrees, opens the download
 * address outside the app.
 */
import { installedVersion, phoneSystem } from '@/phone/device/app.ts'
import { openOutside } from '@/phone/device/openOutside.ts'
import { confirm, toast } from '@/phone/dialogs.ts'
import type { View } from '@/phone/view.ts'
import { GetAppVersion } from '@/platform/QorvSystemWebService.ts'
import { settings } from '@/settings.ts'
import { isNewer } from './version.ts'

/** Offers a newer version of the app when its store has one. A browser always runs the newest. */
export async function appUpdate(view: View, systemUserId: string | undefined): Promise<void> {
  const installed = await installedVersion()
  // Without an installed version there is nothing to compare, so the platform isn't asked.
  if (!installed) return toast('当前已是最新版本')
  const { data, failed, Message } = await GetAppVersion({
    mid: settings.appUpdateMid,
    systemUserId,
    system: phoneSystem(),
  })
  if (failed) return toast(Message)
  // A reply without data counts as up to date, and `data` is certain below.
  if (!data || !isNewer(data.Version, installed)) return toast('当前已是最新版本')
  if (await confirm(`发现新版本 ${data.Version}，是否更新？`, { confirm: '更新' })) {
    await openOutside(data.DownloadUrl, view)
  }
}
