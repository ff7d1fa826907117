import type { Promotion } from '../goods/model.ts'
import { byQuantity, fullCut, hooksForCurtains, seatsTogether } from '../goods/samples/promotions.ts'
import { moment } from '../reading.ts'
import type { State } from '../state.ts'

/** A promotion as customers read about it. */
export interface Activity {
  id: string
  name: string
  banner: string
  /** Rich text. */
  introduction: string
  /** Days from the platform's start. */
  from: number
  to: number
  /** What it does for its goods; none for a frame around other activities. */
  promotion?: Promotion
  parts: string[]
}

/** Whole days. */
export function timesOf({ startedAt }: State, { from, to }: Pick<Activity, 'from' | 'to'>) {
  const day = (days: number) => moment(startedAt + days * 24 * 3_600_000).slice(0, 10)
  return { begin: `${day(from)} 00:00:00`, end: `${day(to)} 23:59:59` }
}

const activity = (
  id: string,
  name: string,
  banner: string,
  introduction: string,
  more: Partial<Activity>,
): Activity => ({ id, name, banner, introduction, from: -6, to: 24, parts: [], ...more })

const table = (rows: [string, string][]) =>
  `<table><tr><th>订购金额</th><th>立减</th></tr>${rows.map(([from, off]) => `<tr><td>${from}</td><td>${off}</td></tr>`).join('')}</table>`

export const activities: Activity[] = [
  activity(
    '7000',
    '年终备货节',
    'stock-up',
    '<p>年底门店集中补货，窗帘、床品、灯具和五金都在里面。</p><p><b>三场优惠可以分开参加</b>，同一件商品只享受其中一场。</p>',
    { parts: ['7001', '7002', '7003'] },
  ),
  activity(
    fullCut.id,
    '满额立减',
    'full-cut',
    `<p>活动商品合计金额达到门槛，下单时自动立减，不用领券。</p>${table([
      ['满500元', '30元'],
      ['满1000元', '80元'],
      ['满3000元', '300元'],
    ])}<p>退货后不足门槛的，按退货后的金额重新计算。</p><p>整箱商品当天发出，零散商品隔天发出。</p>`,
    { promotion: fullCut },
  ),
  activity(byQuantity.id, '满件打折', 'by-quantity', '<p>同款可以混搭颜色和尺寸，件数合并计算。</p>', {
    promotion: byQuantity,
  }),
  activity(
    hooksForCurtains.id,
    '买窗帘送好礼',
    'with-gifts',
    '<p>赠品随货发出；可以选择的赠品，在确认订单时选。</p>',
    { promotion: hooksForCurtains },
  ),
  activity(
    seatsTogether.id,
    '坐垫成套买',
    'seats',
    '<p>活动商品先加入购物清单，再一起结算。购物清单和购物车分开计算。</p>',
    { promotion: seatsTogether },
  ),
]
