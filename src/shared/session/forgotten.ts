import { watch } from 'vue'
import { answerToasts, confirm } from '@/phone/dialogs.ts'
import type { View } from '@/phone/view.ts'
import { mayAskForSession } from '@/platform/sessionOwner.ts'
import { storage } from './storage.ts'

/** Whether the platform has forgotten the login, by its words: no other try can help. */
export const isForgotten = (message: string): boolean => /登录.*(失效|过期)|重新登录/.test(message)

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

async function ask(text: string): Promise<void> {
  isAsking = true
  const isWanted = await confirm(text, { confirm: '重新登录' })
  isAsking = false
  if (!isWanted || !front) return
  const { logInAgain } = await import('@/shared/login/logInAgain.ts')
  logInAgain(front)
}
