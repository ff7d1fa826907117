import { phoneSystem } from '@/phone/device/app.ts'
import { tellWhereToAllow, requestAndroidPermission } from '@/phone/device/permissions.ts'
import { confirm } from '@/phone/dialogs.ts'
import { runsInApp } from '@/phone/runsInApp.ts'
import { storage } from '@/kit/session/storage.ts'

export interface CameraPermission {
  /** Why the page needs it, in words for the user. */
  title: string
  type: 'photo' | 'album'
  /** Runs when the camera or the album may be used. */
  callback: () => void
}

const kinds = {
  photo: { key: 'permissionCamera', permission: 'android.permission.CAMERA' },
  album: { key: 'permissionAlbum', permission: 'android.permission.WRITE_EXTERNAL_STORAGE' },
  audio: { key: 'permissionAudid', permission: 'android.permission.RECORD_AUDIO' },
} as const

/** Runs `callback` once the camera or the album may be used. Only in the app. A grant is remembered. */
export async function withPermission({ title, type, callback }: CameraPermission): Promise<void> {
  if (!runsInApp()) return
  if (mayUse(type) || (await askToUse(type, title))) callback()
}

/** Whether the permission was granted before, or needn't be asked for here. */
export function mayUse(type: keyof typeof kinds): boolean {
  return phoneSystem() === 'ios' || storage.get(kinds[type].key) === 'set'
}

/** Says why the page needs the permission, and lets the system ask for it. */
export async function askToUse(type: keyof typeof kinds, why: string): Promise<boolean> {
  const { key, permission } = kinds[type]
  if (!(await confirm(why, { cancel: '不同意', confirm: '同意' }))) return false

  const answer = await requestAndroidPermission(permission)
  if (answer === 1) {
    storage.set(key, 'set')
    return true
  }
  storage.empty(key)
  const refusal = answer === 0 ? '拒绝本次申请的权限，' : '权限未开启，'
  if (await confirm(refusal, { confirm: '去设置' })) await tellWhereToAllow()
  return false
}
