/*
 * Gathers the data behind the customer's own page from several independent requests and offers it
 * as refs and computed values. Setting it up starts all requests at once; `reload` repeats them
 * except the one for the hotline. The list of functions is computed from the session, the storage
 * and two of the answers, so entries can appear after the page is first shown.
 */
import { computed, shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { GetMineInfo, type MemberMineInfo } from '@/platform/MemberCard.ts'
import { GetCountWithMine } from '@/platform/MyWorkplace.ts'
import { GetCommPanyInfo } from '@/platform/QorvwebCustomrOrderService.ts'
import { GetKefuNotReadMsgCount } from '@/platform/QorvWebService.ts'
import type { CustomerProfile } from '@/platform/records.ts'
import { storage } from '../session/storage.ts'
import { GetAPPInfo } from '../session/storeReview.ts'
import { usePage } from '../session/usePage.ts'
import { memberWords } from './member.ts'
import { functionEntries } from './menu.ts'
import { getProfile } from './profile.ts'

/** What the customer's own page shows. Each part arrives by itself, and one that fails stays as it was. */
export function useMine() {
  const { view, session } = usePage()
  const profile = shallowRef<CustomerProfile>()
  const memberInfo = shallowRef<MemberMineInfo>()
  const counts = shallowRef<Partial<Record<string, number>>>({})
  // Undefined means that there is no service to offer; an object with `unread` 0 means that there
  // is one without new messages.
  const kefu = shallowRef<{ unread: number }>()
  const hotline = shallowRef('')
  const canJoinAsMerchant = shallowRef(false)

  async function loadProfile() {
    // Without a new profile the former one stays on the page.
    profile.value = (await getProfile(session)) ?? profile.value
  }
  async function loadMember() {
    const { Result, BizData, Message, failed } = await GetMineInfo({})
    // A refusal by the platform is shown with its message; a request marked as `failed` gets no
    // toast from here.
    if (Result) memberInfo.value = BizData
    else if (!failed) toast(Message)
  }
  async function loadCounts() {
    const { Result, BizData } = await GetCountWithMine({})
    if (Result && BizData) counts.value = BizData
  }
  async function loadHotline() {
    const { data } = await GetCommPanyInfo({ mid: session.manufacturersId })
    hotline.value = data?.Hotline ?? ''
  }
  async function loadKefu() {
    const reply = await GetKefuNotReadMsgCount({
      dbkey: session.dbkey,
      affidataId: session.manufacturersId,
      systemUserId: session.SystemUserId,
      isSupply: false,
    })
    // ReturnObj2 decides whether the service exists, ReturnObj how many messages are unread. A
    // falsy ReturnObj2 takes the entry away again on a reload.
    if (reply.Result) kefu.value = reply.ReturnObj2 ? { unread: reply.ReturnObj ?? 0 } : undefined
  }
  /** The stores' reviewers see neither the service nor the merchants' entry. */
  async function loadWhatReviewHides() {
    const isReviewed = await GetAPPInfo(session.ParentmanufacturersId)
    if (isReviewed) return
    void loadKefu()
    const isTop = session.manufacturersId === session.ParentmanufacturersId
    // An answer that is neither true nor false still gets as far as the service above, but doesn't
    // open the merchants' entry: that needs a definite false, the app, IsDeliver, and a seller
    // that is its own parent.
    canJoinAsMerchant.value = isReviewed === false && view.inApp && session.IsDeliver && isTop
  }

  const entries = computed(() =>
    functionEntries({
      IsDeliver: session.IsDeliver,
      IsPresellOrder: session.IsPresellOrder,
      IsShowReconciliation: storage.get('IsShowReconciliation') ?? false,
      hasKefu: kefu.value !== undefined,
      canJoinAsMerchant: canJoinAsMerchant.value,
    }),
  )

  function reload(): void {
    void loadProfile()
    void loadMember()
    void loadCounts()
    void loadWhatReviewHides()
  }
  reload()
  void loadHotline()

  // The unread messages are merged into the counts under `kefuMsgSum`, the key that the entry 在线客服
  // names for its badge.
  return {
    profile,
    member: computed(() => memberWords(memberInfo.value)),
    counts: computed(() => ({ ...counts.value, kefuMsgSum: kefu.value?.unread })),
    entries,
    hotline,
    reload,
  }
}
