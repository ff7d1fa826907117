import { shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { inputLoseFocus } from '@/shared/form/inputLoseFocus.ts'
import type { StaffMember } from './salesmen.ts'
import type { Staff } from './useStaff.ts'

/** Opens a choice of staff, once there is somebody to choose. */
export function useStaffChoice(
  staff: () => Staff,
  list: () => readonly StaffMember[],
  words: () => { empty: string; refusal?: string },
) {
  const isChoosing = shallowRef(false)
  async function open(): Promise<void> {
    const { empty, refusal } = words()
    if (refusal) return toast(refusal)
    inputLoseFocus()
    const { all } = staff()
    if (all.state === 'failed' && !(await all.refresh())) return toast(all.failure)
    if (all.state === 'loading') return
    if (!list().length) return toast(empty)
    isChoosing.value = true
  }
  return { isChoosing, open }
}
