/*
 * Decides which single notice the home shows when it opens. The steps form a chain: missing
 * account data first, then birthday or expired membership, then the platform's notices and
 * coupons. Each step hands on to the next only if it has nothing to show itself, and `notice`
 * holds the one that is on screen. The returned handlers carry the chain on when the customer
 * leaves a notice.
 */
import { computed, shallowRef } from 'vue'
import { confirm, toast } from '@/phone/dialogs.ts'
import { GetMemberPopupInfo, type MemberPopupInfo } from '@/platform/MemberCard.ts'
import { GetCustomerInfoSimple } from '@/platform/profile.ts'
import { isClaimed } from '@/shared/coupon/coupons.ts'
import { useProductCoupons } from '@/shared/coupon/useProductCoupons.ts'
import { useSystemNotice } from '@/shared/notice/useSystemNotice.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { useUntilVisible } from '@/kit/page/useUntilVisible.ts'
import { usePage } from '@/kit/session/usePage.ts'

const auditPrompts: Partial<Record<number, string>> = {
  1: '请填写开户资料',
  9: '你提交的资料审核不通过，请修改。',
}

/** What a customer is told when the home opens, one thing after the other. */
export function useStartNotices() {
  const { view, session } = usePage()
  const notice = shallowRef<'birthday' | 'expiry' | 'coupons'>()
  const member = shallowRef<MemberPopupInfo>()
  const coupons = useProductCoupons()
  const unclaimed = computed(() => coupons.coupons.filter((coupon) => !isClaimed(coupon)))
  const system = useSystemNotice()
  const untilSeen = useUntilVisible()

  /** Asks for data that the account's review still needs. Once it has asked, no other notice follows. */
  async function askForAccountData(): Promise<void> {
    const { ParentmanufacturersId: mid, manufacturersId, customerId } = session
    if (session.IsCustomerPemba && manufacturersId === mid) {
      const { Result, ReturnObj } = await GetCustomerInfoSimple({ mid, customerId })
      // A missing AuditState counts as 0, which has no prompt. A failed request gives none either,
      // so the chain goes on to the membership.
      const prompt = Result && auditPrompts[ReturnObj?.AuditState ?? 0]
      if (prompt) {
        await untilSeen()
        if (await confirm(prompt, { confirm: '确定', cancel: '取消' })) await view.open('dataAuthentication')
        // Ends the chain whether the customer confirmed or cancelled.
        return
      }
    }
    await offerMembership()
  }

  async function offerMembership(): Promise<void> {
    const reply = await GetMemberPopupInfo({})
    await untilSeen()
    // A failed answer leaves no member, so that neither membership notice applies and the coupons
    // come next.
    member.value = reply.Result ? reply.BizData : undefined
    if (!reply.Result && !reply.failed) toast(reply.Message)
    if (member.value?.IsBirth) notice.value = 'birthday'
    else if (member.value?.IsExpired) notice.value = 'expiry'
    else await offerCoupons()
  }

  /** Shows the platform's notices, and offers coupons that can still be claimed. */
  async function offerCoupons(): Promise<void> {
    notice.value = undefined
    // Not awaited, so the coupons load at the same time as the platform's notices.
    void system.showNotices()
    await coupons.loadCoupons('0')
    if (unclaimed.value.length) notice.value = 'coupons'
  }

  // The customer may have claimed some on another page.
  useShownAgain(async () => {
    if (notice.value !== 'coupons') return
    await coupons.loadCoupons('0')
    // Looks at `notice` again, since the customer may have closed the coupons while they were
    // loading.
    if (notice.value === 'coupons' && !unclaimed.value.length) notice.value = undefined
  })

  return {
    notice,
    member,
    coupons,
    unclaimed,
    system,
    askForAccountData,
    leaveBirthday(): void {
      // A member can have a birthday and an expired card at once: the birthday came first, and the
      // expiry follows here.
      if (member.value?.IsExpired) notice.value = 'expiry'
      else void offerCoupons()
    },
    endBirthday: () => void offerCoupons(),
    membershipRenewal: () => void view.open('myMemberContent'),
    offCoupons: () => (notice.value = undefined),
  }
}
