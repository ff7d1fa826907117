import { Refusal } from '../platform.ts'

/** Nothing reaches a phone from here, so the answer tells the code. */
const phoneCode = '123456'

export function sendCode(phone: string) {
  if (!/^1\d{10}$/.test(phone)) throw new Refusal('手机格式不正确！')
  return { Result: true, Message: `验证码已发送（示例平台的验证码是${phoneCode}）` }
}

export function checkCode(code: string): void {
  if (code !== phoneCode) throw new Refusal('验证码不正确')
}
