declare const viewIdMark: unique symbol
/** The name by which views find each other. Only `viewId` makes one. */
export type ViewId = string & { [viewIdMark]: true }

/** Pages that run as a view whose id is not their file name: two shells share one. */
const ownIds: Record<string, string> = { 'Supplier/indexApp': 'suplierIndexApp.html' }

/**
 * The id of a page's view: its file name with ".html", without its folder, and what tells several views of one
 * page apart ("?storeId=7").
 */
export function viewId(page: string, adds = ''): ViewId {
  const id = ownIds[page] ?? page.slice(page.lastIndexOf('/') + 1) + '.html'
  return (id + adds) as ViewId
}

/** The folders of `src` that hold pages: ordering side, supply side, supplier portal, open mall, guests. */
export const sides = ['Client', 'Manage', 'Supplier', 'Shop', 'nologin'] as const
export type Side = (typeof sides)[number]

/** Tab shells exist only in the app. In a browser their first tab stands for them, with a tab bar of its own. */
export const firstTabs: Readonly<Record<string, string>> = {
  'Client/indexAppmain': 'Client/index',
  'Manage/indexApp': 'Manage/index',
  'Supplier/indexApp': 'Supplier/orderList',
  'nologin/indexAppmain': 'nologin/index',
}

/** Where a side begins in a browser. The open mall has no shell. */
export function firstPage(side: Side | ''): string {
  return Object.values(firstTabs).find((page) => sideOf(page) === side) ?? `${side || 'Client'}/index`
}

export interface PageAddress {
  /** "Client/my_order" */
  page: string
  /** "?attName=…" or "" */
  query: string
}

/** Reads "/Client/my_order.html?attName=1" or a link as pages write them; undefined for any other text. */
export function parseAddress(address: string, side?: string): PageAddress | undefined {
  const match = /^(?:\.{0,2}\/)*(?:([A-Za-z]+)\/)?([\w-]+)(?:\.html)?(\?[^#]*)?(?:#.*)?$/.exec(address.trim())
  if (!match) return
  const [, folder, name, query = ''] = match
  if (folder && !isSide(folder)) return
  const page = folder ? `${folder}/${name}` : name === 'login' || !side ? name! : `${side}/${name}`
  return { page, query }
}

export function formatAddress({ page, query }: PageAddress): string {
  return `/${page}.html${query}`
}

export function sideOf(page: string): Side | '' {
  const folder = page.slice(0, Math.max(0, page.indexOf('/')))
  return isSide(folder) ? folder : ''
}

export function isSide(folder: string): folder is Side {
  return (sides as readonly string[]).includes(folder)
}
