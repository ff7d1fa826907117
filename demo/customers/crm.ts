import type { State } from '../state.ts'
import { newCustomer, type Customer } from './customer.ts'

/** What the supply side keeps of a customer beside what they see themselves. */
export interface CustomerCard {
  level: string
  area: string
  city: string
  street: string
  latitude?: number
  longitude?: number
  created: number
  /** 1 made by staff, 3 signed up by phone, 4 a visitor. */
  accountType: number
  isBanned: boolean
  isCooperating: boolean
  /** Assigned by a superior, and not looked at yet. */
  isUnread: boolean
  labels: string[]
}

/** What staff mark customers with. */
export const customerLabels = [
  { IdStr: '7401', Lable: '重点客户' },
  { IdStr: '7402', Lable: '新店开业' },
  { IdStr: '7403', Lable: '价格敏感' },
  { IdStr: '7404', Lable: '常做工程单' },
  { IdStr: '7405', Lable: '月结' },
]

const day = 24 * 3_600_000

export const newCard = (more: Partial<CustomerCard> = {}): CustomerCard => ({
  level: '7304',
  area: '',
  city: '',
  street: '',
  created: Date.now(),
  accountType: 1,
  isBanned: false,
  isCooperating: false,
  isUnread: false,
  labels: [],
  ...more,
})

/** What its seller keeps of a customer, which for many is nothing yet. */
export function cardOf({ cards }: State, id: string): CustomerCard {
  const card = cards.get(id) ?? newCard()
  cards.set(id, card)
  return card
}

export const levelName = (
  { levels }: Pick<State, 'levels'>,
  { level }: Pick<CustomerCard, 'level'>,
): string => levels.find(({ IdStr }) => IdStr === level)?.Name ?? ''

/** What differs from the usual card, by customer. */
const written: Record<string, Partial<CustomerCard>> = {
  C2001: {
    area: '7131',
    city: '杭州市',
    street: '富春路298号晓芸家居生活馆',
    latitude: 30.2462,
    longitude: 120.2105,
    isCooperating: true,
    labels: ['7401', '7402'],
  },
}

/** Cards of the sample customers, who have all been there for more than a year. */
export const sampleCards = (customers: Iterable<string>, now: number): [id: string, card: CustomerCard][] =>
  [...customers].map((id, index) => [id, newCard({ created: now - (400 + index * 9) * day, ...written[id] })])

const cities = [
  { city: '杭州市', region: '浙江省 杭州市', area: '7131', latitude: 30.2741, longitude: 120.1551 },
  { city: '宁波市', region: '浙江省 宁波市', area: '7132', latitude: 29.8683, longitude: 121.544 },
  { city: '南京市', region: '江苏省 南京市', area: '7133', latitude: 32.0603, longitude: 118.7969 },
  { city: '上海市', region: '上海市', area: '7113', latitude: 31.2304, longitude: 121.4737 },
  { city: '北京市', region: '北京市', area: '7121', latitude: 39.9042, longitude: 116.4074 },
]
const streets = ['解放路', '人民路', '中山路', '建设大街', '文化路', '新华路', '和平街', '滨江大道']
const shops = ['窗帘城', '布艺坊', '家居馆', '软装工作室', '灯饰店', '床品专卖', '家纺店', '装饰材料行']
const names = ['嘉禾', '雅居', '悦家', '锦绣', '美佳', '恒信', '东方', '瑞祥', '和润', '星海', '华彩', '青禾']
const people = [
  '王建国',
  '李秀兰',
  '张伟',
  '刘洋',
  '陈静',
  '杨帆',
  '赵敏',
  '黄丽',
  '吴刚',
  '徐晨',
  '孙悦',
  '胡军',
]

const pick = <Item>(list: readonly Item[], index: number) => list[index % list.length]!

/** Who looks after a customer: most are those of the login "yuangong". */
const salesmanOf = (index: number) =>
  index < 60 ? '3003' : pick(['5002', '5004', '5005'], Math.floor(index / 3))

/** Customers as salesmen have them by the dozen: every third belongs to nobody yet. */
export function manyCustomers(count: number, now: number): [Customer, CustomerCard][] {
  return Array.from({ length: count }, (_, index) => {
    const { city, area, latitude, longitude } = pick(cities, index * 3)
    const isPublic = index % 3 === 2
    const number = String(200 + index)
    const customer = newCustomer(
      `C2${number}`,
      // After two dozen the names would come again, each with the same shop.
      pick(names, index) + pick(shops, index * 5 + 1 + Math.floor(index / 24)),
      pick(people, index * 7),
      `1390001${number.padStart(4, '0')}`,
      { salesman: isPublic ? '' : salesmanOf(index) },
    )
    const card = newCard({
      level: pick(['7301', '7302', '7303', '7303'], index),
      area,
      city,
      street: `${pick(streets, index * 3)}${10 + index * 7}号`,
      // Every fifth was entered without a position.
      ...(index % 5 !== 4 && {
        latitude: latitude + (index % 9) / 100,
        longitude: longitude + (index % 7) / 100,
      }),
      created: now - (3 + index * 4) * day,
      accountType: index % 11 === 5 ? 3 : 1,
      isBanned: index % 17 === 13,
      isCooperating: index % 4 === 0,
      labels: index % 6 ? [] : [pick(customerLabels, index / 6).IdStr],
      isUnread: !isPublic && index % 13 === 1,
    })
    return [customer, card]
  })
}
