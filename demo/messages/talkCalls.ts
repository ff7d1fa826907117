/*
 * Keeps the talks between customers and the seller's service, and answers the calls to count,
 * list, read and send messages. Each call first finds the caller's account and side, from which
 * partsOf() gathers the talks that account may see. talkOf() makes a talk when it is first asked
 * for and keeps it in state.talks; reading and sending then change that same array in place.
 * Messages stand oldest first in it, which sorting, paging and the preview in the list depend on.
 */
import * as Service from '../../src/platform/OnlineService.ts'
import type { Account } from '../login/account.ts'
import { Refusal, type Platform } from '../platform.ts'
import { moment, onePage } from '../reading.ts'
import { rights, serves } from '../rights.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'

/**
 * One message, stored once for both sides; told() turns it into what the asking side sees.
 */
export interface Said {
  id: string
  at: number
  text: string
  /**
   * Which side spoke. Together with the asking side it decides whether a message is their own and
   * whether it can be unread for them.
   */
  byCustomer: boolean
  /** The one it was said to has seen it. */
  isRead: boolean
  /**
   * Chosen by the sender's app, so that a message sent twice can be recognised; empty for what is
   * written here.
   */
  clientId: string
}

const minute = 60_000
/** Somebody answers that soon. */
const replyDelay = 3000
const answers = [
  '已为您安排加急，物流单号稍后发给您。',
  '可以，明天下午发货，后天送到。',
  '能送到，到货前司机会先打电话。',
]
/** The account that still waits for an answer. */
const asks = '2003'

/** What customers say to the seller's service, and hear from it. */
export function serveTalks(platform: Platform, state: State): void {
  const { account, tenant, user } = rights(state)

  /** Every customer's account has one talk, which the service began. */
  function talkOf({ Id, Name = '' }: Account): Said[] {
    // The stored array itself is handed out, so read marks and new messages survive until the next
    // call.
    const known = state.talks.get(Id)
    if (known) return known
    // Age and wording of the third message follow from the account's id, so they differ between
    // talks but not between starts. For 2003 it is 42 + 3 * 31 = 135 minutes old and takes the
    // last answer. The ages must fall from line to line to keep the oldest first.
    const talk: Said[] = [
      { ago: 190, text: `${Name}您好，窗帘按您的尺寸加工，需要3天。`, byCustomer: false, isRead: true },
      { ago: 180, text: '好的，元旦前能送到吗？', byCustomer: true, isRead: true },
      { ago: 42 + (Number(Id) % 4) * 31, text: answers[Number(Id) % 3]!, byCustomer: false, isRead: false },
      ...(Id === asks ? [{ ago: 9, text: '米色的还有现货吗？', byCustomer: true, isRead: false }] : []),
    ].map(({ ago, ...said }, index) => ({
      id: `${Id}0${index}`,
      at: state.startedAt - ago * minute,
      clientId: '',
      ...said,
    }))
    state.talks.set(Id, talk)
    return talk
  }

  interface Part {
    /**
     * What callers send as TalkId: the manufacturer's id for a customer, the id of the customer's
     * account for a seller.
     */
    id: string
    /** Who is at the other end. */
    name: string
    head: string
    said: Said[]
  }
  /** What somebody takes part in: a customer asks the service, and those who sell are the service. */
  function partsOf(own: Account, isSupply: boolean): Part[] {
    if (!isSupply) {
      const [id, name] = [own.ManufacturersId, `${own.manufacturer}客服`]
      return [{ id, name, head: '/web/Upload/head/3.svg', said: talkOf(own) }]
    }
    // Guests and customers this account doesn't serve are left out. The talk with the latest
    // message comes first; talkOf() starts each talk with at least three messages, so there is a
    // last one to compare.
    return state.accounts
      .filter(
        (one) =>
          one !== own && one.Type === 2 && one.customer && !one.customer.isGuest && serves(own, one.customer),
      )
      .map((one) => ({ id: one.Id, name: one.company, head: one.headImg ?? '', said: talkOf(one) }))
      .sort((one, other) => other.said.at(-1)!.at - one.said.at(-1)!.at)
  }
  // Unread for one side is what the other side said: a customer's messages for the seller, the
  // service's for the customer.
  const unread = (said: Said[], isSupply: boolean) =>
    said.filter(({ byCustomer, isRead }) => byCustomer === isSupply && !isRead)
  const told = ({ id, at, text, byCustomer }: Said, isSupply: boolean): Service.TalkMessage => ({
    IdStr: id,
    Content: text,
    CreateTime: moment(at),
    IsMine: byCustomer !== isSupply,
  })
  // Searches just the talks this account takes part in, so a talk of somebody else is refused like
  // one that doesn't exist.
  function need(own: Account, TalkId: string, isSupply: boolean): Said[] {
    const part = partsOf(own, isSupply).find(({ id }) => id === TalkId)
    if (!part) throw new Refusal('没有这个会话')
    return part.said
  }

  platform.serve(
    Service.GetKefuNotReadMsgCount,
    ({ dbkey, systemUserId = '', isSupply }) => {
      const forSupply = isSupply === 'true'
      // Here the account comes from systemUserId within the tenant; the other calls take it from
      // the request through account().
      const parts = partsOf(user(systemUserId, tenant(dbkey)), forSupply)
      return {
        Result: true,
        ReturnObj: parts.reduce((sum, { said }) => sum + unread(said, forSupply).length, 0),
        ReturnObj2: true,
      }
    },
    ['dbkey', 'systemUserId'],
  )

  platform.serve(
    Service.GetTalkList,
    ({ PageIndex, IsSupply }, asked) => {
      const forSupply = IsSupply === 'true'
      const rows = partsOf(account(asked), forSupply).map(({ id, name, head, said }): Service.Talk => {
        const last = said.at(-1)!
        return {
          IdStr: id,
          Name: name,
          HeadImgUrl: head,
          Content: last.text,
          CreateTime: moment(last.at),
          NotReadCount: unread(said, forSupply).length,
        }
      })
      return { Result: true, BizData: onePage(rows, PageIndex, 20) }
    },
    ['PageIndex', 'PageCount'],
  )

  platform.serve(
    Service.GetTalkMessageList,
    ({ TalkId, BeforeId, IsSupply }, asked) => {
      const forSupply = IsSupply === 'true'
      const talk = need(account(asked), TalkId, forSupply)
      // Opening any page marks the whole talk as read for this side, not just the messages on that
      // page.
      for (const said of unread(talk, forSupply)) said.isRead = true
      // The end isn't part of the page, so BeforeId itself isn't sent again. If it stands at index
      // 30, the page holds 10 to 29 and goes out with 29 first.
      const end = BeforeId ? talk.findIndex(({ id }) => id === BeforeId) : talk.length
      return {
        Result: true,
        BizData: talk
          .slice(Math.max(0, end - 20), end)
          .reverse()
          .map((said) => told(said, forSupply)),
      }
    },
    ['TalkId', 'PageCount'],
  )

  platform.serve(
    Service.SendTalkMessage,
    ({ TalkId, ClientId, Content, IsSupply }, asked) => {
      const forSupply = IsSupply === 'true'
      const talk = need(account(asked), TalkId, forSupply)
      // An app that repeats a message under the same ClientId gets the stored one back, and
      // neither a second copy nor a second reply arises.
      const same = talk.find(({ clientId }) => clientId === ClientId)
      if (same) return { Result: true, BizData: told(same, forSupply) }
      // Adds at the end, which keeps the talk in order of time.
      const say = (text: string, byCustomer: boolean, clientId: string): Said => {
        const said = { id: freshId(), at: Date.now(), text, byCustomer, isRead: false, clientId }
        talk.push(said)
        return said
      }
      // Just customers get this automatic reply. It lands in the talk three seconds later and
      // shows when the app next asks. The timer is unref'd so that it doesn't keep the process
      // alive.
      if (!forSupply) setTimeout(() => say('收到，我看一下，马上回复您。', false, ''), replyDelay).unref()
      return { Result: true, BizData: told(say(Content, !forSupply, ClientId), forSupply) }
    },
    ['TalkId', 'ClientId', 'Content'],
  )
}
