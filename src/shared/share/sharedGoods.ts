import type { SharedLink } from './shareService.ts'

/** A picture with the code that leads to the goods. */
export interface GoodsPoster {
  name: string
  /** What to say when it was not drawn. */
  fault?: string
  /** The poster never shows prices. */
  hasNoPrices?: boolean
  draw: (showsPrices: boolean) => Promise<string>
}

/** One product or several as they are shared, whoever does it. */
export interface SharedGoods {
  /** Its title stands until the sender writes another one. */
  link: SharedLink
  /** Whom the receiver can ask. */
  contactor: string | undefined
  phone: string | undefined
  posters: readonly GoodsPoster[]
  mayShowPrice: boolean
}
