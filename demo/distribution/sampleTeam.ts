import type { DistriApplication } from '../../src/platform/Distribution.ts'

/** Somebody in a team of distributors, or who has asked to join it. */
export interface TeamMember {
  id: string
  /** The account that has recruited them, or is asked to. */
  inviter: string
  nick: string
  name: string
  phone: string
  head: string
  /** When they joined, or asked to. */
  days: number
  remark: string
  /** 0 awaits an answer, 1 a member, 2 refused. */
  state: 0 | 1 | 2
  /** What they have sold, in yuan. */
  sold: number
  isTaken: boolean
  isBan?: boolean
  /** What came with an application from the open mall. */
  applied?: DistriApplication
}

type Written = [nick: string, name: string, days: number, state: 0 | 1, sold: number, remark: string]

/** The team of the login "fenxiao". */
const written: Written[] = [
  ['阿布的窗边', '林布', 1, 0, 0, '做了六年软装设计，手上有三个楼盘的业主群。'],
  ['小陈装窗帘', '陈立', 2, 0, 0, '上门安装师傅，每天都进业主家。'],
  ['风铃', '许铃', 6, 0, 0, ''],
  ['一米阳光', '杨敏', 22, 1, 18600, ''],
  ['老周家装', '周国平', 41, 1, 42350.5, '自己有门店'],
  ['柚子妈妈', '何柚', 58, 1, 9280, ''],
  ['蓝调空间', '蓝珊', 76, 1, 27800, ''],
  ['城西刘姐', '刘桂兰', 90, 1, 5460, ''],
  ['木木', '林木', 118, 1, 3320, ''],
  ['设计师阿凯', '凌凯', 140, 1, 61200, '工作室在滨江'],
  ['花布控', '花晓', 155, 1, 880, ''],
  ['团团', '袁园', 171, 1, 12480, ''],
  ['大鱼软装', '于洋', 190, 1, 7650, ''],
  ['阿珍', '梁珍', 204, 1, 0, ''],
  ['北北', '邓北', 230, 1, 2140, ''],
]

/** The team of the login "yuangong". */
const ofStaff: Written[] = [
  ['小满', '田满', 0, 0, 0, '在小区门口开了家窗帘店，想多个货源。'],
  ['阿川装修', '谢川', 1, 0, 0, ''],
  ['落日飞车', '罗飞', 2, 0, 0, '朋友圈两千多人，都是装修群里加的。'],
  ['家有小橘', '鞠晓', 3, 0, 0, '之前卖过三年床品'],
  ['软装阿May', '梅琳', 5, 0, 0, '可以带客户到店里看样'],
  ['老郑五金', '郑国强', 7, 0, 0, ''],
  ['夏木', '夏沐', 8, 0, 0, '设计院上班，周末有空'],
  ['麦子', '麦穗', 9, 0, 0, ''],
  ['大壮', '庄大伟', 11, 0, 0, '做家政的，常进业主家里。'],
  ['Cici的家', '席晨', 12, 0, 0, ''],
  ['南门布艺', '南洁', 15, 0, 0, '门店就在建材城二楼'],
  ['晓风', '肖峰', 19, 0, 0, ''],
  ['满屋花开', '花蓉', 33, 1, 31200, ''],
  ['楼上的陈姐', '陈巧', 52, 1, 18460, '团长，手上有六个小区群'],
  ['一居一物', '伊菊', 88, 1, 54300.5, ''],
  ['杭州小许', '许杭', 120, 1, 6120, ''],
]

const members = (first: number, inviter: string, list: Written[]): TeamMember[] =>
  list.map(([nick, name, days, state, sold, remark], index) => ({
    id: String(first + index),
    inviter,
    nick,
    name,
    phone: `138001${String(20117 + (first - 9501) * 7 + index * 53)}`,
    head: index % 5 === 2 ? '' : `/web/Upload/head/${index + 11}.svg`,
    days,
    remark,
    state,
    sold,
    isTaken: index === 2,
  }))

export const sampleTeam = (): TeamMember[] => [
  ...members(9501, '2005', written),
  ...members(9551, '3003', ofStaff),
]
