import type { Person } from '@/shared/people/lists.ts'

/** Whose deposits are listed; an empty id names nobody in particular. */
export interface DepositListFilter {
  customer: Person
  level: Person
  area: Person
}

const anybody: Person = { id: '', name: '' }
export const noDepositFilter: DepositListFilter = { customer: anybody, level: anybody, area: anybody }
