import { ajax } from './call.ts'

const { get } = ajax('MyWorkplace')

/** Counts by the names of their badges. */
export const GetCountWithMine = get<Record<string, never>, Partial<Record<string, number>>>(
  'GetCountWithMine',
)
