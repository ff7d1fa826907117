/*
 * Gathers the customer's own page from parts that load independently, such as the profile, the
 * member block, the counts and the hotline. Loading starts as soon as `useMine` is called, and the
 * computed values follow the refs as answers come in. `renew` asks again for those four, but not
 * for the merchant offer.
 */
import { computed, shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { GetMineInfo, type MemberMineInfo } from '@/platform/MemberCard.ts'
import { GetCountWithMine } from '@/platform/MyWorkplace.ts'
import { useKefuCount } from '@/shared/service/useKefuCount.ts'
import { isDistributor } from '@/kit/session/session.ts'
import { storage } from '@/kit/session/storage.ts'
import { useLastKnown } from '@/kit/session/useLastKnown.ts'
import { isStoreReviewing } from '@/kit/login/storeReview.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { memberWords } from './member.ts'
import { functionEntries } from '@/shared/mine/menu.ts'
import { useHotline } from '@/shared/mine/useHotline.ts'
import { useProfile } from '@/shared/mine/useProfile.ts'

/** What the customer's own page shows. Each part arrives by itself, and one that fails stays as it was. */
export function useMine() {
  const { view, session } = usePage()
  const profile = useProfile()
  const memberInfo = shallowRef<MemberMineInfo>()
  /** The member block is still loading: its place is kept, so that nothing moves under a finger. */
  const isMemberAwaited = shallowRef(session.IsMemberCard)
  const counts = shallowRef<Partial<Record<string, number>>>({})
  const kefuMsgSum = useKefuCount()
  const { hotline, callHotline, renew: renewHotline } = useHotline()
  const canJoinAsMerchant = useLastKnown('canJoinAsMerchant', false)

  // A refusal shows the platform's message, while a reply marked `failed` passes without a toast
  // here. Either way the waiting ends, or the block's place would stay reserved.
  async function loadMember() {
    const { Result, BizData, Message, failed } = await GetMineInfo({})
    if (Result) memberInfo.value = BizData
    else if (!failed) toast(Message)
    isMemberAwaited.value = false
  }
  async function loadCounts() {
    const { Result, BizData } = await GetCountWithMine({})
    if (Result && BizData) counts.value = BizData
  }
  // Only a definite `false` from `isStoreReviewing` makes the offer; an unknown answer counts as
  // no.
  async function offerMerchants() {
    const { ParentmanufacturersId: top, manufacturersId, IsDeliver } = session
    if (!view.inApp || !IsDeliver || manufacturersId !== top) return
    // Not offered while an app store reviews the app.
    canJoinAsMerchant.value = (await isStoreReviewing(top)) === false
  }

  // `hasKefu` is true for a count of 0 too; only undefined makes it false.
  const entries = computed(() =>
    functionEntries({
      IsDeliver: session.IsDeliver,
      IsPresellOrder: session.IsPresellOrder,
      IsShowReconciliation: storage.get('IsShowReconciliation') ?? false,
      hasKefu: kefuMsgSum.value !== undefined,
      canJoinAsMerchant: canJoinAsMerchant.value,
      isDistributor: isDistributor(),
    }),
  )

  function load(): void {
    void loadMember()
    void loadCounts()
  }
  load()
  void offerMerchants()

  // In `counts`, `kefuMsgSum` comes last, so it wins over a count of the same name.
  return {
    profile,
    member: computed(() => memberWords(memberInfo.value)),
    isMemberAwaited,
    counts: computed(() => ({ ...counts.value, kefuMsgSum: kefuMsgSum.value })),
    entries,
    hotline,
    callHotline,
    // `isMemberAwaited` isn't set again, so a renewal doesn't bring back the waiting state.
    renew(): void {
      void profile.renew()
      void renewHotline()
      load()
    },
  }
}
