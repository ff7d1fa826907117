import { type AsmxReply, defineCall, handler, type TextReply, webService } from './call.ts'
import type { Attachment } from './goods.ts'

const { get } = webService('QorvWebService')

/** What a file belongs to, as the platform numbers it. */
export type AttachmentCategory =
  | '1' // a product: its pictures
  | '2' // a product
  | '5' // an order
  | '8' // a payment by bank transfer: its vouchers
  | '12' // a notice
  | '47' // a search by picture, a share
  | '48' // a customer or user: their avatar
  | '84' // a visit: its photos
  | '104' // a shipment: its voucher
  | '117' // feedback
  | '133' // a supplier's shop
  | '137' // an application: the front of an ID card
  | '138' // and its back
  | '148' // a task
  | '155' // a delivery: photos of its receipt
  | '175'

// a customer's shop

/** What every upload says of its file. */
export interface UploadForm {
  category: AttachmentCategory
  /** A picture as Base64 text, without the head of its data URL; "" where the file itself travels. */
  imgdata: string
  dbkey: string
  /** "add" while the record is being made, "edit" for one that exists. */
  flag: string
  /** The owner's id, for attachments the record's, and the top manufacturer's, joined by commas. */
  manufacturersId: string
  /** The record's id. */
  bussessId: string
  fileName: string
}

/** Photos take their time on a phone's network. */
const timeout = 180_000

/** Attaches a file to a record. */
export const uploadFile = handler<UploadForm & { 'file[0]': File }>('uploadFile', {
  encoding: 'multipart',
  done: /^成功$/,
  timeout,
})

/** The avatar of a customer, in place of the former one. */
export const uploadAvatar = handler<UploadForm>('uploadFile', { done: /^成功$/, timeout })

/** A photo of a customer's shop. It belongs to the customer once the customer's record names it. */
export const uploadShopPhoto = handler<
  UploadForm,
  { result: string; /** The photo's id. */ attId?: string; saveNameUrl?: string }
>('uploadFile', { reply: 'record', timeout })

/** Uploads one side of an applicant's ID card; no session is needed. Any answer means success. */
export const uploadIdCard = handler<
  UploadForm & {
    filesBase64: { fileName: string; base64: string; index: number; addid: '' }[]
    /** The customer, "" without one, and 2 for the app, joined by a comma. */
    userInfo: string
  }
>('uploadFile', { timeout, anyone: true })

/** A photo that proves a shipment. */
export const uploadVoucher = handler<UploadForm, { result: string; attid?: string }>('uploadFile', {
  reply: 'record',
  timeout,
})

/** Uploads a photo that proves a shipment, as a file. The answer is JSON text or a single word. */
export const uploadVoucherFile = handler<UploadForm & { 'file[0]': File }>('uploadFile', {
  encoding: 'multipart',
  timeout,
})

/** Deletes a photo that proves a shipment. */
export const removeVoucher = handler<UploadForm>('uploadFile', { done: /^成功$/ })

/** What a picture search found. */
export interface PhotoDetectReply {
  /** The uploaded picture's address. */
  ImgUrlUrl: string
  /** Where its subject lies, in pixels of what was sent. */
  position: { left: number; top: number; width: number; height: number }
  /** A list as JSON text, which goes back as it came to ask for the goods. */
  proList: string
}

/** Recognises what a picture shows. Answers a `PhotoDetectReply` as JSON text, or a word that means failure. */
export const detectPicture = handler<UploadForm & { userInfo: string }>('uploadFile', {
  encoding: 'multipart',
  timeout,
})

/** Puts a picture into object storage, as an attachment of its record. */
export const OssUploadFile = defineCall<
  UploadForm | (UploadForm & { 'file[0]': File }),
  AsmxReply<{ attIdList?: string[] }>
>({
  name: 'OssUploadFile',
  server: 'web',
  path: '/Deduvazo/OssUploadFile.ashx',
  verb: 'POST',
  encoding: 'multipart',
  timeout,
  reply: 'envelope',
})

export interface WaterForm extends UploadForm {
  /** "1" writes the address on the picture. */
  isWater: '0' | '1'
  address: string
  /** "1" puts the picture in place of the former one. */
  isDelete: '0' | '1'
}

/** A photo that was taken at a customer's. Answers its address. */
export const uploadWaterFileNew = defineCall<WaterForm, TextReply>({
  name: 'uploadWaterFileNew',
  server: 'web',
  path: '/Deduvazo/uploadWaterFileNew.ashx',
  verb: 'POST',
  encoding: 'plainForm',
  timeout,
  reply: 'text',
  done: /^\S*\/\S+$/,
})

/** The files of a record. */
export const GetAttachList = get<
  {
    dbkey: string
    itemId: string
    category: AttachmentCategory
    flag: string
    ManufacturersId: string | undefined
    isAffId: boolean
  },
  Attachment[]
>('GetAttachList', { reply: 'record' })

/** Deletes a file of a record. */
export const Deletefile = get<{ dbkey: string; Id: string; ManufacturersId: string | undefined }>(
  'Deletefile',
  { reply: 'text', done: /^True$/ },
)
