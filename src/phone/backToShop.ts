import { isWeixinBrowser } from './device/app.ts'
import { onBridgeReady } from './device/weixinBridge.ts'
import { toast } from './dialogs.ts'

/** Adds a button back to the WeChat mini program, on pages that are shown within one. */
export function addBackToShop(view: HTMLElement): void {
  if (!isWeixinBrowser() || !/miniProgram/i.test(navigator.userAgent)) return
  const button = document.createElement('button')
  button.type = 'button'
  button.className = 'back-to-shop'
  button.textContent = '返回小程序'
  button.onclick = () =>
    onBridgeReady((bridge) =>
      bridge.invoke('invokeMiniProgramAPI', { name: 'navigateBack', arg: { delta: 1 } }, ({ err_msg }) => {
        if (err_msg.includes(':fail')) toast('请点左上角返回小程序')
      }),
    )
  view.append(button)
}
