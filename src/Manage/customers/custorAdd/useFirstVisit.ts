import { computed, proxyRefs, shallowRef, watch } from 'vue'
import { randomNumber8 } from '@/shared/sending/randomNumber8.ts'
import { useVisitForm } from '@/shared/visits/useVisitForm.ts'
import { visitRefusal } from '@/shared/visits/visit.ts'
import type { NewCustomer } from './useNewCustomer.ts'

/** A first visit, written up while its customer is entered. Both are at the same place, the one found last. */
export function useFirstVisit(customer: NewCustomer) {
  const about = { recordId: randomNumber8(), customerId: customer.imgCusId }
  const visit = useVisitForm('sign', about, { isPart: true })
  const isOn = shallowRef(false)
  watch(isOn, (isNow) => {
    if (!isNow) visit.input.IsClock = false
  })

  watch(
    () => [visit.input.Longitude, visit.input.Latitude] as const,
    ([Longitude, Latitude]) => {
      if (Longitude)
        Object.assign(customer.form, { Longitude: Number(Longitude), Latitude: Number(Latitude) })
    },
  )
  watch(
    () => customer.phonePlace,
    (found) => {
      if (!found) return
      const { Longitude, Latitude, address: taskAddress = '' } = found
      Object.assign(visit.input, { Longitude: String(Longitude), Latitude: String(Latitude), taskAddress })
    },
    { immediate: true },
  )

  const refusal = (hasSalesman: boolean): string | undefined => {
    if (!isOn.value) return undefined
    return hasSalesman ? visitRefusal(visit.input) : '请选择所属业务员'
  }

  /** Once the customer is saved. What the network lets down stays on the phone, to be sent with a tap. */
  function send(customerName: string): void {
    if (!isOn.value) return
    visit.input.customerName = customerName
    void visit.send()
  }

  const isCheckedIn = computed(() => visit.input.IsClock && !!visit.input.Longitude)
  return proxyRefs({ visit, isOn, isCheckedIn, refusal, send })
}

export type FirstVisit = ReturnType<typeof useFirstVisit>
