import { GetCustomWebUrl } from '@/platform/app.ts'
import { settings } from '@/settings.ts'
import { storage } from '@/kit/session/storage.ts'

/** Fetches the manufacturer's own web host and stores the one in force. It never fails. */
export async function findWebHost(mid: string): Promise<string> {
  const { data } = await GetCustomWebUrl({ manufacturersId: mid })
  const host = chooseWebHost(data, settings)
  storage.set('customWebUrl', host)
  return host
}

/** The manufacturer's own web host; the platform's, if the answer is its main host or no address at all. */
export function chooseWebHost(
  answer: string | undefined,
  { mainWebUrl, resourceUrl }: { mainWebUrl: string; resourceUrl: string },
): string {
  if (!answer || !/^https?:\/\/[^\s<>"]+$/i.test(answer)) return resourceUrl
  return withoutScheme(answer) === withoutScheme(mainWebUrl) + '/' ? resourceUrl : answer
}

function withoutScheme(address: string) {
  return address.replace(/^https?:/i, '')
}
