import { SetCustomerStaffAccount, type PoolActionType } from '@/platform/customer.ts'
import { GetCustomerByJson } from '@/platform/customerDetail.ts'
import { verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import type { Session } from '@/kit/session/session.ts'

/** Moves a customer to a salesman or to the public pool. False if that failed: the caller says so. */
export async function setCustomerStaffAccount(
  { dbkey, SystemUserId: sysUserId = '' }: Pick<Session, 'dbkey' | 'SystemUserId'>,
  Type: PoolActionType,
  CustomerId: string,
  StaffAccountId = '',
): Promise<boolean> {
  const isMoved = async () => {
    const paramJson = { customerId: CustomerId, dbkey, sysUserId }
    const { data, failed } = await GetCustomerByJson({ paramJson })
    if (failed) return undefined
    return Type === 1 ? !data?.StaffName : String(data?.StaffId) === (Type === 2 ? sysUserId : StaffAccountId)
  }
  const request = SetCustomerStaffAccount({ Type, CustomerId, StaffAccountId })
  return (await verifyIfLost(request, isMoved)).Result
}
