import { inject, provide, type InjectionKey } from 'vue'

const key: InjectionKey<() => boolean> = Symbol('leads back')

/** Tells the parts of a page whether it has a way back: the pages of a tab bar have none. */
export const provideCanGoBack = (canGoBack: () => boolean): void => provide(key, canGoBack)

export const useCanGoBack = (): (() => boolean) => inject(key, () => true)
