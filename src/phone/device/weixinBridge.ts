/** What WeChat's browser offers to its pages. */
export interface WeixinBridge {
  invoke(name: string, data: unknown, done: (reply: { err_msg: string }) => void): void
}

function weixinBridge(): WeixinBridge | undefined {
  return (window as { WeixinJSBridge?: WeixinBridge }).WeixinJSBridge
}

/** Runs `handler` as soon as WeChat's bridge is ready; outside WeChat it never runs. */
export function onBridgeReady(handler: (bridge: WeixinBridge) => void): void {
  const bridge = weixinBridge()
  if (bridge) handler(bridge)
  else document.addEventListener('WeixinJSBridgeReady', () => onBridgeReady(handler), { once: true })
}
