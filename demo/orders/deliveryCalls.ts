/*
 * Answers which delivery methods a manufacturer offers, and lets an account search the logistics
 * companies and save the one it prefers. The choice is kept on the account's customer, where the
 * search finds it again as the default.
 */
import * as Orders from '../../src/platform/order.ts'
import * as Service from '../../src/platform/confirmation.ts'
import { customerOf } from '../customers/customer.ts'
import { Refusal, type Platform } from '../platform.ts'
import { onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { deliveryMethods, logisticsCompanies } from './delivery.ts'

/** How goods can be sent. */
export function serveDelivery(platform: Platform, state: State): void {
  const { manufacturer, account } = rights(state)

  platform.serve(
    Service.GetDeliveryMethodList,
    ({ mid }) => {
      // The flag works in reverse: true switches the choice of a method off, and a missing flag
      // leaves it on.
      const isOffered = manufacturer(mid).flags.IsDeliver !== true
      return {
        AllowDeliveryMethod: isOffered,
        DeliveryMethodList: isOffered
          ? deliveryMethods.map(({ id, name, isDefault }) => ({
              IdStr: id,
              Name: name,
              IsDefault: isDefault,
            }))
          : [],
      }
    },
    ['mid'],
  )

  const company = ({ id, name }: { id: string; name: string }) => ({ IdStr: id, Name: name })
  platform.serve(Orders.GetLogisticsCompanySelect, ({ Search = '', PageIndex, PageCount }, asked) => {
    const own = customerOf(state, account(asked).customer?.Id ?? '')
    // Looked up in the full list and not in the search results, so the default stays visible
    // whatever is searched for.
    const chosen = logisticsCompanies.find(({ id }) => id === own.logistics)
    // An empty search matches all names.
    const found = logisticsCompanies.filter(({ name }) => name.includes(Search.trim()))
    return {
      Result: true,
      BizData: {
        List: onePage(found, PageIndex, PageCount, 200).map(company),
        DefaultItem: chosen ? company(chosen) : undefined,
      },
    }
  })

  platform.serve(
    Orders.SaveCusLogCom,
    ({ LogisticsId }, asked) => {
      // Checked before anything is written, so an unknown id leaves the earlier choice in place.
      if (!logisticsCompanies.some(({ id }) => id === LogisticsId)) throw new Refusal('没有这家物流公司')
      customerOf(state, account(asked).customer?.Id ?? '').logistics = LogisticsId
      return { Result: true }
    },
    ['LogisticsId'],
  )
}
