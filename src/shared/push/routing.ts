import { confirm } from '@/phone/dialogs.ts'
import type { PushMessage } from '@/phone/push.ts'
import type { View } from '@/phone/view.ts'
import { settings } from '@/settings.ts'
import { isVisitor } from '@/kit/session/session.ts'
import { storage } from '@/kit/session/storage.ts'

type Asking = Pick<View, 'page' | 'open'>

const routes: Record<string, (view: Asking) => Promise<void>> = {
  orderInfo: (view) => view.open('Client/my_order', { attName: '待收货' }),
  presellList: (view) => view.open('Client/sellInAdvance'),
  couponCenter: (view) => view.open('Client/couponCenterList'),
  promotionActivityList: (view) => view.open('Client/order_promotion'),
}

/** Lets the page that is starting finish, before another opens above it. */
const settling = 500

/** The start page keeps a message until someone has logged in; any other page follows it. */
export function receivePush(message: PushMessage, view: Asking): void {
  if (view.page === 'login') storage.set('uni_push_data', message)
  else void followPush(message, view)
}

export async function followPush(message: PushMessage, view: Asking): Promise<void> {
  const { path, side } = message.payload ?? {}
  await new Promise((resolve) => setTimeout(resolve, settling))
  if (view.page.startsWith('Manage/') && side === 'client') {
    await confirm('接收到推送消息,请切换到订货端查看')
    return
  }
  const route = Object.hasOwn(routes, path) ? routes[path] : undefined
  await route?.(view)
}

/** Follows the message that the start page kept, once. Visitors leave it for whoever logs in. */
export function followKeptPush(view: Asking): void {
  if (!settings.isUnipush || isVisitor()) return
  const kept = storage.get('uni_push_data')
  storage.remove('uni_push_data')
  if (kept) void followPush(kept, view)
}
