import type { NoticeFile, NoticeKind } from '@/platform/messages.ts'

/** Where a notice's file lies: those of the platform's own notices are on its own host. */
export function noticeFileAddress(
  { SaveName, ImgWebUrl }: Pick<NoticeFile, 'SaveName' | 'ImgWebUrl'>,
  noticeId: string,
  noticeType: NoticeKind,
  SystemImgIp: string,
): string {
  if (noticeType !== 'sys') return ImgWebUrl
  const parts = ['Notice_Sys_Description', noticeId, noticeId, SaveName]
  return [SystemImgIp, ...parts.map(encodeURIComponent)].join('/')
}
