import { webService } from './call.ts'

const { get, post } = webService('QorvSystemWebService')

/** A manufacturer's own web host; none when it has none. */
export const GetCustomWebUrl = post<{ manufacturersId: string }>('GetCustomWebUrl', {
  timeout: 30_000,
  anyone: true,
  reply: 'text',
})

/** Which versions the app stores are reviewing. */
export interface StoreReview {
  IsPublishAndroid: boolean
  VersionAniord: string
  IsVerify: boolean
  VersionIOS: string
}

export const GetAPPInfo = get<{ mid: string }, StoreReview>('GetAPPInfo', { reply: 'record', anyone: true })

export const GetIOSAppIsHiddenScanCode = get<{ affidataId: string; version: string }>(
  'GetIOSAppIsHiddenScanCode',
)

/** The name and the fields are this project's choice. The newest version of the app, and where its store offers it. */
export const GetAppVersion = get<
  { mid: string; systemUserId: string | undefined; system: 'ios' | 'android' },
  { Version?: string; DownloadUrl?: string }
>('GetAppVersion', { reply: 'record', anyone: true })
