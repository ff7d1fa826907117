import { orderNo } from '../reading.ts'
import { atWork } from '../workingHours.ts'

/** Shops that were brought in by other customers: name, contact, and what they have ordered since, in yuan. */
const written = `
南山软装 许建国 28640
木言家居 沈一诺 19380
栖息地布艺 高雨桐 12650.5
暖屋窗帘工坊 罗大海 9860
安吉尔家纺 唐思琪 8420
宋记布行 宋春生 7980
半亩软装设计 郑可欣 6540
小满生活馆 谢小满 5880
丽人窗饰 韩丽 5260
北岸家居 邓北辰 4980
匠心窗帘 冯志强 4320.8
云上布艺 曹云 3960
好邻居窗帘店 彭秀英 3580
悦家软装 曾悦 3240
一帘幽梦 萧雨晴 2860
金色年华家纺 田金花 2540
舒适到家 董浩 2180
绿野家居 袁野 1860
城南布艺 潘城 1480
欣欣窗帘 于欣 1260
 蒋先生 980
江南里 杜若 760
阳光房窗饰 叶阳 420
新桥家纺 程新桥 0
晨光布行 魏晨 0
`

export interface BroughtCustomer {
  id: string
  name: string
  linkman: string
  phone: string
  head: string
  ordered: number
}

export const broughtCustomers: BroughtCustomer[] = written
  .trim()
  .split('\n')
  .map((line, index) => {
    const [name = '', linkman = '', ordered] = line.split(' ')
    return {
      id: String(2601 + index),
      name,
      linkman,
      phone: `139000${String(10201 + index * 37).slice(-5)}`,
      // Not everybody has a picture.
      head: index % 4 === 3 ? '' : `/web/Upload/head/${index + 5}.svg`,
      ordered: Number(ordered),
    }
  })

/** Who has given no shop's name goes by their own. */
export const nameOf = ({ name, linkman }: BroughtCustomer): string => name || linkman

const day = 24 * 60 * 60 * 1000

export const joinedAt = ({ id }: BroughtCustomer): number =>
  atWork(Date.now() - (Number(id) - 2590) * 6.3 * day)

/** Three orders, the latest first; the first was the smallest. One point for each hundred yuan. */
export function ordersOf(one: BroughtCustomer) {
  if (!one.ordered) return []
  const amounts = [0.5, 0.3].map((part) => Math.round(one.ordered * part))
  const last = Math.round((one.ordered - amounts[0]! - amounts[1]!) * 100) / 100
  return [...amounts, last].map((amount, index) => {
    const at = joinedAt(one) + (3 - index) * 2 * day
    return {
      no: orderNo(at, `${one.id}${3 - index}`),
      at,
      doneAt: at + 1.4 * day,
      amount,
      points: Math.floor(amount / 100),
    }
  })
}

export const broughtPoints = (one: BroughtCustomer): number =>
  ordersOf(one).reduce((sum, { points }) => sum + points, 0)
