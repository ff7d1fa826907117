import { shallowRef, type Ref } from 'vue'
import type { View } from '@/phone/view.ts'
import type { Session } from '@/kit/session/session.ts'
import { runStorage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { getShareSettingsClient } from '@/shared/shop/shareSettings.ts'

/** Undefined until the seller's answer has come: the place of a price is kept, and stays blank. */
type PricesShown = Readonly<Ref<boolean | undefined>>

interface Asking {
  shown: Ref<boolean | undefined>
  isOpen: boolean
}

const always: PricesShown = shallowRef(true)
const asked = new WeakMap<View, Asking>()
/** Pauses before the second and the third request, in ms. */
const pauses = [1500, 4000]

/**
 * Whether this page may say what goods cost. Sellers can hide that from visitors. Every part that
 * shows a price asks here; a page that calls it when it starts has the answer as soon as its goods.
 */
export function usePricesShown(): PricesShown {
  const { view, session } = usePage()
  // Prices are hidden from visitors only. Who comes by an outside link has no account at all.
  if (session.accountInfo && !session.isGuest) return always
  let asking = asked.get(view)
  if (!asking) asked.set(view, (asking = { shown: shallowRef(), isOpen: false }))
  const known = runStorage.get(keyOf(session))
  if (known !== undefined) asking.shown.value = known === 'true'
  // A page that is about to give way to the login knows no seller.
  else if (session.manufacturersId && !asking.isOpen) void ask(session, asking)
  return asking.shown
}

const keyOf = ({ manufacturersId }: Session) => `isShowPrice.${manufacturersId}` as const

/** Without an answer no price shows, and whatever is drawn next asks again. */
async function ask(session: Session, asking: Asking): Promise<void> {
  asking.isOpen = true
  let { data: settings } = await getShareSettingsClient(session)
  for (const pause of pauses) {
    if (settings) break
    asking.shown.value = false
    await new Promise((resolve) => setTimeout(resolve, pause))
    settings = (await getShareSettingsClient(session)).data
  }
  if (settings) runStorage.set(keyOf(session), String(settings.isShowPrice))
  asking.shown.value = settings?.isShowPrice ?? false
  asking.isOpen = false
}
