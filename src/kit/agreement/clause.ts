import { isIOSBrowser } from '@/phone/device/app.ts'
import { runsInApp } from '@/phone/runsInApp.ts'
import { memberagreementapp, privacypolicy, serviceagreement } from '@/platform/agreement.ts'
import { settings } from '@/settings.ts'
import { storage } from '@/kit/session/storage.ts'

/** "1" the service agreement, "2" the privacy policy, "member" what holders of a member card agree to. */
export type ClauseKind = '1' | '2' | 'member'

export const clauses = {
  '1': { title: '服务协议', load: serviceagreement },
  '2': { title: '隐私政策', load: privacypolicy },
  member: { title: '会员服务协议', load: memberagreementapp },
}

/** Whether a page shows its agreement line, and whether the box is ticked when the page opens. */
export function clauseChoice(): { isShown: boolean; isChecked: boolean } {
  const onIOS = isIOSBrowser()
  return {
    isShown: settings.isOpentClause && !(onIOS && runsInApp()),
    isChecked: !settings.isOpentClause || onIOS || storage.get('agreementChecked') === true,
  }
}
