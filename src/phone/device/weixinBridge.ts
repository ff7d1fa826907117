/** What WeChat's browser offers to its pages. */
export interface WeixinBridge {
  invoke(name: string, data: unknown, done: (reply: { err_msg: string }) => void): void
}

function weixinBridge(): WeixinBridge | undefined {
  return (window as { WeixinJSBridge?: WeixinBridge }).WeixinJSBridge
}

/** At once when the bridge is there, otherwise when WeChat says so; never outside WeChat. */
export function onBridgeReady(handler: (bridge: WeixinBridge) => void): void {
  const bridge = weixinBridge()
  if (bridge) handler(bridge)
  else document.addEventListener('WeixinJSBridgeReady', () => onBridgeReady(handler), { once: true })
}
