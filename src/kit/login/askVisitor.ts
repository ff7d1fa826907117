import { sideOf } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'
import type { AskedPage } from './enterHome.ts'
import { currentHome } from '@/kit/session/home.ts'
import { offerLogin } from './logout.ts'
import { askToLogIn, mallLogin, openTourLogin } from './openTourLogin.ts'
import { linkTo } from '@/kit/session/wayBack.ts'

const isInMall = (view: View) => sideOf(view.page) === 'Shop'

/** Asks a visitor to log in or register. `back` is the page that opens afterwards. */
export async function askVisitor(view: View, back: AskedPage): Promise<void> {
  if (isInMall(view)) await openTourLogin(view, linkTo(back))
  else await offerLogin(view, { ...back })
}

/**
 * Asks a visitor to log in for a page that isn't for visitors. Who declines is led back to where they looked around.
 */
export async function askBeforePage(view: View, back: AskedPage): Promise<void> {
  const login = isInMall(view) && (await askToLogIn()) ? mallLogin(linkTo(back)) : undefined
  if (!isInMall(view) && (await offerLogin(view, { ...back }))) return
  // The app's first page has nothing below it.
  if (view.inApp && !view.openerId) return void view.restart(currentHome(view) ?? 'login', {}, login)
  view.close()
  if (login) void view.open(login)
}
