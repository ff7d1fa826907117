/*
 * Offers up to ten names of goods for the text in a search field. Each pause in typing requests
 * the first page of matching goods, and their names replace the ones before.
 */
import { watchDebounced } from '@vueuse/core'
import { shallowRef, type Ref } from 'vue'
import { GetProductPageUserList } from '@/platform/goodsLists.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { noFilter, productListQuery } from '@/shared/product/goodsQuery.ts'

const most = 10

/** Names of goods that a text finds, while it is being typed. */
export function useSuggestions(
  typed: Readonly<Ref<string>>,
  /** Only goods of this shop. */
  shopAffiDataId?: string,
): Readonly<Ref<string[]>> {
  const { session } = usePage()
  const names = shallowRef<string[]>([])
  watchDebounced(
    typed,
    async (text) => {
      const searchName = text.trim()
      if (!searchName) return void (names.value = [])
      const filter = { ...noFilter(session), specshow: true, searchName }
      const paramJson = { ...productListQuery(session, filter, 1), ...(shopAffiDataId && { shopAffiDataId }) }
      const { data } = await GetProductPageUserList({ paramJson })
      // A reply may come after the text has changed, and is then dropped. Repeated names go before
      // the cut, so they take none of the ten places.
      if (typed.value === text) names.value = [...new Set(data?.map(({ Name }) => Name))].slice(0, most)
    },
    { debounce: 200 },
  )
  return names
}
