/** What one product page shows: its products are the choices of specifications that it offers. */
export interface Family {
  /** Also the `AffiliationId` of its products. */
  id: string
  /** The top manufacturer that sells it. */
  manufacturer: string
  /** Its shop, in the multi-shop edition; otherwise "". */
  shop: string
  name: string
  /** A category of the lowest level. */
  category: string
  brand: Named
  labels: Named[]
  notes: string
  /** Rich text. */
  description: string
  parameters: { Name: string; Value: string }[]
  /** At most three groups, none for goods that come in one form. */
  specs: SpecGroup[]
  /** The first is the unit that prices and stock are kept in. */
  units: Unit[]
  /** The least that can be ordered, and the most, in whichever unit is chosen; 0 for no limit. */
  min: number
  max: number
  /** Fee for loading one base unit; 0 for none. */
  loadingFee: number
  /** Shown in place of a price that is given on request; otherwise "". */
  priceName: string
  /** False: shown, but not to be ordered. */
  isOrder: boolean
  /** How long delivery takes, as a text. */
  cargoPeriod: string
  /** A page that shows the goods in a room; "" for none. */
  vrUrl: string
  presell?: Presell
  promotion?: Promotion
  /** Places it in lists, highest first. */
  orderIndex: number
  products: Product[]
}

export interface SpecGroup {
  id: string
  name: string
  values: SpecValue[]
  /** What a made-to-measure value can be made of. */
  materials: { id: string; name: string; picture: string }[]
}

export interface SpecValue {
  id: string
  name: string
  /** Made to measure: a material is chosen as well. */
  isCustom: boolean
}

export interface Unit {
  id: string
  name: string
  /** Base units in one. */
  conversion: number
  /** Nobody orders in it. */
  isClosed?: boolean
}

/** What is ordered: one choice of specifications, with an id, a price and a stock of its own. */
export interface Product {
  id: string
  family: Family
  /** One for each of the family's groups, in their order. */
  values: SpecValue[]
  model: string
  code: string
  barcode: string
  /** Prices of one base unit. */
  price: number
  marketPrice: number
  /** The first is its picture in lists. */
  pictures: string[]
  /** False: taken off the shelf, so it can't be chosen. */
  isPutaway: boolean
  /** At the start, in base units; what changes is in the state. */
  stock: number
  sold: number
  soldThisMonth: number
  /** What it costs its seller, where that was written down. */
  costPrice?: number
  /** What single levels of customers pay, by their ids, where it isn't the usual part of the price. */
  levelPrices?: Record<string, number>
}

/** A presale or flash sale of all products of a family. */
export interface Presell {
  id: string
  /** 1 presale, 3 flash sale. */
  type: 1 | 3
  name: string
  title: string
  /** Hours from the platform's start; below 0 it is running. */
  startsIn: number
  endsIn: number
  /** Days from the end until goods are sent. */
  shipsAfter: number
  /** Part of the usual price. */
  rate: number
  quantity: number
  sold: number
  /** What one customer may buy. */
  limit: number
  /** How many customers have taken part, and the latest of them. */
  joined: number
  customers: { AreaName: string; ReserveCustomerName: string }[]
}

export interface Promotion {
  id: string
  /** The sign on product cards. */
  name: string
  ruleName: string
  /** Its goods are ordered through a shopping list of its own. */
  hasList?: true
  rules: PromotionRule[]
}

export type PromotionRule =
  /** From an amount, so much less. */
  | { kind: 'cut'; from: number; off: number }
  /** From a number of base units, a part of the price. */
  | { kind: 'rate'; from: number; rate: number }
  /** From a number of base units, goods for nothing; several from the same number are a choice of one. */
  | { kind: 'gift'; from: number; product: string; count: number; text: string }

export interface Category {
  id: string
  name: string
  children: Category[]
}

/** A brand or a label. */
export interface Named {
  id: string
  name: string
}

/** A shop of the multi-shop edition. */
export interface Shop {
  id: string
  manufacturer: string
  name: string
  notes: string
  phone: string
  address: string
  followers: number
  linkman: string
  /** "家纺布艺" */
  kind: string
  labels: string[]
  /** Terms of sale, as a text. */
  terms: string
  certificates: string[]
  isBanned?: boolean
  logo: string
  banner: string
  /** Its customer service. */
  qrCodes: string[]
}
