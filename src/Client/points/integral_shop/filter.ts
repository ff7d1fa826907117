/*
 * Describes the filter of the points mall, its starting state and the point ranges on offer.
 */
import type { PointIntervalType } from '@/platform/MemberPoint.ts'

/** What the points mall shows of its goods. */
export interface PointsFilter {
  LabelIds: string[]
  PointIntervalType: PointIntervalType
  IsOnlyExchange: boolean
}

export const noPointsFilter: PointsFilter = { LabelIds: [], PointIntervalType: 0, IsOnlyExchange: false }

/**
 * Value 0 is the range that noPointsFilter starts with.
 */
export const pointIntervals: { value: PointIntervalType; text: string }[] = [
  { value: 0, text: '不限' },
  { value: 1, text: '100~500积分' },
  { value: 2, text: '501~2000积分' },
  { value: 3, text: '2001~5000积分' },
  { value: 4, text: '5000积分以上' },
]
