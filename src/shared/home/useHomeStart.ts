import { owedAnswers } from '@/shared/login/owed.ts'
import { runStorage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { getSmallInfo } from '@/shared/share/smallInfo.ts'

/** What a home asks for once after each login. */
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
  if (runStorage.get('homeHasStarted')) return
  runStorage.set('homeHasStarted', 'true')
  void getSmallInfo(session, side)
}
