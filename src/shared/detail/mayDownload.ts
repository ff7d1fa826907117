import { storage } from '@/kit/session/storage.ts'

/** Whether pictures, videos and files of products may be kept: both the account and its manufacturer have to allow it. */
export const mayDownload = (): boolean =>
  storage.get('isDownloadProductImg') === true && storage.get('IsAllowDownLoadProductVideo') === true
