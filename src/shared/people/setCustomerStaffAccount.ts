import { SetCustomerStaffAccount, type PoolActionType } from '@/platform/customer.ts'

/** Moves a customer between salesmen and the customers of nobody; false, and nothing is said, when that was refused. */
export async function setCustomerStaffAccount(
  Type: PoolActionType,
  CustomerId: string,
  StaffAccountId = '',
): Promise<boolean> {
  return (await SetCustomerStaffAccount({ Type, CustomerId, StaffAccountId })).Result
}
