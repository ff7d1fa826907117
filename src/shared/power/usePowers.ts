import { reactive, ref } from 'vue'
import type { AsmxReply } from '@/platform/call.ts'
import { controlIds, type ControlId } from '@/platform/powData.ts'
import { GetPageckPower, type ControlRestriction } from '@/platform/QorvWebService.ts'
import { usePage } from '@/shared/session/usePage.ts'

export interface PowerOutcome {
  /** "错误": nothing was restricted. */
  reply: AsmxReply<ControlRestriction[]> | '错误'
  /** False when no answer came. Pages then go on as if all were allowed, but keep hidden what they must not leak. */
  answered: boolean
}

/**
 * Which controls of a page its user may use; all of them until a check takes some away. Code asks `powers`, a
 * template `v-if="!isHidden('btnverfy')" :disabled="isDisabled('btnverfy')"`.
 */
export function usePowers() {
  const { session } = usePage()
  const powers = reactive(Object.fromEntries(controlIds.map((id) => [id, true]))) as Record<
    ControlId,
    boolean
  >
  const restricted = reactive(new Map<string, 'hidden' | 'disabled'>())
  const IsAIWoodSetting = ref(false)

  function ckPagePowerCommon(controlId: string, isDisble: unknown, controtype: unknown): void {
    if (Object.hasOwn(powers, controlId)) powers[controlId as ControlId] = false
    const how = staysVisible(isDisble, controtype) ? 'disabled' : 'hidden'
    // Checks answer in any order, so the stricter answer holds.
    if (restricted.get(controlId) !== 'hidden') restricted.set(controlId, how)
  }

  /** Takes away what the user may not use, then tells how the check ended. Lists can be joined. */
  async function ckPagePowerPromiseFun(controls: readonly string[]): Promise<PowerOutcome> {
    const reply = await GetPageckPower({
      dbkey: session.dbkey,
      sysUserId: session.SystemUserId ?? '',
      jsonData: [...controls],
    })
    if (reply.failed || reply.empty) return { reply: '错误', answered: false }
    if (reply.ReturnObj2) IsAIWoodSetting.value = reply.ReturnObj2.IsAIWoodSetting === true
    if (reply.Result) return { reply: '错误', answered: true }
    for (const { controlId, isDisble, controtype } of reply.ReturnObj ?? []) {
      ckPagePowerCommon(controlId, isDisble, controtype)
    }
    return { reply, answered: true }
  }

  return {
    powers,
    IsAIWoodSetting,
    isHidden: (controlId: ControlId) => restricted.get(controlId) === 'hidden',
    isDisabled: (controlId: ControlId) => restricted.get(controlId) === 'disabled',
    ckPagePowerCommon,
    ckPagePowerPromiseFun,
    /** For controls that nothing else waits for. */
    ckPagePower: (controls: readonly string[]): void => void ckPagePowerPromiseFun(controls),
  }
}

/** For parts of a page, which ask the page's own check. */
export type Powers = ReturnType<typeof usePowers>

/** A button can stand there greyed out; a block of the page can't. */
function staysVisible(isDisble: unknown, controtype: unknown): boolean {
  return /^(true|1)$/i.test(String(isDisble)) && controtype !== 'block'
}
