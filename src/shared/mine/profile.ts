import type { CustomerProfile } from '@/platform/records.ts'
import { GetCustomer } from '@/platform/QorvwebCustomrOrderService.ts'
import type { Session } from '@/shared/session/session.ts'

/** The customer's own record; undefined when none arrived, and pages then keep what they show. */
export async function getProfile({ customerId, dbkey }: Session): Promise<CustomerProfile | undefined> {
  const { data } = await GetCustomer({ customerId, dbkey })
  return data
}

/** The head office has no account name. */
export function accountName({ Account }: Pick<CustomerProfile, 'Account'>): string {
  return Account || '总部'
}

/** Only an uploaded picture counts. */
export function headPicture({
  HeadImg,
  HeadImgUrl,
}: Pick<CustomerProfile, 'HeadImg' | 'HeadImgUrl'>): string {
  return HeadImg ? HeadImgUrl : ''
}
