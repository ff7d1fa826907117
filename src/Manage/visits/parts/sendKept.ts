import type { Settled } from '@/platform/call.ts'
import { GetCompetitor, SaveCompetitor } from '@/platform/competitors.ts'
import { GetAddressM } from '@/platform/QorvWebService.ts'
import {
  AddSignConclusion,
  addConclusion,
  clockIn,
  getRecordDetail,
  getVisitInfo,
  type VisitDetail,
} from '@/platform/visits.ts'
import { askWhose } from '@/shared/form/askWhose.ts'
import { orLook } from '@/shared/sending/lostAnswer.ts'
import { newRecordId } from '@/shared/sending/newRecordId.ts'
import type { Session } from '@/shared/session/session.ts'
import {
  competitorOf,
  followCompetitor,
  isCompetitorChanged,
  savedCompetitor,
  type CompetitorInput,
} from './competitor.ts'
import { isGoing, type Kept, type KeptInputs, type KeptKind } from './keptVisits.ts'
import { done, sendPhotos, sendPictures, takePhotosBack } from './sendPhotos.ts'
import { clockInOf, conclusionOf, summaryOf, type VisitInput } from './visit.ts'

/** How a record and its pictures go to the platform. Both can be sent again: their ids stay. */
interface Sending<Input> {
  /** Before anything of it goes. An answer ends it there. */
  begin?: (session: Session, input: Input) => Promise<Settled | undefined>
  photos: (session: Session, input: Input) => Promise<Settled>
  record: (input: Input) => Promise<Settled>
  /** Whether the platform has it as it was written; undefined when nobody answers. */
  look: (input: Input) => Promise<boolean | undefined>
}

/** A question about it was left: it waits. */
export const leftOpen: Settled = { Result: false, Message: '' }

/** A position that was found without a network gets its address now. */
async function findAddress(session: Session, visit: VisitInput): Promise<Settled> {
  if (!visit.IsClock || visit.taskAddress || !visit.Longitude) return done
  const { data, ...reply } = await GetAddressM({
    longitude: Number(visit.Longitude),
    latitude: Number(visit.Latitude),
    manuId: session.ParentmanufacturersId ?? '',
  })
  visit.taskAddress = data?.regeocode?.formatted_address ?? ''
  return reply
}

/** A visit that was opened without a network learns now whom it is made to. */
async function findCustomer(visit: VisitInput): Promise<void> {
  if (visit.customerId) return
  const { visitId: planId, recordId: id } = visit
  visit.customerId = planId
    ? ((await getVisitInfo({ planId, customerId: '' })).BizData?.customerId ?? '')
    : ((await getRecordDetail({ id })).BizData?.VisitCustomerId ?? '')
}

/**
 * A plan that is over by now, or gone, makes a visit without one: nothing is written over the former. Where it was this
 * visit that has ended it, what was added since goes after it.
 */
async function leavePlan(session: Session, visit: VisitInput): Promise<Settled | undefined> {
  if (!visit.visitId) return
  const { visitId: planId, customerId } = visit
  const { BizData, failed } = await getVisitInfo({ planId, customerId })
  if (failed || BizData?.visitId) return
  const former = await getRecordDetail({ id: visit.recordId })
  if (former.failed) return former
  if (former.BizData) {
    if ([visit.content, ...(visit.sentContents ?? [])].includes(former.BizData.content ?? '')) return
    const reply = await takePhotosBack(session, visit)
    if (!reply.Result) return reply
    visit.recordId = newRecordId()
  }
  visit.visitId = ''
}

/** The photo of the shop carries the address. */
async function visitPhotos(session: Session, visit: VisitInput): Promise<Settled> {
  await Promise.all([findCustomer(visit), findAddress(session, visit)])
  return sendPhotos(session, visit)
}

async function isKnown({ recordId }: VisitInput, isAsSent: (now: VisitDetail) => boolean) {
  const { BizData, failed } = await getRecordDetail({ id: recordId })
  return failed ? undefined : !!BizData && isAsSent(BizData)
}
const isWrittenUp = (visit: VisitInput) => isKnown(visit, ({ content }) => content === visit.content)

/** What colleagues have changed of it since it was written stays. */
async function saveCompetitor(input: CompetitorInput): Promise<Settled> {
  if (input.pageType === 'edit') {
    const { BizData, ...reply } = await GetCompetitor({ Id: input.recordId })
    if (!BizData) return { ...reply, Result: false, Message: reply.Message || '没有找到这条竞品信息' }
    const now = savedCompetitor(input.recordId, BizData)
    const both = followCompetitor(input, now)
    const winner = both.length ? await askWhose(both) : undefined
    if (both.length && !winner) return leftOpen
    followCompetitor(input, now, winner)
    const { before: _before, sent: _sent, ...fields } = input
    input.sent = fields
  }
  return SaveCompetitor(competitorOf(input))
}

async function isCompetitorSaved(input: CompetitorInput) {
  const Id = input.pageType === 'edit' ? input.recordId : input.selectImgId
  const { BizData, failed } = await GetCompetitor({ Id })
  return failed ? undefined : !!BizData && !isCompetitorChanged(input, savedCompetitor(Id, BizData))
}

const sending: { [Kind in KeptKind]: Sending<KeptInputs[Kind]> } = {
  sign: {
    begin: leavePlan,
    photos: visitPhotos,
    record(visit) {
      visit.sentContents = [...(visit.sentContents ?? []), visit.content]
      return AddSignConclusion(conclusionOf(visit))
    },
    look: isWrittenUp,
  },
  summary: {
    photos: visitPhotos,
    record: (visit) => addConclusion(summaryOf(visit)),
    look: isWrittenUp,
  },
  clockIn: {
    async photos(session, visit) {
      const reply = await findAddress(session, visit)
      if (visit.taskAddress) return sendPhotos(session, visit)
      return reply.failed
        ? reply
        : { Result: false, Message: visit.Longitude ? '获取地址失败' : '定位后上传照片' }
    },
    record: (visit) => clockIn(clockInOf(visit)),
    look: (visit) => isKnown(visit, ({ visitTime }) => !!visitTime),
  },
  competitor: {
    photos: (session, { pictures, selectImgId }) =>
      sendPictures(session, pictures, { bussessId: selectImgId }),
    record: saveCompetitor,
    look: isCompetitorSaved,
  },
}

export async function sendItsPhotos<Kind extends KeptKind>(
  session: Session,
  kind: Kind,
  input: KeptInputs[Kind],
): Promise<Settled> {
  const { begin, photos } = sending[kind]
  return (await begin?.(session, input)) ?? photos(session, input)
}

export async function sendKept<Kind extends KeptKind>(
  session: Session,
  kind: Kind,
  input: KeptInputs[Kind],
): Promise<Settled> {
  const { begin, photos, record, look } = sending[kind]
  const known = await begin?.(session, input)
  if (known) return known
  const reply = await photos(session, input)
  return reply.Result ? orLook(record(input), () => look(input)) : reply
}

/** Whether something is with the platform whose answer nobody has waited for. */
export async function hasArrived<Kind extends KeptKind>(kept: Kept<Kind>): Promise<boolean> {
  const unanswered: Settled = { Result: false, Message: '', failed: isGoing(kept) ? 'timeout' : 'network' }
  return (await orLook(Promise.resolve(unanswered), () => sending[kept.kind].look(kept.input))).Result
}
