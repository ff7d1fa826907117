import { settings } from '../../settings.ts'
import { alert } from '../dialogs.ts'
import { isWrapped } from './app.ts'

export type AndroidPermission =
  | 'android.permission.CAMERA'
  | 'android.permission.WRITE_EXTERNAL_STORAGE'
  | 'android.permission.ACCESS_FINE_LOCATION'
  | 'android.permission.RECORD_AUDIO'

/** 1 granted, 0 refused this time, -1 refused for good. */
export type PermissionAnswer = 1 | 0 | -1

export async function requestAndroidPermission(permission: AndroidPermission): Promise<PermissionAnswer> {
  if (permission === 'android.permission.RECORD_AUDIO') return askForMicrophone()
  if (!isWrapped()) {
    // A browser's file chooser opens camera and album without a permission of the page.
    return permission === 'android.permission.ACCESS_FINE_LOCATION' ? askBrowserForPosition() : 1
  }
  try {
    return answers[await askSystem(permission)]
  } catch (error) {
    console.warn(`${permission} could not be asked for`, error)
    return 0
  }
}

const answers = { granted: 1, limited: 1, prompt: 0, 'prompt-with-rationale': 0, denied: -1 } as const

async function askSystem(
  permission: Exclude<AndroidPermission, 'android.permission.RECORD_AUDIO'>,
): Promise<keyof typeof answers> {
  if (permission === 'android.permission.ACCESS_FINE_LOCATION') {
    const { Geolocation } = await import('@capacitor/geolocation')
    return (await Geolocation.requestPermissions({ permissions: ['location'] })).location
  }
  const { Camera } = await import('@capacitor/camera')
  const kind = permission === 'android.permission.CAMERA' ? 'camera' : 'photos'
  return (await Camera.requestPermissions({ permissions: [kind] }))[kind]
}

async function askBrowserForPosition(): Promise<PermissionAnswer> {
  const status = await navigator.permissions?.query({ name: 'geolocation' }).catch(() => undefined)
  if (status?.state === 'granted') return 1
  if (status?.state === 'denied') return -1
  // Only a request for a position makes a browser ask. The answer is known before the position is.
  const isGranted = await new Promise<boolean>((resolve) => {
    status?.addEventListener('change', () => resolve(status.state === 'granted'), { once: true })
    navigator.geolocation.getCurrentPosition(
      () => resolve(true),
      (error) => resolve(error.code !== error.PERMISSION_DENIED),
      { maximumAge: Infinity, timeout: 15_000 },
    )
  })
  if (isGranted) return 1
  return (status?.state as PermissionState | undefined) === 'denied' ? -1 : 0
}

/** Only a request for its sound makes a system ask for the microphone, in the app as in a browser. */
async function askForMicrophone(): Promise<PermissionAnswer> {
  try {
    const stream = await navigator.mediaDevices.getUserMedia({ audio: true })
    for (const track of stream.getTracks()) track.stop()
    return 1
  } catch (error) {
    console.warn('No microphone', error)
    const name = 'microphone' as PermissionName
    const status = await navigator.permissions?.query({ name }).catch(() => undefined)
    return status?.state === 'denied' ? -1 : 0
  }
}

/** Whether the phone's location service is on. A browser doesn't tell; there locating itself fails. */
export async function isLocationOn(): Promise<boolean> {
  if (!isWrapped()) return 'geolocation' in navigator
  const { Geolocation } = await import('@capacitor/geolocation')
  return Geolocation.checkPermissions().then(
    () => true,
    () => false,
  )
}

/** No page and no plugin in use can open the system's settings: the user is told where to look. */
export async function tellWhereToAllow(): Promise<void> {
  await alert(
    isWrapped()
      ? `请在手机的“设置”中找到“${settings.app_name}”，打开所需的权限后再试`
      : '请在浏览器的网站设置中允许本站使用所需的权限，然后再试',
  )
}
