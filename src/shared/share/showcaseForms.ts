import type { Session } from '@/kit/session/session.ts'
import memberCard from './memberCard.jpg'
import memberPoster from './memberPoster.jpg'
import type { PosterOptions, PosterType } from './poster/codePosters.ts'
import type { ShareForm, ShareWay } from './shareForm.ts'
import type { MiniProgramCard } from './shareService.ts'

interface Showcase {
  type: PosterType
  /** Where its card leads in the mini program, and by which name its id goes there. Without it friends get the poster. */
  opens?: [page: string, idName: 'lifedecorateid' | 'pid']
  /** What can be done with its posters. */
  ways: readonly ShareWay[]
  /** Its rooms make a long picture. */
  hasRooms?: true
  /** The texts and picture of its card, if they are always the same. */
  card?: Omit<MiniProgramCard, 'path'>
  /** On the poster, where the thing itself brings no picture. */
  cover?: string
}

/** What differs between the pages that share cases, packages and member cards. */
const showcases = {
  case: { type: 'lifeDetail', opens: ['hallDetails', 'lifedecorateid'], ways: ['friend', 'moments', 'save'] },
  lifeHall: {
    type: 'lifeDetail',
    opens: ['hallDetails', 'lifedecorateid'],
    ways: ['friend', 'moments', 'qq', 'save'],
    hasRooms: true,
  },
  lifeBanner: { type: 'lifeBanner', ways: ['friend', 'moments', 'qq', 'save'] },
  wholeHouse: { type: 'wholeHouse', opens: ['whole', 'pid'], ways: ['friend', 'moments', 'save'] },
  linkedPackage: { type: 'whPackageInfo', opens: ['whPackageInfo', 'pid'], ways: ['friend', 'save'] },
  /** Its id is the card's and the rule's, joined by "_". */
  memberCard: {
    type: 'myMemberContent',
    opens: ['myMemberContent', 'pid'],
    ways: ['friend', 'save'],
    card: { title: '加入会员，享受更多特权', content: '', thumb: memberCard },
    cover: memberPoster,
  },
} satisfies Record<string, Showcase>

export type ShowcaseKind = keyof typeof showcases

type ShowcaseOptions = Omit<PosterOptions, 'type' | 'coverImgURL'> & {
  /** Member cards need none: they share one cover. */
  coverImgURL?: string
  /** The second line of the card. */
  subtitle?: string
}

/**
 * A card for friends, and the posters, for `ShareSheet`. Compute them from what is shared, so that a poster is drawn
 * once for it:
 *
 *     const forms = computed(() => showcaseForms(session, 'wholeHouse', { id, title, coverImgURL }))
 */
export function showcaseForms(
  session: Session,
  kind: ShowcaseKind,
  { subtitle: content = '', ...options }: ShowcaseOptions,
): ShareForm[] {
  const { type, opens, ways, hasRooms, card, cover = '' }: Showcase = showcases[kind]
  const coverImgURL = options.coverImgURL ?? cover
  const poster = { ...options, coverImgURL, type }
  const posters = () => import('./poster/codePosters.ts')
  const forms: ShareForm[] = [
    {
      name: '海报分享',
      poster: async () => {
        const { codePoster, memberPoster } = await posters()
        return (type === 'myMemberContent' ? memberPoster : codePoster)(session, poster)
      },
      ways,
    },
  ]
  if (hasRooms) {
    const long = async () => (await posters()).longPoster(session, poster)
    forms.push({ name: '长图分享', poster: long, isLong: true, ways })
  }
  if (!opens) return forms
  const [page, idName] = opens
  const path = miniProgramPath(session, page, { [idName]: options.id })
  const said = card ?? { title: options.title, content, thumb: coverImgURL || '/icon-192.png' }
  return [{ name: '小程序卡片', card: { ...said, path }, ways: ['friend'] }, ...forms]
}

/** Where a shared card leads in the mini program. */
export function miniProgramPath(
  { manufacturersId: mid = '' }: Pick<Session, 'manufacturersId'>,
  page: string,
  target: Record<string, string> = {},
): string {
  return `/pages/share/share?${new URLSearchParams({ mid, page, ...target })}`
}
