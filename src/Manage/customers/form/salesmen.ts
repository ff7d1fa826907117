import type { StaffItem } from '@/platform/staff.ts'

export type StaffMember = Pick<StaffItem, 'Id' | 'Name'>

export const nobody: StaffMember = { Id: '', Name: '' }

/** Who serves a customer. Where a manufacturer allows several salesmen, one of them is the usual one. */
export interface Salesmen {
  /** What the row says. */
  names: string
  /** Whom the row records. Where there may be several, the usual one counts in its place. */
  rowId: string
  usual: StaffMember
  ids: string[]
}

export const noSalesmen = (): Salesmen => ({ names: '', rowId: '', usual: nobody, ids: [] })

/** What is ticked in the popup when it opens. */
export interface Ticked {
  ids: readonly string[]
  usualId: string
}

/** With several, the usual salesman is among them from the moment the choice opens. */
export const withUsual = (former: Salesmen): Salesmen =>
  former.ids.length || !former.usual.Id ? former : { ...former, ids: [former.usual.Id] }

/**
 * A tap on a member of several. Somebody of the ticked is always the usual one, the first where nobody was named. Who has
 * left is in no list, and nobody's usual salesman any more.
 */
export function tapOne({ ids, usualId }: Ticked, id: string, list: readonly StaffMember[]): Ticked {
  const next = ids.includes(id) ? ids.filter((one) => one !== id) : [...ids, id]
  const members = list.filter(({ Id }) => next.includes(Id))
  return { ids: next, usualId: (members.find(({ Id }) => Id === usualId) ?? members[0])?.Id ?? '' }
}

/** What a confirmed choice makes of the salesmen. */
export function confirmed(
  former: Salesmen,
  { ids, usualId }: Ticked,
  list: readonly StaffMember[],
  { isMultiple, isExclusive }: { isMultiple: boolean; isExclusive: boolean },
): Salesmen {
  const members = list.filter(({ Id }) => ids.includes(Id))
  // Who leaves nobody ticked keeps the usual one.
  const usual = members.find(({ Id }) => Id === usualId) ?? members[0] ?? former.usual
  if (!isMultiple) return { ...former, names: usual.Name, rowId: usual.Id, usual }
  if (isExclusive) return { ...former, names: usual.Name, usual, ids: usual.Id ? [usual.Id] : [] }
  return {
    ...former,
    names: members.map(({ Id, Name }) => (Id === usual.Id ? `${Name}（默认）` : Name)).join(),
    usual,
    ids: members.map(({ Id }) => Id),
  }
}

/** A customer who becomes exclusive keeps the usual salesman alone. */
export const exclusively = (former: Salesmen): Salesmen =>
  former.usual.Name ? { ...former, names: former.usual.Name, ids: [former.usual.Id] } : former
