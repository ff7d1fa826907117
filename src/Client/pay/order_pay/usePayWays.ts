import { secrets } from '@/phone/device/secrets.ts'
import { GetManufacturersIsOpenpay } from '@/platform/QorvWebService.ts'
import { useRecord } from '@/shared/page/useRecord.ts'
import { worksHere } from '@/shared/pay/payChannels.ts'
import { offeredWays, surroundings } from '@/shared/pay/payWays.ts'
import { ajaxGetToken } from '@/shared/pay/payToken.ts'
import { usePage } from '@/shared/session/usePage.ts'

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

  /** Business pay asks for it. In a browser the login has fetched it already: no password is kept there. */
  async function preparePayToken(): Promise<void> {
    const Account = session.accountInfo?.Account
    const password = await secrets.get('accountPassword')
    if (Account && password) await ajaxGetToken(Account, password, session.dbkey)
  }

  return useRecord(enablePayment, ({ data }) => {
    if (data?.isWxBusinessPay) void preparePayToken()
    return (
      data && {
        ways: offeredWays(data, where).filter((way) => worksHere(way, where)),
        isPartPay: data.isPartPay === true,
      }
    )
  })
}
