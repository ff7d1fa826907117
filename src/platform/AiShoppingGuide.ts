import { ajax } from './call.ts'
import type { ProductListItem } from './goods.ts'

const { get, post } = ajax('AiShoppingGuide')

/** 1 greeting, 2 text, 3 goods, 4 the guide declines the question. */
export type AiMessageType = 1 | 2 | 3 | 4

/** One message of the talk with the shopping guide. */
export interface AiChatMessage {
  Type: AiMessageType
  Text?: string
  /** The customer's own. */
  IsMe?: boolean
  GoodsList?: GuideProduct[]
}

export interface GuideProduct extends ProductListItem {
  SpeValue?: string
}

/** Whether the customer has asked the guide before. */
export const IsExistsSearchGoods = get<
  Record<string, never>,
  { IsExistsSearchToday: boolean; IsExistsSearchHistory: boolean }
>('IsExistsSearchGoods')

export interface GuideSetting {
  /** Questions can be asked by voice. */
  IsShowSpeechRecognition: boolean
  /** What stands below a product's name: 1 the number of its specifications, 2 its own specification. */
  GoodsShowType: 1 | 2
}

export const GetAiShoppingGuideSetting = get<Record<string, never>, GuideSetting>('GetAiShoppingGuideSetting')

/** Asks the guide, which may take a while to answer. */
export const SearchGoods = post<{ Key: string }, AiChatMessage>('SearchGoods', { timeout: 60_000 })

/** What was said before `EndTime`, the newest first. */
export const SearchGoodsHistory = post<
  { EndTime: string; PageIndex: number; PageCount: number },
  AiChatMessage[]
>('SearchGoodsHistory', { encoding: 'form', timeout: 40_000 })

export const DelSearchGoodsHistory = post<{ EndTime: string }>('DelSearchGoodsHistory')

/** The words of a recording, given as Base64 text. */
export const GetTextByBase64 = post<{ FilesBase64Str: string; FileTypeName: 'amr' }, string>(
  'GetTextByBase64',
  { encoding: 'form', timeout: 60_000 },
)
