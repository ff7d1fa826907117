import { toast } from './dialogs.ts'

/** Tells the user if a page doesn't exist: old links, and those from outside, may name one. */
export function checkPage(exists: boolean): boolean {
  if (!exists) toast('没有找到这个页面')
  return exists
}
