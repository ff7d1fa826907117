import { installedVersion, phoneSystem } from '@/phone/device/app.ts'
import { runsInApp } from '@/phone/runsInApp.ts'
import { GetAPPInfo, type StoreReview } from '@/platform/app.ts'
import { settings } from '@/settings.ts'

/**
 * Whether an app store is reviewing this version; undefined when nobody could say. `top` is the session's top
 * manufacturer, which is missing before a login.
 */
export async function isStoreReviewing(top: string | undefined): Promise<boolean | undefined> {
  if (top === '') return
  // No store reviews what runs in a browser.
  if (!runsInApp()) return false
  const { data } = await GetAPPInfo({ mid: settings.isCustomized ? settings.appUpdateMid : (top ?? '') })
  if (!data) return
  return isUnderReview(data, phoneSystem(), (await installedVersion()) || playedVersion)
}

/** With the demo platform, a browser counts as an app of this version. */
const playedVersion = settings.isDemo ? '1.0.0' : ''

export function isUnderReview(review: StoreReview, system: 'ios' | 'android', installed: string): boolean {
  return system === 'ios'
    ? review.IsVerify === true && sameVersion(installed, review.VersionIOS)
    : review.IsPublishAndroid === true && sameVersion(installed, review.VersionAniord)
}

/** Compares only the digits of two versions: 2.0.1 equals 20.1. */
function sameVersion(one: string, other: string | undefined): boolean {
  const digits = (version = '') => version.replace(/\D/g, '')
  return digits(one) !== '' && digits(other) !== '' && Number(digits(one)) === Number(digits(other))
}
