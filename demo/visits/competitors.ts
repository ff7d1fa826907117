/*
 * Keeps what salesmen note about competitors' goods at customers, along with the choices that the
 * form offers. An entry belongs to a customer either directly or through the visit on which it was
 * found, and customerOf resolves this on demand. byId finds an entry and checks the asker for
 * reading, deleting and editing. Entries live in state.competitors, newest first, and
 * sampleCompetitors makes some to begin with.
 */
import {
  DeleteCompetitor,
  GetCompetitor,
  GetCompetitorChoices,
  GetCustomerCompetitorList,
  SaveCompetitor,
  type Competitor,
  type CompetitorChoices,
} from '../../src/platform/competitors.ts'
import { Refusal, type Asked, type Platform } from '../platform.ts'
import { moment, onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'
import { staffName } from '../login/account.ts'

/** What a salesman found of a competitor at a customer. */
export interface FoundCompetitor extends Competitor {
  /**
   * An entry answers to this id and to its selectImgId alike, see byId.
   */
  id: string
  /** Where it was found on a visit: the visit's id. The visit may be saved later. */
  visit: string
  /**
   * The account that noted it, which may open the entry again without a check of the customer.
   */
  staff: string
  at: string
}

/**
 * Ids count up from the first: named(7901, …) gives 7901 for the first name and 7904 for the
 * fourth. The samples below refer to these ids, so a name put in the middle would shift what they
 * mean.
 */
const named = (from: number, names: readonly string[]) =>
  names.map((Name, index) => ({ IdStr: String(from + index), Name }))

const widths = ['1.4米', '2.8米', '3.2米']
/**
 * Numbers specifications as named does, so 7921 is the first one of category 7911 and 7922 the
 * second.
 */
const specs = (from: number, items: [name: string, values: string[]][]) =>
  items.map(([Name, Values], index) => ({ IdStr: String(from + index), Name, Values }))

const competitorChoices: CompetitorChoices = {
  competitiveBrand: named(7901, ['暮色织造', '清和布业', '南塘家居', '本地小厂']),
  category: [
    {
      IdStr: '7911',
      Name: '成品窗帘',
      allSpcData: specs(7921, [
        ['幅宽', widths],
        ['遮光', ['半遮光', '全遮光']],
      ]),
    },
    { IdStr: '7912', Name: '纱帘', allSpcData: specs(7931, [['幅宽', widths]]) },
    {
      IdStr: '7913',
      Name: '沙发布',
      allSpcData: specs(7941, [['材质', ['亚麻', '雪尼尔', '科技布']]]),
    },
    { IdStr: '7914', Name: '辅料', allSpcData: [] },
  ],
  exhibition: named(7951, ['主推位陈列', '普通陈列', '没有陈列']),
}

/**
 * Holds just what sets the samples apart; sampleCompetitors fills in the other fields with blanks.
 */
const found: Partial<Competitor>[] = [
  {
    Name: '三层织造全遮光布',
    competitiveBrandId: '7901',
    CategorId: '7911',
    allSpcDataAjax: [
      { IdStr: '7921', Name: '幅宽', Value: '2.8米' },
      { IdStr: '7922', Name: '遮光', Value: '全遮光' },
    ],
    exhibitionId: '7951',
    PurchasePrice: '46.50',
    RetailPrice: '98',
    ImgUrls: ['/web/Upload/product/curtain/12-1.svg', '/web/Upload/product/curtain/12-2.svg'],
    descript: '手感偏硬，垂感不错。色卡24色，现货12色。',
    sellingPoint: '三层织造，不靠涂层遮光，可以机洗。',
    activity: '满30米送轨道，活动到月底。',
  },
  {
    Name: '北欧亚麻纱',
    competitiveBrandId: '7902',
    CategorId: '7912',
    exhibitionId: '7952',
    PurchasePrice: '28',
    RetailPrice: '65',
    ImgUrls: ['/web/Upload/product/sheer/4-1.svg'],
    remark: '老板说补货要等两周。',
  },
  {
    Name: '可水洗科技布',
    competitiveBrandId: '7902',
    CategorId: '7913',
    PurchasePrice: '52',
    ImgUrls: ['/web/Upload/product/roll/9-1.svg'],
  },
]

/**
 * An id that is missing or not among the choices gives "".
 */
const nameOf = (choices: readonly { IdStr: string; Name: string }[], id = '') =>
  choices.find(({ IdStr }) => IdStr === id)?.Name ?? ''

/**
 * slice(place) gives the first customer three entries, the second two and the third one. Ids are
 * built from the customer's, so C2001 gets 7920010 to 7920012, dated 2, 11 and 20 days back. The
 * sample is spread last so that its values replace the blanks, while the names of brand, category
 * and exhibition are derived from its ids.
 */
export const sampleCompetitors = (now: number): FoundCompetitor[] =>
  ['C2001', 'C2200', 'C2203'].flatMap((customerId, place) =>
    found.slice(place).map((one, index) => ({
      id: `79${customerId.slice(1)}${index}`,
      visit: '',
      staff: '3003',
      at: moment(now - (index * 9 + place + 2) * 24 * 3_600_000).slice(0, 16),
      customerId,
      selectImgId: `78${customerId.slice(1)}${index}`,
      competitiveBrandId: '',
      competitiveBrandName: nameOf(competitorChoices.competitiveBrand, one.competitiveBrandId),
      CategorId: '',
      selectClassName: nameOf(competitorChoices.category, one.CategorId),
      allSpcDataAjax: [],
      exhibitionId: '',
      exhibitionName: nameOf(competitorChoices.exhibition, one.exhibitionId),
      Name: '',
      PurchasePrice: '',
      RetailPrice: '',
      descript: '',
      sellingPoint: '',
      activity: '',
      remark: '',
      ImgUrls: [],
      ...one,
    })),
  )

export function serveCompetitors(platform: Platform, state: State): void {
  const { account, customer } = rights(state)

  // An entry made during a visit may have no customer of its own and takes that of the visit whose
  // photoIds hold its visit id. Until that visit is saved the result is "", and from then on the
  // entry appears under the customer without being changed.
  const customerOf = ({ customerId, visit }: FoundCompetitor) =>
    customerId || state.salesVisits.find(({ photoIds }) => photoIds.includes(visit))?.customer || ''

  function byId(id: string, asked: Asked): FoundCompetitor {
    const asker = account(asked)
    const one = state.competitors.find(({ id: own, selectImgId }) => own === id || selectImgId === id)
    if (!one) throw new Refusal('竞品信息不存在或已删除')
    // Whoever didn't note the entry has to get past the rights check for its customer; the
    // customer that the call returns isn't needed.
    if (one.staff !== asker.Id) customer(customerOf(one), asker)
    return one
  }

  platform.serve(GetCompetitorChoices, () => ({ Result: true, BizData: competitorChoices }))

  platform.serve(
    GetCustomerCompetitorList,
    ({ CustomerId, PageIndex, PageSize }, asked) => {
      const { Id } = customer(CustomerId, account(asked))
      // Goes through customerOf and not the customerId field, so that entries known by their visit
      // are listed too.
      const own = state.competitors.filter((one) => customerOf(one) === Id)
      const BizData = onePage(own, PageIndex, PageSize).map((one) => ({
        Id: one.id,
        Name: one.Name,
        BrandName: one.competitiveBrandName,
        CategoryName: one.selectClassName,
        PurchasePrice: one.PurchasePrice,
        RetailPrice: one.RetailPrice,
        ImgUrl: one.ImgUrls[0] ?? '',
        UserName: staffName(state, one.staff),
        CreateTime: one.at,
      }))
      // The count is of the whole list, not of the page.
      return { Result: true, BizData, TotalCount: own.length }
    },
    ['CustomerId', 'PageIndex', 'PageSize'],
  )

  platform.serve(
    GetCompetitor,
    ({ Id }, asked) => {
      // Takes the bookkeeping fields out of the answer, which leaves the fields of the form
      // itself.
      const { id: _id, visit: _visit, staff: _staff, at: _at, ...BizData } = byId(Id, asked)
      return { Result: true, BizData }
    },
    ['Id'],
  )

  platform.serve(
    SaveCompetitor,
    ({ pageType, recordId, ...form }, asked) => {
      const asker = account(asked)
      if (!form.Name || !form.CategorId || !form.competitiveBrandId) throw new Refusal('请把竞品信息填写完整')
      // An edit names its entry by recordId. Otherwise the selectImgId tells whether this form was
      // saved before, so that sending it twice changes the one entry and doesn't add another.
      const former =
        pageType === 'edit'
          ? byId(recordId, asked)
          : state.competitors.find(({ selectImgId }) => selectImgId === form.selectImgId)
      if (former) {
        // The former customerId is put back after the form's fields, so saving again can't move an
        // entry to another customer.
        Object.assign(former, form, { customerId: former.customerId })
        return { Result: true }
      }
      // The customer may be blank here; the visit id kept below then leads to it later.
      if (form.customerId) customer(form.customerId, asker)
      // The form is spread first, so fields of the same name in it can't replace the id, the
      // finder or the time.
      state.competitors.unshift({
        ...form,
        id: freshId(),
        visit: recordId,
        staff: asker.Id,
        at: moment(Date.now()).slice(0, 16),
      })
      return { Result: true }
    },
    ['pageType', 'recordId', 'selectImgId'],
  )

  platform.serve(
    DeleteCompetitor,
    ({ Id }, asked) => {
      // byId throws for an unknown entry before splice runs. What it returns comes out of this
      // same array, so indexOf finds it and doesn't give -1, which would remove the last entry.
      state.competitors.splice(state.competitors.indexOf(byId(Id, asked)), 1)
      return { Result: true }
    },
    ['Id'],
  )
}
