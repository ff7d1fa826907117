import { confirm, toast } from '@/phone/dialogs.ts'
import { getRecordDetail, signBack, type VisitRecord, type VisitStateCode } from '@/platform/visits.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { prepareVisit } from './prepareVisit.ts'

export const stepTexts: Record<VisitStateCode, string> = {
  0: '去拜访',
  1: '签退',
  2: '写记录',
  3: '查看记录',
}

/** First words of the question whether to delete a plan: its check-in and record are deleted too. */
export const lossText = (state: VisitStateCode | undefined): string =>
  state === 0 ? '' : '已有的打卡和拜访记录会一起删除，'

/** Takes a planned visit to its next step: check-in, signing out, summary, and then the finished record. */
export function useVisitStep() {
  const { view, session } = usePage()
  const { waitFor } = useWaiting()
  prepareVisit(view, session)
  view.preload('visitSummary')

  const hasLeft = async (id: string) => {
    const { failed, BizData } = await getRecordDetail({ id })
    return failed ? undefined : !!BizData?.signBackTime
  }

  /** `left` is called once the salesman has signed out. */
  return async function takeStep(
    {
      id,
      planId = '',
      state,
      name,
      CustomerId,
    }: Pick<VisitRecord, 'id' | 'planId' | 'state' | 'name' | 'CustomerId'>,
    left: () => void,
  ): Promise<void> {
    const personal = { customerName: name }
    if (state === 0) {
      const visit = { type: 'visit', visitId: planId, customerId: CustomerId } as const
      return view.open('visitingTask', visit, { personal })
    }
    if (state === 2) return view.open('visitSummary', { recordId: id }, { personal })
    if (state === 3) return view.open('visitDetails', { recordId: id })
    if (!(await confirm('是否确定签退么', { confirm: '确定' }))) return
    const { Result, Message } = await waitFor(verifyIfLost(signBack({ id }), () => hasLeft(id)))
    if (Result) left()
    toast(Result ? '签退成功' : Message || '签退失败，请稍后重试')
  }
}
