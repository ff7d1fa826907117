import { GetToken } from '@/platform/payApi.ts'
import { storage } from '@/shared/session/storage.ts'

/** Signs in to the pay API. A refusal empties its token; a request that failed leaves the former one. */
export async function ajaxGetToken(account: string, password: string, databaseName: string): Promise<void> {
  const reply = await GetToken({ Account: account, Password: password, DataBaseName: databaseName })
  if (reply.failed) return
  storage.set('payToken', reply.data?.result === true ? reply.data.message : '')
}
