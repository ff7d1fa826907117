import type { Pages } from './view.ts'
import { toast } from './dialogs.ts'

/** Links may lead to pages that are still being written: they say so. */
export function isBuilt(pages: Pages, page: string): boolean {
  if (Object.hasOwn(pages, page)) return true
  toast('即将开放')
  return false
}
