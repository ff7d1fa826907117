import { type CustomerProfile, GetCustomer } from '@/platform/profile.ts'
import type { Session } from '@/kit/session/session.ts'

export const askProfile = ({ customerId, dbkey }: Pick<Session, 'customerId' | 'dbkey'>) =>
  GetCustomer({ customerId, dbkey })

/** The account's name. The head office has none. */
export function accountName({ Account }: Pick<CustomerProfile, 'Account'>): string {
  return Account || '总部'
}

/** The address of the uploaded avatar, or "". */
export function avatarUrl({ HeadImg, HeadImgUrl }: Pick<CustomerProfile, 'HeadImg' | 'HeadImgUrl'>): string {
  return HeadImg ? HeadImgUrl : ''
}

/** The address of the avatar in the size of a card. */
export function smallAvatarUrl(
  { Id, HeadImg }: Pick<CustomerProfile, 'Id' | 'HeadImg'>,
  { headimgUrl }: Pick<Session, 'headimgUrl'>,
): string {
  return HeadImg ? `${headimgUrl}/${Id}/S${HeadImg}` : ''
}
