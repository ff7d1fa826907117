/*
 * Holds the visit form that is filled in alongside a new customer, behind a switch that decides
 * whether there is a visit at all. Two watchers carry the location between the two forms, and
 * another keeps the switch and the texts. `refusal` says what stands in the way of the visit;
 * `send` starts the sending without waiting for it, then clears what was kept.
 */
import { computed, proxyRefs, shallowRef, watch } from 'vue'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import { newRecordId } from '@/kit/session/newRecordId.ts'
import { useVisitForm } from '@/Manage/visits/parts/useVisitForm.ts'
import { visitRefusal, type VisitInput } from '@/Manage/visits/parts/visit.ts'
import { positionChange } from '@/shared/customers/place.ts'
import type { NewCustomer } from './useNewCustomer.ts'

const words = [
  'content',
  'visitState',
  'visitStateName',
  'visitTime',
  'IsClock',
  'isRemind',
  'remindTime',
  'intervalPlan',
  'unitPlan',
] as const

const wordsOf = (visit: VisitInput): Partial<VisitInput> =>
  Object.fromEntries(words.map((name) => [name, visit[name]]))

/** The first visit, entered together with a new customer. Both share one location: the last one found. */
export function useFirstVisit(customer: NewCustomer) {
  const about = { recordId: newRecordId(), customerId: customer.imgCusId }
  const visit = useVisitForm('sign', about, { isPart: true })
  let isSent = false
  // The visit's texts outlast a reload; its photos and location don't.
  const kept = useKeptValue('visit', () => ({ isOn: false, words: {} }))
  const isOn = shallowRef(kept.value.isOn)
  Object.assign(visit.input, kept.value.words)
  // Switching the visit off takes back the check-in, so `isCheckedIn` turns false although the
  // coordinates stay.
  watch(isOn, (isNow) => {
    if (!isNow) visit.input.IsClock = false
  })
  watch(
    () => [isOn.value, wordsOf(visit.input)] as const,
    ([isOn, words]) => {
      // `isOn` stays true after the sending. Without this check a later change would keep the sent
      // visit again, and a reload would bring it back.
      if (!isSent) kept.value = { isOn, words }
    },
  )

  watch(
    () => [visit.input.Longitude, visit.input.Latitude] as const,
    ([longitude, latitude]) => {
      const coords = { longitude: Number(longitude), latitude: Number(latitude) }
      // The visit has its coordinates as text, the customer as numbers, hence the conversion
      // before comparing. An empty longitude is skipped, since it would become 0.
      if (longitude && coords.longitude !== customer.form.found?.Longitude)
        Object.assign(customer.form, positionChange({ coords }))
    },
  )
  watch(
    () => customer.phonePlace,
    (found) => {
      if (!found) return
      const { Longitude, Latitude, address: taskAddress = '' } = found
      // A place without an address empties `taskAddress`, so that an earlier address doesn't stay
      // beside new coordinates.
      Object.assign(visit.input, { Longitude: String(Longitude), Latitude: String(Latitude), taskAddress })
    },
    { immediate: true },
  )

  const refusal = (hasSalesman: boolean): string | undefined => {
    if (!isOn.value) return undefined
    return hasSalesman ? visitRefusal(visit.input) : '请选择所属业务员'
  }

  /** Sends the visit after the customer was saved. Without a network it stays on the phone, to be sent with a tap. */
  function send(customerName: string): void {
    if (!isOn.value) return
    visit.input.customerName = customerName
    void visit.send()
    isSent = true
    kept.value = { isOn: false, words: {} }
  }

  const isCheckedIn = computed(() => visit.input.IsClock && !!visit.input.Longitude)
  return proxyRefs({ visit, isOn, isCheckedIn, refusal, send })
}

export type FirstVisit = ReturnType<typeof useFirstVisit>
