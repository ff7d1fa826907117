import type { DecorateCase, LifeDecorateListSetting } from '@/platform/LifeDecorate.ts'

type Covers = Pick<DecorateCase, 'CoverImgURL' | 'CoverImg2URL' | 'CoverImgShareURL'>
type Layout = LifeDecorateListSetting['LifeDecorateListStyle']

/** The picture of a case in a list of this layout. */
export const listCover = ({ CoverImgURL, CoverImg2URL }: Covers, layout: Layout): string =>
  (layout === 1 ? CoverImg2URL : CoverImgURL) ?? ''

export const shareCover = (covers: Covers, layout: Layout): string =>
  covers.CoverImgShareURL || listCover(covers, layout)
