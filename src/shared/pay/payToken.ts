import { GetToken } from '@/platform/payApi.ts'
import { storage } from '@/shared/session/storage.ts'

/** Signs in to the pay API. A refusal empties its token; a request that failed leaves the former one. */
export async function ajaxGetToken(account: string, password: string, databaseName: string): Promise<void> {
  const session = storage.get('token')
  const reply = await GetToken({ Account: account, Password: password, DataBaseName: databaseName })
  // Another account may have logged in meanwhile.
  if (reply.failed || storage.get('token') !== session) return
  storage.set('payToken', reply.data?.result === true ? reply.data.message : '')
}
