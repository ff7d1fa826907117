import type { HeldCoupon } from './coupons.ts'

/** What the shop knows of one customer. */
export interface CustomerBook {
  addresses: Address[]
  invoices: Invoice[]
  /** With one category, or several where the account says so. */
  deposits: Deposit[]
  points: number
  coupons: HeldCoupon[]
  /** May pay an order in parts. */
  isPartPay: boolean
  /** Its default logistics company. */
  logistics: string
  position: string
  birthday: string
}

export interface Address {
  id: string
  /** The shop that it belongs to, in the customer's own words. */
  name: string
  consignee: string
  phone: string
  /** Names and codes of province, city and area, joined by blanks. */
  regionNames: string
  regionIds: string
  street: string
  isDefault: boolean
}

export interface Invoice {
  id: string
  company: string
  taxCode: string
  bank: string
  account: string
  isDefault: boolean
}

export interface Deposit {
  id: string
  name: string
  balance: number
  isDefault: boolean
}

export const newBook = (more: Partial<CustomerBook> = {}): CustomerBook => ({
  addresses: [],
  invoices: [],
  deposits: [
    { id: '6101', name: '通用预存款', balance: 0, isDefault: true },
    { id: '6102', name: '窗饰专款', balance: 0, isDefault: false },
  ],
  points: 0,
  coupons: [],
  isPartPay: false,
  logistics: '',
  position: '',
  birthday: '',
  ...more,
})

const deposits = (general: number, curtains: number): Deposit[] => [
  { id: '6101', name: '通用预存款', balance: general, isDefault: true },
  { id: '6102', name: '窗饰专款', balance: curtains, isDefault: false },
]

const held = (id: string, offer: string, usedBy = ''): HeldCoupon => ({ id, offer, usedBy })

export function sampleCustomers(): Map<string, CustomerBook> {
  const xiaoyun: Address[] = [
    {
      id: '4101',
      name: '晓芸家居生活馆',
      consignee: '陈晓芸',
      phone: '13800000001',
      regionNames: '浙江省 杭州市 上城区',
      regionIds: '330000 330100 330102',
      street: '富春路298号晓芸家居生活馆',
      isDefault: true,
    },
    {
      id: '4102',
      name: '晓芸家居（滨江店）',
      consignee: '周敏',
      phone: '13900000021',
      regionNames: '浙江省 杭州市 滨江区',
      regionIds: '330000 330100 330108',
      street: '江南大道588号3幢1层，靠近地铁口',
      isDefault: false,
    },
    {
      id: '4103',
      name: '晓芸家居仓库',
      consignee: '老吴',
      phone: '13900000022',
      regionNames: '浙江省 杭州市 萧山区',
      regionIds: '330000 330100 330109',
      street: '建设三路物流园B区12号仓',
      isDefault: false,
    },
    {
      id: '4104',
      name: '东城样板间',
      consignee: '阿依古丽·买买提明',
      phone: '13900000023',
      regionNames: '北京市 北京市 东城区',
      regionIds: '110000 110100 110101',
      street: '王府井大街138号新东安广场写字楼2座11层1108室（货梯在北门，送货前请先打电话）',
      isDefault: false,
    },
  ]
  return new Map<string, CustomerBook>([
    [
      'C2001',
      newBook({
        addresses: xiaoyun,
        invoices: [
          {
            id: '4201',
            company: '杭州晓芸家居有限公司',
            taxCode: '91330102MA2SAMPLE1',
            bank: '杭州银行富春支行',
            account: '3301040160000000001',
            isDefault: true,
          },
          {
            id: '4202',
            company: '杭州滨江晓芸软装设计工作室',
            taxCode: '92330108MA2SAMPLE2',
            bank: '',
            account: '',
            isDefault: false,
          },
        ],
        deposits: deposits(36_800, 12_500),
        points: 3680,
        coupons: [
          held('4301', '7501'),
          held('4302', '7502'),
          held('4303', '7503'),
          held('4304', '7504'),
          held('4305', '7505'),
        ],
        isPartPay: true,
        logistics: '5301',
        position: '店长',
        birthday: '1990-05-12',
      }),
    ],
    [
      'C2002',
      newBook({
        addresses: [
          {
            id: '4111',
            name: '启明软装批发部',
            consignee: '周启明',
            phone: '13800000002',
            regionNames: '江苏省 南京市 玄武区',
            regionIds: '320000 320100 320102',
            street: '珠江路655号',
            isDefault: true,
          },
        ],
        deposits: deposits(5200, 0),
        points: 120,
      }),
    ],
    [
      'C2003',
      newBook({
        addresses: [
          {
            id: '4121',
            name: '若溪布艺工作室',
            consignee: '林若溪',
            phone: '13800000009',
            regionNames: '上海市 上海市 黄浦区',
            regionIds: '310000 310100 310101',
            street: '南京东路299号',
            isDefault: true,
          },
        ],
        deposits: deposits(8000, 3000),
        points: 50,
        coupons: [held('4321', '7501')],
      }),
    ],
    [
      'C2004',
      newBook({
        addresses: xiaoyun.map((address, index) => ({ ...address, id: String(4131 + index) })),
        deposits: deposits(18_000, 0),
        coupons: [held('4331', '7551')],
      }),
    ],
  ])
}

export const logisticsCompanies = [
  '顺程物流',
  '安达快运',
  '浙江联运',
  '恒通专线',
  '城际货运',
  '大件到家',
  '迅风速运',
  '中原零担',
].map((name, index) => ({ id: String(5301 + index), name }))

export const deliveryMethods = [
  { id: '5401', name: '物流发货', isDefault: true },
  { id: '5402', name: '送货上门', isDefault: false },
  { id: '5403', name: '到厂自提', isDefault: false },
]
