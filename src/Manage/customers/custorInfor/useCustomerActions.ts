import { chooseAction, confirm, toast } from '@/phone/dialogs.ts'
import {
  DeleteCustomers,
  SetCustomerBan,
  SetCustomerMultiLevel,
  SetCustomersFormal,
} from '@/platform/customer.ts'
import type { RestReply } from '@/platform/call.ts'
import type { CustomerDetail } from '@/platform/customerDetail.ts'
import { staleCheck } from '@/kit/page/staleCheck.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { setCustomerStaffAccount } from '../form/setCustomerStaffAccount.ts'
import { verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import { usePage } from '@/kit/session/usePage.ts'
import type { CustomerPage } from './useCustomerPage.ts'

/** What staff do with a customer as a whole. */
export function useCustomerActions(
  { cid, record }: CustomerPage,
  {
    tellList,
    end,
    leave,
  }: {
    /** Reloads the list of customers. */ tellList: () => void
    /** Closes the page, unless something typed would be lost. */ end: () => void
    /** Closes the page of a deleted customer. */ leave: () => void
  },
) {
  const { session } = usePage()
  const { waitFor } = useWaiting()

  const agreed = (question: string) => confirm(question, { confirm: '是', cancel: '否' })

  /** Asks, sends the change, and reloads the customer. `isDone` checks them when the answer got lost. */
  async function change(
    question: string,
    send: () => Promise<RestReply>,
    isDone: (now: CustomerDetail | undefined) => boolean,
    success: string,
    next: () => unknown = record.renew,
  ): Promise<void> {
    if (!(await agreed(question))) return
    const look = async () => ((await record.renew()) ? isDone(record.value) : undefined)
    const { Result, Message } = await waitFor(verifyIfLost(send(), look))
    if (!Result) return toast(Message || '操作失败，请稍后重试')
    tellList()
    // Blocks the page until it shows the customer's new state: the next actions depend on it.
    await waitFor(Promise.resolve(next()))
    toast(success)
  }

  /** The reply for this customer: calls for several put each refusal inside a successful reply. */
  async function ofOne(reply: ReturnType<typeof DeleteCustomers>): Promise<RestReply> {
    const whole = await reply
    const own = whole.BizData?.[0]
    return whole.Result && own ? { Result: own.Result, Message: own.Message ?? '' } : whole
  }

  const makeFormal = () =>
    change(
      '确认将该客户转为正式客户?',
      () => ofOne(SetCustomersFormal({ CusIds: cid })),
      (now) => !!now && now.AccountType !== 3,
      '转正成功',
    )

  function switchLevels() {
    const IsMultiLevel = !record.value?.IsMultiLevel
    const name = IsMultiLevel ? '开通多级' : '取消多级'
    return change(
      `确认${name}?`,
      () => SetCustomerMultiLevel({ CustomerId: cid, IsMultiLevel }),
      (now) => !!now && !!now.IsMultiLevel === IsMultiLevel,
      `${name}成功`,
    )
  }

  function switchBan() {
    const IsBan = !record.value?.IsBan
    const name = IsBan ? '禁用' : '启用'
    return change(
      `确认${name}该客户?`,
      () => SetCustomerBan({ CustomerId: cid, IsBan }),
      (now) => !!now && !!now.IsBan === IsBan,
      `${name}成功`,
    )
  }

  const remove = () =>
    change(
      '确认删除该客户?',
      () => ofOne(DeleteCustomers({ CusIds: cid })),
      (now) => !now,
      '删除成功',
      leave,
    )

  async function openMore() {
    const chosen = await chooseAction([record.value?.IsBan ? '启用' : '禁用', '删除'])
    if (chosen !== undefined) await (chosen ? remove() : switchBan())
  }

  async function returnToPool() {
    const whatGoes = () => [
      record.value?.StaffId,
      record.value?.StaffName,
      record.value?.UnFinishVisitPlanNum,
    ]
    const isAsRead = staleCheck(record, whatGoes, '客户已有变动，请核对后再退回')
    const question = record.value?.UnFinishVisitPlanNum
      ? '如果当前客户有未完成的计划拜访将会被删除，确定将该客户退回公共客户？'
      : '确认退回公共客户?'
    if (!(await confirm(question)) || !(await waitFor(isAsRead()))) return
    if (!(await waitFor(setCustomerStaffAccount(session, 1, cid)))) return
    toast('成功退回公共客户列表')
    tellList()
    end()
  }

  return { makeFormal, switchLevels, openMore, returnToPool }
}

export type CustomerActions = ReturnType<typeof useCustomerActions>
