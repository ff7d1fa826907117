import { GetManufacturersIsOpenpay } from '@/platform/QorvWebService.ts'
import { useRecord } from '@/shared/page/useRecord.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { worksHere } from './payChannels.ts'
import { renewPayToken } from './payToken.ts'
import { offeredWays, surroundings } from './payWays.ts'

/** What the seller offers this customer here. */
export function usePayWays() {
  const { view, session } = usePage()
  const where = surroundings(view.inApp)
  const enablePayment = () =>
    GetManufacturersIsOpenpay({
      dbkey: session.dbkey,
      customerId: session.customerId,
      flagType: view.inApp ? 1 : 0,
      isSupplier: false,
    })

  return useRecord(enablePayment, ({ data }) => {
    if (data?.isWxBusinessPay) void renewPayToken(session)
    return (
      data && {
        ways: offeredWays(data, where).filter((way) => worksHere(way, where)),
        isPartPay: data.isPartPay === true,
      }
    )
  })
}
