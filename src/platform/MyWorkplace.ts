/*
 * Reads badge counts, where a name may be missing, from `MyWorkplace`, and a shop promotion flag
 * from the separate `QorvWebService`.
 */
import { ajax, webService } from './call.ts'

const { get } = ajax('MyWorkplace')
const data = webService('QorvWebService')

/** Counts by the names of their badges. */
export const GetCountWithMine = get<Record<string, never>, Partial<Record<string, number>>>(
  'GetCountWithMine',
)

export const GetMyWorkplace = data.get<
  { mid: string; systemId: string | undefined },
  { IsShowShopPromotion?: boolean }
>('GetMyWorkplace', { reply: 'record' })
