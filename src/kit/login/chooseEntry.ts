import { chooseAction } from '@/phone/dialogs.ts'
import type { LoginEntryCode } from '@/platform/records.ts'

/** Asks on which side to work; undefined when the sheet was closed. */
export async function chooseEntry(): Promise<LoginEntryCode | undefined> {
  const index = await chooseAction(['供货端', '订货端'], '请选择登录入口')
  return index === undefined ? undefined : index === 0 ? 'Suplier' : 'Client'
}
