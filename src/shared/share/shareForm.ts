import type { MiniProgramCard, SharedLink } from './shareService.ts'

export type ShareWay = 'friend' | 'moments' | 'qq' | 'copy' | 'save'

/** One of the forms in which something is shared: a poster, a link, a card. */
export interface ShareForm {
  name: string
  /** Draws the poster, as a data URL. It is drawn once: for a changed poster, set a new function. */
  poster?: () => Promise<string>
  /** What to say when the poster couldn't be drawn. */
  fault?: string
  /** The poster is much higher than wide. */
  isLong?: boolean
  /** QQ gets this rather than the poster. */
  link?: SharedLink
  /** WeChat friends get this rather than the poster or the link. */
  card?: MiniProgramCard
  /** What is still to be filled in, in words for the user. */
  missing?: string
  /** In this order. Those that aren't possible here are left out. */
  ways: readonly ShareWay[]
}

/** Why a poster was not drawn, in words for the user. */
export class PosterFault extends Error {}
