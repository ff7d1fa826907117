/**
 * A form's fields, each with the label of its row. Fields of one row are merged together, such as province and city. A
 * field without a row ("") always takes the record's value.
 */
export interface Shape<Fields> {
  rows: { readonly [Name in keyof Fields]: string }
  /** The part of a value that is compared. `() => ''`: the field alone never counts as changed. */
  tells?: { readonly [Name in keyof Fields]?: (value: Fields[Name]) => unknown }
  /** Fields that no page shows: a question about their row doesn't quote them. */
  hidden?: { readonly [Name in keyof Fields]?: true }
  /** Lists whose entries are merged one by one. */
  lists?: {
    readonly [Name in keyof Fields]?: NonNullable<Fields[Name]> extends readonly (infer Entry)[]
      ? EntryShape<Entry>
      : never
  }
}

/** The same for the entries of a list. Fields that `rows` leaves out always take the record's value. */
export interface EntryShape<Entry> {
  /** What tells entries apart. */
  key: (entry: Entry) => string
  name: (entry: Entry) => string
  rows: { readonly [Name in keyof Entry]?: string }
  tells?: { readonly [Name in keyof Entry]?: (value: Entry[Name]) => unknown }
}

/** What two people have changed at the same time, each to something else. */
export interface Conflict {
  row: string
  /** Undefined where there is nothing readable to show, as for ids and switches. */
  mine?: string
  theirs?: string
}

export type Winner = 'mine' | 'theirs'

interface Merged<Value> {
  value: Value
  /**
   * The base version for the next merge: the current record, except for rows in conflict, which keep their former base.
   */
  before: Value
  conflicts: Conflict[]
}

interface Versions<Value> {
  /** The base version of a three-way merge: the record from before this form's changes. */
  before: Value
  mine: Value
  now: Value
  /** What was sent from here: when the record has it, others haven't changed anything. */
  sent?: Value
}

type Row = Record<string, unknown>
interface AnyShape {
  rows: Record<string, string | undefined>
  tells?: Record<string, ((value: never) => unknown) | undefined>
  hidden?: Record<string, true | undefined>
  lists?: Record<string, EntryShape<Row> | undefined>
}

/**
 * Merges this form's changes into the current record. Rows that weren't changed follow the record. A row that others
 * have changed too is disputed: mine stays, and so does `before`, until a `winner` is named.
 */
export function merge<Fields extends object>(
  shape: Shape<Fields>,
  versions: Versions<Fields>,
  winner?: Winner,
): Merged<Fields> {
  return mergeRows(shape, versions as Versions<Row>, winner) as Merged<Fields>
}

/** The fields in which two versions differ. */
export function changedNames<Fields extends object>(
  shape: Shape<Fields>,
  one: Fields,
  other: Fields,
): (keyof Fields & string)[] {
  const any = shape as AnyShape
  const changed = namesIn(any).filter((name) => !isSame(any, [name], one as Row, other as Row))
  return changed as (keyof Fields & string)[]
}

function mergeRows(
  shape: AnyShape,
  { before, mine, now, sent }: Versions<Row>,
  winner?: Winner,
): Merged<Row> {
  const merged: Merged<Row> = { value: { ...now }, before: { ...now }, conflicts: [] }
  const put = (into: Row, from: Row, names: readonly string[]) => {
    for (const name of names) into[name] = from[name]
  }
  for (const [row, names] of rowsOf(shape)) {
    const entries = names.length === 1 ? shape.lists?.[names[0]!] : undefined
    if (entries) {
      const [name] = names as [string]
      const listIn = (version: Row | undefined) => version && ((version[name] ?? []) as Row[])
      const lists = { before: listIn(before)!, mine: listIn(mine)!, now: listIn(now)!, sent: listIn(sent) }
      const list = mergeEntries(entries, lists, winner)
      merged.value[name] = list.value
      merged.before[name] = list.before
      merged.conflicts.push(...list.conflicts)
      continue
    }
    const same = (one: Row, other: Row) => isSame(shape, names, one, other)
    if (same(mine, before) || same(mine, now)) continue
    const isDisputed = !same(now, before) && !(sent && same(now, sent))
    if (isDisputed && winner === 'theirs') continue
    put(merged.value, mine, names)
    if (!isDisputed || winner) continue
    put(merged.before, before, names)
    const shown = names.filter((name) => !shape.hidden?.[name])
    merged.conflicts.push({ row, ...wordsOf(shown, mine, now) })
  }
  return merged
}

function mergeEntries(
  shape: EntryShape<Row>,
  { before, mine, now, sent = [] }: Versions<readonly Row[]>,
  winner?: Winner,
): Merged<Row[]> {
  const merged: Merged<Row[]> = { value: [], before: [], conflicts: [] }
  const find = (list: readonly Row[], entry: Row) => list.find((one) => shape.key(one) === shape.key(entry))
  const same = (one: Row, other: Row) => isSame(shape, namesIn(shape), one, other)
  const dispute = (entry: Row, mine: string, theirs: string) =>
    merged.conflicts.push({ row: shape.name(entry), mine, theirs })

  for (const entry of now) {
    const [was, own, posted] = [find(before, entry), find(mine, entry), find(sent, entry)]
    if (own) {
      // An entry that was added here isn't in `before`: it is compared with what was sent.
      const one = mergeRows(
        shape,
        { before: was ?? posted ?? entry, mine: own, now: entry, sent: posted },
        winner,
      )
      merged.value.push(one.value)
      merged.before.push(one.before)
      merged.conflicts.push(
        ...one.conflicts.map((part) => ({ ...part, row: `${shape.name(entry)}（${part.row}）` })),
      )
      continue
    }
    const isRemoved = was !== undefined && (winner === 'mine' || same(entry, was))
    if (was && !isRemoved && !winner) dispute(entry, '移除', '有改动')
    if (!was || (!isRemoved && winner === 'theirs')) merged.value.push(entry)
    merged.before.push(was && !isRemoved && !winner ? was : entry)
  }
  for (const own of mine) {
    if (find(now, own)) continue
    const was = find(before, own)
    if (was && (same(own, was) || winner === 'theirs')) continue
    merged.value.push(own)
    if (!was || winner) continue
    merged.before.push(was)
    dispute(own, '有改动', '已移除')
  }
  return merged
}

const namesIn = ({ rows }: Pick<AnyShape, 'rows'>) => Object.keys(rows).filter((name) => rows[name])

/** The names of fields, by their row. */
function rowsOf({ rows }: AnyShape): Map<string, string[]> {
  const found = new Map<string, string[]>()
  for (const [name, row] of Object.entries(rows)) if (row) found.set(row, [...(found.get(row) ?? []), name])
  return found
}

function isSame(shape: AnyShape, names: readonly string[], one: Row, other: Row): boolean {
  return names.every((name) => {
    const entries = shape.lists?.[name]
    if (entries) {
      const [list, others] = [one, other].map((version) => (version[name] ?? []) as Row[]) as [Row[], Row[]]
      return (
        list.length === others.length &&
        list.every((entry) => {
          const twin = others.find((another) => entries.key(another) === entries.key(entry))
          return twin && isSame(entries, namesIn(entries), entry, twin)
        })
      )
    }
    const tell = (shape.tells?.[name] ?? ((value: unknown) => value)) as (value: unknown) => unknown
    return textOf(tell(one[name])) === textOf(tell(other[name]))
  })
}

/** A value as text, for comparing. Undefined, null and "" count as the same. */
const textOf = (value: unknown): string | undefined =>
  JSON.stringify(value, (_, part: unknown) => (part === null || part === '' ? undefined : part))

/** Both values of a disputed row as readable text; nothing for ids, codes and switches. */
function wordsOf(names: readonly string[], mine: Row, now: Row): { mine?: string; theirs?: string } {
  const told = names.find(
    (name) => !/(Ids?|ID|State)$/.test(name) && textOf(mine[name]) !== textOf(now[name]),
  )
  if (told === undefined || typeof (mine[told] ?? now[told]) === 'boolean') return {}
  return { mine: inWords(mine[told]), theirs: inWords(now[told]) }
}

function inWords(value: unknown): string {
  if (Array.isArray(value)) return value.map(inWords).join('、') || '（空）'
  const { Name, Lable, CompanyName, AdressText, names, name } = (value ?? {}) as Record<string, string>
  const told =
    typeof value === 'object' ? (Name ?? Lable ?? CompanyName ?? AdressText ?? names ?? name) : value
  return String(told ?? '') || '（空）'
}
