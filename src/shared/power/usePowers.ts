import { computed, proxyRefs, ref, shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { GetPageckPower, type ControlId } from '@/platform/powData.ts'
import { useTimeout } from '@/kit/page/listeners.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { usePage } from '@/kit/session/usePage.ts'

/**
 * What the account may use of the controls that need a right:
 *
 *     const { may, allows } = usePowers(powData.customerVisit)
 *
 * `may` says what is shown: nothing until the platform has answered, who is asked again where that got lost. What a tap
 * does waits for it: `if (await allows('IsCustomer_Order'))`. `isTaken` is for what stands there for nearly
 * everybody, and is taken away from a few. A field can stand there greyed out instead: `isHidden` and `isDisabled` tell
 * which.
 */
export function usePowers(controls: readonly ControlId[], { immediate = true } = {}) {
  const { session } = usePage()
  const restricted = shallowRef<ReadonlyMap<string, 'hidden' | 'disabled'>>()
  const IsAIWoodSetting = ref(false)

  async function ask(): Promise<void> {
    const { failed, empty, Result, ReturnObj, ReturnObj2 } = await GetPageckPower({
      dbkey: session.dbkey,
      sysUserId: session.SystemUserId ?? '',
      jsonData: [...controls],
    })
    // `Result` is false when something is restricted, and `ReturnObj` lists it. Without that list: asks again.
    if (failed || empty || !(Result || ReturnObj)) return void (restricted.value || askAgain())
    if (ReturnObj2) IsAIWoodSetting.value = ReturnObj2.IsAIWoodSetting === true
    const taken = new Map<string, 'hidden' | 'disabled'>()
    for (const { controlId, isDisble, controtype } of Result ? [] : (ReturnObj ?? [])) {
      const isStricter = taken.get(controlId) === 'hidden'
      if (!isStricter) taken.set(controlId, staysVisible(isDisble, controtype) ? 'disabled' : 'hidden')
    }
    restricted.value = taken
  }
  const { start: askAgain } = useTimeout(() => void ask(), 5000)
  let isAsked = immediate
  /** Settles when the first answer has come, or was waited for in vain. */
  const settled = immediate ? ask() : Promise.resolve()
  const { waitFor } = useWaiting()
  useShownAgain(() => void (isAsked && !restricted.value && ask()))

  const may = (control: ControlId) => restricted.value?.has(control) === false

  /** For a tap: false, and the reason is said, when the account may not do it, or nobody knows. */
  async function allows(control: ControlId, refusal = '没有该操作权限'): Promise<boolean> {
    if (!restricted.value) await waitFor(settled)
    if (!restricted.value) await waitFor(ask())
    const isAllowed = may(control)
    if (!isAllowed) toast(restricted.value ? refusal : '网络异常，请稍后重试')
    return isAllowed
  }

  return proxyRefs({
    isKnown: computed(() => restricted.value !== undefined),
    may,
    allows,
    isTaken: (control: ControlId) => restricted.value?.has(control) === true,
    isHidden: (control: ControlId) => restricted.value?.get(control) === 'hidden',
    isDisabled: (control: ControlId) => restricted.value?.get(control) === 'disabled',
    IsAIWoodSetting,
    settled,
    ask(): Promise<void> {
      isAsked = true
      return ask()
    },
  })
}

/** What `usePowers` returns, for parts of a page. */
export type Powers = ReturnType<typeof usePowers>

/** A button can stand there greyed out; a block of the page can't. */
function staysVisible(isDisble: unknown, controtype: unknown): boolean {
  return /^(true|1)$/i.test(String(isDisble)) && controtype !== 'block'
}
