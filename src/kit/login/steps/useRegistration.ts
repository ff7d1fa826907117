/*
 * Links the three calls of a registration step through one shared variable: `check` notes in
 * `known` the account that the reply names, and `goOn` reads it to decide whether to ask. `goOn`
 * must follow an answered `check`, or it goes on to a new account without a question.
 */
import { decide } from '@/phone/dialogs.ts'
import { CheckRegisterCode, SendRegisterCode } from '@/platform/Account.ts'
import { storage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { loginPlace } from '@/kit/login/loginPlace.ts'
import { restartAtLogin } from '@/kit/login/openTourLogin.ts'
import { joinedMall } from './joinedMall.ts'

/**
 * A registration by phone: checks the code that was sent, and goes on to a new account, or to the login if there is
 * one.
 */
export function useRegistration() {
  const page = usePage()
  const { view, launch } = page
  const mall = joinedMall(page)
  let known = ''

  async function check(Phone: string, PhoneCode: string) {
    const asked = { ManufacturersId: mall.mid, affidataId: mall.cid, Phone, PhoneCode }
    const reply = await CheckRegisterCode(asked)
    // Set anew by each check, so an account found for an earlier number doesn't linger.
    known = reply.BizData?.Account ?? ''
    return reply
  }

  async function goOn(phone: string, phoneCode: string): Promise<void> {
    const text = `该手机号已有账号“${known}”，可以直接登录。`
    const logsIn = known ? await decide(text, { confirm: '去登录', cancel: '注册新账号' }) : false
    // Undefined is no choice, so the user stays here; false means a new account.
    if (logsIn === undefined) return
    if (logsIn) {
      storage.set('userName', known)
      return restartAtLogin(view, mall)
    }
    // `mall` comes last, so its ids win over those of `loginPlace`.
    await view.open(
      'join_register_three',
      { ...loginPlace(launch), ...mall },
      { personal: { phone, phoneCode } },
    )
  }

  return { send: (Phone: string) => SendRegisterCode({ ManufacturersId: mall.mid, Phone }), check, goOn }
}
