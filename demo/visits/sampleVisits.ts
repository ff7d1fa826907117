/*
 * Builds example visits around the current time, so that there are plans for today and the next
 * days and finished visits behind them. sampleSalesVisits fills in visits through newVisit, with
 * two helpers for what a plan and a made visit have in common. sampleVisitPhotos then takes those
 * visits and gives photos to the ones with a check-in. The first photo of a visit is named after
 * the visit's id, by which the detail view knows it as the picture of the shop.
 */
import type { StoredFile } from '../files/attachments.ts'
import { moment } from '../reading.ts'
import { newVisit, type Visit } from './visit.ts'

const hour = 3_600_000
const day = 24 * hour

const contents = [
  '看了新到的遮光布样册，老板对两款亚麻色感兴趣，约定下周带样布来装一个样窗。',
  '春节前备货量比去年少，担心压库存。已说明可以分两次发货。',
  '店里重新装修，主推区换成了定制帘。补了两本样册和一套色卡。',
  '对账没有问题，尾款月底前付清。',
  '竞品在做买赠活动，老板问我们有没有类似政策，需要回去确认后答复。',
]
const tasks = ['送新品样册，了解春节备货', '核对上月账单', '陪同量窗', '回访样窗效果']
const results = ['7503', '7502', '7505', '7504', '7502']
const places = [
  '浙江省杭州市上城区四季青街道富春路298号',
  '浙江省杭州市拱墅区湖墅南路186号',
  '江苏省南京市玄武区珠江路655号',
]

/**
 * Wraps around, so index 7 in a list of five gives the third item. The list must not be empty.
 */
const pick = <Item>(list: readonly Item[], index: number) => list[index % list.length]!
const minute = (at: number) => moment(at).slice(0, 16)

/** Today's plans in every state, some for the next days, and what was visited in the last weeks. */
export function sampleSalesVisits(now: number): Visit[] {
  // Today at 09:30 local time, as a number, so that days and hours can be added to it.
  const morning = new Date(now).setHours(9, 30, 0, 0)
  /** Nobody has made a visit that is still to come, however early it is. */
  const past = (at: number) => minute(Math.min(at, now - 10 * 60_000))
  // Ids follow from the customer's: C2203 gets visit 762203 and plan 772203. Its last two digits
  // choose the task, here the fourth. What is given in more overrides these values.
  const plan = (customer: string, at: number, more: Partial<Visit> = {}) =>
    newVisit(customer, '3003', {
      id: `76${customer.slice(1)}`,
      plan: `77${customer.slice(1)}`,
      planned: minute(at),
      task: pick(tasks, Number(customer.slice(-2))),
      ...more,
    })
  // Indexes 2, 5, 8 and so on are visits without a check-in and so without an address. The old
  // visits at the end pass index * 3 + 2 and therefore have none at all.
  const made = (at: number, index: number): Partial<Visit> => ({
    made: past(at),
    isClock: index % 3 !== 2,
    address: index % 3 === 2 ? '' : pick(places, index),
    content: pick(contents, index),
    visitState: pick(results, index),
  })
  const ended = Array.from({ length: 34 }, (_, index) => {
    // Every third of these customers is nobody's.
    const customer = `C2${200 + Math.floor(index / 2) * 3 + (index % 2)}`
    // Two visits fall on a day: indexes 0 and 1 are yesterday's, 2 and 3 the day before's. The
    // second term moves them apart by hours, to 09:30 and 10:30, then 11:30 and 12:30.
    const at = morning - Math.ceil((index + 1) / 2) * day + (index % 4) * hour
    // Every fourth visit has a next one two weeks on, with a reminder an hour before it. For the
    // others the condition is false, and spreading false adds nothing.
    return newVisit(customer, index % 7 === 5 ? '5002' : '3003', {
      id: String(7_800_000 + index),
      state: 3,
      ...made(at, index),
      ...(index % 4 === 0 && {
        next: minute(at + 14 * day),
        isRemind: true,
        remindTime: minute(at + 14 * day - hour),
      }),
    })
  })
  // The oldest customers, and some whom nobody looks after any more.
  const before = ['C2001', 'C2002', 'C2101', 'C2202', 'C2205', 'C2208', 'C2211', 'C2214'].map(
    (customer, index) =>
      newVisit(customer, index < 3 ? '3003' : '5002', {
        id: String(7_801_000 + index),
        state: 3,
        ...made(morning - (20 + index * 9) * day, index * 3 + 2),
      }),
  )
  // Today's plans cover the states 0 to 3, one customer for each, and three more plans lie one to
  // three days ahead.
  return [
    plan('C2200', morning),
    plan('C2201', morning + hour, {
      state: 1,
      made: past(morning + hour),
      isClock: true,
      address: places[0],
    }),
    plan('C2203', morning + 2 * hour, {
      state: 2,
      made: past(morning + 2 * hour),
      signedBack: past(morning + 3 * hour),
      isClock: true,
      address: places[1],
    }),
    plan('C2204', morning - hour, { state: 3, ...made(morning - hour, 0) }),
    plan('C2206', morning + day),
    plan('C2207', morning + day + 2 * hour),
    plan('C2209', morning + 3 * day),
    ...ended,
    ...before,
  ]
}

/** The photos of those visits. */
export const sampleVisitPhotos = (visits: readonly Visit[]): StoredFile[] =>
  visits
    .filter(({ isClock }) => isClock)
    .flatMap((visit, index) =>
      [index % 2 ? 'lamps' : 'curtains', ...(index % 3 ? [] : ['shelf'])].map((name, place) => ({
        id: `${visit.id}${place}`,
        category: '84',
        item: visit.id,
        manufacturer: '1001',
        name: place ? 'shelf.jpg' : visit.id,
        size: 286_000,
        address: `/web/Upload/visit/${name}.svg`,
      })),
    )
