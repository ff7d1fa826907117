import { ajax } from './call.ts'

const { get } = ajax('MemberCard')

/** What the "mine" page tells of the customer's member card. */
export interface MemberMineInfo {
  IsShow: boolean
  IsMember: boolean
  /** 0 valid, 1 expired. */
  MemberState: number
  CardName: string
  /** What the card has saved, in yuan. */
  SaveAmount: number
  CardEndDate: string
}

export const GetMineInfo = get<Record<string, never>, MemberMineInfo>('GetMineInfo')
