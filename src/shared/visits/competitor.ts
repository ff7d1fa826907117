import type { Competitor } from '@/platform/competitors.ts'
import { checkMoney } from '@/shared/form/checks.ts'
import { randomNumber8 } from '@/shared/sending/randomNumber8.ts'
import type { VisitPhoto } from './visit.ts'

/** A competitor's product as it is being written down. */
export interface CompetitorInput extends Omit<Competitor, 'ImgUrls'> {
  pageType: 'add' | 'edit'
  /** The record's, or when it is new that of the visit on which it was found. */
  recordId: string
  pictures: VisitPhoto[]
}

export const mostCompetitorPictures = 3

export const newCompetitor = ({ recordId = '', customerId = '' }): CompetitorInput => ({
  pageType: 'add',
  recordId: recordId || randomNumber8(),
  customerId,
  selectImgId: randomNumber8(),
  competitiveBrandId: '',
  competitiveBrandName: '',
  CategorId: '',
  selectClassName: '',
  allSpcDataAjax: [],
  exhibitionId: '',
  exhibitionName: '',
  Name: '',
  PurchasePrice: '',
  RetailPrice: '',
  descript: '',
  sellingPoint: '',
  activity: '',
  remark: '',
  pictures: [],
})

export const savedCompetitor = (
  recordId: string,
  { ImgUrls = [], ...saved }: Competitor,
): CompetitorInput => ({
  ...newCompetitor({}),
  ...saved,
  pageType: 'edit',
  recordId,
  pictures: ImgUrls.map((src) => ({ id: src, src, isSent: true })),
})

/** What is sent of it, once its pictures are there. */
export const competitorOf = ({ pictures, ...input }: CompetitorInput) => ({
  ...input,
  ImgUrls: pictures.map(({ src }) => src),
})

/** Why it can't be saved yet; undefined when it can. */
export function competitorRefusal(input: CompetitorInput): string | undefined {
  const { PurchasePrice, RetailPrice } = input
  if (!input.competitiveBrandId) return '请选择竞品品牌'
  if (!input.CategorId) return '请选择竞品类别'
  if (!input.Name.trim()) return '请输入竞品名称'
  if (PurchasePrice && !checkMoney(PurchasePrice)) return '请输入正确的进货价'
  if (RetailPrice && !checkMoney(RetailPrice)) return '请输入正确的零售价'
  if (!input.pictures.length) return '请上传产品图片'
  return undefined
}
