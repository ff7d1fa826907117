/*
 * Adds and cancels a customer's favourites through one web service: adding answers with the
 * favourite's id, and cancelling takes that as `facId`, not the `itemId`.
 */
import { webService } from './call.ts'

const { get } = webService('QorvLifehouseWebService')

/** 1 decoration case, 2 product. */
export type FavouriteKind = 1 | 2

/** `ReturnObj` is the favourite's id. */
export const AddFacorites = get<
  {
    manufacturersId: string | undefined
    affiDataid: string | undefined
    customerId: string
    itemId: string
    type: FavouriteKind
  },
  string
>('AddFacorites')

export const CancelFacorites = get<{ manufacturersId: string | undefined; facId: string }>('CancelFacorites')
