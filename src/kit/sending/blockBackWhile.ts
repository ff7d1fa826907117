import { toast } from '@/phone/dialogs.ts'
import type { View } from '@/phone/view.ts'

/**
 * For what must not be left while it is on its way: who went back now wouldn't learn what became of it, or take it for
 * given up. `doing`: "正在保存".
 */
export function blockBackWhile<T>(view: View, doing: string, work: () => Promise<T>): Promise<T> {
  const release = view.onBack(() => toast(`${doing}，请稍候`))
  return work().finally(release)
}
