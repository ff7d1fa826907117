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

/** What a form changes: mostly what `useRecord` gives. */
export interface Edited<Saved> {
  readonly value: Saved | undefined
  /** Why it couldn't be had. */
  readonly failure: string
  /** Asks for it as it is now; false when that can't be had. */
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
  /** The form of a record; without one, how a new one begins. */
  read: (record: Saved | undefined) => Fields
  /** Go out, but stand in no record: left out when a lost answer is looked for. */
  unsaid?: { readonly [Name in keyof NoInfer<Fields>]?: true }
  /** Which record it is, where a page changes several: "" is a new one, undefined none. */
  id?: () => string | undefined
  /** A new record is nobody else's. Where there is an `id`, that tells it. */
  isNew?: () => boolean
  /** For new ones: the id of the one that was sent, "" when it isn't there, undefined when nobody knows. */
  find?: (sent: NoInfer<Fields>) => Promise<string | undefined>
  /** Passwords and the like, which no reload brings back. */
  secret?: readonly (keyof NoInfer<Fields>)[]
  /** What was changed here, but can't be any more since the record has moved on, and why: "订单已是“待出库”". */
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
  /** "": in the platform's own words. False: the page says it. */
  success?: string | false
  failure?: string
  /** What is sent once the record has its changes. They count as saved when that is done too. */
  andThen?: (fields: Fields) => Promise<Settled>
  /** Whether the record shows that it was done, where its fields don't tell. */
  isDone?: (record: Saved) => boolean
}

/** `id` is the record's; of a new one "", or what a lost try has made. `changes`: what was changed here alone. */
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
  /** The record, as each row was when it was changed here. */
  const before = shallowRef() as Ref<Fields>
  /** Until the record has come, what was typed was typed over nothing. */
  let hasCome = false
  /** What went out without an answer. */
  const sent = shallowRef<Fields>()
  /** Tells a new record from the next one. */
  let draft = ''
  /** A record that is older than what was saved. */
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

  /** Takes over the record as it is now, and answers what is disputed. */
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
    return merged.both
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

  /** It is given up: the form is as the record again. */
  function forget(): void {
    if (kept.value.id === id()) kept.value = {}
    begin()
  }

  /** Brings the record up to date, and settles whose changes count. False when that can't be said, or was left open. */
  async function settle(): Promise<boolean> {
    if (!record || isNew()) return true
    const isCurrent = await record.renew()
    if (!isCurrent || record.value === undefined) {
      toast(isCurrent ? missing : record.failure || '网络异常，请稍后重试')
      return false
    }
    const both = follow()
    if (!both.length) return true
    const winner = await resolveConflicts(both)
    if (winner) follow(winner)
    return !!winner
  }

  function ownChanges() {
    const names = changedNames(options, before.value, form.value)
    const values = Object.fromEntries(names.map((name) => [name, form.value[name]])) as Partial<Fields>
    return { names, values }
  }

  /** What was changed here but is closed now can only be given up: then the rest is saved. False when nothing is. */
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
      // The platform may have changed more than that. With nothing changed all changes are there, which says nothing.
      const wanted = merge<Fields>(options, { before: former, mine: fields, now: now.value }, 'mine').value
      const missed = changedNames(options, wanted, now.value)
      return told.length ? !told.some((name) => missed.includes(name)) : undefined
    })
  }

  /** True once the platform has it; what came of it has been said. What was typed stays until then. */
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
      // Who has typed on meanwhile has changed what is saved now.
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
