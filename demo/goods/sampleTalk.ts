/*
 * Supplies a short chat with the shopping guide, questions and answers in turn, dated back from
 * the moment of the call.
 */
import type { AiChatMessage } from '../../src/platform/AiShoppingGuide.ts'

export interface GuideTalk {
  account: string
  at: number
  message: AiChatMessage
}

const day = 24 * 60 * 60 * 1000

/** What a customer asked the shopping guide yesterday. */
export function sampleTalk(): GuideTalk[] {
  const said: AiChatMessage[] = [
    { Type: 2, Text: '客厅用多大的吊灯合适？', IsMe: true },
    { Type: 2, Text: '一般每平方米 3 到 5 瓦。20 平方米的客厅，选直径 60 到 80 厘米的吊灯就很合适。' },
    { Type: 2, Text: '谢谢', IsMe: true },
    { Type: 2, Text: '不客气，需要时随时问我。' },
  ]
  // Messages lie one second apart, so their times keep the order.
  return said.map((message, index) => ({ account: '2001', at: Date.now() - day + index * 1000, message }))
}
