import { shallowReactive } from 'vue'
import type { CategoryNode } from '@/platform/goods.ts'
import { loadCategories } from '@/shared/product/categories.ts'
import { usePage } from '@/shared/session/usePage.ts'

interface Tree {
  state: 'loading' | 'failed' | 'ready'
  nodes: CategoryNode[]
  failure: string
}

/** The categories with the states of the page that shows them. `drawn` follows each load. */
export function useCategories(drawn: () => void) {
  const { session } = usePage()
  const tree = shallowReactive<Tree>({ state: 'loading', nodes: [], failure: '' })

  async function load(): Promise<void> {
    tree.state = 'loading'
    const reply = await loadCategories(session)
    if ('refused' in reply) return void Object.assign(tree, { state: 'failed', failure: reply.refused })
    Object.assign(tree, { state: 'ready', nodes: reply.menus })
    drawn()
  }

  return { tree, load }
}
