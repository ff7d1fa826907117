import { computed, proxyRefs, reactive, shallowRef, watch } from 'vue'
import { alert, confirm, toast } from '@/phone/dialogs.ts'
import type { RestReply } from '@/platform/call.ts'
import { DeleteCustomers, SetCustomersFormal, type AssignmentResult } from '@/platform/customer.ts'
import type { CustomerListItem } from '@/platform/customerList.ts'
import { isLost, unsure } from '@/shared/sending/lostAnswer.ts'
import { usePage } from '@/shared/session/usePage.ts'
import type { Customers } from './useCustomers.ts'

/** What can be done with several customers, and what its button says. */
export const batchActions = {
  formal: '转为正式用户',
  delete: '删除',
  statistics: '查看统计',
  transfer: '转让分配',
}
export type BatchMode = keyof typeof batchActions

/** Customers who supply others, or may not order, stay with their seller. */
export const canTick = ({ IsMultiLevel, IsBan }: CustomerListItem, mode: BatchMode | undefined): boolean =>
  mode !== 'transfer' || !(IsMultiLevel || IsBan)

/** What became of several customers, in words. */
export function resultText(results: readonly AssignmentResult[]): string {
  const failed = results.filter(({ Result }) => !Result)
  return [
    `成功数量：${results.length - failed.length}`,
    `失败数量：${failed.length}`,
    ...failed.map(({ Message = '' }, index) => `${index + 1},${Message}`),
  ].join('\n')
}

/** Several customers of the list, ticked for one action. */
export function useBatch(list: Customers) {
  const { view } = usePage()
  const { pager } = list
  const mode = shallowRef<BatchMode>()
  /** By id: a tick draws only its own block of the list anew. */
  const ticked = reactive(new Set<string>())
  /** Rows that arrive are ticked as well. */
  const takesAll = shallowRef(false)
  const isChoosingDealer = shallowRef(false)

  const tickable = computed(() => (mode.value ? pager.rows.filter((row) => canTick(row, mode.value)) : []))
  const chosen = computed(() => tickable.value.filter(({ Id }) => ticked.has(Id)))
  /** Whom the action is about: nobody joins them who is loaded while a question is open. */
  const named = shallowRef<readonly CustomerListItem[]>([])
  const CusIds = computed(() => named.value.map(({ Id }) => Id).join(','))
  const isAll = () => !!chosen.value.length && chosen.value.length === tickable.value.length

  watch(
    () => pager.rows,
    (rows, former) => {
      if (!rows.length) return ticked.clear()
      if (!takesAll.value) return
      const known = new Set(former)
      for (const row of rows) if (!known.has(row)) ticked.add(row.Id)
      takesAll.value = isAll()
    },
    { flush: 'sync' },
  )

  function forget() {
    ticked.clear()
    takesAll.value = false
  }

  function enter(next: BatchMode | undefined) {
    mode.value = next
    forget()
  }

  function tick({ Id }: CustomerListItem) {
    if (!ticked.delete(Id)) ticked.add(Id)
    takesAll.value = isAll()
  }

  function tickAll(isTicked: boolean) {
    ticked.clear()
    if (isTicked) for (const { Id } of pager.rows) ticked.add(Id)
    takesAll.value = isTicked
  }

  /** Leaves the selection, and the search that led to it. */
  function cancel() {
    enter(undefined)
    void list.ask({ search: '' })
  }

  /** Says what became of them, and shows the customers as they are now. */
  async function finish(reply: RestReply<AssignmentResult[]>, title: string, doubt = unsure) {
    const { Result, Message, BizData } = reply
    if (!Result && !isLost(reply)) return toast(Message || '操作失败，请稍后重试')
    const text = !Result ? doubt : BizData ? resultText(BizData) : '操作成功'
    await alert(text, { title, confirm: '确定' })
    forget()
    await pager.restart()
  }

  async function submit() {
    named.value = chosen.value
    const { length } = named.value
    if (!length) return toast('请选择客户')
    if (mode.value === 'formal') return finish(await SetCustomersFormal({ CusIds: CusIds.value }), '批量转正')
    // Too many ids for an address.
    if (mode.value === 'statistics')
      return view.open('visitStatistics', {}, { personal: { CusIds: CusIds.value } })
    if (mode.value === 'delete') {
      if (!(await confirm(`删除后不能恢复，确定删除这${length}个客户吗？`, { confirm: '删除' }))) return
      return finish(await DeleteCustomers({ CusIds: CusIds.value }), '批量删除')
    }
    const ordered = named.value.filter(({ IsExistsOrder }) => IsExistsOrder)
    const names = ordered.map(({ CustomerName }) => `${CustomerName},`).join('')
    const question = `客户${names}存在订单数据，分配后将生成新账号，新账号除客户基础数据外其他数据不会同步，确定转让分配吗？`
    isChoosingDealer.value = !ordered.length || (await confirm(question))
  }

  return proxyRefs({
    mode,
    ticked,
    takesAll,
    chosen,
    named,
    CusIds,
    isChoosingDealer,
    enter,
    tick,
    tickAll,
    cancel,
    submit,
    finish,
  })
}

export type Batch = ReturnType<typeof useBatch>
