/*
 * Carries out the buttons of a customer's row: `act` looks the action up in a table and runs it.
 * Assigning takes two steps: the action stores the row and opens the choice of a salesman through
 * the shared `isAssigning`, then `assign` is called with the chosen one. Claiming and assigning
 * both take the row off the list when they succeed, and renew the list when they don't.
 */
import type { Ref } from 'vue'
import { phoneSystem } from '@/phone/device/app.ts'
import { dial } from '@/phone/device/dial.ts'
import { openOutside } from '@/phone/device/openOutside.ts'
import { askOtherApp, openAppLink } from '@/phone/device/otherApps.ts'
import { alert, confirm, toast } from '@/phone/dialogs.ts'
import type { CustomerListItem } from '@/platform/customerList.ts'
import { GetCustomerByJson } from '@/platform/customerDetail.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { prepareVisit } from '@/Manage/visits/parts/prepareVisit.ts'
import { setCustomerStaffAccount } from '../form/setCustomerStaffAccount.ts'
import { askMemberState } from '@/shared/customers/member.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { settings } from '@/settings.ts'
import { hasPlace, mapLink, visitLaunch, type RowAction } from './row.ts'
import type { Customers } from './useCustomers.ts'

/** The choice of a customer's salesman. */
interface Assigning {
  isAssigning: Ref<boolean>
  /** The salesman chosen last, who is offered again. */
  staffId: Ref<string>
}

/** What staff do with one customer of the list. */
export function useRowActions(list: Customers, { isAssigning, staffId }: Assigning) {
  const { view, session } = usePage()
  const { dbkey, SystemUserId: sysUserId = '' } = session
  const { pager } = list
  const { waitFor } = useWaiting()

  if (list.isCrm) prepareVisit(view, session)

  /** The customer whose salesman is being chosen. */
  let assigned: CustomerListItem | undefined

  async function navigate(row: CustomerListItem) {
    // A latitude or longitude of 0 counts as missing here as well.
    if (!hasPlace(row)) return toast('无法导航，定位信息不完整，请完善详细地址信息')
    // The position stays undefined until the phone has been located. It is required on both
    // systems, though mapLink uses it only for the Android route.
    if (!view.inApp || !list.position) return toast('请使用app')
    const link = mapLink(row, list.position, phoneSystem())
    const opened = await askOtherApp({
      app: '高德地图',
      asks: `导航到${row.CustomerName}`,
      details: [row.Address1 ?? ''],
      outcomes: [
        { label: '已打开', outcome: true },
        { label: '手机上没有安装', outcome: false },
      ],
      really: () => openAppLink(link),
    })
    // Only false leads on to the website, as when the user answers that the app isn't installed.
    if (opened !== false) return
    await alert('请安装高德地图')
    await openOutside(settings.mapWebsite, view)
  }

  async function order({ Id }: CustomerListItem) {
    if (!(await list.allows('IsCustomer_Order'))) return
    // The result isn't used: the order page opens whatever the answer, unless this call throws.
    await askMemberState(session, Id)
    await view.open('custorOders', { cid: Id })
  }

  /** Takes a claimed or assigned customer off the list. */
  function leavePool(row: CustomerListItem) {
    pager.remove(row)
    // When the last loaded row is gone but more exist, the list starts over. In the newer list,
    // loading page 1 also counts, so a separate count is needed only in the other case.
    if (pager.isEmpty && !pager.isEnd) void pager.restart()
    else void list.count()
  }

  async function claim(row: CustomerListItem) {
    if (!(await confirm('确认领取该客户?'))) return
    if (await waitFor(setCustomerStaffAccount(session, 2, row.Id))) {
      toast('领取成功')
      return leavePool(row)
    }
    // A colleague may have claimed the customer first: then the reload removes the row, and a toast says why.
    await waitFor(pager.renew())
    // If the row is still listed, the claim failed for another reason, and this message would be
    // wrong.
    if (!pager.rows.some(({ Id }) => Id === row.Id)) toast('客户已被领取')
  }

  async function assign(staff: string) {
    // Held locally because `assigned` may point to another row by the time the requests below are
    // answered.
    const row = assigned
    // Remembered before anything is sent, so the salesman is offered again even if assigning
    // fails.
    staffId.value = staff
    if (!row) return
    // Checked first: assigning would take the customer from a salesman who has got them meanwhile.
    const paramJson = { customerId: row.Id, dbkey, sysUserId }
    const { Result, Message, data } = await waitFor(GetCustomerByJson({ paramJson }))
    if (!Result) toast(Message)
    else if (data?.StaffName) toast(`客户已由${data.StaffName}负责`)
    else if (await waitFor(setCustomerStaffAccount(session, 3, row.Id, staff))) {
      toast('指派成功')
      return leavePool(row)
    }
    // Reached when the lookup failed, when the customer already has a salesman, or when assigning
    // didn't succeed; the row on screen may be outdated in each case.
    void pager.renew()
  }

  const actions: Record<RowAction, (row: CustomerListItem) => unknown> = {
    call: ({ LinkmanPhone = '' }) => dial(LinkmanPhone),
    navigate,
    visit: (row) => view.open('visitingTask', visitLaunch(row)),
    order,
    banned: () => toast('该客户已禁用'),
    track: ({ Id }) => view.open('visitorHistoryInfo', { cuid: Id }),
    claim,
    assign: (row) => {
      // Must be set before a salesman is picked, since `assign` does nothing without a row.
      assigned = row
      isAssigning.value = true
    },
  }

  // Being async, `act` returns a promise even for plain toasts, and an action that throws at once
  // becomes a rejection.
  return { assign, act: async (action: RowAction, row: CustomerListItem) => actions[action](row) }
}
