import { viewId } from '@/phone/address.ts'
import { chooseAction, confirm, toast } from '@/phone/dialogs.ts'
import {
  DeleteCustomers,
  SetCustomerBan,
  SetCustomerMultiLevel,
  SetCustomersFormal,
} from '@/platform/customer.ts'
import type { RestReply } from '@/platform/call.ts'
import { setCustomerStaffAccount } from '@/shared/people/setCustomerStaffAccount.ts'
import { usePage } from '@/shared/session/usePage.ts'
import type { CustomerPage } from './useCustomerPage.ts'

/** What staff do with a customer as a whole. */
export function useCustomerActions(
  { cid, record }: CustomerPage,
  {
    end,
    leave,
  }: {
    /** The page has done its work. */ end: () => void
    /** There is no such customer any more. */ leave: () => void
  },
) {
  const { view } = usePage()

  /** The list shows it as well. */
  const tellList = () => view.fire(viewId('customer'), 'refreshCustomer')

  const agreed = (question: string) => confirm(question, { confirm: '是', cancel: '否' })

  /** Asks first; then the page shows the customer as it is now. */
  async function change(question: string, send: () => Promise<RestReply>, success: string) {
    if (!(await agreed(question))) return
    const { Result, Message } = await send()
    toast(Result ? success : Message)
    if (!Result) return
    tellList()
    await record.renew()
  }

  /** Where several customers can be named, one is refused within a reply that says yes. */
  async function ofOne(reply: ReturnType<typeof DeleteCustomers>): Promise<RestReply> {
    const whole = await reply
    const own = whole.BizData?.[0]
    return whole.Result && own ? { Result: own.Result, Message: own.Message ?? '' } : whole
  }

  const makeFormal = () =>
    change('确认将该客户转为正式客户?', () => ofOne(SetCustomersFormal({ CusIds: cid })), '转正成功')

  function switchLevels() {
    const IsMultiLevel = !record.value?.IsMultiLevel
    const name = IsMultiLevel ? '开通多级' : '取消多级'
    return change(
      `确认${name}?`,
      () => SetCustomerMultiLevel({ CustomerId: cid, IsMultiLevel }),
      `${name}成功`,
    )
  }

  function switchBan() {
    const IsBan = !record.value?.IsBan
    const name = IsBan ? '禁用' : '启用'
    return change(`确认${name}该客户?`, () => SetCustomerBan({ CustomerId: cid, IsBan }), `${name}成功`)
  }

  async function remove() {
    if (!(await agreed('确认删除该客户?'))) return
    const { Result, Message } = await ofOne(DeleteCustomers({ CusIds: cid }))
    toast(Result ? '删除成功' : Message)
    if (!Result) return
    tellList()
    leave()
  }

  async function openMore() {
    const chosen = await chooseAction([record.value?.IsBan ? '启用' : '禁用', '删除'])
    if (chosen !== undefined) await (chosen ? remove() : switchBan())
  }

  async function returnToPool() {
    const question = record.value?.UnFinishVisitPlanNum
      ? '如果当前客户有未完成的计划拜访将会被删除，确定将该客户退回公共客户？'
      : '确认退回公共客户?'
    if (!(await confirm(question)) || !(await setCustomerStaffAccount(1, cid))) return
    toast('成功退回公共客户列表')
    tellList()
    end()
  }

  return { tellList, makeFormal, switchLevels, openMore, returnToPool }
}
