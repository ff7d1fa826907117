/*
 * Sends what was written down on a visit: first its pictures, then the record itself. `sendKept`
 * takes both steps for a kind from `sending` and goes on to the record only when the pictures have
 * succeeded. On the way, a visit's missing customer and address are written into the input itself,
 * so another attempt with the same input doesn't ask for them again. Each record call comes with a
 * look at what the platform holds, for when its answer is lost.
 */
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
import { orLook } from '@/shared/sending/lostAnswer.ts'
import type { Session } from '@/shared/session/session.ts'
import { competitorOf, type CompetitorInput } from './competitor.ts'
import type { KeptInputs, KeptKind } from './keptVisits.ts'
import { done, sendPhotos, sendPictures } from './sendPhotos.ts'
import { clockInOf, conclusionOf, summaryOf, type VisitInput } from './visit.ts'

/** How a record and its pictures go to the platform. Both can be sent again: their ids stay. */
type Sending<Input> = Record<'photos' | 'record', (session: Session, input: Input) => Promise<Settled>>

/** A position that was found without a network gets its address now. */
async function findAddress(session: Session, visit: VisitInput): Promise<Settled> {
  if (!visit.IsClock || visit.taskAddress || !visit.Longitude) return done
  const { data, ...reply } = await GetAddressM({
    longitude: Number(visit.Longitude),
    latitude: Number(visit.Latitude),
    manuId: session.ParentmanufacturersId ?? '',
  })
  // Stays empty when no address came back, so the next attempt asks again.
  visit.taskAddress = data?.regeocode?.formatted_address ?? ''
  return reply
}

/** A visit that was opened without a network learns now whom it is made to. */
async function findCustomer(visit: VisitInput): Promise<void> {
  if (visit.customerId) return
  const { visitId: planId, recordId: id } = visit
  // A planned visit learns its customer from the plan, any other from its own record.
  visit.customerId = planId
    ? ((await getVisitInfo({ planId, customerId: '' })).BizData?.customerId ?? '')
    : ((await getRecordDetail({ id })).BizData?.VisitCustomerId ?? '')
}

/** The photo of the shop carries the address. */
async function visitPhotos(session: Session, visit: VisitInput): Promise<Settled> {
  // Both fill in `visit` before its photos go out. The reply about the address is dropped: a
  // conclusion or summary goes on without one, unlike a check-in.
  await Promise.all([findCustomer(visit), findAddress(session, visit)])
  return sendPhotos(session, visit)
}

/** Whether a visit is with the platform as it was written; undefined when nobody answers. */
async function isKnown({ recordId }: VisitInput, isAsSent: (now: VisitDetail) => boolean) {
  const { BizData, failed } = await getRecordDetail({ id: recordId })
  return failed ? undefined : !!BizData && isAsSent(BizData)
}
/**
 * A record may exist from the check-in alone, so finding one isn't enough: its text has to match
 * as well.
 */
const isWrittenUp = (visit: VisitInput) => isKnown(visit, ({ content }) => content === visit.content)

async function isCompetitorSaved(input: CompetitorInput) {
  // The `recordId` of a new product is that of the visit, so the product is looked up by
  // `selectImgId`.
  const Id = input.pageType === 'edit' ? input.recordId : input.selectImgId
  const { BizData: saved, failed } = await GetCompetitor({ Id })
  if (failed) return
  const sent = competitorOf(input)
  // Goes through the fields that the platform returns; what was sent beyond them, such as
  // `pageType`, doesn't count unless it comes back.
  return (
    !!saved && Object.entries(saved).every(([name, value]) => isSame(value, sent[name as keyof typeof sent]))
  )
}
/**
 * Compares as JSON, because two lists with the same content, such as `ImgUrls`, are never equal by
 * `===`.
 */
const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

const sending: { [Kind in KeptKind]: Sending<KeptInputs[Kind]> } = {
  sign: {
    photos: visitPhotos,
    record: (_, visit) => orLook(AddSignConclusion(conclusionOf(visit)), () => isWrittenUp(visit)),
  },
  summary: {
    photos: visitPhotos,
    record: (_, visit) => orLook(addConclusion(summaryOf(visit)), () => isWrittenUp(visit)),
  },
  clockIn: {
    async photos(session, visit) {
      const reply = await findAddress(session, visit)
      if (visit.taskAddress) return sendPhotos(session, visit)
      // A lost connection is passed on as it is, so the caller can still tell it from a refusal.
      // Otherwise the message depends on whether there is a position at all.
      return reply.failed === 'network' || reply.failed === 'timeout'
        ? reply
        : { Result: false, Message: visit.Longitude ? '获取地址失败' : '定位后上传照片' }
    },
    record: (_, visit) =>
      orLook(clockIn(clockInOf(visit)), () => isKnown(visit, ({ visitTime }) => !!visitTime)),
  },
  competitor: {
    photos: (session, { pictures, selectImgId }) => sendPictures(session, pictures, selectImgId),
    record: (_, input) => orLook(SaveCompetitor(competitorOf(input)), () => isCompetitorSaved(input)),
  },
}

export const sendItsPhotos = <Kind extends KeptKind>(
  session: Session,
  kind: Kind,
  input: KeptInputs[Kind],
): Promise<Settled> => sending[kind].photos(session, input)

export async function sendKept<Kind extends KeptKind>(
  session: Session,
  kind: Kind,
  input: KeptInputs[Kind],
): Promise<Settled> {
  const photos = await sendItsPhotos(session, kind, input)
  return photos.Result ? sending[kind].record(session, input) : photos
}
