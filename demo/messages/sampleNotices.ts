/*
 * Defines what a notice holds, the types it can have and a set of ready-made notices. Ages are
 * given in hours and not as dates, so the samples are equally fresh whenever the platform starts.
 * The ids of the types count up from 5951 in the order of their names, so a new name belongs at
 * the end, or the ids behind it shift.
 */
import type { NoticeKind } from '../../src/platform/messages.ts'

export interface SampleNotice {
  id: string
  /**
   * Messages of the kind 'bill' have no notice behind them; messages() makes them from the order
   * logs.
   */
  kind: Exclude<NoticeKind, 'bill'>
  /**
   * Decides who can see it: customers and staff of this manufacturer.
   */
  manufacturer: string
  title: string
  /** The type's name. */
  about: string
  /**
   * Counted back from state.startedAt; negative for a notice written after the start.
   */
  hoursAgo: number
  /**
   * HTML. Message lists show it without its tags, the notice's own page gets it whole.
   */
  text: string
  /**
   * The drawing is a file name without folder and ending: 'measure' is served as
   * /web/Upload/file/measure.svg.
   */
  files?: { name: string; size: number; drawing: string }[]
  /** Whom it is for; without it, all. */
  readers?: ('customers' | 'staff')[]
  /** It was taken back. */
  isOff?: boolean
}

/** What notices can be about. */
export const noticeTypes = ['发货通知', '产品资料', '新品通知', '对账通知', '其他通知'].map(
  (Name, index) => ({
    IdStr: String(5951 + index),
    Name,
  }),
)

/** Newest first. */
export const sampleNotices: SampleNotice[] = [
  {
    id: '5901',
    kind: 'notice',
    manufacturer: '1001',
    title: '元旦期间发货安排',
    about: '发货通知',
    hoursAgo: 5,
    text: `<p>各位客户：</p><p>元旦放假期间仓库照常收单，发货安排如下：</p>
<table><tr><th>日期</th><th>发货</th></tr><tr><td>12月31日</td><td>16:00 前付款的订单当天发出</td></tr><tr><td>1月1日至2日</td><td>暂停发货</td></tr><tr><td>1月3日起</td><td>恢复正常，按付款顺序发出</td></tr></table>
<p>急单请提前一天联系您的业务员。祝生意兴隆！</p>`,
  },
  {
    id: '5902',
    kind: 'notice',
    manufacturer: '1001',
    title: '窗帘量尺和安装指引更新',
    about: '产品资料',
    hoursAgo: 76,
    text: `<p>量尺图补充了飘窗和转角窗的量法，安装步骤增加了石膏板墙面的固定方式。请转给门店的安装师傅。</p><p><img src="/web/Upload/banner/curtains_690x300.svg" alt=""></p>`,
    files: [
      { name: '量窗尺寸图.svg', size: 1_572_864, drawing: 'measure' },
      { name: '安装步骤.svg', size: 820_000, drawing: 'mount' },
    ],
  },
  {
    id: '5903',
    kind: 'notice',
    manufacturer: '1001',
    title: '冬季新品画册已上架',
    about: '新品通知',
    hoursAgo: 290,
    text: '<p>绒感窗帘、四件套和落地灯共 36 款，首页“冬日新品”可直接下单。</p>',
  },
  {
    id: '5904',
    kind: 'notice',
    manufacturer: '1001',
    title: '双十一返利规则',
    about: '其他通知',
    hoursAgo: 1000,
    isOff: true,
    text: '<p>活动已结束，返利已计入各位客户的预存款。</p>',
  },
  {
    id: '5911',
    kind: 'sys',
    manufacturer: '1001',
    title: '订货商城将于周日凌晨维护',
    about: '系统公告',
    hoursAgo: 20,
    text: '<p>维护时间为周日 1:00 至 3:00。期间无法提交订单和付款，购物车中的商品会保留。</p>',
  },
  {
    id: '5912',
    kind: 'sys',
    manufacturer: '1001',
    title: '新增按颜色和尺码快速下单',
    about: '系统公告',
    hoursAgo: 700,
    text: '<p>在商品列表点购物车图标，即可一次选好规格和数量。</p>',
  },
  {
    id: '5921',
    kind: 'notice',
    manufacturer: '1002',
    title: '入驻商家年末对账',
    about: '对账通知',
    hoursAgo: 30,
    text: '<p>12月28日前请核对本月订单与付款记录，有出入请联系联采优选客服。</p>',
  },
]
