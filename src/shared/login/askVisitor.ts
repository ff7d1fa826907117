import type { Launch } from '@/phone/launch.ts'
import type { View } from '@/phone/view.ts'
import { presentHome } from './home.ts'
import { exitFunction } from './logout.ts'

/** For a page that isn't for visitors: who doesn't log in is led back to where they looked around. */
export async function askBeforePage(view: View, back: Launch): Promise<void> {
  if (await exitFunction(view, back)) return
  // The app's first page has nothing below it.
  if (view.inApp && !view.openerId) view.restart(presentHome() ?? 'login')
  else view.close()
}
