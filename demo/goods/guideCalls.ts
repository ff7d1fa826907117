/*
 * Answers a customer's question with goods whose words share letter pairs with it, and keeps the
 * talk in `state.guideTalk`. A search works out the answer first and then appends question and
 * answer under the asker's account id; the calls for existence, history and deletion pick entries
 * by that same id. Stored answers hold the cards as they were built when the question was asked,
 * so history doesn't follow later changes of price or stock.
 */
import {
  DelSearchGoodsHistory,
  GetAiShoppingGuideSetting,
  GetTextByBase64,
  IsExistsSearchGoods,
  SearchGoods,
  SearchGoodsHistory,
  type AiChatMessage,
} from '../../src/platform/AiShoppingGuide.ts'
import type { Account } from '../login/account.ts'
import { Refusal, type Platform } from '../platform.ts'
import { onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { familiesOf, isOffered, searchWords, type Family } from './catalogue.ts'
import { shelfFor } from './productCard.ts'
import type { GuideTalk } from './sampleTalk.ts'

/** The shopping guide: finds goods by whole sentences. */
export function serveGuide(platform: Platform, state: State): void {
  const { account, manufacturer } = rights(state)
  const talkOf = ({ Id }: Account) => state.guideTalk.filter((one) => one.account === Id)
  // Compares calendar days in the server's time zone, not the last 24 hours: talk from 23:50 is no
  // longer today's at 00:10.
  const isToday = ({ at }: GuideTalk) => new Date(at).toDateString() === new Date().toDateString()

  platform.serve(IsExistsSearchGoods, (_, asked) => {
    const talk = talkOf(account(asked))
    return {
      Result: true,
      BizData: { IsExistsSearchToday: talk.some(isToday), IsExistsSearchHistory: talk.length > 0 },
    }
  })

  platform.serve(GetAiShoppingGuideSetting, () => ({
    Result: true,
    BizData: { IsShowSpeechRecognition: true, GoodsShowType: 1 as const },
  }))

  function answerTo(question: string, asker: Account): AiChatMessage {
    if (asker.customer?.isGuest) return { Type: 4, Text: '登录后我就可以帮您挑选商品了。' }
    const shop = manufacturer(asker.ManufacturersId)
    // Families with nothing on offer have to go first, because `familyCard` throws for them.
    // Sorting is stable, so families with equal shares keep the catalogue's order, and at most
    // seven are shown.
    const found = familiesOf(shop.Id)
      .filter((family) => family.products.some(isOffered))
      .map((family) => ({ family, share: likeness(question, family) }))
      .filter(({ share }) => share > 0)
      .sort((one, other) => other.share - one.share)
      .slice(0, 7)
    if (!found.length) return { Type: 2, Text: `没有找到和“${question}”有关的商品，换个说法试试？` }
    const shelf = shelfFor(state, shop, asker.customer)
    return { Type: 3, GoodsList: found.map(({ family }) => shelf.familyCard(family)) }
  }

  platform.serve(
    SearchGoods,
    ({ Key }, asked) => {
      const asker = account(asked)
      const answer = answerTo(Key, asker)
      // One time for both entries: history cuts by time, so a question and its answer fall on the
      // same side of any `EndTime`.
      const at = Date.now()
      state.guideTalk.push(
        { account: asker.Id, at, message: { Type: 2, Text: Key, IsMe: true } },
        { account: asker.Id, at, message: answer },
      )
      return { Result: true, BizData: answer }
    },
    ['Key'],
  )

  platform.serve(
    SearchGoodsHistory,
    ({ EndTime, PageIndex, PageCount }, asked) => {
      // Only entries strictly before `EndTime` count. A time that can't be parsed becomes NaN,
      // which no entry is below, so the page comes out empty. Reversing after the cut puts the
      // latest message first, each answer ahead of its question.
      const before = talkOf(account(asked)).filter(({ at }) => at < new Date(EndTime).getTime())
      const messages = before.map(({ message }) => message).reverse()
      return { Result: true, BizData: onePage(messages, Number(PageIndex), Number(PageCount)) }
    },
    ['EndTime', 'PageIndex', 'PageCount'],
  )

  platform.serve(
    DelSearchGoodsHistory,
    (_, asked) => {
      const { Id } = account(asked)
      state.guideTalk = state.guideTalk.filter((one) => one.account !== Id)
      return { Result: true }
    },
    ['EndTime'],
  )

  platform.serve(
    GetTextByBase64,
    ({ FilesBase64Str }) => {
      // AMR files start with these five characters. Latin-1 turns each byte into one character, so
      // the binary rest can't spoil the comparison. The text in the reply is fixed and doesn't
      // depend on what was said.
      if (!Buffer.from(FilesBase64Str, 'base64').toString('latin1').startsWith('#!AMR')) {
        throw new Refusal('录音格式不正确')
      }
      return { Result: true, BizData: '有没有遮光的窗帘' }
    },
    ['FilesBase64Str', 'FileTypeName'],
  )
}

/** How many pairs of neighbouring letters of the question the goods' words have too. */
function likeness(question: string, family: Family): number {
  // Filler goes before pairs are made, or it would count as likeness. "有没有遮光的窗帘" shrinks to
  // "遮光的窗帘" with the pairs 遮光, 光的, 的窗 and 窗帘; words that contain just the first and last give 2. A
  // pair that occurs twice counts twice, and a single remaining letter gives 0.
  const letters = question.toLowerCase().replaceAll(/[\s，。？！,.?!]|有没有|我想要?|推荐|给我/g, '')
  const words = family.products[0] ? searchWords(family.products[0]) : ''
  let count = 0
  for (let at = 0; at < letters.length - 1; at++) if (words.includes(letters.slice(at, at + 2))) count++
  return count
}
