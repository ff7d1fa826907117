import { dial } from '@/phone/device/dial.ts'
import { chooseAction, toast } from '@/phone/dialogs.ts'
import { waiting } from '@/phone/waiting.ts'
import { GetCommPanyInfo } from '@/platform/company.ts'
import { storage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** Opens a chat with the manufacturer's customer service, or calls its hotline where it has one. */
export function useOnlineService() {
  const { view, session } = usePage()

  /** `shopName`: the shop that the chat is about. */
  return async function openService(shopName = ''): Promise<void> {
    if (storage.get('IsQuenbyKefu')) {
      storage.set('serviceKf', shopName)
      const way = await chooseAction(['在线客服', '电话客服'])
      if (way === undefined) return
      if (way === 1) {
        const reply = await waiting.until(GetCommPanyInfo({ mid: session.manufacturersId }))
        return reply.failed ? toast(reply.Message) : dial(reply.data?.Hotline ?? '')
      }
    }
    await view.open('onlineService')
  }
}
