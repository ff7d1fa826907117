import { atRest } from '@/phone/atRest.ts'
import type { View } from '@/phone/view.ts'
import { owedAnswers } from '@/kit/login/owed.ts'
import type { Session } from './session.ts'
import { runStorage } from './storage.ts'

/** What is asked for once after each login, and after a change of side, by whichever page comes first. */
export function askAfterLogin({ page }: View, session: Session): void {
  if (!session.accountInfo || page === 'login') return
  if (owedAnswers().length) {
    atRest(() => {
      void import('@/kit/login/lateAnswers.ts').then(
        ({ askOwed }) => askOwed(),
        // The next page asks again.
        () => undefined,
      )
    })
  }
  // Each side shares cards of a mini program of its own.
  const side = page.startsWith('Manage/') ? 'Manage' : 'Client'
  atRest(() => {
    if (runStorage.get('smallInfoOf') === side) return
    runStorage.set('smallInfoOf', side)
    void import('@/kit/session/smallInfo.ts')
      .then(({ getSmallInfo }) => getSmallInfo(session, side))
      .catch(() => false)
      .then((isKnown) => isKnown || runStorage.remove('smallInfoOf'))
  })
}
