import type { Settled } from '@/platform/call.ts'
import { SaveCompetitor } from '@/platform/competitors.ts'
import { GetAddressM } from '@/platform/QorvWebService.ts'
import { AddSignConclusion, addConclusion, clockIn } from '@/platform/visits.ts'
import type { Session } from '@/shared/session/session.ts'
import { competitorOf } from './competitor.ts'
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
  visit.taskAddress = data?.regeocode?.formatted_address ?? ''
  return reply
}

/** The photo of the shop carries the address. */
async function visitPhotos(session: Session, visit: VisitInput): Promise<Settled> {
  await findAddress(session, visit)
  return sendPhotos(session, visit)
}

const sending: { [Kind in KeptKind]: Sending<KeptInputs[Kind]> } = {
  sign: { photos: visitPhotos, record: (_, visit) => AddSignConclusion(conclusionOf(visit)) },
  summary: { photos: visitPhotos, record: (_, visit) => addConclusion(summaryOf(visit)) },
  clockIn: {
    async photos(session, visit) {
      const reply = await findAddress(session, visit)
      if (visit.taskAddress) return sendPhotos(session, visit)
      return reply.failed === 'network' || reply.failed === 'timeout'
        ? reply
        : { Result: false, Message: visit.Longitude ? '获取地址失败' : '定位后上传照片' }
    },
    record: (_, visit) => clockIn(clockInOf(visit)),
  },
  competitor: {
    photos: (session, { pictures, selectImgId }) => sendPictures(session, pictures, selectImgId),
    record: (_, input) => SaveCompetitor(competitorOf(input)),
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
