/** Who shares what, as the open mall's entry page reads it. */
export interface ShareLinkFields {
  /** The top manufacturer. */
  mid: string | undefined
  /** The owner. */
  cid: string | undefined
  contactor: string
  /** Who shares it. */
  systemUserId: string | undefined
  phone: string
  /** The salesman who is credited. */
  staffId: string
  pid: string
  /** 0 an ordinary product, 1 a presale, 2 promoted by a distributor. */
  salesType: 0 | 1 | 2
  disMemberId: string
}

export function formatShareLink(shareURL: string, fields: ShareLinkFields): string {
  const query = new URLSearchParams(
    Object.entries(fields).map(([name, value]) => [name, String(value ?? '')]),
  )
  return `${shareURL}${shareURL.includes('?') ? '&' : '?'}${query}`
}
