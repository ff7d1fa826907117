import { shallowRef, watch } from 'vue'
import type { CustomerPlace } from '@/shared/customers/place.ts'
import { useVisitForm } from '@/shared/visits/useVisitForm.ts'
import { randomNumber8, visitRefusal } from '@/shared/visits/visit.ts'

/** A first visit, written up while its customer is entered. Both are at the same place. */
export function useFirstVisit(customerId: string, place: () => CustomerPlace) {
  const visit = useVisitForm('sign', { recordId: randomNumber8(), customerId }, { isPart: true })
  const isOn = shallowRef(false)
  watch(isOn, (isNow) => {
    if (!isNow) visit.input.IsClock = false
  })

  watch(
    () => [visit.input.Longitude, visit.input.Latitude] as const,
    ([Longitude, Latitude]) => {
      if (Longitude) Object.assign(place(), { Longitude: Number(Longitude), Latitude: Number(Latitude) })
    },
  )
  watch(
    () => place().Longitude,
    (Longitude) => {
      if (!Longitude || visit.input.Longitude === String(Longitude)) return
      Object.assign(visit.input, {
        Longitude: String(Longitude),
        Latitude: String(place().Latitude),
        taskAddress: place().address,
      })
    },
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

  return { visit, isOn, refusal, send }
}
