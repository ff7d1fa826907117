import { ajax } from './call.ts'

const { get } = ajax('MemberCard')

/** What the "mine" page tells of the customer's member card. */
export interface MemberMineInfo {
  IsShow: boolean
  IsMember: boolean
  /** 0 valid, 1 expired. */
  MemberState: number
  CardName?: string
  /** What the card has saved, in yuan. */
  SaveAmount?: number
  CardEndDate?: string
}

export const GetMineInfo = get<Record<string, never>, MemberMineInfo>('GetMineInfo')

/** What a member is told when the home opens. */
export interface MemberPopupInfo {
  IsBirth: boolean
  /** Times the usual points for orders of the day; 0 for none. */
  PointMultipleForBirthday: number
  /** The card expires soon. */
  IsExpired: boolean
  CardName: string
  ExpiredDay: number
}

export const GetMemberPopupInfo = get<Record<string, never>, MemberPopupInfo>('GetMemberPopupInfo')
