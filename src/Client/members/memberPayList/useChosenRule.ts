import { usePage } from '@/kit/session/usePage.ts'
import { viewStorage } from '@/kit/session/storage.ts'
import type { CardToPay } from './useCardPayment.ts'

/** The chosen card and its price. Kept, since an unpaid WeChat payment leads back here without them. */
export function useChosenRule(): CardToPay {
  const { view, launch } = usePage<'memberPayList'>()
  const kept = viewStorage(view.id)
  const read = (name: keyof CardToPay) => {
    if (launch.has(name)) kept.set(name, launch.text(name))
    return kept.get(name) ?? ''
  }
  return { RuleId: read('RuleId'), price: read('price') }
}
