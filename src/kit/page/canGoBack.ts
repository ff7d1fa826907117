import { inject, provide, type InjectionKey } from 'vue'

const key: InjectionKey<() => boolean> = Symbol('leads back')

/** A page says whether it leads back: those of a tab bar have nothing to go back to. */
export const provideCanGoBack = (canGoBack: () => boolean): void => provide(key, canGoBack)

export const useCanGoBack = (): (() => boolean) => inject(key, () => true)
