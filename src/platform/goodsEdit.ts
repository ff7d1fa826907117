import { handler, webService } from './call.ts'
import type { UploadForm } from './uploads.ts'

const { get, post } = webService('QorvWebService')

/**
 * The lists by which a seller sorts its goods, and which it edits beside them: 0 brands, 1 labels, 2 units, 3
 * categories.
 */
export type SignKind = 0 | 1 | 2 | 3

export interface EditableSign {
  IdStr: string
  Name: string
  /** False: the manufacturer's, not the dealer's own. */
  IsAgency?: boolean
}

/** The name and the fields are this project's choice. */
export const GetSuUnitList = get<{ dbkey: string; manufacturersId: string | undefined }, EditableSign[]>(
  'GetSuUnitList',
  { reply: 'record' },
)

/** The name and the fields are this project's choice. Without an `Id` it is a new one; answers its id. */
export const SaveProductSign = post<
  {
    dbkey: string
    ManufacturersId: string | undefined
    Kind: SignKind
    Id: string
    Name: string
    /** Of a category: the one above it. */
    ParentId: string
  },
  string
>('SaveProductSign')

/** The name and the fields are this project's choice. */
export const DeleteProductSign = post<{
  dbkey: string
  ManufacturersId: string | undefined
  Kind: SignKind
  Id: string
}>('DeleteProductSign')

/** A unit that a product can be ordered in besides its smallest. */
export interface LargerUnit {
  Id: string
  Name: string
  /** How many of the smallest it holds. */
  Ratio: string
  IsOrder: boolean
}

/** A product as it is edited. Numbers are texts, as they were typed. */
export interface ProductRecord {
  Name: string
  CategoryId: string
  CategoryName: string
  UnitId: string
  UnitName: string
  LargerUnits: LargerUnit[]
  MarketPrice: string
  CostPrice: string
  /** What levels of customers pay. */
  LevelPrices: { Id: string; LevelName: string; OrderPrice: string }[]
  IsPutaway: boolean
  ModelNum: string
  BrandId: string
  BrandName: string
  LabelId: string
  LabelName: string
  ProductCode: string
  Barcode: string
  /** 0 the system's formula, 1 one of its own, 2 a figure; missing where the manufacturer has no such modes. */
  MarketPriceCalType?: 0 | 1 | 2
  PriceProfit?: string
  PriceMultiple?: string
}

export interface StoredPicture {
  IdStr: string
  ImgWebUrl: string
}

/** The name and the fields are this project's choice. A product to edit; without a `Pid` the defaults of a new one. */
export const GetEditProduct = get<
  { dbkey: string; Pid: string; SystemUserId: string | undefined; manufacturersId: string | undefined },
  { Product: ProductRecord; CustomerId: string; ProductImgList: StoredPicture[] }
>('GetEditProduct')

/** The name and the fields are this project's choice. Changes a product, or adds one that gets `Pid` as its id. */
export const SaveProduct = post<{
  dbkey: string
  Pid: string
  manufacturersId: string | undefined
  SystemUserId: string | undefined
  paramJson: ProductRecord
  /** 1 without pictures, 2 with them. */
  saveMode: 1 | 2
}>('SaveProduct')

/** A picture that was chosen now. */
export interface NewPictureEntry {
  fileName: ''
  /** A PNG, without the head of its data URL. */
  base64: string
  /** Counts all pictures that were chosen on the page, from 1. */
  index: number
  /** The picture's id on the page. */
  addid: string
}

/** Where a picture stands among the others. */
export interface PictureOrderEntry {
  id: string
  fileName: string
  /** From 1. */
  orderIndex: string
  flag: 'add' | 'edit'
}

/** The pictures of a product, all in one form. */
export const uploadProductPictures = handler<
  Omit<UploadForm, 'fileName'> & {
    /** One for each new picture. */
    fileName: string[]
    id: string[]
    filesBase64: NewPictureEntry[]
    productImgSort: PictureOrderEntry[]
    /** Stored pictures that were removed. */
    fileJson: StoredPicture[]
  }
>('uploadFile', { encoding: 'multipart', done: /^成功$/, timeout: 180_000 })
