import { ajax } from './call.ts'

const { get, post } = ajax('PresellOrder')

/** `OpType` 0 adds the quantity to the presale list, 1 makes it the product's quantity there. */
export const AddCart = post<{ ProductId: string; UnitId: string; UnitCount: string; OpType: 0 | 1 }>(
  'AddCart',
)

export const GetCartCount = get<Record<string, never>, number>('GetCartCount')

/** How many specifications of a product the presale list holds. */
export const GetShopingAffiliationList = get<{ ProductId: string }, { Count: number }>(
  'GetShopingAffiliationList',
)
