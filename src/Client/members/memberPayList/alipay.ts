import { parseRecord } from '@/phone/parseRecord.ts'

/** What Alipay's app says of a payment. */
export interface AlipayTrade {
  /** "Success" when it is paid. */
  msg: string
  trade_no: string
  total_amount: string
  out_trade_no: string
}

/** Reads the answer of Alipay's app; undefined if that fails: then nobody knows what became of the money. */
export function readAlipayResult(raw: string): AlipayTrade | undefined {
  // Android joins two records into one text.
  const answer = parseRecord<{ result?: string }>(raw.replace('}};extendInfo={{', ','))
  return parseRecord<{ alipay_trade_app_pay_response?: AlipayTrade }>(answer?.result)
    ?.alipay_trade_app_pay_response
}

/** For the demo: makes the answer that Alipay's app would give to this payment request. */
export function playedResult(order: string): string {
  const content = new URLSearchParams(order).get('biz_content')
  const trade = { msg: 'Success', trade_no: String(Date.now()), ...parseRecord<object>(content) }
  return JSON.stringify({ result: JSON.stringify({ alipay_trade_app_pay_response: trade }) })
}
