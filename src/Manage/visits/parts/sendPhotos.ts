import { base64Of } from '@/phone/device/scalePicture.ts'
import type { Settled } from '@/platform/call.ts'
import { Deletefile, uploadWaterFileNew } from '@/platform/uploads.ts'
import { askForFiles } from '@/shared/files/useUploads.ts'
import type { Session } from '@/kit/session/session.ts'
import { newRecordId } from '@/kit/session/newRecordId.ts'
import type { VisitInput, VisitPhoto } from './visit.ts'

export const done: Settled = { Result: true, Message: '' }

interface PhotoOwner {
  bussessId: string
  /** The photo's watermark; without it there is none. */
  address?: string
  /** The photo replaces the record's former one. */
  isOnly?: boolean
  /** The record may turn out to be another visit's: the photo is kept, to be sent once more. */
  isUnsure?: boolean
}

/** Uploads a photo, whose `src` becomes its address. */
async function uploadPhoto(
  { dbkey, manufacturersId, ParentmanufacturersId }: Session,
  photo: VisitPhoto,
  { bussessId, address, isOnly, isUnsure }: PhotoOwner,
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
    // The form is sent unencoded: "&" would end the field.
    address: (address ?? '').replaceAll('&', '＆'),
    isWater: address === undefined ? '0' : '1',
    isDelete: isOnly ? '1' : '0',
  })
  photo.isRefused = !reply.Result && !reply.failed
  const { Message } = reply
  if (!reply.Result || !reply.data)
    return { ...reply, Result: false, Message: !Message || Message === '失败' ? '上传失败' : Message }
  if (isUnsure) photo.taken = photo.src
  photo.src = reply.data
  photo.isSent = true
  return done
}

/** Deletes an uploaded photo from its record. */
async function deletePhoto(session: Session, { src }: VisitPhoto, bussessId: string): Promise<Settled> {
  const { data, ...reply } = await askForFiles(session, { bussessId, category: '84', flag: 'edit' })
  if (!reply.Result) return reply
  const file = Array.isArray(data) ? data.find(({ ImgWebUrl }) => ImgWebUrl === src) : undefined
  if (!file) return done
  return Deletefile({ dbkey: session.dbkey, Id: file.IdStr, ManufacturersId: file.ManufacturersId })
}

/** Uploads photos one by one. Those that have arrived stay marked as sent when the next one fails. */
export async function sendPictures(
  session: Session,
  pictures: readonly VisitPhoto[],
  owner: PhotoOwner,
): Promise<Settled> {
  // Oldest first: the list begins with the newest.
  for (const photo of [...pictures].reverse()) {
    const reply = await uploadPhoto(session, photo, owner)
    if (!reply.Result) return reply
  }
  return done
}

/** Brings the photos of a visit on the platform up to date. */
export async function sendPhotos(session: Session, visit: VisitInput): Promise<Settled> {
  const bussessId = (visit.recordId ||= newRecordId())
  const isUnsure = !!visit.visitId
  for (const photo of [...visit.removed]) {
    const reply = photo.isSent ? await deletePhoto(session, photo, bussessId) : done
    if (!reply.Result) return reply
    visit.removed = visit.removed.filter(({ id }) => id !== photo.id)
  }
  const isPlaced = visit.IsClock && (visit.taskAddress || visit.Longitude)
  for (const photo of isPlaced ? visit.storePhoto : []) {
    const owner = { bussessId, address: visit.taskAddress, isOnly: true, isUnsure }
    const reply = await uploadPhoto(session, photo, owner)
    if (!reply.Result) return reply
  }
  return sendPictures(session, visit.pictures, { bussessId, isUnsure })
}

/** Deletes uploaded photos from a record that turned out to be another visit's, to upload them to a new one. */
export async function takePhotosBack(session: Session, visit: VisitInput): Promise<Settled> {
  for (const photo of [...visit.removed, ...visit.storePhoto, ...visit.pictures]) {
    if (!photo.isSent) continue
    const reply = await deletePhoto(session, photo, visit.recordId)
    if (reply.failed) return reply
    if (photo.taken) Object.assign(photo, { src: photo.taken, isSent: false })
  }
  visit.removed = []
  return done
}
