import type { Settled } from '@/platform/call.ts'
import { GetCompetitor, SaveCompetitor } from '@/platform/competitors.ts'
import { GetAddressM } from '@/platform/region.ts'
import {
  AddSignConclusion,
  addConclusion,
  clockIn,
  getPlanInfo,
  getRecordDetail,
  getVisitInfo,
  type VisitDetail,
} from '@/platform/visits.ts'
import { resolveConflicts } from '@/kit/form/resolveConflicts.ts'
import { verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import { newRecordId } from '@/kit/session/newRecordId.ts'
import type { Session } from '@/kit/session/session.ts'
import {
  competitorOf,
  followCompetitor,
  isCompetitorChanged,
  savedCompetitor,
  type CompetitorInput,
} from './competitor.ts'
import { isGoing, type Kept, type KeptInputs, type KeptKind } from './keptVisits.ts'
import { done, sendPhotos, sendPictures, takePhotosBack } from './sendPhotos.ts'
import {
  clockInOf,
  conclusionOf,
  conflictsOf,
  isWrittenByOthers,
  summaryOf,
  type VisitInput,
} from './visit.ts'

/** How a record and its pictures go to the platform. Both can be sent again: their ids stay. */
interface Sending<Input> {
  /** Runs before anything is sent. If it returns a reply, nothing more is sent. */
  begin?: (session: Session, input: Input) => Promise<Settled | undefined>
  photos: (session: Session, input: Input) => Promise<Settled>
  record: (input: Input) => Promise<Settled>
  /** Whether the platform has it as it was written; undefined when nobody answers. */
  look: (input: Input) => Promise<boolean | undefined>
}

/** The reply when the user left the question about a conflict unanswered: the record stays unsent. */
export const leftOpen: Settled = { Result: false, Message: '' }

/** Looks up the address of a position that was found without a network. */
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

/**
 * Detaches a visit from its plan if that was deleted, or if a colleague has already written its record: nothing of
 * theirs is overwritten. Returns a reply only if it fails: then the visit stays on the phone.
 */
async function leavePlan(session: Session, visit: VisitInput): Promise<Settled | undefined> {
  const { visitId: planId, customerId } = visit
  if (!planId) return
  const { BizData: now, ...reply } = await getVisitInfo({ planId, customerId })
  // Nothing is sent after a refusal, as for a customer who is another salesman's by now. An empty reply is an error.
  if (!now) return { ...reply, Result: false, failed: reply.Result ? 'server' : reply.failed }
  visit.customerId ||= now.customerId
  const made = await getRecordDetail({ id: now.recordId })
  if (made.failed) return made
  if (!made.BizData) {
    // The visit has no record yet, or it was deleted with the plan.
    const plan = await getPlanInfo({ id: planId })
    if (plan.failed) return plan
    if (!plan.BizData) visit.visitId = ''
  } else if (isWrittenByOthers(visit, made.BizData)) {
    if (visit.recordId === now.recordId) {
      const reply = await takePhotosBack(session, visit)
      if (!reply.Result) return reply
      visit.recordId = newRecordId()
    }
    visit.visitId = ''
  }
}

/** Uploads a visit's photos, after finding its address: that is written on the photo of the shop. */
async function visitPhotos(session: Session, visit: VisitInput): Promise<Settled> {
  const reply = await findAddress(session, visit)
  return reply.Result ? sendPhotos(session, visit) : { ...reply, Message: reply.Message || '获取地址失败' }
}

async function isKnown({ recordId }: VisitInput, isAsSent: (now: VisitDetail) => boolean) {
  const { BizData, failed } = await getRecordDetail({ id: recordId })
  return failed ? undefined : !!BizData && isAsSent(BizData)
}
const isWrittenUp = (visit: VisitInput) => isKnown(visit, ({ content }) => content === visit.content)

/** Saves a visit's summary. If a colleague has changed it meanwhile, the user chooses whose version stays. */
async function saveSummary(visit: VisitInput): Promise<Settled> {
  const { BizData: now, ...reply } = await getRecordDetail({ id: visit.recordId })
  if (!now) return { ...reply, Result: false, Message: reply.Message || '没有找到这次拜访' }
  visit.customerId ||= now.VisitCustomerId ?? ''
  const both = conflictsOf(visit, now)
  const winner = both.length ? await resolveConflicts(both) : 'mine'
  if (!winner) return leftOpen
  if (winner === 'theirs') return done
  visit.knownContents = [...(visit.knownContents ?? []), now.content ?? '']
  return addConclusion(summaryOf(visit))
}

/** Saves a competitor's product, merged with what colleagues have changed meanwhile. */
async function saveCompetitor(input: CompetitorInput): Promise<Settled> {
  if (input.pageType === 'edit') {
    const { BizData, ...reply } = await GetCompetitor({ Id: input.recordId })
    if (!BizData) return { ...reply, Result: false, Message: reply.Message || '没有找到这条竞品信息' }
    const now = savedCompetitor(input.recordId, BizData)
    const both = followCompetitor(input, now)
    const winner = both.length ? await resolveConflicts(both) : undefined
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
    record: (visit) => AddSignConclusion(conclusionOf(visit)),
    look: isWrittenUp,
  },
  summary: {
    photos: visitPhotos,
    record: saveSummary,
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
  return reply.Result ? verifyIfLost(record(input), () => look(input)) : reply
}

/** Whether the platform has a record that was sent without an answer. */
export async function hasArrived<Kind extends KeptKind>(kept: Kept<Kind>): Promise<boolean> {
  const unanswered: Settled = { Result: false, Message: '', failed: isGoing(kept) ? 'timeout' : 'network' }
  return (await verifyIfLost(Promise.resolve(unanswered), () => sending[kept.kind].look(kept.input))).Result
}
