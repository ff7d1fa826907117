import { proxyRefs, watch } from 'vue'
import { type StaffTerms, GetPayMethodList } from '@/platform/confirmation.ts'
import { Getaddress } from '@/platform/address.ts'
import { GetCustomerByJson } from '@/platform/customerDetail.ts'
import { GetStaffDataByPowerNew } from '@/platform/people.ts'
import { orderAddressOf } from '@/shared/address/orderAddress.ts'
import type { UsualAddress } from '@/shared/address/useOrderAddress.ts'
import { ownPurchase, resumePurchase } from '@/shared/cart/purchase.ts'
import type { GrantedPrices } from '@/shared/orders/specialPrice.ts'
import { useForm } from '@/kit/form/useForm.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** Who the order is for, and what staff settle about it: it starts with what the customer usually has. */
export function useStaffTerms() {
  const { view, session } = usePage()
  const { dbkey, customerId, SystemUserId = '', ParentmanufacturersId: mid, manufacturersId } = session
  // Before anything of it is read: what was said about the last order is still there.
  resumePurchase(view, customerId)
  const hasDeliverer = session.IsPerformanceRebate !== 'false'

  const customer = useRecord(
    () => GetCustomerByJson({ paramJson: { customerId, dbkey, sysUserId: SystemUserId } }),
    ({ data }) => data,
    { immediate: false },
  )
  /** Terms and address begin with one record. Later the address is looked up anew: it may have changed. */
  let unread: Promise<boolean> | undefined = customer.restart()
  const { form: terms } = useForm<StaffTerms & GrantedPrices>(
    () => ({
      payMethodId: '',
      deliveryPersonId: '',
      communication: ownPurchase.get('Deliverycomm') ?? '',
      specicalPrice: '',
      specialCauseStr: '',
      specialDiscount: '',
      loadingFee: '',
    }),
    { name: 'terms' },
  )
  watch(
    () => terms.value.communication,
    (text) => ownPurchase.set('Deliverycomm', text),
  )
  watch(
    () => customer.value,
    (found) => {
      // What was chosen meanwhile stays.
      if (hasDeliverer) terms.value.deliveryPersonId ||= found?.StaffDeliveryId ?? ''
      terms.value.payMethodId ||= String(found?.PayMethod ?? '')
    },
    // An order that waits for it goes at once.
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
