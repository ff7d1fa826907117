import { inject, provide, type InjectionKey } from 'vue'

const wayBack: InjectionKey<() => boolean> = Symbol('way back')

/** A page says whether it leads back: those of a tab bar have nothing to go back to. */
export const provideWayBack = (leadsBack: () => boolean): void => provide(wayBack, leadsBack)

export const useWayBack = (): (() => boolean) => inject(wayBack, () => true)
