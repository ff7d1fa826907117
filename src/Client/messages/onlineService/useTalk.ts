import { shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { GetTalkMessageList, SendTalkMessage, type TalkMessage } from '@/platform/OnlineService.ts'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import { useInterval } from '@/kit/page/listeners.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { usePage } from '@/kit/session/usePage.ts'

const PageCount = 20

/** Ids grow: they tell apart what was said within one second. */
const order = ({ CreateTime, IdStr }: TalkMessage) => CreateTime + IdStr.padStart(24, '0')

/** One talk as it goes on, newest first. What is being written stays until it has been sent. */
export function useTalk(TalkId: string) {
  const { view, side } = usePage()
  const IsSupply = side === 'Manage'
  const messages = shallowRef<readonly TalkMessage[]>([])
  const hasOlder = shallowRef(false)
  const draft = useKeptValue('draft', () => ({ text: '', ClientId: '' }))

  function add(more: readonly TalkMessage[]) {
    const known = new Map([...messages.value, ...more].map((message) => [message.IdStr, message]))
    messages.value = [...known.values()].sort((one, other) => order(other).localeCompare(order(one)))
  }

  const newest = useRecord(
    () => GetTalkMessageList({ IsSupply, TalkId, BeforeId: '', PageCount }),
    ({ BizData = [] }) => {
      if (!messages.value.length) hasOlder.value = BizData.length === PageCount
      add(BizData)
      return { count: BizData.length }
    },
  )

  let isAsking = false
  async function listen() {
    // One request at a time: on a slow network each would replace the one before, and none be answered.
    if (isAsking || newest.state === 'loading' || !view.visible.value) return
    isAsking = true
    await newest.renew()
    isAsking = false
  }
  useInterval(listen, 5000).start()

  async function loadOlder(): Promise<void> {
    const BeforeId = messages.value.at(-1)?.IdStr ?? ''
    const {
      Result,
      Message,
      BizData = [],
    } = await GetTalkMessageList({ IsSupply, TalkId, BeforeId, PageCount })
    if (!Result) return toast(Message || '加载失败，请稍后重试')
    hasOlder.value = BizData.length === PageCount
    add(BizData)
  }

  /** Keeps what is typed, with an id of its own: when the same text is sent again, it doesn't appear twice. */
  function write(text: string): void {
    draft.value = { text, ClientId: `${Date.now()}${Math.random()}` }
  }

  async function send(): Promise<void> {
    const { text, ClientId } = draft.value
    const Content = text.trim()
    if (!Content) return
    const { Result, Message, BizData } = await SendTalkMessage({ IsSupply, TalkId, ClientId, Content })
    if (!Result) return toast(Message || '发送失败，请稍后重试')
    if (draft.value.ClientId === ClientId) write('')
    if (BizData) add([BizData])
    else await newest.renew()
  }

  return { newest, messages, hasOlder, loadOlder, draft, write, send }
}
