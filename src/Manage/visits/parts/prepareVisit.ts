import { whenIdle } from '@/phone/whenIdle.ts'
import type { View } from '@/phone/view.ts'
import type { Session } from '@/kit/session/session.ts'

/** Preloads the visit form and the sheets of its rows: at the customer's there may be no network. */
export function prepareVisit(view: View, session: Session): void {
  if (!view.inApp) return
  view.preload('visitingTask')
  const loadRest = () =>
    Promise.all([
      import('./visitStates.ts').then(({ loadVisitStates }) => loadVisitStates(session)),
      import('./RemindFields.vue'),
      import('./IntervalSheet.vue'),
      import('@/shared/customers/ChoiceSheet.vue'),
      import('@/kit/popup/DatePopup.vue'),
      import('@capacitor/geolocation'),
    ])
  // A failure is ignored here: it shows when the sheet is opened.
  whenIdle(() => void loadRest().catch(() => undefined))
}
