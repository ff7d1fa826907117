/*
 * Builds the customers the demo starts with, as a map by id. They are chosen to cover different
 * situations: rich and nearly empty records, the same person buying from two companies, customers
 * of dealers, dealers who order themselves, and guests. The two customers of dealer C3002 are made
 * from short rows, with the address id derived from the customer id, so 'C2104' gets '42104'; a
 * name ending in 窗饰 limits what is offered, and the other stays unlimited. Whatever an entry
 * leaves out is up to newCustomer.
 */
import { sampleBuyers } from '../suppliers/sampleBuyers.ts'
import type { HeldCoupon } from '../coupons/coupon.ts'
import type { Address } from './address.ts'
import { deposits, newCustomer, type Customer } from './customer.ts'
import { dealerGuests } from '../login/sampleAccounts.ts'

/**
 * Ties a coupon's own id to the offer it comes from. The calls below leave usedBy out, so these
 * coupons start with it empty.
 */
const held = (id: string, offer: string, usedBy = ''): HeldCoupon => ({ id, offer, usedBy })

/** Who has ordered from "jingxiao". */
const dealersCustomers = () =>
  [
    ['C2104', '南城好家窗饰', '唐小燕', '13900000044', '望江路206号'],
    ['C2105', '锦园软装设计', '郑文博', '13900000045', '建国中路9号锦园大厦3楼'],
  ].map(([id = '', name = '', person = '', phone = '', street = '']) =>
    newCustomer(id, name, person, phone, {
      dealer: 'C3002',
      // A shop for curtains is offered nothing else.
      offered: name.endsWith('窗饰') ? ['窗饰', '布艺面料', '床品'] : undefined,
      addresses: [
        {
          id: `4${id.slice(1)}`,
          name,
          consignee: person,
          phone,
          regionNames: '浙江省 杭州市 上城区',
          regionIds: '330000 330100 330102',
          street,
          isDefault: true,
        },
      ],
    }),
  )

/**
 * The literals sit inside the functions, so a second call builds separate addresses, invoices and
 * coupons for the customers written here. That matters because handlers change customers in place,
 * as keepCustomer does; shared objects would carry such changes from one state into another.
 */
export function sampleCustomers(): Map<string, Customer> {
  // These addresses serve two customers: C2001 takes the list as it is, while C2004 gets copies
  // numbered 4131 to 4134, so the two don't share address objects. In each, regionNames and
  // regionIds must have three parts in matching order, separated by single spaces, because placeOf
  // splits them by position. A municipality therefore repeats its name as province and city, as
  // the Beijing entry does. Exactly one address is the default, the one placeOf picks.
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
  // Ids start with one letter, which customerDetail cuts off to form the customer code. C2001 and
  // C2004 are the same person at different companies, and so are C5001 and C5003; the phone number
  // alone therefore doesn't identify a customer. The second invoice of C2001 has no bank details,
  // which the invoice form allows too. C2003 adds two deposits to the usual ones: a closed one
  // that still holds 386 and an open one with nothing in it. Each pair in dealerGuests becomes a
  // guest of that dealer, with 'C' put before both numbers.
  const customers = [
    // The ordering side's tests count this customer's orders, money and coupons: what is new goes to the others.
    newCustomer('C2001', '晓芸家居生活馆', '陈晓芸', '13800000001', {
      qq: 'xiaoyun_2001',
      avatar: '10.svg',
      salesman: '3003',
      addresses: xiaoyun,
      invoices: [
        {
          id: '4201',
          company: '杭州晓芸家居有限公司',
          taxCode: '91330102MA27HVT4K1',
          bank: '杭州银行富春支行',
          account: '3301040160000000001',
          isDefault: true,
        },
        {
          id: '4202',
          company: '杭州滨江晓芸软装设计工作室',
          taxCode: '92330108MA28KVR5N2',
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
      avatar: '9.svg',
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
    }),
    newCustomer('C2003', '若溪布艺工作室', '林若溪', '13800000009', {
      IsMember: true,
      avatar: '6.svg',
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
      deposits: [
        ...deposits(8000, 3000),
        { id: '6103', name: '返点专户', balance: 386, isDefault: false, isClosed: true },
        { id: '6104', name: '展厅装修基金', balance: 0, isDefault: false },
      ],
      hasDepositCategories: true,
      paysAsBusiness: true,
      bankAccount: {
        AccountName: '上海若溪布艺工作室',
        BankName: '上海银行黄浦支行',
        BankAccount: '31001520000000000066',
        InvoiceTitle: '上海若溪布艺工作室',
        TaxpayerCode: '92310101MA14GVH7L6',
      },
      coupons: [held('4321', '7501')],
    }),
    newCustomer('C2004', '晓芸家居生活馆', '陈晓芸', '13800000008', {
      avatar: '10.svg',
      CompanyId: '1002',
      addresses: xiaoyun.map((address, index) => ({ ...address, id: String(4131 + index) })),
      deposits: deposits(18_000, 0),
      coupons: [held('4331', '7551')],
    }),
    // Sells by sharing, with a team of its own.
    newCustomer('C2005', '拾光软装工作室', '苏禾', '13800000010', {
      avatar: '8.svg',
      DicCustomerUser: 2,
      DisUserType: 2,
      addresses: [
        {
          id: '4151',
          name: '拾光软装工作室',
          consignee: '苏禾',
          phone: '13800000010',
          regionNames: '浙江省 杭州市 上城区',
          regionIds: '330000 330100 330102',
          street: '中山中路77号2楼',
          isDefault: true,
        },
      ],
      points: 260,
    }),
    newCustomer('C5001', '敏敏窗帘店', '吴敏', '13800000007'),
    newCustomer('C5003', '敏敏窗帘店', '吴敏', '13800000007', {
      CompanyId: '1002',
      DicCustomerUser: 2,
      DisUserType: 2,
    }),

    // Dealers and suppliers order from the manufacturer as well.
    newCustomer('C3002', '南城经销中心', '罗伟', '13800000004', {
      qq: '55501004',
      addresses: [
        {
          id: '4302',
          name: '南城经销中心',
          consignee: '罗伟',
          phone: '13800000004',
          regionNames: '浙江省 杭州市 上城区',
          regionIds: '330000 330100 330102',
          street: '南复路68号2层',
          isDefault: true,
        },
      ],
    }),
    newCustomer('C3004', '东城软装旗舰店', '沈佳怡', '13800000012'),
    newCustomer('C3005', '临港家纺批发行', '顾海波', '13800000013'),
    newCustomer('C3101', '绒栖布艺馆', '沈绒', '13800000006', { CompanyId: '1002' }),

    ...sampleBuyers(),

    // Without a login: staff and dealers order for them.
    newCustomer('C2101', '清河窗帘店', '孙桂芳', '13900000041', {
      salesman: '3003',
      addresses: [
        {
          id: '4141',
          name: '清河窗帘店',
          consignee: '孙桂芳',
          phone: '13900000041',
          regionNames: '浙江省 杭州市 萧山区',
          regionIds: '330000 330100 330109',
          street: '市心中路120号',
          isDefault: true,
        },
      ],
    }),
    newCustomer('C2102', '南城裕华布行', '马国强', '13900000042', { dealer: 'C3002' }),
    ...dealersCustomers(),
    // Buys from "duoji", who passes the orders on.
    newCustomer('C2103', '江宁木棉软装', '叶知秋', '13900000043', {
      dealer: 'C2002',
      addresses: [
        {
          id: '4151',
          name: '江宁木棉软装',
          consignee: '叶知秋',
          phone: '13900000043',
          regionNames: '江苏省 南京市 江宁区',
          regionIds: '320000 320100 320115',
          street: '双龙大道1700号',
          isDefault: true,
        },
      ],
    }),

    newCustomer('C9001', '访客', '访客', '0', { isGuest: true }),
    newCustomer('C9002', '访客', '访客', '0', { isGuest: true, CompanyId: '1002' }),
    ...dealerGuests.map(([id, dealer]) =>
      newCustomer(`C${id}`, '访客', '访客', '0', { isGuest: true, dealer: `C${dealer}` }),
    ),
  ]
  // Keyed by the customer's own Id, so ids must be unique across the whole list, including those
  // from sampleBuyers and dealerGuests: a later duplicate would silently replace the earlier
  // customer. Iterating the map follows the order of the list above.
  return new Map(customers.map((one) => [one.Id, one]))
}
