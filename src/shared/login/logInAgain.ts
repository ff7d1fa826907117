import type { View } from '@/phone/view.ts'
import { storage } from '@/shared/session/storage.ts'
import { wayBack } from '@/shared/session/wayBack.ts'
import { emptyAccount } from './leftovers.ts'

/** For a session that the platform doesn't know any more. The login names its user, and leads back to this page. */
export function logInAgain(view: View): void {
  const userName = storage.get('userName') ?? ''
  emptyAccount()
  storage.set('userName', userName)
  if (view.inApp) view.restart('login', { ...wayBack(view) })
  else view.reload()
}
