import { owedAnswers } from '@/shared/login/owed.ts'
import { runStorage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { getSmallInfo } from '@/shared/share/smallInfo.ts'

/** What a home asks for once after each login, and after a change of side. */
export function useHomeStart(side: 'Client' | 'Manage'): void {
  const { session } = usePage()
  if (!session.accountInfo) return
  if (owedAnswers().length) {
    void import('@/shared/login/lateAnswers.ts').then(
      ({ askOwed }) => askOwed(),
      // The next home asks again.
      () => undefined,
    )
  }
  // Each side shares cards of a mini program of its own.
  if (runStorage.get('homeHasStarted') === side) return
  void getSmallInfo(session, side).then((isKnown) => isKnown && runStorage.set('homeHasStarted', side))
}
