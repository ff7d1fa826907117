/*
 * Holds the sample promotions and presales that families refer to, and words a promotion's rules
 * for display. `promotionTexts` picks a writer from `texts` by the `kind` of each rule and hands
 * it the unit's name. Presales give their start and end as offsets such as -30, not as dates.
 */
import type { Presell, Promotion, PromotionRule } from '../model.ts'

export const fullCut: Promotion = {
  id: '7001',
  name: '满减',
  ruleName: '满额立减',
  rules: [
    { kind: 'cut', from: 500, off: 30 },
    { kind: 'cut', from: 1000, off: 80 },
    { kind: 'cut', from: 3000, off: 300 },
  ],
}

export const byQuantity: Promotion = {
  id: '7002',
  name: '量贩',
  ruleName: '满件打折',
  rules: [
    { kind: 'rate', from: 10, rate: 0.95 },
    { kind: 'rate', from: 30, rate: 0.9 },
  ],
}

/** The gift is a box of the hooks that every curtain needs. From 20 on, customers choose one of three. */
export const hooksForCurtains: Promotion = {
  id: '7003',
  name: '买赠',
  ruleName: '买就送',
  rules: [
    { kind: 'gift', from: 10, product: '1006101', count: 1, text: '挂钩1包' },
    { kind: 'gift', from: 20, product: '1006101', count: 3, text: '挂钩3包' },
    { kind: 'gift', from: 20, product: '1001201', count: 2, text: '磁吸扣2对' },
    { kind: 'gift', from: 20, product: '1003901', count: 2, text: '抱枕套2个' },
  ],
}

/**
 * `hasList` makes `detailOf` mark the product as part of a multi-product activity and pass on this
 * id as `CartPromotionMainId`.
 */
export const seatsTogether: Promotion = {
  id: '7004',
  name: '组合购',
  ruleName: '组合立减',
  hasList: true,
  rules: [
    { kind: 'cut', from: 200, off: 20 },
    { kind: 'cut', from: 500, off: 70 },
  ],
}

export const promotions = [fullCut, byQuantity, hooksForCurtains, seatsTogether]

/** What a promotion gives, a line for each of its steps. */
export const promotionTexts = ({ rules }: Promotion, unit: string): string[] =>
  rules.map((rule) => texts[rule.kind](rule as never, unit))

/**
 * The mapped type demands a writer for each kind, so a new kind of rule won't compile until it has
 * its text here.
 */
const texts: {
  [Kind in PromotionRule['kind']]: (rule: Extract<PromotionRule, { kind: Kind }>, unit: string) => string
} = {
  cut: ({ from, off }) => `满${from}元减${off}元`,
  // The rate is written in tenths: 0.95 gives 950 / 100, so "9.5折", and 0.9 gives "9折". Rounding
  // first removes floating-point remainders.
  rate: ({ from, rate }, unit) => `满${from}${unit}${Math.round(rate * 1000) / 100}折`,
  gift: ({ from, text }, unit) => `满${from}${unit}送${text}`,
}

/**
 * Several presales share this one array, so changing it in place would show in all of them.
 */
const customers = [
  { AreaName: '浙江杭州', ReserveCustomerName: '敏**店' },
  { AreaName: '江苏南京', ReserveCustomerName: '启**部' },
  { AreaName: '四川成都', ReserveCustomerName: '锦**馆' },
]

export const springPresale: Presell = {
  id: '7101',
  type: 1,
  name: '预售',
  title: '开春新品预售，付款后按批次发货',
  startsIn: -30,
  endsIn: 24 * 6,
  shipsAfter: 15,
  rate: 0.85,
  quantity: 600,
  sold: 212,
  limit: 50,
  joined: 86,
  customers,
}

export const flashSale: Presell = {
  id: '7102',
  type: 3,
  name: '秒杀',
  title: '限时秒杀',
  startsIn: -2,
  endsIn: 22,
  shipsAfter: 2,
  rate: 0.7,
  quantity: 300,
  sold: 231,
  limit: 20,
  joined: 64,
  customers,
}

export const nextFlashSale: Presell = {
  id: '7103',
  type: 3,
  name: '秒杀',
  title: '限时秒杀',
  startsIn: 20,
  endsIn: 44,
  shipsAfter: 2,
  rate: 0.68,
  quantity: 200,
  sold: 0,
  limit: 10,
  joined: 0,
  customers: [],
}

export const soldOutPresale: Presell = {
  id: '7104',
  type: 1,
  name: '预售',
  title: '新品预售',
  startsIn: -200,
  endsIn: 24,
  shipsAfter: 10,
  rate: 0.88,
  quantity: 100,
  sold: 100,
  limit: 10,
  joined: 37,
  customers,
}

/**
 * Takes title, start and customers from `flashSale`, so a change there carries over to this one.
 */
export const kitchenFlashSale: Presell = {
  ...flashSale,
  id: '7105',
  endsIn: 30,
  rate: 0.6,
  quantity: 80,
  sold: 33,
  limit: 4,
  joined: 21,
}

/**
 * The counts and customers must be reset here, or the 212 sold and 86 joined of `springPresale`
 * would come along.
 */
export const nextPresale: Presell = {
  ...springPresale,
  id: '7106',
  startsIn: 40,
  endsIn: 24 * 9,
  sold: 0,
  joined: 0,
  customers: [],
}
