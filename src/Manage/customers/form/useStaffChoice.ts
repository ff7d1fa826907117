import { shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { closeKeyboard } from '@/phone/closeKeyboard.ts'
import type { StaffMember } from './salesmen.ts'
import type { Staff } from './useStaff.ts'

/** Opens a choice of staff, once there is somebody to choose. */
export function useStaffChoice(
  staff: () => Staff,
  list: () => readonly StaffMember[],
  /** `allowed` checks whether the account may change it, and says why not. */
  rules: () => { empty: string; allowed?: () => Promise<boolean> },
) {
  const isChoosing = shallowRef(false)
  async function open(): Promise<void> {
    const { empty, allowed } = rules()
    if (allowed && !(await allowed())) return
    closeKeyboard()
    if (!(await staff().all.ensureLoaded())) return
    if (!list().length) return toast(empty)
    isChoosing.value = true
  }
  return { isChoosing, open }
}
