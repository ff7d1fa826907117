import { inject, onScopeDispose, provide, type InjectionKey, type Ref } from 'vue'

const popupShown: InjectionKey<Ref<boolean>> = Symbol()

/** For popups whose content stays while they close: the user counts as gone from the tap that closes them. */
export const leftWhenClosed = (shown: Ref<boolean>): void => provide(popupShown, shown)

/** Tells what has waited for an answer whether the customer has left the page, or closed the popup, meanwhile. */
export function useHasLeft(): () => boolean {
  const shown = inject(popupShown, undefined)
  let hasLeft = false
  onScopeDispose(() => (hasLeft = true))
  return () => hasLeft || shown?.value === false
}
