import { secrets } from '@/phone/device/secrets.ts'
import { GetToken } from '@/platform/payApi.ts'
import type { Session } from '@/kit/session/session.ts'
import { storage } from '@/kit/session/storage.ts'

/** Signs in to the pay API. A refusal empties its token; a request that failed leaves the former one. */
export async function signInToPay(account: string, password: string, databaseName: string): Promise<void> {
  const session = storage.get('token')
  const reply = await GetToken({ Account: account, Password: password, DataBaseName: databaseName })
  // Another account may have logged in meanwhile.
  if (reply.failed || storage.get('token') !== session) return
  storage.set('payToken', reply.data?.result === true ? reply.data.message : '')
}

/**
 * Signs in to the pay API again with the stored password. A browser stores none: there only the login fetches the
 * token.
 */
export async function renewPayToken({ accountInfo, dbkey }: Session): Promise<void> {
  const password = await secrets.get('accountPassword')
  if (accountInfo?.Account && password) await signInToPay(accountInfo.Account, password, dbkey)
}
