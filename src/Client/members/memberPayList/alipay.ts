import { parseRecord } from '@/phone/parseRecord.ts'

/** What Alipay's app says of a payment. */
export interface AlipayTrade {
  /** "Success" when it is paid. */
  msg: string
  trade_no: string
  total_amount: string
  out_trade_no: string
}

/** Undefined for an answer that can't be read: nobody knows then what became of the money. */
export function readAlipayResult(raw: string): AlipayTrade | undefined {
  // Android joins two records into one text.
  const answer = parseRecord<{ result?: string }>(raw.replace('}};extendInfo={{', ','))
  return parseRecord<{ alipay_trade_app_pay_response?: AlipayTrade }>(answer?.result)
    ?.alipay_trade_app_pay_response
}

/** The same answer for a payment that only was played, from the text that asked for it. */
export function playedResult(order: string): string {
  const content = new URLSearchParams(order).get('biz_content')
  const trade = { msg: 'Success', trade_no: String(Date.now()), ...parseRecord<object>(content) }
  return JSON.stringify({ result: JSON.stringify({ alipay_trade_app_pay_response: trade }) })
}
