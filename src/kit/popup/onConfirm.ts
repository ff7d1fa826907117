import { inject, onScopeDispose, provide, type InjectionKey } from 'vue'

const key: InjectionKey<Set<() => void>> = Symbol('onConfirm')

/**
 * For a panel of fields. Returns what to call on "confirm", before the values are read: it runs the fields' `onConfirm`
 * actions.
 */
export function useConfirmed(): () => void {
  const actions = new Set<() => void>()
  provide(key, actions)
  return () => actions.forEach((action) => action())
}

/** For a field in a panel: runs `action` when the panel is confirmed, to correct the field's value. */
export function onConfirm(action: () => void): void {
  const actions = inject(key, undefined)
  actions?.add(action)
  onScopeDispose(() => actions?.delete(action))
}
