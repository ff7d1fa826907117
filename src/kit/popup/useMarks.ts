import { shallowRef, watch, type Ref } from 'vue'

/** The item's fields for its id and its name. */
export interface KeyMap<Item> {
  Id: keyof Item & string
  Name: keyof Item & string
}

type ChosenId = string | number | null | undefined | readonly (string | number)[]

/** A number and its decimal text are the same id. */
function isChosen(id: unknown, chosen: ChosenId): boolean {
  if (chosen === undefined || chosen === null || chosen === '') return false
  const ids: readonly (string | number)[] = Array.isArray(chosen) ? chosen : [chosen]
  return ids.some((one) => String(one) === String(id))
}

/** The marked items after a tap. A single choice can be moved, but not withdrawn. */
function afterTap<Item>(marked: readonly Item[], item: Item, isMultiple: boolean): readonly Item[] {
  if (!isMultiple) return [item]
  return marked.includes(item) ? marked.filter((one) => one !== item) : [...marked, item]
}

/** The props of a choice popup. */
export interface ChoiceProps<Item> {
  items: readonly Item[]
  /** What is chosen when the popup opens. */
  chosenId?: ChosenId
  title?: string
  cancelBtnText?: string
  ensureBtnText?: string
  /** Several may be chosen. */
  isChecked?: boolean
  keyMap?: KeyMap<Item>
}

/** The marks of a choice popup. They start from what is chosen each time it opens, so a cancelled change is gone. */
export function useMarks<Item>(shown: Ref<boolean>, props: ChoiceProps<Item>, idOf: (item: Item) => unknown) {
  const marked = shallowRef<readonly Item[]>([])
  watch(
    [shown, () => props.items, () => props.chosenId],
    () => {
      if (shown.value) marked.value = props.items.filter((item) => isChosen(idOf(item), props.chosenId))
    },
    { immediate: true },
  )
  return {
    marked,
    tap: (item: Item) => (marked.value = afterTap(marked.value, item, props.isChecked ?? false)),
    /** In the order of the list. */
    choice: () => props.items.filter((item) => marked.value.includes(item)),
  }
}
