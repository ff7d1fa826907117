import { ajax } from './call.ts'

const { get, post } = ajax('visit')

/** What a competitor offers a customer, as a salesman found it there. The fields are this project's choice. */
export interface CompetitorRecord {
  Id: string
  /** The product's name. */
  Name: string
  BrandName: string
  CategoryName: string
  /** What the customer pays for it, and asks for it; "" when nobody knows. */
  PurchasePrice: string
  RetailPrice: string
  /** The first picture. */
  ImgUrl: string
  /** Who wrote it down, and when. */
  UserName: string
  CreateTime: string
}

/** The name and the fields are this project's choice. What was found at one customer, the newest first. */
export const GetCustomerCompetitorList = post<
  { CustomerId: string; PageIndex: number; PageSize: number },
  CompetitorRecord[]
>('GetCustomerCompetitorList')

interface Choice {
  IdStr: string
  Name: string
}

export interface CompetitorCategory extends Choice {
  allSpcData: (Choice & { Values: string[] })[]
}

/** What the manufacturer lets its salesmen choose from. */
export interface CompetitorChoices {
  competitiveBrand: Choice[]
  category: CompetitorCategory[]
  /** Whether and how a customer displays a product. */
  exhibition: Choice[]
}

/** The name and the fields are this project's choice. */
export const GetCompetitorChoices = get<Record<string, never>, CompetitorChoices>('GetCompetitorChoices')

/** A competitor's product with all fields. The names of choices are stored too: the manufacturer may delete a choice. */
export interface Competitor {
  customerId: string
  /** The id under which its pictures were sent. No two records share one. */
  selectImgId: string
  competitiveBrandId: string
  competitiveBrandName: string
  CategorId: string
  selectClassName: string
  allSpcDataAjax: { IdStr: string; Name: string; Value: string }[]
  exhibitionId: string
  exhibitionName: string
  Name: string
  PurchasePrice: string
  RetailPrice: string
  descript: string
  sellingPoint: string
  activity: string
  remark: string
  ImgUrls: string[]
}

/** The name and the field are this project's choice. The id is the record's, or that of its pictures. */
export const GetCompetitor = get<{ Id: string }, Competitor>('GetCompetitor')

/**
 * The name and the fields are this project's choice. With "edit" `recordId` is the record's own, with "add" that of the
 * visit, or a new one. What is added again under the same `selectImgId` is the same record.
 */
export const SaveCompetitor = post<Competitor & { pageType: 'add' | 'edit'; recordId: string }>(
  'SaveCompetitor',
)

/** The name and the field are this project's choice. */
export const DeleteCompetitor = post<{ Id: string }>('DeleteCompetitor')
