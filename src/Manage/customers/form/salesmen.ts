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
  /** All of several. */
  members: StaffMember[]
  /** Of a customer who has become exclusive: those who come back when that is taken back. */
  former?: Pick<Salesmen, 'names' | 'members'>
}

export const noSalesmen = (): Salesmen => ({ names: '', rowId: '', usual: nobody, members: [] })

export const idsOf = (members: readonly StaffMember[]): string[] => members.map(({ Id }) => Id)

/** What is ticked in the popup when it opens. */
export interface Ticked {
  ids: readonly string[]
  usualId: string
}

/** With several, the usual salesman is among them from the moment the choice opens. */
export const withUsual = (former: Salesmen): Salesmen =>
  former.members.length || !former.usual.Id ? former : { ...former, members: [former.usual] }

/**
 * Who can be ticked. Of several some may have left, or be none of the account's: they stand behind the others, so that
 * only a tap takes them away.
 */
export const withRecorded = (list: readonly StaffMember[], { members }: Salesmen): readonly StaffMember[] => [
  ...list,
  ...members.filter(({ Id }) => !idsOf(list).includes(Id)),
]

/** A tap on a member of several. Somebody of the ticked is always the usual one, the first where nobody was named. */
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
  // Who leaves nobody ticked keeps the usual one.
  const usual = members.find(({ Id }) => Id === usualId) ?? before.usual
  if (!isMultiple) return { ...before, names: usual.Name, rowId: usual.Id, usual }
  if (isExclusive) {
    const alone = { ...before, names: usual.Name, usual, members: usual.Id ? [usual] : [] }
    // Nobody else was chosen: the others can still come back.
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

/** One who isn't exclusive after all has them all again. */
export const together = ({ former, ...salesmen }: Salesmen): Salesmen => ({ ...salesmen, ...former })
