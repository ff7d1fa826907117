import { computed, ref, shallowRef, watch, type Ref } from 'vue'
import { confirm, toast } from '@/phone/dialogs.ts'
import { useView } from '@/phone/view.ts'
import type { Settled } from '@/platform/call.ts'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import { blockBackWhile } from '@/kit/sending/blockBackWhile.ts'
import { isLost, verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import { newRecordId } from '@/kit/session/newRecordId.ts'
import { SentOnce } from '@/kit/sending/SentOnce.ts'
import { usePendingStore } from '@/kit/sending/usePendingStore.ts'
import { resolveConflicts } from './resolveConflicts.ts'
import { changedNames, type Conflict, merge, type Shape, type Winner } from './merge.ts'

/** The record that a form edits, mostly from `useRecord`. */
export interface Edited<Saved> {
  readonly value: Saved | undefined
  /** Why it couldn't be loaded. */
  readonly failure: string
  /** Loads it again; false when that fails. */
  renew: () => Promise<boolean>
}

/** One entry of a list that arrives whole, for a form that changes only that. */
export function entryOf<Entry>(
  list: Edited<readonly Entry[]>,
  isIt: (entry: Entry) => boolean,
): Edited<Entry> {
  return {
    get value() {
      return list.value?.find(isIt)
    },
    get failure() {
      return list.failure
    },
    renew: () => list.renew(),
  }
}

export interface EditingOptions<Fields extends object, Saved> extends Shape<NoInfer<Fields>> {
  /** The form's fields from a record; without one, those of a new record. */
  read: (record: Saved | undefined) => Fields
  /** Fields that are sent, but never come back in the record: ignored when a lost answer is checked. */
  unsaid?: { readonly [Name in keyof NoInfer<Fields>]?: true }
  /** Which record is edited, where a page has several: "" is a new one, undefined none. */
  id?: () => string | undefined
  /** Whether the record is new. By default it is when `id` is "", or when there is no record at all. */
  isNew?: () => boolean
  /** For new records, after a lost answer: the id of the one that was created, "" for none, undefined when unknown. */
  find?: (sent: NoInfer<Fields>) => Promise<string | undefined>
  /** Fields that aren't kept over a reload, such as passwords. */
  secret?: readonly (keyof NoInfer<Fields>)[]
  /** Changed fields that the record's state no longer allows to change, and why: "订单已是“待出库”". */
  closed?: (
    changes: Partial<NoInfer<Fields>>,
    record: Saved,
  ) => { names: readonly (keyof NoInfer<Fields>)[]; why: string }
  /** For the second form of a page. */
  name?: string
  /** What is said when somebody has deleted the record. */
  missing?: string
}

export interface SaveOptions<Saved, Fields = never> {
  /** The message on success. "" shows the platform's own, false none. */
  success?: string | false
  failure?: string
  /** A second request, sent after the first has succeeded. The form counts as saved when both have. */
  andThen?: (fields: Fields) => Promise<Settled>
  /** After a lost answer: whether the record shows the change, where the form's fields can't tell. */
  isDone?: (record: Saved) => boolean
}

/** `id`: for a new record "", or the one that a lost request has created. `changes`: only the changed fields. */
type Send<Fields> = (fields: Fields, id: string, changes: Partial<Fields>) => Promise<Settled>

/** What outlives a reload, and in a browser a detour to another page. */
interface Kept<Fields> {
  id: string | undefined
  before: Fields
  hasCome: boolean
  form: Fields
  sent?: Fields
  draft: string
}

const copy = <Value>(value: Value): Value => JSON.parse(JSON.stringify(value)) as Value

/**
 * A form that changes a stored record:
 *
 *     const { form, hasInput, save } = useRecordForm(address, { read: formOf, rows: { Phone: '手机', Address: '详细地址' } })
 *     const submit = async () => (await save((fields) => SaveAddress({ id, ...fields }))) && leave()
 *
 * What is changed here lasts until it is saved or given up; all the rest follows the record, whenever that arrives. `save`
 * sends the record as it is by then with the changes in it, asks whose count where others have changed the same, and
 * after a lost answer looks whether they are there.
 */
export function useRecordForm<Fields extends object, Saved = never>(
  record: Edited<Saved> | undefined,
  options: EditingOptions<Fields, Saved>,
) {
  const {
    read,
    unsaid,
    find,
    secret = [],
    name = 'input',
    missing = '没有找到这条记录，可能已被删除',
  } = options
  const view = useView()
  const id = options.id ?? (() => '')
  const isNew = options.isNew ?? (() => !record || (!!options.id && id() === ''))

  const now = computed(() => copy(read(record?.value)))
  const kept = useKeptValue<Partial<Kept<Fields>>>(name, () => ({}), { typed: true })
  const form = ref() as Ref<Fields>
  /** The base version for `merge`: the record from before the changes made here. */
  const before = shallowRef() as Ref<Fields>
  /** Whether the record has loaded. What was typed before that can't conflict with it, and wins. */
  let hasCome = false
  /** The fields of a save that has no answer yet. */
  const sent = shallowRef<Fields>()
  /** Identifies a new record until it is saved; the next one gets another. */
  let draft = ''
  /** The record from before the last save, which the form ignores. */
  let outdated: Saved | undefined

  const hasInput = computed(() => changedNames(options, before.value, form.value).length > 0)
  const withoutSecrets = (fields: Fields): Fields => {
    const shown = copy(fields)
    for (const field of secret) delete (shown as Partial<Fields>)[field]
    return shown
  }

  function begin(own: Partial<Kept<Fields>> = {}): void {
    form.value = { ...copy(now.value), ...(own.form && copy(own.form)) }
    before.value = { ...copy(now.value), ...own.before }
    sent.value = own.sent
    hasCome = own.hasCome ?? false
    draft = own.draft ?? newRecordId()
    outdated = undefined
    follow()
  }

  /** Merges the current record into the form, and returns the conflicts. */
  function follow(winner?: Winner): Conflict[] {
    const isThere = isNew() || record?.value !== undefined
    if (!isThere || (outdated && record?.value === outdated)) return []
    const isOwn = isNew() || !hasCome
    const merged = merge<Fields>(
      options,
      { before: before.value, mine: copy(form.value), now: copy(now.value), sent: sent.value },
      isOwn ? 'mine' : winner,
    )
    hasCome = true
    before.value = merged.before
    form.value = copy(merged.value)
    return merged.conflicts
  }

  const ownKept = () => (kept.value.id === id() ? kept.value : {})
  begin(ownKept())
  watch([id, now], ([shown], [former]) => void (shown === former ? follow() : begin(ownKept())), {
    flush: 'sync',
  })
  watch(
    [form, before, sent],
    () => {
      if (hasInput.value || sent.value) {
        const [typed, former] = [form.value, before.value].map(withoutSecrets) as [Fields, Fields]
        kept.value = { id: id(), before: former, hasCome, form: typed, sent: sent.value, draft }
      } else if ('id' in kept.value && kept.value.id === id()) kept.value = {}
    },
    { deep: true },
  )

  /** Gives up all changes: the form shows the record again. */
  function forget(): void {
    if (kept.value.id === id()) kept.value = {}
    begin()
  }

  /** Reloads the record, and asks whose changes count. False when it can't be loaded, or the question was left. */
  async function settle(): Promise<boolean> {
    if (!record || isNew()) return true
    const isCurrent = await record.renew()
    if (!isCurrent || record.value === undefined) {
      toast(isCurrent ? missing : record.failure || '网络异常，请稍后重试')
      return false
    }
    const conflicts = follow()
    if (!conflicts.length) return true
    const winner = await resolveConflicts(conflicts)
    if (winner) follow(winner)
    return !!winner
  }

  function ownChanges() {
    const names = changedNames(options, before.value, form.value)
    const values = Object.fromEntries(names.map((name) => [name, form.value[name]])) as Partial<Fields>
    return { names, values }
  }

  /**
   * Asks to drop changes that the record no longer allows. False when the user keeps them, or nothing else was changed.
   */
  async function isRestOpen(): Promise<boolean> {
    if (!record || isNew() || record.value === undefined) return true
    const { names, why } = options.closed?.(ownChanges().values, record.value) ?? { names: [], why: '' }
    if (!names.length) return true
    const rows = [...new Set(names.map((name) => options.rows[name]))].join('、')
    const question = `${why}，不能再修改${rows}。放弃这些修改吗？`
    if (!(await confirm(question, { confirm: '放弃修改', cancel: '保留' }))) return false
    const present = copy(now.value)
    const givenUp = Object.fromEntries(names.map((name) => [name, present[name]])) as Partial<Fields>
    form.value = { ...form.value, ...givenUp }
    return hasInput.value
  }

  const noteOfNew = find && usePendingStore<{ fields: Fields; draft: string }>(`${name}.sent`)
  const creating =
    find &&
    new SentOnce<{ fields: Fields; draft: string }, string>(
      async ({ fields }) => {
        const found = await find(fields)
        return found === undefined ? 'unknown' : found || 'missing'
      },
      noteOfNew,
      (former, next) =>
        former.draft === next.draft || JSON.stringify(former.fields) === JSON.stringify(next.fields),
    )

  async function change(
    fields: Fields,
    names: readonly (keyof Fields & string)[],
    request: () => Promise<Settled>,
    isDone?: (record: Saved) => boolean,
  ): Promise<Settled> {
    const told = names.filter((name) => !unsaid?.[name])
    const former = before.value
    return verifyIfLost(request(), async () => {
      if (!record || !(await record.renew()) || record.value === undefined) return undefined
      if (isDone) return isDone(record.value)
      // Only the sent changes have to be in the record. Without any, it can't tell whether the request arrived.
      const wanted = merge<Fields>(options, { before: former, mine: fields, now: now.value }, 'mine').value
      const missed = changedNames(options, wanted, now.value)
      return told.length ? !told.some((name) => missed.includes(name)) : undefined
    })
  }

  /** Saves the form, and tells the user the result. True once the platform has it; until then the input stays. */
  const save = (...how: Parameters<typeof saveNow>): Promise<boolean> =>
    blockBackWhile(view, '正在保存', () => saveNow(...how))

  async function saveNow(
    send: Send<Fields>,
    {
      success = '保存成功',
      failure = '保存失败，请稍后重试',
      isDone,
      andThen,
    }: SaveOptions<Saved, Fields> = {},
  ): Promise<boolean> {
    if (!(await settle()) || !(await isRestOpen())) return false
    const fields = copy(form.value)
    const { names, values: changes } = ownChanges()
    const former = record?.value
    const request = (made = id() ?? '') => send(fields, made, changes)
    let reply: Settled
    if (creating && isNew()) {
      reply = await creating.send({ fields: withoutSecrets(fields), draft }, request)
    } else {
      sent.value = withoutSecrets(fields)
      reply = await change(fields, names, request, isDone)
    }
    const rest = reply.Result && (await andThen?.(fields))
    if (rest && !rest.Result) reply = rest
    if (!isLost(reply)) sent.value = undefined
    if (reply.Result) {
      // Anything typed since then is a change of what was just saved.
      before.value = fields
      draft = newRecordId()
      outdated = former
      if (!isNew()) follow()
    }
    if (!reply.Result) toast(reply.Message || failure)
    else if (success !== false) toast(success || reply.Message || '保存成功')
    return reply.Result
  }

  return { form, hasInput, save, settle, forget }
}
