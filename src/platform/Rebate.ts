import { ajax } from './call.ts'

const { get, post } = ajax('Rebate')

export interface RebateAccount {
  /** The party whose commission the account earns. */
  AffiDataId?: string
  /** 0 and 1 see everybody's, 2 their own. */
  Type?: number
  IsShowRebateAmout?: boolean
}

export const GetAccountType = get<Record<string, never>, RebateAccount>('GetAccountType')

/** In yuan, to be shown as they come. */
export interface RebateTotals {
  WaitOrderAmount: number | string
  CompleteOrderAmount: number | string
  AllOrderAmount: number | string
}

export const GetOrderRebateData = post<Record<string, never>, RebateTotals>('GetOrderRebateData')
