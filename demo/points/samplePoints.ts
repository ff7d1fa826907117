/*
 * Builds the goods that points can buy, the sample exchange orders, and a points log that explains
 * the balance of each sample customer. The log is gathered from orders, received top-ups,
 * exchanges, registration gifts and brought-in customers, so these must be in the state before
 * keepSamplePoints runs. What they can't explain becomes an entry left over from the year before.
 * endingPoints later reads the same log to tell how much of that remainder is unspent.
 */
import type { PointOrderState } from '../../src/platform/MemberPoint.ts'
import type { Customer } from '../customers/customer.ts'
import { ReceiptState } from '../../src/platform/payment.ts'
import { colours } from '../drawing/colours.ts'
import { earnedPoints, forPaying, paymentsOf } from '../orders/books.ts'
import { topUpPoints } from '../pay/topUps.ts'
import type { State } from '../state.ts'
import { atWork } from '../workingHours.ts'
import { broughtCustomers, broughtPoints, nameOf, ordersOf } from './broughtCustomers.ts'
import type { PointChange } from './ledger.ts'

export interface PointGoods {
  id: string
  name: string
  points: number
  /**
   * Holds IdStr values of pointLabels, not their names.
   */
  labels: string[]
  pictures: string[]
  text: string
}

export const pointLabels = ['餐厨', '床品', '灯具', '收纳', '门店物料', '小件'].map((Name, index) => ({
  IdStr: String(8701 + index),
  Name,
}))

/** Name, points, labels, drawing and colour. */
const written: [string, number, string, string, string, string][] = [
  ['粗陶餐盘六件套', 1280, '餐厨', 'plates', '陶土', '六只装，四人用两只备着。可进微波炉和洗碗机。'],
  ['釉下彩面碗（2只）', 360, '餐厨 小件', 'bowl', '鼠尾草', '8英寸大口面碗，端着不烫手。'],
  ['手捏马克杯', 180, '餐厨 小件', 'mug', '米白', '380毫升，杯壁有手捏的痕迹，每只都不一样。'],
  ['双层隔热玻璃杯', 220, '餐厨 小件', 'glass', '透明', '装热茶不烫手，装冰水不挂水珠。'],
  ['麦饭石不粘炒锅', 2180, '餐厨', 'pan', '曜石黑', '30厘米，电磁炉、燃气灶都能用。'],
  ['珐琅铸铁炖锅', 4680, '餐厨', 'pot', '酒红', '24厘米，从灶台直接端上桌。'],
  ['桑蚕丝被 冬被', 6800, '床品', 'duvet', '珍珠白', '100%桑蚕长丝，200×230厘米，四斤。'],
  ['天然乳胶枕', 1680, '床品', 'pillow', '珍珠白', '高低两面，配可拆洗枕套。'],
  ['针织盖毯', 980, '床品', 'blanket', '燕麦', '130×170厘米，沙发和办公室都用得上。'],
  ['60支长绒棉四件套', 3980, '床品', 'bed', '雾霾蓝', '1.8米床用，被套200×230厘米。'],
  ['绒面抱枕', 280, '床品 小件', 'cushion', '焦糖', '45×45厘米，含枕芯。'],
  ['蘑菇床头灯', 880, '灯具', 'mushroom', '陶土', '三档调光，触摸开关。'],
  ['护眼学习台灯', 1580, '灯具', 'desk', '珍珠白', '国AA级照度，带定时。'],
  ['钓鱼落地灯', 5280, '灯具', 'arc', '黄铜', '灯臂可转，照得到沙发正中。'],
  ['棉麻收纳箱（3只）', 420, '收纳', 'fabricbox', '燕麦', '折叠后只有两指厚。'],
  ['藤编收纳篮', 560, '收纳', 'basket', '藤编', '手编藤条，放毯子、玩具都好看。'],
  ['透明抽屉收纳盒', 260, '收纳 小件', 'clearbox', '透明', '可叠放，不用翻找。'],
  ['全系列面料样册', 120, '门店物料', 'swatches', '陶土', '2026年全部在售面料，共148块小样。'],
  ['门店展示挂架', 3200, '门店物料', 'shelf', '原木', '四层实木架，摆样布和小件。'],
  ['窗帘挂钩样品盒', 100, '门店物料 小件', 'hooks', '拉丝镍', '十二种挂钩各两只，给客人看着选。'],
  ['长绒棉毛巾三条', 160, '小件', 'towels', '浅蓝', '吸水快，越洗越软。'],
  ['手工玻璃花瓶', 460, '小件', 'vase', '鼠尾草', '高26厘米，放三五枝就好看。'],
  ['圆形挂镜', 1180, '小件', 'mirror', '黄铜', '直径50厘米，配安装件。'],
  ['会客单人沙发', 12800, '门店物料', 'armchair', '墨绿', '给门店的会客区添一把舒服的椅子。'],
]

/**
 * Ids follow the position in the table, from 88001 on, and samplePointOrders names goods by them:
 * a row put in the middle would shift what those orders point at. A label text is split at spaces,
 * so '餐厨 小件' becomes 8701 and 8706; a word that is no label is dropped silently. A colour missing
 * from colours would put -1 into the picture path.
 */
export const pointGoods: PointGoods[] = written.map(
  ([name, points, labels, drawing, colour, text], index) => ({
    id: String(88001 + index),
    name,
    points,
    labels: pointLabels.filter(({ Name }) => labels.split(' ').includes(Name)).map(({ IdStr }) => IdStr),
    pictures: [1, 2, 3].map(
      (shot) => `/web/Upload/product/${drawing}/${Object.keys(colours).indexOf(colour)}-${shot}.svg`,
    ),
    text,
  }),
)

const day = 24 * 60 * 60 * 1000
/**
 * Takes fractions too: 0.2 days are 4.8 hours before now, which then goes through atWork.
 */
const daysAgo = (days: number) => atWork(Date.now() - days * day)

/** Where the points of the sample customers come from, and where they went. */
function sampleChanges(state: State): PointChange[] {
  // Gains are positive and spending is negative, so the points of a customer's entries add up to
  // the net change. The filter at the end drops entries of 0 points, such as an order that has
  // earned nothing.
  return [
    ...state.orders.flatMap((order) => {
      // Dated by the last payment in the list; an order without payments gets 0.
      const at = paymentsOf(state, order.id).at(-1)?.at ?? 0
      const { customer, no: remark } = order
      return { customer, at, kind: forPaying, points: earnedPoints(state, order), remark }
    }),
    ...state.payments
      .filter(({ kind, state }) => kind === 1 && state === ReceiptState.received)
      .map(({ customer, at, money, no: remark }) => ({
        customer,
        at,
        kind: '预存款充值',
        points: topUpPoints(money),
        remark,
      })),
    ...state.pointOrders.flatMap(({ customer, at, goods, points, count, state }) => {
      const remark = pointGoods.find(({ id }) => id === goods)?.name ?? ''
      const spent = { customer, at, kind: '积分兑换', points: -points * count, remark }
      // A voided exchange keeps its spending entry and gets a second one a day later that returns
      // the same amount. The lamp 88012 gives -880 and then +880, together 0.
      const isVoid = state === 4
      return isVoid
        ? [spent, { ...spent, at: at + day, kind: '兑换作废退回', points: points * count }]
        : spent
    }),
    ...[...state.registerGifts].map((customer) => ({
      customer,
      at: state.startedAt - day,
      kind: '注册有礼',
      points: registerPoints,
      remark: '欢迎加入',
    })),
    ...broughtCustomers.map((one) => ({
      customer: 'C2001',
      at: ordersOf(one)[0]?.doneAt ?? 0,
      kind: '拓客奖励',
      points: broughtPoints(one),
      remark: `客户“${nameOf(one)}”的订单`,
    })),
  ].filter(({ points }) => points)
}

/**
 * Writes the log and settles the balances. It appends without looking at what is there, so a
 * second run would enter everything twice.
 */
export function keepSamplePoints(state: State): void {
  const changes = sampleChanges(state)
  const newYear = new Date(new Date(state.startedAt).getFullYear(), 0).getTime()
  // The remainder has to stand before everything else in time: at New Year of the starting year,
  // or a day before the earliest change if that is sooner. Without changes it is New Year.
  const before = Math.min(newYear, ...changes.map(({ at }) => at - day))
  for (const customer of state.customers.values()) {
    const own = changes.filter((one) => one.customer === customer.Id)
    const sum = own.reduce((total, { points }) => total + points, 0)
    // With a balance of 5000 and changes of 3200, an entry of 1800 fills the gap.
    const rest = customer.points - sum
    if (rest > 0)
      own.push({ customer: customer.Id, at: before, kind: leftOver, points: rest, remark: '年底前有效' })
    // If the changes come to more than the balance, say 5600 against 5000, there is no remainder
    // and the balance is raised to 5600. Either way the entries written here add up to the
    // balance.
    customer.points = Math.max(customer.points, sum)
    state.pointLog.push(...own)
  }
}
export const registerPoints = 50
/**
 * Marks the remainder in the log; endingPoints recognises it by this very text.
 */
const leftOver = '上年剩余'

/** What is still there of the points of the year before: they are spent first, and end with this year. */
export function endingPoints(state: State, { Id, points }: Customer): number {
  // Returned points are left out because they only undo spending. With 1000 left over, 300 gained,
  // and 880 spent and returned, the balance is 1300 and the remainder 1000; counting the return as
  // a gain would make it 120.
  const gained = state.pointLog
    .filter((one) => one.customer === Id && one.points > 0 && one.kind !== leftOver)
    .reduce((sum, one) => sum + (one.kind.endsWith('退回') ? 0 : one.points), 0)
  // Whatever the balance holds beyond this year's gains is old. Once spending has eaten into the
  // gains, the difference is negative and the answer is 0.
  return Math.max(0, points - gained)
}

/** Goods that somebody has exchanged for points. */
export interface ExchangeOrder {
  id: string
  no: string
  customer: string
  state: PointOrderState
  at: number
  goods: string
  /** What one cost then. */
  points: number
  count: number
  consignee: string
  phone: string
  address: string
  remark: string
}

export function samplePointOrders(): ExchangeOrder[] {
  // Runs from newest to oldest, and the order numbers fall with it by 7: 120045, 120038 and so on.
  // State 4 is the one that sampleChanges treats as voided.
  const placed: [days: number, state: PointOrderState, goods: string, remark: string][] = [
    [0.2, 1, '88003', ''],
    [2, 2, '88018', '随下一批窗帘一起发'],
    [15, 3, '88002', ''],
    [34, 3, '88021', ''],
    [60, 4, '88012', '暂时缺货，积分已退回'],
  ]
  return placed.map(([days, state, id, remark], index) => ({
    id: `89${String(100 - index)}`,
    no: `JF2026${String(120045 - index * 7)}`,
    customer: 'C2001',
    state,
    at: daysAgo(days),
    goods: id,
    points: pointGoods.find((one) => one.id === id)?.points ?? 0,
    count: 1,
    consignee: '陈晓芸',
    phone: '13800000001',
    address: '浙江省杭州市上城区富春路298号晓芸家居生活馆',
    remark,
  }))
}
