/** Somebody in a team of distributors, or who has asked to join it. */
export interface TeamMember {
  id: string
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
}

const written: [nick: string, name: string, days: number, state: 0 | 1, sold: number, remark: string][] = [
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

export const sampleTeam = (): TeamMember[] =>
  written.map(([nick, name, days, state, sold, remark], index) => ({
    id: String(9501 + index),
    nick,
    name,
    phone: `138001${String(20117 + index * 53)}`,
    head: index % 5 === 2 ? '' : `/web/Upload/head/${index + 11}.svg`,
    days,
    remark,
    state,
    sold,
    isTaken: index === 2,
  }))
