import { proxyRefs, shallowRef } from 'vue'
import { viewId } from '@/phone/address.ts'
import { toast } from '@/phone/dialogs.ts'
import * as Guide from '@/platform/AiShoppingGuide.ts'
import { useTimeout } from '@/kit/page/listeners.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { useLastKnown } from '@/kit/session/useLastKnown.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { endTimeOf } from './guide.ts'

export interface GuideEntry extends Guide.AiChatMessage {
  id: number
  /** What the guide has been asked, while it looks for an answer; `isLost` when none came. */
  search?: { question: string; isLost: boolean }
}

/** The least time between two questions, in ms. */
const pause = 2000
/** Pauses before the guide seems to search, and before it shows its answer, in ms. */
const beforeSearch = 500
const beforeAnswer = 800

/** The talk with the shopping guide, `scrollDown` after each new message. */
export function useGuide({ scrollDown }: { scrollDown: () => void }) {
  const { view } = usePage()
  const { waitFor } = useWaiting()
  const EndTime = endTimeOf(new Date())

  let lastId = 0
  const entries = shallowRef<readonly GuideEntry[]>([])
  const setting = useLastKnown<Guide.GuideSetting>('guide', {
    IsShowSpeechRecognition: false,
    GoodsShowType: 1,
  })

  function add(message: Omit<GuideEntry, 'id'>): GuideEntry {
    const entry = { ...message, id: ++lastId }
    entries.value = [...entries.value, entry]
    scrollDown()
    return entry
  }

  function replace(former: GuideEntry, next: Omit<GuideEntry, 'id'>) {
    entries.value = entries.value.map((entry) => (entry.id === former.id ? { ...next, id: entry.id } : entry))
  }

  /** Makes the app's pages ask again whether there is a guide, to show or hide its button. */
  function tellShareSettings() {
    if (!view.inApp) return
    for (const page of ['index', 'ProductList_mobile']) view.fire(viewId(page), 'getShareSettingsClient')
  }

  async function searchGoods(question: string) {
    const answered = Guide.SearchGoods({ Key: question })
    await later(beforeSearch)
    const place = add({ Type: 2, search: { question, isLost: false } })
    await answer(place, question, answered)
  }

  async function answer(place: GuideEntry, question: string, answered: ReturnType<typeof Guide.SearchGoods>) {
    const { Result, Message, BizData } = await answered
    if (!Result || !BizData) {
      if (Message) toast(Message)
      return replace(place, { Type: 2, search: { question, isLost: true } })
    }
    if (BizData.Type === 4) tellShareSettings()
    await later(beforeAnswer)
    replace(place, BizData)
    scrollDown()
  }

  function searchConfirmData(text: string) {
    add({ Type: 2, Text: text, IsMe: true })
    void searchGoods(text)
  }

  function searchAgain(place: GuideEntry) {
    if (!place.search) return
    const { question } = place.search
    replace(place, { Type: 2, search: { question, isLost: false } })
    void answer(place, question, Guide.SearchGoods({ Key: question }))
  }

  let isSend = true
  const opensSend = useTimeout(() => (isSend = true), pause)

  /** A typed question; true when it went out. */
  function send(text: string): boolean {
    if (!isSend) {
      toast('操作过于频繁，请稍后操作')
      return false
    }
    isSend = false
    opensSend.start()
    if (text) searchConfirmData(text)
    else toast('不能发空白内容')
    return !!text
  }

  const history = useHistory(EndTime, () => ++lastId)

  async function begin() {
    const [asked, set] = await Promise.all([
      waitFor(Guide.IsExistsSearchGoods({})),
      waitFor(Guide.GetAiShoppingGuideSetting({})),
    ])
    for (const { Result, Message } of [asked, set]) if (!Result) toast(Message)
    if (asked.Result) {
      if (!asked.BizData?.IsExistsSearchToday) add({ Type: 1 })
      history.exists = !!asked.BizData?.IsExistsSearchHistory
    }
    if (!set.Result) return
    if (set.BizData) setting.value = set.BizData
    tellShareSettings()
  }
  void begin()

  async function clearRecords() {
    const { Result, Message } = await waitFor(Guide.DelSearchGoodsHistory({ EndTime }))
    if (Result) view.reload()
    else toast(Message)
  }

  return proxyRefs({ entries, setting, history, send, searchConfirmData, searchAgain, clearRecords })
}

/** Loads what was said before the page opened, from the newest to the oldest. */
function useHistory(EndTime: string, nextId: () => number) {
  const exists = shallowRef(false)
  /** The oldest first, as it is read. */
  const entries = shallowRef<readonly GuideEntry[]>([])
  const isLoading = shallowRef(false)
  const isWhole = shallowRef(false)
  const isShown = shallowRef(false)
  let PageIndex = 1

  /** True when older messages came. */
  async function loadOlder(): Promise<boolean> {
    if (!exists.value || isLoading.value || isWhole.value) return false
    isLoading.value = true
    const {
      Result,
      Message,
      BizData = [],
    } = await Guide.SearchGoodsHistory({
      EndTime,
      PageIndex,
      PageCount: 5,
    })
    isLoading.value = false
    if (!Result) {
      toast(Message)
      return false
    }
    isShown.value = true
    isWhole.value = !BizData.length
    PageIndex++
    entries.value = [...BizData.map((message) => ({ ...message, id: nextId() })).reverse(), ...entries.value]
    return BizData.length > 0
  }

  return proxyRefs({ exists, entries, isLoading, isWhole, isShown, loadOlder })
}

const later = (time: number) => new Promise((resolve) => setTimeout(resolve, time))
