import { useTimeoutFn } from '@vueuse/core'
import { shallowReactive } from 'vue'
import type { CategoryNode } from '@/platform/goods.ts'
import { GetProductFilterList } from '@/platform/QorvWebService.ts'
import { GetCustomerTitle, ownTitles } from '@/shared/session/customerTitle.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { loadCategories } from '../categories.ts'

export interface Option {
  value: string
  text: string
}

/** The brands, labels and categories that a list can be filtered by, and how this manufacturer calls them. */
export function useFilterOptions() {
  const { session } = usePage()
  const options = shallowReactive({
    brands: [] as Option[],
    labels: [] as Option[],
    categories: [] as CategoryNode[],
    titles: ownTitles(),
  })

  let hasSigns = false
  async function Bindsign(): Promise<void> {
    if (hasSigns) return
    const { dbkey, customerId } = session
    const { data } = await GetProductFilterList({ dbkey, customerId })
    if (!data) return
    hasSigns = true
    const asOptions = (list: { IdStr: string; Name: string }[] = []) =>
      list.map(({ IdStr, Name }) => ({ value: IdStr, text: Name }))
    options.brands = asOptions(data.BrandList)
    options.labels = asOptions(data.LabelList)
  }

  async function bindCategories(): Promise<void> {
    if (options.categories.length) return
    const reply = await loadCategories(session)
    if ('menus' in reply) options.categories = reply.menus
  }

  async function bindTitles(): Promise<void> {
    await GetCustomerTitle(session)
    options.titles = ownTitles()
  }

  /** What hasn't come yet: also when a filter opens, since a page may be open all day. */
  const bindMissing = () => void Promise.all([Bindsign(), bindCategories()])

  // The goods come first.
  useTimeoutFn(() => (bindMissing(), void bindTitles()), 300)
  return { options, bindMissing, bindTitles }
}
