import { onScopeDispose } from 'vue'
import { onPushMessage } from '@/phone/push.ts'
import { useView } from '@/phone/view.ts'
import { settings } from '@/settings.ts'
import { receivePush, followKeptPush } from './routing.ts'

/**
 * Push messages for the start page and the tab shells. A shell asks for the message that came before the login
 * when its first page stands: `push.followKeptPush()`.
 */
export function usePush() {
  const view = useView()
  const isOn = settings.isUnipush && view.inApp
  if (isOn) onScopeDispose(onPushMessage((message) => receivePush(message, view)))
  return {
    /** This installation at the push service; "" until it is known. */
    clientId: () => (isOn ? (window.pushClientId ?? '') : ''),
    followKeptPush: () => followKeptPush(view),
  }
}
