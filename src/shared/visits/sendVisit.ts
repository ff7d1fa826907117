import { base64Of } from '@/phone/device/scalePicture.ts'
import type { Settled } from '@/platform/call.ts'
import { Deletefile, GetAddressM } from '@/platform/QorvWebService.ts'
import { uploadWaterFileNew } from '@/platform/uploads.ts'
import { AddSignConclusion, addConclusion } from '@/platform/visits.ts'
import { askForFiles } from '@/shared/files/useUploads.ts'
import type { Session } from '@/shared/session/session.ts'
import type { VisitKind } from './keptVisits.ts'
import { conclusionOf, summaryOf, type VisitInput, type VisitPhoto } from './visit.ts'

const done: Settled = { Result: true, Message: '' }

export interface PhotoOwner {
  bussessId: string
  /** Is written on the picture; "" writes nothing. */
  address?: string
  /** It takes the place of the record's former one. */
  isOnly?: boolean
}

/** Sends one photo, which then knows its address. */
export async function uploadPhoto(
  { dbkey, manufacturersId, ParentmanufacturersId }: Session,
  photo: VisitPhoto,
  { bussessId, address, isOnly }: PhotoOwner,
): Promise<Settled> {
  if (photo.isSent) return done
  const reply = await uploadWaterFileNew({
    imgdata: base64Of(photo.src),
    category: '84',
    bussessId,
    // Several pictures beside the photo of the shop are told apart by "add" and their names: this project's choice.
    flag: isOnly ? 'headImg' : 'add',
    dbkey,
    manufacturersId: [manufacturersId, ParentmanufacturersId].join(),
    fileName: isOnly ? bussessId : photo.id,
    // The form isn't encoded: the sign would end the field.
    address: (address ?? '').replaceAll('&', '＆'),
    isWater: address === undefined ? '0' : '1',
    isDelete: isOnly ? '1' : '0',
  })
  if (!reply.Result || !reply.data) return { ...reply, Result: false, Message: '上传失败' }
  photo.src = reply.data
  photo.isSent = true
  return done
}

/** Takes a photo that was sent away from its record again. */
export async function deletePhoto(
  session: Session,
  { src }: VisitPhoto,
  bussessId: string,
): Promise<Settled> {
  const { data, ...reply } = await askForFiles(session, { bussessId, category: '84', flag: 'edit' })
  if (!reply.Result) return reply
  const file = Array.isArray(data) ? data.find(({ ImgWebUrl }) => ImgWebUrl === src) : undefined
  if (!file) return done
  return Deletefile({ dbkey: session.dbkey, Id: file.IdStr, ManufacturersId: file.ManufacturersId })
}

/** Brings the photos on the platform up to date. Each that is there stays marked, whatever becomes of the next. */
export async function sendPhotos(session: Session, visit: VisitInput): Promise<Settled> {
  const bussessId = visit.recordId
  for (const photo of [...visit.removed]) {
    const reply = photo.isSent ? await deletePhoto(session, photo, bussessId) : done
    if (!reply.Result) return reply
    visit.removed = visit.removed.filter(({ id }) => id !== photo.id)
  }
  for (const photo of visit.storePhoto) {
    const reply = await uploadPhoto(session, photo, { bussessId, address: visit.taskAddress, isOnly: true })
    if (!reply.Result) return reply
  }
  // The newest stands first, and comes last.
  for (const photo of visit.pictures.toReversed()) {
    const reply = await uploadPhoto(session, photo, { bussessId })
    if (!reply.Result) return reply
  }
  return done
}

/** A position that was found without a network gets its address now. */
async function findAddress(session: Session, visit: VisitInput): Promise<void> {
  if (!visit.IsClock || visit.taskAddress || !visit.Longitude) return
  const { data } = await GetAddressM({
    longitude: Number(visit.Longitude),
    latitude: Number(visit.Latitude),
    manuId: session.ParentmanufacturersId ?? '',
  })
  visit.taskAddress = data?.regeocode?.formatted_address ?? ''
}

/** Sends a visit with its photos. It can be sent again: its ids stay. */
export async function sendVisit(session: Session, kind: VisitKind, visit: VisitInput): Promise<Settled> {
  await findAddress(session, visit)
  const photos = await sendPhotos(session, visit)
  if (!photos.Result) return photos
  return kind === 'sign' ? AddSignConclusion(conclusionOf(visit)) : addConclusion(summaryOf(visit))
}
