import type { AccountInfo, CustomerInfo } from '../../src/platform/records.ts'
import type { HeldCoupon } from './coupons.ts'

/** Whoever buys, with a login or without: what the platform knows of them, and what is theirs. */
export interface Customer {
  Id: string
  /** The top manufacturer. */
  CompanyId: string
  CustomerName: string
  LinkmanName: string
  LinkmanPhone: string
  IsMember: boolean
  /** 2 is a distributor. */
  DicCustomerUser: number
  DisUserType: number
  /** Visitors share one customer. */
  isGuest: boolean
  /** The account of the salesman who looks after them; "" while nobody does. */
  salesman: string
  /** The customer from whom they buy; "" for the manufacturer. */
  dealer: string
  addresses: Address[]
  invoices: Invoice[]
  deposits: Deposit[]
  /** Parts of an order can only be paid from one category of the deposit. */
  hasDepositCategories: boolean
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

const deposits = (general: number, curtains: number): Deposit[] => [
  { id: '6101', name: '通用预存款', balance: general, isDefault: true },
  { id: '6102', name: '窗饰专款', balance: curtains, isDefault: false },
]

export const newCustomer = (
  Id: string,
  CustomerName: string,
  LinkmanName: string,
  LinkmanPhone: string,
  more: Partial<Customer> = {},
): Customer => ({
  Id,
  CompanyId: '1001',
  CustomerName,
  LinkmanName,
  LinkmanPhone,
  IsMember: false,
  DicCustomerUser: 0,
  DisUserType: 0,
  isGuest: false,
  salesman: '',
  dealer: '',
  addresses: [],
  invoices: [],
  deposits: deposits(0, 0),
  hasDepositCategories: false,
  points: 0,
  coupons: [],
  isPartPay: false,
  logistics: '',
  position: '',
  birthday: '',
  ...more,
})

/** A customer as the session of a login keeps it. */
export const customerInfo = (customer: Customer, { Account }: AccountInfo): CustomerInfo => ({
  Id: customer.Id,
  Account,
  AccountType: customer.isGuest ? 4 : 2,
  CustomerName: customer.CustomerName,
  LinkmanPhone: customer.LinkmanPhone,
  IsMember: customer.IsMember,
  IsOpenSearch: true,
  isImageSearch: true,
  DicCustomerUser: customer.DicCustomerUser,
  DisUserType: customer.DisUserType,
  DisUseState: 1,
  CompanyId: customer.CompanyId,
  CompanyLogoImgWebUrl: `/web/Upload/logo/${customer.CompanyId}.svg`,
})

const held = (id: string, offer: string, usedBy = ''): HeldCoupon => ({ id, offer, usedBy })

export function sampleCustomers(): Map<string, Customer> {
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
  const customers = [
    // The ordering side's tests count this customer's orders, money and coupons: what is new goes to the others.
    newCustomer('C2001', '晓芸家居生活馆', '陈晓芸', '13800000001', {
      salesman: '3003',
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
    newCustomer('C2002', '启明软装批发部', '周启明', '13800000002', {
      salesman: '3003',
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
    newCustomer('C2003', '若溪布艺工作室', '林若溪', '13800000009', {
      IsMember: true,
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
      hasDepositCategories: true,
      points: 50,
      coupons: [held('4321', '7501')],
    }),
    newCustomer('C2004', '晓芸家居生活馆', '陈晓芸', '13800000008', {
      CompanyId: '1002',
      addresses: xiaoyun.map((address, index) => ({ ...address, id: String(4131 + index) })),
      deposits: deposits(18_000, 0),
      coupons: [held('4331', '7551')],
    }),
    newCustomer('C5001', '敏敏窗帘店', '吴敏', '13800000007'),
    newCustomer('C5003', '敏敏窗帘店', '吴敏', '13800000007', {
      CompanyId: '1002',
      DicCustomerUser: 2,
      DisUserType: 2,
    }),

    // Dealers and suppliers order from the manufacturer as well.
    newCustomer('C3002', '南城经销中心', '罗伟', '13800000004'),
    newCustomer('C4001', '立新包装材料厂', '韩立新', '13800000006'),

    // Without a login: staff and dealers order for them.
    newCustomer('C2101', '清河窗帘店', '孙桂芳', '13900000041', { salesman: '3003' }),
    newCustomer('C2102', '南城裕华布行', '马国强', '13900000042', { dealer: 'C3002' }),

    newCustomer('C9001', '访客', '访客', '0', { isGuest: true }),
    newCustomer('C9002', '访客', '访客', '0', { isGuest: true, CompanyId: '1002' }),
  ]
  return new Map(customers.map((one) => [one.Id, one]))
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
