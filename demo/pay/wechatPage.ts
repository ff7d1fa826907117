export const wechatPath = '/provider/wechat.html'

/** Plays WeChat's own payment page. It leads back to where the platform says. */
export const wechatPage = `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>微信支付</title>
<style>
  body { max-width: 420px; margin: 0 auto; padding: 48px 24px; font: 16px/1.6 system-ui, sans-serif; color: #1c2521; text-align: center; }
  b { display: block; margin: 8px 0 32px; font-size: 36px; }
  button { display: block; width: 100%; min-height: 48px; margin-top: 12px; font: inherit; border: 1px solid #07a650; border-radius: 8px; color: #07a650; background: none; }
  button:first-of-type { color: #fff; background: #07a650; }
  small { color: #5f6a64; }
</style>
<p>微信支付（示例）</p>
<b id="money"></b>
<button id="pay">立即支付</button>
<button id="leave">取消</button>
<p><small>这里不会扣款，只演示付款的过程</small></p>
<script>
  const fields = new URLSearchParams(location.search)
  document.getElementById('money').textContent = '¥' + fields.get('money')
  document.getElementById('pay').onclick = async () => {
    const body = new URLSearchParams({ payId: fields.get('payId') })
    const reply = await fetch('/pay/provider/wechat', { method: 'POST', body })
    location.replace(await reply.text())
  }
  document.getElementById('leave').onclick = () => history.back()
</script>
`
