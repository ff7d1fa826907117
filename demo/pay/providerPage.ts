/**
 * Holds the address and the HTML of a sample payment page that takes its sum and paymentId from
 * the query. Its ask function posts a method to the window that opened it and keeps the promise in
 * waiting under a callback name, until a message from that same window brings the answer. Without
 * an opener it answers code 1 at once. Paying posts the paymentId to the server first and only
 * then tells the opener, or goes back in the history if there is none. The mini program button
 * pays only after an answer with code 0.
 */
export const providerPath = '/provider/pay.html'

/** Plays the payment page of the provider of business pay, which speaks to the client through messages. */
export const providerPage = `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>腾讯微企付</title>
<style>
  body { max-width: 420px; margin: 0 auto; padding: 48px 24px; font: 16px/1.6 system-ui, sans-serif; color: #1c2521; text-align: center; }
  b { display: block; margin: 8px 0 32px; font-size: 36px; }
  button { display: block; width: 100%; min-height: 48px; margin-top: 12px; font: inherit; border: 1px solid #07a650; border-radius: 24px; color: #07a650; background: none; }
  button:first-of-type { color: #fff; background: #07a650; }
  small { color: #5f6a64; }
</style>
<p>腾讯微企付（示例）</p>
<b id="money"></b>
<button id="pay">确认付款</button>
<button id="program">用微信小程序付款</button>
<button id="leave">取消</button>
<p><small>这里不会扣款，只演示付款的过程</small></p>
<script>
  const fields = new URLSearchParams(location.search)
  document.getElementById('money').textContent = '¥' + fields.get('money')
  const waiting = {}
  const ask = (method, data = {}) => new Promise((answered) => {
    const callback = method.replace('.', '_') + Date.now()
    waiting[callback] = answered
    if (opener) opener.postMessage({ method, data, callback }, location.origin)
    else answered({ code: 1 })
  })
  addEventListener('message', ({ data, source }) => source === opener && waiting[data.callback]?.(data.answer))
  async function pay() {
    await fetch('/pay/provider/paid', { method: 'POST', body: new URLSearchParams({ paymentId: fields.get('paymentId') }) })
    if (opener) await ask('MicroPay.onPayComplete')
    else history.back()
  }
  document.getElementById('pay').onclick = pay
  document.getElementById('program').onclick = async () => {
    const data = { mp_username: 'gh_sample', mp_path: 'pages/pay', mp_version: 'release' }
    const { code } = await ask('MicroPay.openWechatMiniProgram', data)
    if (code === 0) await pay()
  }
  document.getElementById('leave').onclick = () => opener ? close() : history.back()
</script>
`
