/*
 * Asks for the delivery methods as soon as the page is set up, preselects one and keeps the choice
 * with the purchase. The reply decides whether there is a choice at all; until it comes, the last
 * known answer decides whether the row shows. Opening the chooser and sending the order both go
 * through the same wait, which asks again after a failure.
 */
import { computed, ref, shallowRef } from 'vue'
import { waiting } from '@/phone/waiting.ts'
import { type DeliveryMethod, GetDeliveryMethodList } from '@/platform/confirmation.ts'
import { ownPurchase } from '@/shared/cart/purchase.ts'
import { useLastKnown } from '@/kit/session/useLastKnown.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { firstDelivery } from './firstDelivery.ts'

export function useDelivery(isOffered: boolean) {
  const { session } = usePage()
  const none: DeliveryMethod = { AllowDeliveryMethod: false, DeliveryMethodList: [] }
  // Undefined means no answer yet. Where delivery isn't offered, the empty reply counts as an
  // answer, so the row stays hidden and nothing is requested.
  const reply = shallowRef(isOffered ? undefined : none)
  const hasFailed = ref(false)
  const deliveryId = ref('')
  const isChoosing = ref(false)

  const wasOffered = useLastKnown('AllowDeliveryMethod', true)
  const isDelivery = computed(() => reply.value?.AllowDeliveryMethod ?? false)
  const methods = computed(() => reply.value?.DeliveryMethodList ?? [])

  function choose(id: string | undefined): void {
    // An empty id leaves the former choice in place, on the screen and in storage.
    if (!id) return
    deliveryId.value = id
    ownPurchase.set('orderDeliveryId', id)
  }

  async function getDeliveryMethod(): Promise<void> {
    const { data, failed } = await GetDeliveryMethodList({
      mid: session.ParentmanufacturersId,
      affiDataid: session.manufacturersId,
    })
    hasFailed.value = failed !== undefined
    if (!data) return
    reply.value = { ...data, DeliveryMethodList: data.DeliveryMethodList ?? [] }
    // Has to follow the new reply, because isDelivery is computed from it.
    wasOffered.value = isDelivery.value
    if (isDelivery.value)
      choose(firstDelivery(reply.value, ownPurchase.get('orderDeliveryId') ?? '', session.isStaffOrder))
  }
  let loading = isOffered ? getDeliveryMethod() : Promise.resolve()

  /** Waits for the delivery methods before an order is sent. Those that didn't load are asked for again. */
  async function deliverySettled(): Promise<void> {
    await loading
    // The retry replaces the shared promise, so a later caller waits for it too. It runs once per
    // call, and hasFailed tells whether it helped.
    if (hasFailed.value) await (loading = getDeliveryMethod())
  }

  async function open(): Promise<void> {
    if (hasFailed.value) await waiting.until(deliverySettled())
    isChoosing.value = isDelivery.value
  }

  return {
    isDeliveryShown: computed(() => (reply.value ? isDelivery.value : wasOffered.value)),
    isDelivery,
    hasDeliveryFailed: hasFailed,
    methods,
    deliveryId,
    isChoosingDelivery: isChoosing,
    chooseDelivery: choose,
    openDelivery: open,
    deliverySettled,
  }
}
