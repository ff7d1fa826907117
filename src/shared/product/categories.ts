import { parseRecord } from '@/phone/parseRecord.ts'
import type { Settled } from '@/platform/call.ts'
import { type CategoryNode, GetCategoryList } from '@/platform/goodsLists.ts'
import type { Session } from '@/kit/session/session.ts'
import { storage } from '@/kit/session/storage.ts'

interface KeptTree {
  menus?: CategoryNode[]
  /** Whose categories they are: staff order for many customers, and each may see others. */
  customerId?: string
}

const readTree = () => parseRecord<KeptTree>(storage.get('productCategory') ?? '')

/** The categories, from the phone when it has them: they are asked for once after each login and for each customer. */
export async function loadCategories(
  session: Pick<Session, 'dbkey' | 'customerId'>,
): Promise<Settled & { menus?: CategoryNode[] }> {
  const { dbkey, customerId } = session
  const kept = storage.get('productCategory')
  if (kept && (readTree()?.customerId ?? customerId) === customerId) return readCategories(kept)
  const reply = await GetCategoryList({ dbkey, customerId })
  if (!reply.Result) return { ...reply, Message: reply.Message || noData }
  if (!reply.data) return { Result: true, Message: '', menus: [] }
  const text = JSON.stringify({ ...reply.data, customerId })
  storage.set('productCategory', text)
  return readCategories(text)
}

const noData = '暂无数据'

function readCategories(text: string): Settled & { menus?: CategoryNode[] } {
  const menus = parseRecord<KeptTree>(text)?.menus
  if (Array.isArray(menus)) return { Result: true, Message: '', menus: menus.filter(Boolean) }
  // What can't be read would fail at every visit.
  storage.empty('productCategory')
  return { Result: false, Message: noData }
}

/** Writes one first-level category, as it is now, into the tree that the phone keeps. */
export function keepBranch(branch: CategoryNode): void {
  const tree = readTree()
  if (!Array.isArray(tree?.menus)) return
  const menus = tree.menus.map((node) => (node?.id === branch.id ? branch : node))
  storage.set('productCategory', JSON.stringify({ ...tree, menus }))
}

export const childrenOf = (node: CategoryNode): CategoryNode[] => (node.menus || []).filter(Boolean)

export function findCategory(nodes: CategoryNode[], id: string): CategoryNode | undefined {
  for (const node of nodes) {
    const found = node.id === id ? node : findCategory(childrenOf(node), id)
    if (found) return found
  }
  return undefined
}
