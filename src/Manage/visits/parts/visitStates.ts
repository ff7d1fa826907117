import type { AsmxReply } from '@/platform/call.ts'
import type { CustomerChoice } from '@/platform/customerDetail.ts'
import { GetCustomerVisitStateData } from '@/platform/visits.ts'
import type { Session } from '@/kit/session/session.ts'
import { orAsKnown } from './orAsKnown.ts'

/** How far a salesman can be with a customer. */
export async function loadVisitStates(
  session: Pick<Session, 'manufacturersId'>,
): Promise<AsmxReply<CustomerChoice[]>> {
  const { BizData, ...reply } = orAsKnown('states', session, await GetCustomerVisitStateData({}))
  return {
    ...reply,
    ReturnObj: BizData?.map(({ IdStr, CustomerVisitState }) => ({ IdStr, Name: CustomerVisitState })),
  }
}
