import { toast } from './dialogs.ts'

/** Links from outside, and old ones, may lead to pages that don't exist: whoever follows them is told so. */
export function checkPage(exists: boolean): boolean {
  if (!exists) toast('没有找到这个页面')
  return exists
}
