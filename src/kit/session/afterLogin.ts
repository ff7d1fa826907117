import { whenIdle } from '@/phone/whenIdle.ts'
import type { View } from '@/phone/view.ts'
import { pendingFlags } from './pendingFlags.ts'
import type { Session } from './session.ts'
import { runStorage } from './storage.ts'

/** Requests that go once after each login or change of side, from whichever page opens first. */
export function askAfterLogin({ page }: View, session: Session): void {
  if (!session.accountInfo || page === 'login') return
  if (pendingFlags().length) {
    whenIdle(() => {
      void import('@/kit/login/loadFlag.ts').then(
        ({ retryPendingFlags }) => retryPendingFlags(),
        // The next page asks again.
        () => undefined,
      )
    })
  }
  // Each side shares cards of a mini program of its own.
  const side = page.startsWith('Manage/') ? 'Manage' : 'Client'
  whenIdle(() => {
    if (runStorage.get('smallInfoOf') === side) return
    runStorage.set('smallInfoOf', side)
    void import('@/kit/session/smallInfo.ts')
      .then(({ getSmallInfo }) => getSmallInfo(session, side))
      .catch(() => false)
      .then((isKnown) => isKnown || runStorage.remove('smallInfoOf'))
  })
}
