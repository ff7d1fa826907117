import type { Competitor } from '@/platform/competitors.ts'
import { changedNames, type Conflict, merge, type Shape, type Winner } from '@/kit/form/merge.ts'
import { checkMoney } from '@/kit/form/checks.ts'
import { newRecordId } from '@/kit/session/newRecordId.ts'
import type { VisitPhoto } from './visit.ts'

interface CompetitorFields extends Omit<Competitor, 'ImgUrls'> {
  pageType: 'add' | 'edit'
  /** Id of the saved product, or for a new one that of the visit where it was found. */
  recordId: string
  pictures: VisitPhoto[]
}

/** A competitor's product as it is being written down. It may be sent days later, when others have changed it as well. */
export interface CompetitorInput extends CompetitorFields {
  /** The record as it was when it was changed here. */
  before?: CompetitorFields
  /** The version last sent: the platform may have it, though no answer came. */
  sent?: CompetitorFields
}

const shape: Shape<CompetitorFields> = {
  rows: {
    pageType: '',
    recordId: '',
    customerId: '',
    selectImgId: '',
    competitiveBrandName: '竞品品牌',
    competitiveBrandId: '竞品品牌',
    // Category and specifications are changed as one field: each category has specifications of its own.
    selectClassName: '竞品类别和规格',
    CategorId: '竞品类别和规格',
    allSpcDataAjax: '竞品类别和规格',
    exhibitionName: '是否有展示',
    exhibitionId: '是否有展示',
    Name: '竞品名称',
    PurchasePrice: '进货价',
    RetailPrice: '零售价',
    descript: '产品描述',
    sellingPoint: '产品卖点',
    activity: '促销活动',
    remark: '备注',
    pictures: '产品图片',
  },
  lists: { pictures: { key: ({ src }) => src, name: () => '产品图片', rows: { src: '图片' } } },
}

export const mostCompetitorPictures = 3

export const newCompetitor = ({ recordId = '', customerId = '' } = {}): CompetitorFields => ({
  pageType: 'add',
  recordId: recordId || newRecordId(),
  customerId,
  selectImgId: newRecordId(),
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
): CompetitorFields => ({
  ...newCompetitor(),
  ...saved,
  pageType: 'edit',
  recordId,
  pictures: ImgUrls.map((src) => ({ id: src, src, isSent: true })),
})

/** Whether the form differs from the saved record, or from an empty one. */
export const isCompetitorChanged = (input: CompetitorInput, saved = input.before ?? newCompetitor()) =>
  changedNames(shape, saved, input).length > 0

/** Merges the form with the record as it is now. Returns the conflicts: what others have changed too. */
export function followCompetitor(
  input: CompetitorInput,
  now: CompetitorFields,
  winner?: Winner,
): readonly Conflict[] {
  const { before = now, sent, ...mine } = input
  const {
    value,
    before: known,
    conflicts,
  } = merge<CompetitorFields>(shape, { before, mine, now, sent }, winner)
  const order = mine.pictures.map(({ src }) => src)
  value.pictures.sort((one, other) => order.indexOf(one.src) - order.indexOf(other.src))
  Object.assign(input, value, { before: known })
  return conflicts
}

/** The fields to send, once the pictures are uploaded. */
export const competitorOf = ({ pictures, before: _before, sent: _sent, ...input }: CompetitorInput) => ({
  ...input,
  ImgUrls: pictures.map(({ src }) => src),
})

/** Why it can't be saved yet; undefined when it can. */
export function competitorRefusal(input: CompetitorInput): string | undefined {
  // Checks only a changed price: a stored one may stay as it is written.
  const isWrong = (price: 'PurchasePrice' | 'RetailPrice') =>
    input[price] && input[price] !== input.before?.[price] && !checkMoney(input[price])
  if (!input.competitiveBrandId) return '请选择竞品品牌'
  if (!input.CategorId) return '请选择竞品类别'
  if (!input.Name.trim()) return '请输入竞品名称'
  if (isWrong('PurchasePrice')) return '请输入正确的进货价'
  if (isWrong('RetailPrice')) return '请输入正确的零售价'
  if (!input.pictures.length) return '请上传产品图片'
  return undefined
}
