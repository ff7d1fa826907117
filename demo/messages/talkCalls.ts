import * as Service from '../../src/platform/OnlineService.ts'
import { GetKefuNotReadMsgCount } from '../../src/platform/QorvWebService.ts'
import type { Account } from '../login/account.ts'
import { Refusal, type Platform } from '../platform.ts'
import { moment } from '../reading.ts'
import { rights } from '../rights.ts'
import { freshId, type State } from '../state.ts'

export interface Said {
  id: string
  at: number
  text: string
  isMine: boolean
  isRead: boolean
  clientId: string
}

const minute = 60_000
/** Somebody answers that soon. */
const patience = 3000

/** What customers say to the seller's service, and hear from it. */
export function serveTalks(platform: Platform, state: State): void {
  const { account, tenant, user } = rights(state)

  /** Everybody has one talk, which the service began. */
  function talkOf({ Id, Name = '' }: Account): Said[] {
    const known = state.talks.get(Id)
    if (known) return known
    const talk: Said[] = [
      [190, `${Name}您好，窗帘按您的尺寸加工，需要3天。`, false],
      [180, '好的，元旦前能送到吗？', true],
      [42, '可以，明天下午发货，后天送到。', false],
    ].map(([ago, text, isMine], index) => ({
      id: `${Id}0${index}`,
      at: state.startedAt - Number(ago) * minute,
      text: String(text),
      isMine: isMine === true,
      isRead: index < 2,
      clientId: '',
    }))
    state.talks.set(Id, talk)
    return talk
  }
  const unread = (talk: Said[]) => talk.filter(({ isRead }) => !isRead).length
  const told = ({ id, at, text, isMine }: Said): Service.TalkMessage => ({
    IdStr: id,
    Content: text,
    CreateTime: moment(at),
    IsMine: isMine,
  })
  function need(own: Account, TalkId: string): Said[] {
    if (TalkId !== own.ManufacturersId) throw new Refusal('没有这个会话')
    return talkOf(own)
  }

  platform.serve(
    GetKefuNotReadMsgCount,
    ({ dbkey, systemUserId = '' }) => ({
      Result: true,
      ReturnObj: unread(talkOf(user(systemUserId, tenant(dbkey)))),
      ReturnObj2: true,
    }),
    ['dbkey', 'systemUserId'],
  )

  platform.serve(
    Service.GetTalkList,
    ({ PageIndex }, asked) => {
      const own = account(asked)
      const talk = talkOf(own)
      const last = talk.at(-1)!
      const row: Service.Talk = {
        IdStr: own.ManufacturersId,
        Name: `${own.manufacturer}客服`,
        HeadImgUrl: '/web/Upload/head/3.svg',
        Content: last.text,
        CreateTime: moment(last.at),
        NotReadCount: unread(talk),
      }
      return { Result: true, BizData: Number(PageIndex) === 1 ? [row] : [] }
    },
    ['PageIndex', 'PageCount'],
  )

  platform.serve(
    Service.GetTalkMessageList,
    ({ TalkId, BeforeId }, asked) => {
      const talk = need(account(asked), TalkId)
      for (const said of talk) said.isRead = true
      const end = BeforeId ? talk.findIndex(({ id }) => id === BeforeId) : talk.length
      return {
        Result: true,
        BizData: talk
          .slice(Math.max(0, end - 20), end)
          .reverse()
          .map(told),
      }
    },
    ['TalkId', 'PageCount'],
  )

  platform.serve(
    Service.SendTalkMessage,
    ({ TalkId, ClientId, Content }, asked) => {
      const talk = need(account(asked), TalkId)
      const same = talk.find(({ clientId }) => clientId === ClientId)
      if (same) return { Result: true, BizData: told(same) }
      const say = (text: string, isMine: boolean, clientId: string): Said => {
        const said = { id: freshId(), at: Date.now(), text, isMine, isRead: isMine, clientId }
        talk.push(said)
        return said
      }
      setTimeout(() => say('收到，我看一下，马上回复您。', false, ''), patience).unref()
      return { Result: true, BizData: told(say(Content, true, ClientId)) }
    },
    ['TalkId', 'ClientId', 'Content'],
  )
}
