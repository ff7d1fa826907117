import { computed, onScopeDispose, proxyRefs, reactive, ref, shallowRef, watch, type Ref } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import type { Settled } from '@/platform/call.ts'
import { useTimeout } from '@/shared/page/lasting.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { keptVisits, type VisitKind } from './keptVisits.ts'
import { sendPhotos, sendVisit } from './sendVisit.ts'
import { takeVisitPhoto } from './takeVisitPhoto.ts'
import {
  hasVisitInput,
  keptAt,
  mostPictures,
  newVisit,
  randomNumber8,
  visitRefusal,
  type VisitInput,
  type VisitPhoto,
} from './visit.ts'

/**
 * A visit that is being written up. Whatever was typed, taken and located stays on the phone until the platform has it:
 * the page can be left, and the network may go. `about` tells visits apart, and what is known of this one from the start.
 */
export function useVisitForm(kind: VisitKind, about: Partial<VisitInput>) {
  const { session } = usePage()
  const account = session.SystemUserId ?? ''
  const key = [account, kind, about.visitId, about.recordId, about.customerId].join()

  const input = ref(newVisit(about)) as Ref<VisitInput>
  /** What the page says of a visit that was kept. */
  const notice = shallowRef('')
  const isDue = shallowRef(false)
  const isSent = shallowRef(false)

  let isChanged = false
  async function keep(): Promise<void> {
    if (!isChanged || isSent.value) return
    isChanged = false
    if (hasVisitInput(input.value)) {
      await keptVisits.write({
        key,
        account,
        kind,
        input: input.value,
        isDue: isDue.value,
        at: Date.now(),
      })
    } else await keptVisits.remove(key)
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
  onScopeDispose(() => void keep())

  async function restore(): Promise<void> {
    const kept = await keptVisits.read(key)
    if (!kept || hasVisitInput(input.value)) return
    const known = input.value
    input.value = kept.input
    complete(known)
    isDue.value = kept.isDue
    notice.value = kept.isDue ? '这次拜访还没有发出，已存在手机里' : `已恢复${keptAt(kept.at)}填写的内容`
  }
  void restore()

  /** What the platform knows of the visit. What is there already stays. */
  function complete(known: Partial<VisitInput>): void {
    const missing = Object.entries(known).filter(
      ([name, value]) => value && !input.value[name as keyof VisitInput],
    )
    Object.assign(input.value, Object.fromEntries(missing))
  }

  function startAnew(): void {
    const { recordId, visitId, customerId, customerName, removed, storePhoto, pictures } = input.value
    const sent = [...removed, ...storePhoto, ...pictures].filter((photo) => photo.isSent)
    input.value = newVisit({ recordId, visitId, customerId, customerName, removed: sent })
    notice.value = ''
    isDue.value = false
  }

  /** Photos go while the rest is being typed, one request at a time. */
  let underWay: Promise<Settled> | undefined
  const isSending = shallowRef(false)
  async function sendAhead(): Promise<Settled> {
    while (underWay) await underWay
    input.value.recordId ||= randomNumber8()
    isSending.value = true
    underWay = sendPhotos(session, input.value)
    const reply = await underWay
    underWay = undefined
    isSending.value = false
    return reply
  }

  async function add(to: 'storePhoto' | 'pictures'): Promise<void> {
    await takeVisitPhoto(
      async (taken) => {
        const photo = reactive(taken)
        input.value[to] = to === 'storePhoto' ? [photo] : [photo, ...input.value.pictures]
        const reply = await sendAhead()
        if (photo.isSent) toast('已上传')
        else if (!reply.Result) toast(reply.failed ? '网络不好，照片会和拜访一起上传' : reply.Message)
      },
      { album: to === 'pictures' },
    )
  }

  function remove(from: 'storePhoto' | 'pictures', photo: VisitPhoto): void {
    input.value[from] = input.value[from].filter(({ id }) => id !== photo.id)
    input.value.removed = [...input.value.removed, photo]
    void sendAhead()
  }

  /** True when the platform has it. */
  async function send(): Promise<boolean> {
    const refusal = visitRefusal(input.value)
    if (refusal) {
      toast(refusal)
      return false
    }
    while (underWay) await underWay
    input.value.recordId ||= randomNumber8()
    const reply = await sendVisit(session, kind, input.value)
    if (reply.Result) {
      isSent.value = true
      notice.value = ''
      await keptVisits.remove(key)
      toast('提交成功')
      return true
    }
    if (reply.failed) {
      isDue.value = isChanged = true
      await keep()
      notice.value = '这次拜访还没有发出，已存在手机里。有网时点一下就能发送'
    }
    toast(reply.failed ? '网络异常，请尝试重新输入' : reply.Message)
    return false
  }

  return proxyRefs({
    input,
    notice,
    isDue,
    isSent,
    isSending,
    isFull: computed(() => input.value.pictures.length >= mostPictures),
    complete,
    startAnew,
    add,
    remove,
    send,
  })
}
