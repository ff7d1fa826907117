import { computed, shallowRef } from 'vue'
import type { CategoryNode } from '@/platform/goods.ts'
import { chipsOf } from './chips.ts'

/** Which category is chosen on each of the three levels, and which first-level category is unfolded. */
export function useCategoryChoice(changed: () => void) {
  const first = shallowRef<CategoryNode>()
  const second = shallowRef<CategoryNode>()
  const chip = shallowRef('')
  const unfolded = shallowRef('')

  const chips = computed(() => (second.value ? chipsOf(second.value) : []))
  const categoryId = computed(() => chip.value || second.value?.id || first.value?.id || '')

  function chooseFirst(category: CategoryNode | undefined): void {
    first.value = category
    second.value = undefined
    chip.value = ''
    if (category) unfolded.value = unfolded.value === category.id ? '' : category.id
    changed()
  }

  return {
    first,
    second,
    chips,
    unfolded,
    categoryId,
    chooseFirst,
    /** Before its goods are asked for. */
    preselect(category: CategoryNode | undefined): void {
      first.value = category
      second.value = undefined
      chip.value = ''
      unfolded.value = ''
    },
    chooseSecond(category: CategoryNode): void {
      second.value = category
      chip.value = ''
      changed()
    },
    chooseChip(id: string): void {
      chip.value = id
      changed()
    },
  }
}

export type CategoryChoice = ReturnType<typeof useCategoryChoice>
