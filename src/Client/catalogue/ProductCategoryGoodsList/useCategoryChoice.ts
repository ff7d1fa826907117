import { computed } from 'vue'
import type { CategoryNode } from '@/platform/goodsLists.ts'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import { childrenOf } from '@/shared/product/categories.ts'
import { chipsOf } from './chips.ts'

/** The ids of what is chosen on each of the three levels, and of the first-level category that is unfolded. */
interface Chosen {
  first: string
  second: string
  chip: string
  unfolded: string
}

const preselected = (first: string): Chosen => ({ first, second: '', chip: '', unfolded: '' })

/** Which category is chosen among `nodes`, at first the one that the page was opened for. */
export function useCategoryChoice(nodes: () => CategoryNode[], categoryIdPage: string, changed: () => void) {
  const chosen = useKeptValue('category', () => preselected(categoryIdPage))
  const first = computed(() => nodes().find(({ id }) => id === chosen.value.first))
  const second = computed(() =>
    first.value ? childrenOf(first.value).find(({ id }) => id === chosen.value.second) : undefined,
  )
  const chips = computed(() => (second.value ? chipsOf(second.value) : []))
  const chip = computed(() => chips.value.find(({ id }) => id === chosen.value.chip))

  function choose(changes: Partial<Chosen>): void {
    chosen.value = { ...chosen.value, ...changes }
    changed()
  }

  return {
    first,
    second,
    chips,
    unfolded: computed(() => chosen.value.unfolded),
    categoryId: computed(() => (chip.value ?? second.value ?? first.value)?.id ?? ''),
    /** Chooses the category that the page is opened for, without calling `changed`. */
    preselect: (id: string) => void (chosen.value = preselected(id)),
    chooseFirst(category: CategoryNode | undefined): void {
      if (!category) return choose({ first: '', second: '', chip: '' })
      const { id } = category
      choose({ first: id, second: '', chip: '', unfolded: chosen.value.unfolded === id ? '' : id })
    },
    /** Chooses a subcategory of the unfolded category, which may not be the chosen one: that can be "全部商品". */
    chooseSecond: ({ id }: CategoryNode) => choose({ first: chosen.value.unfolded, second: id, chip: '' }),
    chooseChip: (id: string) => choose({ chip: id }),
  }
}
