import { refuse } from '@/kit/form/refuse.ts'
import { onScopeDispose, reactive, ref, shallowRef, watch, type Ref } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { parseRecord } from '@/phone/parseRecord.ts'
import type { Settled } from '@/platform/call.ts'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import { useEventListener, useTimeout } from '@/kit/page/listeners.ts'
import { tellPageInFront, useReloadWhenRestored } from '@/kit/page/useShownAgain.ts'
import { unsure } from '@/kit/sending/lostAnswer.ts'
import { newRecordId } from '@/kit/session/newRecordId.ts'
import { viewStorage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { type Kept, type KeptInputs, type KeptKind, keptVisits, lockTime } from './keptVisits.ts'
import { hasArrived, leftOpen, sendItsPhotos, sendKept } from './sendKept.ts'
import { takeVisitPhoto } from './takeVisitPhoto.ts'
import { tellOf } from './tellOf.ts'
import { keptAt, type VisitPhoto } from './visit.ts'

export interface KeptFormOptions<Kind extends KeptKind> {
  kind: Kind
  /** "这次拜访": what the page calls it. */
  name: string
  /** Ids that tell this form's draft from others. */
  about: readonly (string | undefined)[]
  start: KeptInputs[Kind]
  /** Whether there is something to lose. `isUnsent`: it couldn't be sent. */
  hasInput: (input: KeptInputs[Kind], isUnsent: boolean) => boolean
  /** Why it can't be sent yet; undefined when it can. */
  refusal: (input: KeptInputs[Kind]) => string | undefined
  /** What is said when the platform has it. */
  success: string
  /** What is said when the network lets it down, in place of the request's own words. */
  failure?: string
  /** Called when a draft from the phone has replaced the input. `start` is the input before that. */
  restored?: (start: KeptInputs[Kind], kept: Kept<Kind>) => void
  /** Adds what the input needs before it is sent. */
  ready?: (input: KeptInputs[Kind]) => void
  /**
   * Records are added one after another: each unsent one waits under a key of its own, and the next form doesn't
   * restore it.
   */
  several?: boolean
  /** The draft is restored after a reload or a login, not when the page is opened anew. */
  isPassing?: boolean
}

/**
 * A form that is filled in at a customer's. Whatever was typed, taken and located stays on the phone until the platform
 * has it: the page can be left, and the network may go.
 */
export function useKeptForm<Kind extends KeptKind>(options: KeptFormOptions<Kind>) {
  type Input = KeptInputs[Kind]
  const { kind, name, hasInput, several, isPassing } = options
  const { view, launch, session } = usePage<'visitingTask'>()
  const account = session.SystemUserId ?? ''
  const ownKey = [account, kind, ...options.about].join()
  /** Storage key of an unsent record. With `several`, each one has its own. A reload finds it again. */
  const due = useKeptValue('due', () => ({ key: '' }))
  /** Key under which the phone has stored the input; "" before it has. */
  let keptKey = ''
  function nextKey(key = several ? [ownKey, newRecordId()].join() : ownKey): void {
    due.value = { key }
    keptKey = ''
  }
  if (!due.value.key) nextKey(launch.text('kept') || undefined)
  /** Input stored at once when the page is hidden: if the page ends then, the database may be too slow. */
  const atEnd = viewStorage(view.id)

  const input = ref(options.start) as Ref<Input>
  /** Notice above the form: a restored draft, or a record that wasn't sent. */
  const notice = shallowRef('')
  const isUnsent = shallowRef(false)
  const isSent = shallowRef(false)
  useReloadWhenRestored(() => isSent.value)
  /** Locks the form while it is being sent, and once it has arrived: changes would be lost. */
  const isBusy = shallowRef(false)

  /** Set while a sent record has no answer: until then the platform may be working on it. */
  let goesUntil: number | undefined
  const waits = () => isUnsent.value || !!goesUntil

  const present = (): Kept<Kind> => {
    const key = waits() || isPassing ? due.value.key : ownKey
    return { key, account, kind, input: input.value, isUnsent: waits(), at: Date.now(), goesUntil }
  }

  /** Writes to the phone run one after another, each with the input of that moment. */
  let last = Promise.resolve(true)
  let unwritten = 0
  function write(): Promise<boolean> {
    unwritten++
    return (last = last.then(async () => {
      const former = keptKey
      const kept = present()
      const isKept = await keptVisits.write(kept)
      unwritten--
      if (!isKept) return false
      if (!unwritten) forgetEnd()
      keptKey = kept.key
      if (former && former !== keptKey) await keptVisits.remove(former)
      return true
    }))
  }
  function forget(): Promise<boolean> {
    forgetEnd()
    return (last = last.then(async () => {
      if (keptKey) await keptVisits.remove(keptKey)
      return true
    }))
  }
  const forgetEnd = () => [ownKey, due.value.key].forEach(atEnd.remove)

  let isChanged = false
  let isRestoring = true
  /** Stores the input on the phone, or deletes it there when it is empty. False when there is no room. */
  async function keep(): Promise<boolean> {
    if (!isChanged || isSent.value || isRestoring) return true
    isChanged = false
    return hasInput(input.value, waits()) ? write() : forget()
  }
  const { start: keepSoon } = useTimeout(() => void keep(), 400)
  watch(
    input,
    () => {
      isChanged = true
      keepSoon()
    },
    { deep: true },
  )
  onScopeDispose(() => void (isPassing && !waits() ? forget() : keep()))
  // Saves when the page is hidden: the system may end an app in the background, and a browser ends the page.
  useEventListener(document, 'visibilitychange', () => {
    void keep()
    if (!unwritten || document.visibilityState !== 'hidden') return
    const kept = present()
    atEnd.set(kept.key, JSON.stringify(kept))
  })

  /** For a record whose page ended before the answer came: checks whether the platform has it. */
  async function isAnswered(kept: Kept<Kind>): Promise<boolean> {
    isBusy.value = true
    notice.value = `正在确认${name}是否已经发出`
    const isThere = await hasArrived(kept)
    isBusy.value = false
    notice.value = ''
    if (!isThere) return false
    forgetEnd()
    await keptVisits.remove(kept.key)
    nextKey()
    toast(options.success)
    tellOf(view, kind)
    return true
  }

  async function find(key: string): Promise<Kept<Kind> | undefined> {
    const typedLast = parseRecord<Kept<Kind>>(atEnd.get(key))
    const kept = await keptVisits.read<Kind>(key)
    return typedLast && typedLast.at >= (kept?.at ?? 0) ? typedLast : kept
  }

  async function restore(): Promise<void> {
    const kept = (await find(due.value.key)) ?? (await find(ownKey))
    if (!kept || hasInput(input.value, false)) return
    if (kept.goesUntil && (await isAnswered(kept))) return
    const start = input.value
    keptKey = kept.key
    input.value = kept.input
    isUnsent.value = kept.isUnsent
    options.restored?.(start, kept)
    if (kept.isUnsent) notice.value = `${name}还没有发出，已存在手机里`
    else if (!isPassing && hasInput(input.value, false)) notice.value = `已恢复${keptAt(kept.at)}填写的内容`
  }
  void restore().finally(() => {
    isRestoring = false
    if (isChanged) keepSoon()
  })

  function startAnew(fresh: Input): void {
    if (isUnsent.value || isSent.value) nextKey()
    input.value = fresh
    notice.value = ''
    isUnsent.value = isSent.value = isBusy.value = false
    goesUntil = undefined
  }

  /** Photos go while the rest is being typed, one request at a time. */
  let underWay: Promise<Settled> | undefined
  const isSending = shallowRef(false)
  async function sendAhead(): Promise<Settled> {
    while (underWay) await underWay
    isSending.value = true
    underWay = sendItsPhotos(session, kind, input.value)
    const reply = await underWay
    underWay = undefined
    isSending.value = false
    return reply
  }

  /** Takes a photo, puts it into the form by `put` and uploads it. `drop` removes it if the platform refuses it. */
  function addPhoto(
    put: (photo: VisitPhoto) => void,
    drop: (photo: VisitPhoto) => void,
    { album }: { album: boolean },
  ): Promise<void> {
    return takeVisitPhoto(
      async (taken) => {
        const photo = reactive(taken)
        put(photo)
        const reply = await sendAhead()
        if (photo.isSent) return toast('已上传')
        if (reply.Result) return
        if (photo.isRefused) drop(photo)
        toast(reply.failed ? '网络不好，照片稍后一起上传' : reply.Message)
      },
      { album },
    )
  }

  async function send(): Promise<'sent' | 'due' | 'refused'> {
    const refusal = options.refusal(input.value)
    if (refusal) {
      refuse(refusal)
      return 'refused'
    }
    isBusy.value = true
    while (underWay) await underWay
    options.ready?.(input.value)
    goesUntil = Date.now() + lockTime
    // Stored before it is sent: if the page ends without an answer, its ids tell whether it has arrived.
    await write()
    const reply = await sendKept(session, kind, input.value)
    // When unsure whether it has arrived, sets a time: then the next page asks the platform first.
    goesUntil = reply.Message === unsure ? Date.now() : undefined
    isBusy.value = reply.Result
    if (reply.Result) {
      isSent.value = true
      notice.value = ''
      await forget()
      toast(options.success)
      tellOf(view, kind)
      return 'sent'
    }
    isChanged = true
    if (!reply.failed) {
      await keep()
      if (reply !== leftOpen) toast(reply.Message || '提交失败，请稍后重试')
      return 'refused'
    }
    isUnsent.value = true
    const isKept = await keep()
    // The page in front then offers to send it.
    tellPageInFront(view)
    // The toast waits until the input is stored: whoever reads it may leave at once.
    toast(options.failure ?? '网络异常，请稍后重试')
    notice.value = isKept
      ? `${name}还没有发出，已存在手机里。有网时点一下就能发送`
      : `${name}还没有发出，手机里也存不下，请留在本页`
    return isKept ? 'due' : 'refused'
  }

  return { input, notice, isUnsent, isSent, isBusy, isSending, startAnew, sendAhead, addPhoto, send }
}
