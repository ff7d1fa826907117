import { toast } from '@/phone/dialogs.ts'
import type { View } from '@/phone/view.ts'

/**
 * Blocks back while something is being sent: who left now wouldn't learn the result, or would take it for cancelled.
 * `doing`: "正在保存".
 */
export function blockBackWhile<T>(view: View, doing: string, work: () => Promise<T>): Promise<T> {
  const release = view.onBack(() => toast(`${doing}，请稍候`))
  return work().finally(release)
}
