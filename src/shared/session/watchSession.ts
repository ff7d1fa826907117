import { alert } from '@/phone/dialogs.ts'
import type { View } from '@/phone/view.ts'
import { isSessionOver, watchOwner } from '@/platform/sessionOwner.ts'
import { presentHome } from '@/shared/login/home.ts'
import { emptySessionStorage, storage } from './storage.ts'

/** A framed page that logs out takes the whole window with it, and needn't be told about. */
const patience = 300

let isWatched = false
let isTelling = false

/** Tells the user when another tab has logged out or in, and leads on from there. */
export function watchSession(view: View): void {
  if (isWatched) return
  isWatched = true
  watchOwner(() => {
    if (isTelling) return
    isTelling = true
    setTimeout(() => void tell(view).finally(() => (isTelling = false)), patience)
  })
}

async function tell(view: View): Promise<void> {
  // The former account may be back.
  if (!isSessionOver()) return
  const other = storage.get('accountInfo')
  if (other) {
    const name = other.Name || other.Account
    await alert(`已在其他页面登录账号“${name}”，这里不再为原账号操作。`, {
      title: '账号已切换',
      confirm: '进入',
    })
  } else {
    await alert('登录已失效，请重新登录。', { title: '提示', confirm: '重新登录' })
  }
  emptySessionStorage()
  view.restart(presentHome(view) ?? 'login')
}
