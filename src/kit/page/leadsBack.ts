import { inject, provide, type InjectionKey } from 'vue'

const key: InjectionKey<() => boolean> = Symbol('leads back')

/** A page says whether it leads back: those of a tab bar have nothing to go back to. */
export const provideLeadsBack = (leadsBack: () => boolean): void => provide(key, leadsBack)

export const useLeadsBack = (): (() => boolean) => inject(key, () => true)
