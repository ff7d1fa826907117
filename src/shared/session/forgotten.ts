import { watch } from 'vue'
import { sideOf } from '@/phone/address.ts'
import { answerToasts, confirm } from '@/phone/dialogs.ts'
import type { View } from '@/phone/view.ts'
import { mayAskForSession } from '@/platform/sessionOwner.ts'
import { isVisitor } from './session.ts'
import { storage } from './storage.ts'

/** Whether the platform has forgotten the login, by its words: no other try can help. */
export const isForgotten = (message: string): boolean => /登录.*(失效|过期)|重新登录/.test(message)

/** What its user reads, and does about it. Visitors of the mall have never logged in. */
export const wordsOfForgotten = (view: View, message: string) =>
  sideOf(view.page) === 'Shop' && isVisitor()
    ? { text: '离开的时间有点长，请重新进入商城', action: '重新进入' }
    : { text: message, action: '重新登录' }

let front: View | undefined
let isHeard = false
let isAsking = false

/** Whoever is told so when something isn't done is offered the way to the login, and back to the page in sight. */
export function offerLoginAgain(view: View): void {
  if (!isHeard) {
    isHeard = true
    answerToasts((text) => {
      if (!isForgotten(text) || !mayAskForSession() || !storage.get('accountInfo')) return false
      if (!isAsking) void ask(text)
      return true
    })
  }
  // Others start out of sight, to be there at once.
  watch(view.visible, (isShown) => isShown && (front = view), { immediate: true })
}

async function ask(message: string): Promise<void> {
  if (!front) return
  isAsking = true
  const { text, action } = wordsOfForgotten(front, message)
  const isWanted = await confirm(text, { confirm: action })
  isAsking = false
  if (!isWanted) return
  const { logInAgain } = await import('@/shared/login/logInAgain.ts')
  await logInAgain(front)
}
