import { toast } from './dialogs.ts'

/** Links may lead to pages that are still being written: they say so. */
export function isBuilt(isAmongPages: boolean): boolean {
  if (!isAmongPages) toast('即将开放')
  return isAmongPages
}
