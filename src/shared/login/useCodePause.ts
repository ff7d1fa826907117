import { shallowRef } from 'vue'
import { useInterval } from '@/shared/page/lasting.ts'

/** Between two codes to one phone. */
export const codePause = 120_000

/** The seconds until another code can be sent to a phone, after the one of `sentAt`. */
export function useCodePause(sentAt = 0) {
  const secondsLeft = shallowRef(0)
  let mayAskAt = sentAt + codePause
  // Timers stand still while the phone sleeps, so the clock decides.
  const clock = useInterval(count, 1000)

  function count() {
    secondsLeft.value = Math.max(0, Math.ceil((mayAskAt - Date.now()) / 1000))
    if (!secondsLeft.value) clock.stop()
  }
  clock.start()
  count()

  /** Another code was sent. */
  function restart() {
    mayAskAt = Date.now() + codePause
    count()
    clock.start()
  }

  return { secondsLeft, restart }
}
