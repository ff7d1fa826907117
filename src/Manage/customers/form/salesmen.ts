import type { StaffItem } from '@/platform/staff.ts'

export type StaffMember = Pick<StaffItem, 'Id' | 'Name'>

export const nobody: StaffMember = { Id: '', Name: '' }

/** Who serves a customer. Where a manufacturer allows several salesmen, one of them is the usual one. */
export interface Salesmen {
  /** The names as the form shows them. */
  names: string
  /** The id of a customer's only salesman. Where there may be several, `usual` is saved instead. */
  rowId: string
  usual: StaffMember
  /** All salesmen, where there may be several. */
  members: StaffMember[]
  /** The salesmen before the customer became exclusive, restored when that is undone. */
  former?: Pick<Salesmen, 'names' | 'members'>
}

export const noSalesmen = (): Salesmen => ({ names: '', rowId: '', usual: nobody, members: [] })

export const idsOf = (members: readonly StaffMember[]): string[] => members.map(({ Id }) => Id)

/** What is ticked in the popup when it opens. */
export interface Ticked {
  ids: readonly string[]
  usualId: string
}

/** Adds the usual salesman to `members` if nobody is listed there. */
export const withUsual = (former: Salesmen): Salesmen =>
  former.members.length || !former.usual.Id ? former : { ...former, members: [former.usual] }

/** The salesmen who can be ticked: `list`, then recorded ones who aren't in it, so that only a tap removes them. */
export const withRecorded = (list: readonly StaffMember[], { members }: Salesmen): readonly StaffMember[] => [
  ...list,
  ...members.filter(({ Id }) => !idsOf(list).includes(Id)),
]

/** Ticks or unticks a salesman. If the usual one isn't ticked, the first ticked one takes their place. */
export function tapOne({ ids, usualId }: Ticked, id: string, list: readonly StaffMember[]): Ticked {
  const next = ids.includes(id) ? ids.filter((one) => one !== id) : [...ids, id]
  const members = list.filter(({ Id }) => next.includes(Id))
  return { ids: next, usualId: (members.find(({ Id }) => Id === usualId) ?? members[0])?.Id ?? '' }
}

/** What a confirmed choice makes of the salesmen. */
export function confirmed(
  { former, ...before }: Salesmen,
  { ids, usualId }: Ticked,
  list: readonly StaffMember[],
  { isMultiple, isExclusive }: { isMultiple: boolean; isExclusive: boolean },
): Salesmen {
  const members = list.filter(({ Id }) => ids.includes(Id))
  // If nobody is ticked, the former usual salesman stays.
  const usual = members.find(({ Id }) => Id === usualId) ?? before.usual
  if (!isMultiple) return { ...before, names: usual.Name, rowId: usual.Id, usual }
  if (isExclusive) {
    const alone = { ...before, names: usual.Name, usual, members: usual.Id ? [usual] : [] }
    // The usual salesman is the same: `former` stays, to restore the others later.
    return usual.Id === before.usual.Id ? { ...alone, former } : alone
  }
  return {
    ...before,
    names: members.map(({ Id, Name }) => (Id === usual.Id ? `${Name}（默认）` : Name)).join(),
    usual,
    members,
  }
}

/** A customer who becomes exclusive keeps the usual salesman alone. */
export const exclusively = (salesmen: Salesmen): Salesmen => {
  const { names, members, usual } = salesmen
  return usual.Name
    ? { ...salesmen, names: usual.Name, members: [usual], former: { names, members } }
    : salesmen
}

/** Restores all salesmen when the customer is no longer exclusive. */
export const together = ({ former, ...salesmen }: Salesmen): Salesmen => ({ ...salesmen, ...former })
