import { sideOf } from '@/phone/address.ts'
import { whereTo } from '@/phone/device/destination.ts'
import { leaveTo } from '@/phone/device/leaveTo.ts'
import { toast } from '@/phone/dialogs.ts'
import type { View } from '@/phone/view.ts'
import { settings, type Settings } from '@/settings.ts'
import { showSite } from '@/shared/outside/showSite.ts'

/** Opens a site that a decorated page leads to. */
export async function openSite(view: View, address: string): Promise<void> {
  const destination = whereTo(address, location.origin, [])
  if (destination.kind === 'page') await view.open(destination.address)
  else if (destination.kind !== 'site') toast('不能打开这个地址')
  else if (view.inApp) await showSite(view, destination.address)
  else {
    const cookie = originCookie(sideOf(view.page), destination.address, settings)
    if (cookie) document.cookie = cookie
    leaveTo(destination.address)
  }
}

/** The cookie by which design tools lead back to the mall that their visitor came from. */
export function originCookie(
  side: string,
  address: string,
  { openlink, cookieDomain }: Pick<Settings, 'openlink' | 'cookieDomain'>,
): string | undefined {
  if (!openlink.split(',').some((site) => site.trim() && address.includes(site.trim()))) return
  return `isjumpmobilePara=${side};path=/${cookieDomain && `;domain=${cookieDomain}`}`
}
