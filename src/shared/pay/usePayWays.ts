import { GetManufacturersIsOpenpay } from '@/platform/onlinePay.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { alipayHint, worksHere } from './payChannels.ts'
import { renewPayToken } from '@/kit/session/payToken.ts'
import { offeredWays, surroundings, type PayWay } from './payWays.ts'

/** The ways of paying that the seller offers this customer here. */
export function usePayWays() {
  const { view, session, side } = usePage()
  const where = surroundings(view.inApp)
  const enablePayment = () =>
    GetManufacturersIsOpenpay({
      dbkey: session.dbkey,
      customerId: session.customerId,
      flagType: view.inApp ? 1 : 0,
      isSupplier: session.isStaffOrder,
    })

  /**
   * Staff write down what a customer has paid. Other apps take money only from the customer. The provider of business
   * pay doesn't lead back to the open mall.
   */
  function mayTake(way: PayWay): boolean {
    if (session.isStaffOrder) return way === 'deposit' || way === 'transfer'
    return side !== 'Shop' || way !== 'business'
  }

  return useRecord(enablePayment, ({ data }) => {
    if (data?.isWxBusinessPay && mayTake('business')) void renewPayToken(session)
    if (!data) return
    const offered = offeredWays(data, where).filter(mayTake)
    return {
      ways: offered.filter((way) => worksHere(way, where)),
      isPartPay: data.isPartPay === true,
      hint: alipayHint(offered, where),
    }
  })
}
