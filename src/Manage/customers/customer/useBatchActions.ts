import { shallowRef } from 'vue'
import { alert, confirm, toast } from '@/phone/dialogs.ts'
import type { RestReply } from '@/platform/call.ts'
import { DeleteCustomers, SetCustomersFormal, type AssignmentResult } from '@/platform/customer.ts'
import { isLost, unsure } from '@/kit/sending/lostAnswer.ts'
import { usePage } from '@/kit/session/usePage.ts'
import type { Batch, BatchMode } from './useBatch.ts'

/** What can be done with several customers, and what its button says. */
export const batchActions: Record<BatchMode, string> = {
  formal: '转为正式用户',
  delete: '删除',
  statistics: '查看统计',
  transfer: '转让分配',
}

/** What became of several customers, in words. */
function resultText(results: readonly AssignmentResult[]): string {
  const failed = results.filter(({ Result }) => !Result)
  return [
    `成功数量：${results.length - failed.length}`,
    `失败数量：${failed.length}`,
    ...failed.map(({ Message = '' }, index) => `${index + 1},${Message}`),
  ].join('\n')
}

/** What is done with the ticked customers. */
export function useBatchActions(batch: Batch) {
  const { view } = usePage()
  const isChoosingDealer = shallowRef(false)

  /** Reports the result, and reloads the list unless the action failed. */
  async function finish(reply: RestReply<AssignmentResult[]>, title: string, doubt = unsure) {
    const { Result, Message, BizData } = reply
    if (!Result && !isLost(reply)) return toast(Message || '操作失败，请稍后重试')
    const text = !Result ? doubt : BizData ? resultText(BizData) : '操作成功'
    await alert(text, { title, confirm: '确定' })
    await batch.finish()
  }

  async function submit() {
    const named = batch.nameChosen()
    const { CusIds, mode } = batch
    if (!named.length) return toast('请选择客户')
    if (mode === 'formal') {
      const question = `确定将这${named.length}个客户转为正式客户吗？`
      if (await confirm(question)) await finish(await SetCustomersFormal({ CusIds }), '批量转正')
      return
    }
    // The ids are handed over apart from the page's address, which would get too long.
    if (mode === 'statistics') return view.open('visitStatistics', {}, { personal: { CusIds } })
    if (mode === 'delete') {
      const question = `删除后不能恢复，确定删除这${named.length}个客户吗？`
      if (!(await confirm(question, { confirm: '删除' }))) return
      return finish(await DeleteCustomers({ CusIds }), '批量删除')
    }
    const ordered = named.filter(({ IsExistsOrder }) => IsExistsOrder)
    const names = ordered.map(({ CustomerName }) => `${CustomerName},`).join('')
    const question = `客户${names}存在订单数据，分配后将生成新账号，新账号除客户基础数据外其他数据不会同步，确定转让分配吗？`
    isChoosingDealer.value = !ordered.length || (await confirm(question))
  }

  return { isChoosingDealer, submit, finish }
}

export type BatchActions = ReturnType<typeof useBatchActions>
