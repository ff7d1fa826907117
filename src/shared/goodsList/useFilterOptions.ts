import { shallowReactive } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import type { Settled } from '@/platform/call.ts'
import { type CategoryNode, GetSuBrandList, GetSuLabelList, type ProductSign } from '@/platform/goodsLists.ts'
import { GetSuCategoryList } from '@/platform/supplyGoods.ts'
import { useTimeout } from '@/kit/page/listeners.ts'
import { renewTitles, ownTitles } from '@/kit/session/customerTitle.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { loadCategories } from '@/shared/product/categories.ts'

export interface Option {
  value: string
  text: string
}

const asOptions = (signs: ProductSign[] | undefined): Option[] =>
  Array.isArray(signs) ? signs.map(({ IdStr, Name }) => ({ value: IdStr, text: Name })) : []

/**
 * The brands, labels and categories that a list can be filtered by, and how this manufacturer calls them; with `supply`
 * the seller's own categories.
 */
export function useFilterOptions({ supply = false } = {}) {
  const { session } = usePage()
  const options = shallowReactive({
    brands: [] as Option[],
    labels: [] as Option[],
    categories: [] as CategoryNode[],
    titles: ownTitles(),
  })

  let hasOpened = false
  /** Says why choices are missing, once a filter has been opened. */
  function tell({ failed, Message }: Settled): void {
    if (hasOpened && failed) toast(Message)
  }

  async function loadChoices(): Promise<void> {
    const { dbkey, ParentmanufacturersId: manufacturersId, manufacturersId: affiDataId } = session
    const query = { dbkey, manufacturersId, affiDataId, isEdit: false } as const
    const fill = async (name: 'brands' | 'labels', ask: typeof GetSuBrandList) => {
      if (options[name].length) return
      const reply = await ask(query)
      options[name] = asOptions(reply.data)
      tell(reply)
    }
    await Promise.all([fill('brands', GetSuBrandList), fill('labels', GetSuLabelList)])
  }

  async function bindCategories(): Promise<void> {
    if (options.categories.length) return
    const { dbkey, ParentmanufacturersId: manufacturersId, manufacturersId: affiDataId } = session
    // Only the customers' categories are kept on the phone: the seller's would take their place.
    if (!supply) {
      const reply = await loadCategories(session)
      options.categories = reply.menus ?? []
      return tell(reply)
    }
    const reply = await GetSuCategoryList({ dbkey, manufacturersId, affiDataId, isEdit: false })
    options.categories = reply.data?.menus ?? []
    tell(reply)
  }

  async function bindTitles(): Promise<void> {
    await renewTitles(session)
    options.titles = ownTitles()
  }

  /** Loads what is still missing, each time a filter opens. */
  function bindMissing(): void {
    hasOpened = true
    void load()
  }
  const load = () => Promise.all([loadChoices(), bindCategories()])

  // Delayed: the goods load first.
  useTimeout(() => void Promise.all([load(), bindTitles()]), 300).start()
  return { options, bindMissing, bindTitles }
}
