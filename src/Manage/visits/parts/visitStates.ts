/*
 * Fetches the follow-up states, passes the reply through `orAsKnown` and reshapes its rows into
 * choices, with `CustomerVisitState` as their `Name`.
 */
import type { AsmxReply } from '@/platform/call.ts'
import type { CustomerChoice } from '@/platform/customerDetail.ts'
import { GetCustomerVisitStateData } from '@/platform/visits.ts'
import type { Session } from '@/kit/session/session.ts'
import { orAsKnown } from './orAsKnown.ts'

/** Loads the follow-up states ("跟进状态") that a visit can set. */
export async function loadVisitStates(
  session: Pick<Session, 'manufacturersId'>,
): Promise<AsmxReply<CustomerChoice[]>> {
  const { BizData, ...reply } = orAsKnown('states', session, await GetCustomerVisitStateData({}))
  // A reply without `BizData` leaves `ReturnObj` undefined, which differs from an empty list.
  return {
    ...reply,
    ReturnObj: BizData?.map(({ IdStr, CustomerVisitState }) => ({ IdStr, Name: CustomerVisitState })),
  }
}
