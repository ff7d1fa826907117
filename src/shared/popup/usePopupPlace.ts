import { getCurrentInstance, onMounted, shallowRef, type ShallowRef } from 'vue'

/**
 * Popups stand directly in their view, wherever the part that opens them is written: a row of a list contains what is
 * in it, and would clip them.
 */
export function usePopupPlace(): ShallowRef<Element | undefined> {
  const place = shallowRef<Element>()
  const root = getCurrentInstance()?.proxy?.$root
  onMounted(() => (place.value = (root?.$el as Node | undefined)?.parentElement ?? undefined))
  return place
}
