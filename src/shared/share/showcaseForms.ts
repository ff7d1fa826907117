import type { Session } from '@/shared/session/session.ts'
import type { PosterOptions, PosterType } from './poster/codePosters.ts'
import type { ShareForm, ShareWay } from './shareForm.ts'
import type { MiniProgramCard } from './shareService.ts'

interface Showcase {
  type: PosterType
  /** By which the mini program's landing page knows it. */
  page: string
  idName: 'lifedecorateid' | 'pid'
  ways: readonly ShareWay[]
  /** Its rooms make a long picture. */
  hasRooms?: true
}

/** What differs between the pages that share cases, packages and member cards. */
const showcases = {
  case: {
    type: 'lifeDetail',
    page: 'hallDetails',
    idName: 'lifedecorateid',
    ways: ['friend', 'moments', 'save'],
  },
  lifeHall: {
    type: 'lifeDetail',
    page: 'hallDetails',
    idName: 'lifedecorateid',
    ways: ['friend', 'moments', 'qq', 'save'],
    hasRooms: true,
  },
  wholeHouse: { type: 'wholeHouse', page: 'whole', idName: 'pid', ways: ['friend', 'moments', 'save'] },
  linkedPackage: { type: 'whPackageInfo', page: 'whPackageInfo', idName: 'pid', ways: ['friend', 'save'] },
  /** Its id is the card's and the rule's, joined by "_". */
  memberCard: { type: 'myMemberContent', page: 'myMemberContent', idName: 'pid', ways: ['friend', 'save'] },
} satisfies Record<string, Showcase>

export type ShowcaseKind = keyof typeof showcases

type ShowcaseOptions = Omit<PosterOptions, 'type'> & {
  /** What the card says, where it isn't the poster's title and picture. */
  card?: Partial<Omit<MiniProgramCard, 'path'>>
}

/** A card for friends, and the posters. Make them once for each thing that is shared. */
export function showcaseForms(session: Session, kind: ShowcaseKind, options: ShowcaseOptions): ShareForm[] {
  const { type, page, idName, ways, hasRooms }: Showcase = showcases[kind]
  const { card, ...poster } = { ...options, type }
  const posters = () => import('./poster/codePosters.ts')
  const forms: ShareForm[] = [
    {
      name: '小程序卡片',
      card: {
        title: options.title,
        content: '',
        thumb: options.coverImgURL,
        ...card,
        path: miniProgramPath(session, page, { [idName]: options.id }),
      },
      ways: ['friend'],
    },
    {
      name: '海报分享',
      poster: async () => {
        const { getCanvasImage, getVipCanvasImage } = await posters()
        return (type === 'myMemberContent' ? getVipCanvasImage : getCanvasImage)(session, poster)
      },
      ways,
    },
  ]
  if (!hasRooms) return forms
  const long = async () => (await posters()).getCanvasLongImage(session, poster)
  return [...forms, { name: '长图分享', poster: long, isLong: true, ways }]
}

/** Where a shared card leads in the mini program. */
export function miniProgramPath(
  { manufacturersId: mid = '' }: Pick<Session, 'manufacturersId'>,
  page: string,
  target: Record<string, string> = {},
): string {
  return `/pages/share/share?${new URLSearchParams({ mid, page, ...target })}`
}
