import { shallowRef, watch } from 'vue'
import type { CustomerPlace } from '@/shared/customers/place.ts'
import { useVisitForm } from '@/shared/visits/useVisitForm.ts'
import { randomNumber8, visitRefusal } from '@/shared/visits/visit.ts'

/** Where the form of a customer and the phone say that they are. */
interface Places {
  form: CustomerPlace
  phonePlace?: Partial<CustomerPlace>
}

/** A first visit, written up while its customer is entered. Both are at the same place, the one found last. */
export function useFirstVisit(customerId: string, places: Places) {
  const visit = useVisitForm('sign', { recordId: randomNumber8(), customerId }, { isPart: true })
  const isOn = shallowRef(false)
  watch(isOn, (isNow) => {
    if (!isNow) visit.input.IsClock = false
  })

  watch(
    () => [visit.input.Longitude, visit.input.Latitude] as const,
    ([Longitude, Latitude]) => {
      if (Longitude) Object.assign(places.form, { Longitude: Number(Longitude), Latitude: Number(Latitude) })
    },
  )
  watch(
    () => places.phonePlace,
    (found) => {
      if (!found) return
      const { Longitude, Latitude, address: taskAddress = '' } = found
      Object.assign(visit.input, { Longitude: String(Longitude), Latitude: String(Latitude), taskAddress })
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
