import { inject, onScopeDispose, provide, type InjectionKey, type Ref } from 'vue'

const popupShown: InjectionKey<Ref<boolean>> = Symbol()

/** For a popup whose content stays until it has gone down: whoever closes it has left at once. */
export const leftWhenClosed = (shown: Ref<boolean>): void => provide(popupShown, shown)

/** Tells what has waited for an answer whether the customer has left the page, or closed the popup, meanwhile. */
export function useHasLeft(): () => boolean {
  const shown = inject(popupShown, undefined)
  let hasLeft = false
  onScopeDispose(() => (hasLeft = true))
  return () => hasLeft || shown?.value === false
}
