import { inject, onScopeDispose, provide, type InjectionKey } from 'vue'

const key: InjectionKey<Set<() => void>> = Symbol('onConfirm')

/** For a panel of fields: what this answers is called when they are confirmed, before anybody reads them. */
export function useConfirmed(): () => void {
  const actions = new Set<() => void>()
  provide(key, actions)
  return () => actions.forEach((action) => action())
}

/** For a field that puts something right once it counts. */
export function onConfirm(action: () => void): void {
  const actions = inject(key, undefined)
  actions?.add(action)
  onScopeDispose(() => actions?.delete(action))
}
