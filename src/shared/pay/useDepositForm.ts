import { shallowRef, watch } from 'vue'
import { runStorage } from '@/kit/session/storage.ts'

/** "remark,date". The remark may hold commas, the date doesn't. */
export function readDeposData(text: string): { remark: string; date: string } {
  const comma = text.lastIndexOf(',')
  return comma < 0
    ? { remark: text, date: '' }
    : { remark: text.slice(0, comma), date: text.slice(comma + 1) }
}

/** Remark and date of a payment. They survive a way back or to the vouchers, for the same order. */
export function useDepositForm(orderid: string) {
  const isSame = runStorage.get('fromDeposOrder') === orderid
  const kept = readDeposData((isSame && runStorage.get('fromDeposData')) || '')
  const remark = shallowRef(kept.remark)
  const date = shallowRef(kept.date)
  /** In the text area, not yet saved. */
  const typedRemark = shallowRef(kept.remark)

  watch([typedRemark, date], () => {
    runStorage.set('fromDeposOrder', orderid)
    runStorage.set('fromDeposData', `${typedRemark.value},${date.value}`)
  })
  return { remark, typedRemark, date }
}
