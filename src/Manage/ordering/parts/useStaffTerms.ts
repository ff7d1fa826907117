import { proxyRefs, watch } from 'vue'
import { GetPayMethodList } from '@/platform/confirmation.ts'
import { Getaddress } from '@/platform/address.ts'
import { GetCustomerByJson } from '@/platform/customerDetail.ts'
import { GetStaffDataByPowerNew } from '@/platform/people.ts'
import { orderAddressOf } from '@/shared/address/orderAddress.ts'
import type { UsualAddress } from '@/shared/address/useOrderAddress.ts'
import { ownPurchase, resumePurchase } from '@/shared/cart/purchase.ts'
import { renameKeptPrice, type GrantedTerms } from '@/shared/orders/specialPrice.ts'
import { useForm } from '@/kit/form/useForm.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** The customer of an order, and the terms that staff set for it. They start with the customer's usual ones. */
export function useStaffTerms() {
  const { view, session } = usePage()
  const { dbkey, customerId, SystemUserId = '', ParentmanufacturersId: mid, manufacturersId } = session
  // Comes first, so that nothing is read that another customer's order has left on the phone.
  resumePurchase(view, customerId)
  const hasDeliverer = session.IsPerformanceRebate !== false

  const customer = useRecord(
    () => GetCustomerByJson({ paramJson: { customerId, dbkey, sysUserId: SystemUserId } }),
    ({ data }) => data,
    { immediate: false },
  )
  /** The first request for the customer: terms and address share it. Later the address is asked for anew. */
  let unread: Promise<boolean> | undefined = customer.restart()
  const { form: terms } = useForm<GrantedTerms>(
    () => ({
      payMethodId: '',
      deliveryPersonId: '',
      communication: ownPurchase.get('Deliverycomm') ?? '',
      priceWhenGranted: '',
      specialCauseStr: '',
      specialDiscount: '',
      loadingFee: '',
    }),
    { name: 'terms' },
  )
  renameKeptPrice(terms.value)
  watch(
    () => terms.value.communication,
    (text) => ownPurchase.set('Deliverycomm', text),
  )
  watch(
    () => customer.value,
    (found) => {
      // Keeps what staff have chosen while the customer was loading.
      if (hasDeliverer) terms.value.deliveryPersonId ||= found?.StaffDeliveryId ?? ''
      terms.value.payMethodId ||= String(found?.PayMethod ?? '')
    },
    // Sync: an order that was waiting for the customer is sent right after this.
    { flush: 'sync' },
  )
  const payMethods = useRecord(
    () => GetPayMethodList({ mid, affiDataid: manufacturersId }),
    ({ data }) => data?.PayMethodList?.map(({ Id, Name }) => ({ Id: String(Id), Name })),
  )
  const deliverers = useRecord(
    () => GetStaffDataByPowerNew({ dbkey, systemUserId: SystemUserId, where: '', type: 1 }),
    ({ data }) => data,
    { immediate: hasDeliverer },
  )

  async function usualAddress(): Promise<UsualAddress> {
    const isCurrent = await (unread ?? customer.renew())
    unread = undefined
    if (!isCurrent) return 'unknown'
    const addssId = customer.value?.ReceiveDefaultAddressData?.[0]?.IdStr
    if (!addssId) return undefined
    const { data, failed } = await Getaddress({ addssId, dbkey })
    if (failed) return 'unknown'
    return data?.[0] && orderAddressOf({ ...data[0], IdStr: addssId })
  }

  return proxyRefs({ customer, terms, usualAddress, payMethods, deliverers, hasDeliverer })
}
