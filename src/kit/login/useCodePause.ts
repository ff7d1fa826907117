import { shallowRef, watch } from 'vue'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import { useInterval } from '@/kit/page/listeners.ts'

/** The time between two codes to one phone, in ms. */
export const codePause = 120_000

/**
 * The seconds until another code can be sent to this phone, after the one of `sentAt`. A number that was corrected gets
 * its code at once.
 */
export function useCodePause(phone: () => string, sentAt = 0) {
  const secondsLeft = shallowRef(0)
  // Kept over a reload: the phone may drop the page while its user reads the code in another app.
  const sent = useKeptValue('codeSent', () => ({ to: phone(), at: sentAt }))
  // Timers stand still while the phone sleeps, so the clock decides.
  const clock = useInterval(count, 1000)

  function count() {
    const { to, at } = sent.value
    secondsLeft.value = to === phone() ? Math.max(0, Math.ceil((at + codePause - Date.now()) / 1000)) : 0
    if (!secondsLeft.value) clock.stop()
  }
  watch(
    [phone, sent],
    () => {
      clock.start()
      count()
    },
    { immediate: true },
  )

  return {
    secondsLeft,
    /** Starts the pause anew, after another code was sent. */
    restart: (to: string) => void (sent.value = { to, at: Date.now() }),
  }
}
