import { alert, toast } from '@/phone/dialogs.ts'
import { whereTo } from '@/phone/device/destination.ts'
import { openOutside } from '@/phone/device/openOutside.ts'
import { shareServices } from '@/phone/device/shareServices.ts'
import type { PayBridgeMessage } from '@/phone/events.ts'
import type { View } from '@/phone/view.ts'
import { showSite } from '@/shared/outside/showSite.ts'

/** What the provider's page is told; `code` 0 is success. */
export interface PayBridgeAnswer {
  code: 0 | 1
  message: string
  data: Record<string, string>
}

export interface PayPage {
  view: Pick<View, 'open'>
  answer: (answer: PayBridgeAnswer) => void
  /** The payment has been made. */
  complete: () => void
}

const success: PayBridgeAnswer = { code: 0, message: 'success', data: {} }
const failure = (message: string): PayBridgeAnswer => ({ code: 1, message, data: {} })

type Data = PayBridgeMessage['data']
type Handler = (data: Data, page: PayPage) => unknown

const text = (value: unknown) => (typeof value === 'string' ? value : '')

function weixin() {
  const service = shareServices().find(({ id }) => id === 'weixin')
  if (!service) void alert('当前环境不支持此操作!')
  return service
}

const programVersions: Record<string, number> = { release: 0, trial: 2 }

const handlers: Record<string, Handler> = {
  async 'MicroPay.openWechatMiniProgram'({ mp_username, mp_path, mp_version }, { answer }) {
    const launch = weixin()?.launchMiniProgram
    if (!launch) return
    const type = programVersions[text(mp_version)] ?? 1
    const isOpen = await launch({ id: text(mp_username), path: text(mp_path), type })
    answer(isOpen ? success : failure('小程序没有打开'))
  },

  async 'MicroPay.openURL'({ url }, { view, answer }) {
    // An app that has opened doesn't say so: without a failure in half a second it counts as open.
    const timer = setTimeout(() => answer(success), 500)
    if (await openOutside(text(url), view)) return
    clearTimeout(timer)
    answer(failure('没有打开'))
  },

  async 'MicroPay.shareToWechat'({ title, shareUrl, description, imageUrl }, { answer }) {
    const isSent = await weixin()?.send({
      type: 'web',
      title: text(title),
      content: text(description),
      href: text(shareUrl),
      thumbs: [text(imageUrl)],
      extra: { scene: 'WXSceneSession' },
    })
    if (isSent === undefined) return
    toast(isSent ? '分享成功!' : '分享失败!')
    answer(isSent ? success : failure('分享失败'))
  },

  /** Only a site: anything else would run with the session of the client. */
  async 'MicroPay.openWebview'({ url }, { view, answer }) {
    const destination = whereTo(text(url), location.origin, [])
    if (destination.kind !== 'site') return answer(failure('不能打开这个地址'))
    await showSite(view, destination.address)
    answer(success)
  },

  'MicroPay.getSystemInfo': (_, { answer }) =>
    answer({ ...success, data: { SDKVersion: '0.0.2', SDKType: 'H5', APPName: 'Pelloran商户版' } }),

  'MicroPay.onPayComplete'(_, { answer, complete }) {
    answer(success)
    complete()
  },
}

/** Does what the provider's payment page asks of the app. Unknown requests get no answer. */
export function servePayPage({ method, data }: PayBridgeMessage, page: PayPage): void {
  if (Object.hasOwn(handlers, method)) void handlers[method]?.(data, page)
}
