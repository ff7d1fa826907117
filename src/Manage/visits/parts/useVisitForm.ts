import { proxyRefs, watch } from 'vue'
import { formatDate } from '@/kit/format/date.ts'
import { newRecordId } from '@/kit/session/newRecordId.ts'
import type { KeptInputs } from './keptVisits.ts'
import { useKeptForm } from './useKeptForm.ts'
import {
  clockInRefusal,
  hasVisitInput,
  newVisit,
  visitRefusal,
  type VisitInput,
  type VisitPhoto,
} from './visit.ts'

export type VisitKind = Exclude<keyof KeptInputs, 'competitor'>

const texts = {
  visit: { name: '这次拜访', success: '提交成功', failure: '网络异常，请尝试重新输入' },
  clockIn: { name: '这次打卡', success: '打卡成功' },
}

const isToday = (at: number) => formatDate(new Date(at)) === formatDate(new Date())

/** The form of a visit, kept on the phone until it is sent. `about`: what is known from the start. */
export function useVisitForm(
  kind: VisitKind,
  about: Partial<VisitInput>,
  /** For a visit within another form: only an unsent one is kept on the phone, and success shows no toast. */
  { isPart = false }: { isPart?: boolean } = {},
) {
  const isClockIn = kind === 'clockIn'
  const form = useKeptForm({
    kind,
    ...texts[isClockIn ? 'clockIn' : 'visit'],
    ...(isPart && { success: '' }),
    about: [about.visitId, about.recordId, about.customerId],
    start: newVisit(about),
    hasInput: isPart
      ? (_, isUnsent) => isUnsent
      : isClockIn
        ? ({ storePhoto }, isUnsent) => isUnsent || storePhoto.length > 0
        : hasVisitInput,
    refusal: isClockIn ? clockInRefusal : visitRefusal,
    restored(known, { isUnsent, at }) {
      complete(known)
      if (!isUnsent && !isToday(at)) leavePlace()
    },
    ready(visit) {
      visit.recordId ||= newRecordId()
      visit.knownContents = [...new Set([...(visit.knownContents ?? []), visit.content])]
    },
    // A customer can be visited several times without a plan; a plan is a single visit.
    several: kind !== 'summary' && !about.visitId,
    // A check-in holds for this moment only: its draft isn't kept for later.
    isPassing: isClockIn,
  })
  const { input } = form

  // The shop's photo is uploaded once the address is known, which is written on it.
  watch(
    () => input.value.taskAddress,
    (address) => {
      const waits = input.value.storePhoto.some(({ isSent }) => !isSent)
      if (address && waits && !form.isBusy.value) void form.sendAhead()
    },
  )

  /** Fills empty fields with what the platform knows of the visit. */
  function complete(known: Partial<VisitInput>): void {
    const missing = Object.entries(known).filter(
      ([name, value]) => value && !input.value[name as keyof VisitInput],
    )
    Object.assign(input.value, Object.fromEntries(missing))
  }

  /** For a draft of another day: clears the position and the photo of the shop. */
  function leavePlace(): void {
    const { removed, storePhoto } = input.value
    const nowhere = { IsClock: isClockIn, taskAddress: '', Longitude: '', Latitude: '', storePhoto: [] }
    Object.assign(input.value, nowhere, {
      removed: [...removed, ...storePhoto.filter(({ isSent }) => isSent)],
    })
  }

  /** Empties the form for another visit to the same customer. */
  function startNext(): void {
    const { customerId, customerName } = input.value
    form.startAnew(newVisit({ customerId, customerName, recordId: newRecordId(), IsClock: isClockIn }))
  }

  function startAnew(): void {
    const { recordId, visitId, knownContents, customerId, customerName } = input.value
    const { removed, storePhoto, pictures } = input.value
    const sent = [...removed, ...storePhoto, ...pictures].filter((photo) => photo.isSent)
    const known = { recordId, visitId, knownContents, customerId, customerName, removed: sent }
    form.startAnew(newVisit({ ...known, IsClock: isClockIn }))
  }

  type Place = 'storePhoto' | 'pictures'
  const drop = (from: Place, photo: VisitPhoto) =>
    (input.value[from] = input.value[from].filter(({ id }) => id !== photo.id))

  const add = (to: Place) =>
    form.addPhoto(
      (photo) => (input.value[to] = to === 'storePhoto' ? [photo] : [photo, ...input.value.pictures]),
      (photo) => drop(to, photo),
      { album: to === 'pictures' },
    )

  function remove(from: Place, photo: VisitPhoto): void {
    drop(from, photo)
    input.value.removed = [...input.value.removed, photo]
    void form.sendAhead()
  }

  return proxyRefs({ ...form, complete, startAnew, startNext, add, remove })
}

export type VisitForm = ReturnType<typeof useVisitForm>
