/*
 * Sample data for the supplier's side: three shops as customers, and the orders they placed.
 * sampleBuyers turns the table rows into new customer objects, and supplierOrders refers to those
 * customers by id. Seven orders are written out to cover different states; eleven older ones are
 * generated by cycling through customers, goods and states. For index 3 that gives order '9004123'
 * of qinghe, in state 7, 683 hours ago, unpaid, with 5 of '2000503'.
 */
import type { Customer } from '../customers/customer.ts'
import { newCustomer } from '../customers/customer.ts'
import type { WrittenOrder } from '../orders/sampleOrders.ts'

/**
 * The names and the ids of a region are separated by spaces and must stay in the same order, from
 * province to district: 滨江区 is the third name and '330108' the third id.
 */
const buyers: [name: string, linkman: string, phone: string, region: string, ids: string, street: string][] =
  [
    [
      '青禾家居生活馆',
      '林青禾',
      '13900000301',
      '浙江省 杭州市 滨江区',
      '330000 330100 330108',
      '江南大道288号',
    ],
    ['暖屋软装', '周暖', '13900000302', '浙江省 杭州市 西湖区', '330000 330100 330106', '文三路66号'],
    ['枕梦床品店', '孟晓枕', '13900000303', '浙江省 杭州市 萧山区', '330000 330100 330109', '市心中路12号'],
  ]

/** Shops of the multi-shop manufacturer that buy from the supplier "gongying". */
export const sampleBuyers = (): Customer[] =>
  buyers.map(([name, linkman, phone, regionNames, regionIds, street], index) =>
    newCustomer(`C220${index + 1}M`, name, linkman, phone, {
      CompanyId: '1002',
      addresses: [
        {
          id: String(4171 + index),
          name,
          consignee: linkman,
          phone,
          regionNames,
          regionIds,
          street,
          isDefault: true,
        },
      ],
    }),
  )

/**
 * These ids must agree with the ones sampleBuyers derives from the row's position: the first row
 * becomes 'C2201M'. Reordering the rows would hand the orders below to other shops.
 */
const [qinghe, nuanwu, zhenmeng] = ['C2201M', 'C2202M', 'C2203M'] as const

/** What they ordered there. */
export const supplierOrders: WrittenOrder[] = [
  {
    id: '9004101',
    customer: qinghe,
    state: 4,
    hoursAgo: 30,
    paid: 1,
    goods: [
      ['2000101', 6],
      ['2000201', 4],
    ],
  },
  {
    id: '9004102',
    customer: nuanwu,
    state: 4,
    hoursAgo: 52,
    paid: 0.5,
    remark: '门口有台阶，请带推车。',
    goods: [['2000301', 8]],
  },
  {
    id: '9004103',
    customer: zhenmeng,
    state: 4,
    hoursAgo: 3,
    paid: 1,
    goods: [
      ['2000501', 12],
      ['2000401', 5],
    ],
  },
  { id: '9004104', customer: qinghe, state: 4, hoursAgo: 1, goods: [['2000102', 3]] },
  { id: '9004105', customer: zhenmeng, state: 5, hoursAgo: 190, paid: 1, goods: [['2000202', 20]] },
  { id: '9004106', customer: nuanwu, state: 1, hoursAgo: 5, goods: [['2000502', 4]] },
  {
    id: '9004107',
    customer: nuanwu,
    state: 6,
    hoursAgo: 400,
    paid: 1,
    goods: [
      ['2000103', 2],
      ['2000402', 2],
    ],
  },
  ...Array.from({ length: 11 }, (_, index): WrittenOrder => ({
    id: `90041${20 + index}`,
    customer: [qinghe, nuanwu, zhenmeng][index % 3]!,
    state: index % 4 === 3 ? 7 : 6,
    hoursAgo: 500 + index * 61,
    paid: index % 4 === 3 ? undefined : 1,
    goods: [[['2000101', '2000203', '2000302', '2000503'][index % 4]!, 2 + (index % 5)]],
  })),
]
