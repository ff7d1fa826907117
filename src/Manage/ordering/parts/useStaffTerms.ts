import { proxyRefs, shallowRef, watch } from 'vue'
import type { StaffTerms } from '@/platform/cart.ts'
import { Getaddress, GetCustomerByJson, GetPayMethodList } from '@/platform/QorvwebCustomrOrderService.ts'
import { GetStaffDataByPowerNew } from '@/platform/people.ts'
import type { CustomerDetail } from '@/platform/customerDetail.ts'
import { orderAddressOf, type OrderAddress } from '@/shared/address/orderAddress.ts'
import { ownPurchase, resumePurchase } from '@/shared/confirm/purchase.ts'
import { useInput } from '@/shared/form/useInput.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** Who the order is for, and what staff settle about it: it starts with what the customer usually has. */
export function useStaffTerms() {
  const { view, session } = usePage()
  const { dbkey, customerId, SystemUserId = '', ParentmanufacturersId: mid, manufacturersId } = session
  // Before anything of it is read: what was said about the last order is still there.
  resumePurchase(view, customerId)
  const hasDeliverer = session.IsPerformanceRebate !== 'false'

  const customer = shallowRef<CustomerDetail>()
  const { form: terms } = useInput<StaffTerms>(
    () => ({
      payMethodId: '',
      deliveryPersonId: '',
      communication: ownPurchase.get('Deliverycomm') ?? '',
      specicalPrice: '',
      specialCauseStr: '',
      loadingFee: '',
    }),
    { name: 'terms' },
  )
  watch(
    () => terms.value.communication,
    (text) => ownPurchase.set('Deliverycomm', text),
  )
  const payMethods = shallowRef<{ Id: string; Name: string }[]>([])
  const deliverers = shallowRef<{ Id: string; Name: string }[]>([])

  const askCustomer = () => GetCustomerByJson({ paramJson: { customerId, dbkey, sysUserId: SystemUserId } })
  const asked = askCustomer()
  /** Terms and address begin with one record. Later the address is looked up anew: it may have changed. */
  let unread: typeof asked | undefined = asked

  async function usualAddress(): Promise<OrderAddress | undefined> {
    const record = unread ?? askCustomer()
    unread = undefined
    const addssId = (await record).data?.ReceiveDefaultAddressData?.[0]?.IdStr
    const address = addssId ? (await Getaddress({ addssId, dbkey })).data?.[0] : undefined
    return address && orderAddressOf({ ...address, IdStr: addssId! })
  }

  async function takeUsualTerms(): Promise<void> {
    const { data } = await asked
    if (!data) return
    customer.value = data
    // What was chosen meanwhile stays.
    if (hasDeliverer) terms.value.deliveryPersonId ||= data.StaffDeliveryId ?? ''
    terms.value.payMethodId ||= String(data.PayMethod ?? '')
    const reply = await GetPayMethodList({ mid, affiDataid: manufacturersId })
    payMethods.value = (reply.data?.PayMethodList ?? []).map(({ Id, Name }) => ({ Id: String(Id), Name }))
  }

  async function getStaffData(): Promise<void> {
    const { data } = await GetStaffDataByPowerNew({ dbkey, systemUserId: SystemUserId, where: '', type: 1 })
    deliverers.value = data ?? []
  }

  const settled = takeUsualTerms()
  if (hasDeliverer) void getStaffData()
  return proxyRefs({ customer, terms, settled, usualAddress, payMethods, deliverers, hasDeliverer })
}
