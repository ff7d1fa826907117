import { GetAccountType, GetOrderRebateData } from '../../src/platform/Rebate.ts'
import type { Platform } from '../platform.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { rebateSales, rebateTotals } from './rebates.ts'

/** Commissions for orders, in the edition that pays them. */
export function serveRebates(platform: Platform, state: State): void {
  const { account, manufacturer } = rights(state)

  platform.serve(GetAccountType, (_, asked) => {
    const asker = account(asked)
    return {
      Result: true,
      BizData: {
        AffiDataId: asker.Id,
        Type: asker.IsOrdinaryStaff ? 2 : 0,
        IsShowRebateAmout: manufacturer(asker.ManufacturersId).flags.IsPerformanceRebate ?? false,
      },
    }
  })

  platform.serve(GetOrderRebateData, (_, asked) => ({
    Result: true,
    BizData: rebateTotals(rebateSales(state, account(asked))),
  }))
}
