/*
 * Gathers what the start page needs for ways in beside an account: flags for which of them to
 * show, and the functions behind them. The launch parameters are read once, at the call, into one
 * mall that registering, WeChat and the open mall draw on. In the app, settings supply the mids
 * for looking around and registering; in a browser the link's own mid decides, and without one
 * neither is offered.
 */
import { shallowRef } from 'vue'
import { isWeixinBrowser } from '@/phone/device/app.ts'
import { leaveTo } from '@/phone/device/leaveTo.ts'
import { openOutside } from '@/phone/device/openOutside.ts'
import type { LaunchReader } from '@/phone/launch.ts'
import type { View } from '@/phone/view.ts'
import { waiting } from '@/phone/waiting.ts'
import { GetNonStandardCheckPower } from '@/platform/switches.ts'
import { settings } from '@/settings.ts'
import { noLogin } from '@/kit/login/guestLogin.ts'
import type { Session } from '@/kit/session/session.ts'
import { storage } from '@/kit/session/storage.ts'
import { askedPage } from '@/kit/login/enterHome.ts'
import { loginPlace } from '@/kit/login/loginPlace.ts'
import { isStoreReviewing } from '@/kit/login/storeReview.ts'
import { weixLoginByBrowser, type Mall } from '@/kit/login/weixLogin.ts'

/** The ways in beside an account: looking around, registering, applying as a merchant, WeChat. */
export function useWaysIn(view: View, launch: LaunchReader, session: Session) {
  const mid = launch.text('mid')
  // A link with mid 7 and an empty cid gives cid 7 as well.
  const mall: Mall = { mid, cid: launch.text('cid') || mid, staffId: launch.text('staffId') }
  storage.set('IsCustomMall', mid !== '')

  /** Whose open mall can be looked at. */
  const guestMid = view.inApp ? settings.appUpdateMid : mid
  const canRegister = (view.inApp ? settings.registerMid : mid) !== ''
  const hasWeix = mid !== '' && isWeixinBrowser()
  const isMerchantEntryShown = shallowRef(false)
  const isGuestBusy = shallowRef(false)

  async function showMerchantEntry() {
    const { data: flags } = await GetNonStandardCheckPower({ mid: settings.appUpdateMid })
    if (!flags?.IsDeliver) return
    // Only a definite false shows the entry; with any other answer it stays hidden.
    isMerchantEntryShown.value = (await isStoreReviewing(session.ParentmanufacturersId)) === false
  }
  if (view.inApp && settings.isCustomized) void showMerchantEntry()

  /** The stores' reviewers look around inside the app, everyone else in the open mall. */
  async function lookAround() {
    if (isGuestBusy.value) return
    if (!view.inApp) return openMall()
    isGuestBusy.value = true
    const isReviewed = await waiting.until(isStoreReviewing(session.ParentmanufacturersId))
    if (isReviewed === false) openMall()
    // Guest login is tried only after a truthy answer. Once it succeeds the flag stays set, so
    // further taps do nothing; otherwise the button works again.
    if (!isReviewed || !(await waiting.until(noLogin(view)))) isGuestBusy.value = false
  }

  /** Opens the open mall. It may stand on another host: a browser leaves this page for it. */
  function openMall() {
    // In the app both parameters carry the mid from the settings, whatever the link said.
    const query = new URLSearchParams({ mid: guestMid, cid: view.inApp ? guestMid : mall.cid })
    const address = `${session.shareURL}?${query}`
    if (view.inApp) void openOutside(address, view)
    else leaveTo(address)
  }

  return {
    canLookAround: guestMid !== '',
    isGuestBusy,
    lookAround,
    canRegister,
    // Spread last, the mall's values win over same-named ones from `loginPlace`; without a mid
    // they are left out.
    register: () => view.open('Client/join_register_one', { ...loginPlace(launch), ...(mid ? mall : {}) }),
    isMerchantEntryShown,
    applyAsMerchant: () => view.open('Client/merchantJoin'),
    hasWeix,
    weixLogin: () => weixLoginByBrowser(view, mall, askedPage(launch)),
  }
}
