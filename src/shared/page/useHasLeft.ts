import { onScopeDispose } from 'vue'

/** Tells what has waited for an answer whether the customer has left the page, or closed the popup, meanwhile. */
export function useHasLeft(): () => boolean {
  let hasLeft = false
  onScopeDispose(() => (hasLeft = true))
  return () => hasLeft
}
