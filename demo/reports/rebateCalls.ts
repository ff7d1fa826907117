import {
  GetAccountType,
  GetOrderRebateData,
  GetRebateDetailList,
  GetRebateList,
  type RebateParty,
} from '../../src/platform/Rebate.ts'
import { orderSummary } from '../orders/order.ts'
import { Refusal, type Platform } from '../platform.ts'
import { moment, onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { atStep, partyOf, rebateSales, rebateStep, rebateTotals, rebateTypes } from './rebates.ts'
import { grouped } from './sales.ts'

const settlements = ['待完成', '待结算', '已结算']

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

  /** Who is behind a party's id: a customer, or somebody on the staff. */
  function personOf(party: string): { name: string; phone: string } {
    const customer = state.customers.get(party)
    if (customer) return { name: customer.CustomerName, phone: customer.LinkmanPhone }
    const staff = state.accounts.find(({ Id }) => Id === party.replace(/^D/, ''))
    return { name: staff?.Name ?? '', phone: staff?.Phone ?? '' }
  }

  platform.serve(GetRebateList, (query, asked) => {
    const type = Number(query.Type) as RebateParty
    const isWanted = (party: string) =>
      !!party && Object.values(personOf(party)).some((text) => text.includes(query.Key.trim()))
    const sales = rebateSales(state, account(asked), query.BeginTime, query.EndTime).filter(
      (sale) =>
        isWanted(partyOf(sale, type)) && (query.RebateType === '0' || String(sale.type) === query.RebateType),
    )
    const cards = grouped(sales, (sale) => partyOf(sale, type)).map(([AffiDataId, own]) => ({
      AffiDataId,
      UserName: personOf(AffiDataId).name,
      RebateTypeStr: [...new Set(own.map(({ type: kind }) => rebateTypes[kind]))].toSorted().join('、'),
      ...rebateTotals(own),
      CompleteOrderNum: atStep(own, 2).length,
      WaitOrderNum: atStep(own, 1).length,
    }))
    return {
      Result: true,
      BizData: {
        List: onePage(cards, query.PageIndex, query.PageCount),
        ...rebateTotals(sales),
      },
    }
  })

  platform.serve(
    GetRebateDetailList,
    ({ AffiDataId, Type, PageIndex, PageCount }, asked) => {
      const sales = rebateSales(state, account(asked)).filter((sale) =>
        ([0, 1, 2] as const).some((type) => partyOf(sale, type) === AffiDataId),
      )
      // Only whoever may see the orders learns whose they are.
      if (!sales.length && AffiDataId !== account(asked).Id) throw new Refusal('没有这个人的佣金')
      const orders = atStep(sales, Number(Type)).map((sale) => {
        const { OrderNo, OrderStateStr, PaymentStateStr } = orderSummary(state, sale.order)
        return {
          OrderNo,
          Amount: sale.amount.toFixed(2),
          OrderTime: moment(sale.order.createdAt).slice(0, 16),
          RebateAmount: sale.rebate.toFixed(2),
          OrderState: OrderStateStr,
          PaymentState: PaymentStateStr,
          SettlementState: settlements[rebateStep(sale)] ?? '',
        }
      })
      return {
        Result: true,
        BizData: {
          List: onePage(orders, PageIndex, PageCount),
          RebateTotals: rebateTotals(sales),
          UserName: personOf(AffiDataId).name,
        },
      }
    },
    ['AffiDataId'],
  )
}
