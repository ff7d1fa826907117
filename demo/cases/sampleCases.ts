/*
 * Supplies the sample life-hall data: the names for spaces and styles, the cases, and the banners
 * above them. Each case is written by hand with only what sets it apart, and one mapping then adds
 * its id and the shared defaults. A case refers to its rooms by key, and its goods are worked out
 * on demand from those rooms, so nothing here repeats the goods of a room.
 */
import type { CaseOption } from '../../src/platform/LifeDecorate.ts'
import type { LifeHallBanner } from '../../src/platform/lifeHall.ts'
import { goodsIn } from './rooms.ts'

/**
 * The id is the position counted from 1, as a string, so 原木 gets '3' among the styles. Inserting
 * or reordering names shifts the ids after that point.
 */
const named = (names: string[]): CaseOption[] =>
  names.map((Name, index) => ({ IdStr: String(index + 1), Name }))
/**
 * Cases hold the name itself, not its IdStr, so renaming an entry means changing the cases that
 * use it too.
 */
export const spaces = named(['客厅', '卧室', '餐厅', '书房', '儿童房'])
export const styles = named(['北欧', '奶油风', '原木', '现代简约'])

export interface SampleCase {
  id: string
  title: string
  subtitle: string
  space: string
  style: string
  /** The first is the cover. */
  rooms: string[]
  /** Beside those that stand in the rooms. */
  moreGoods: string[]
  /** How often it was looked at, at the start. */
  views: number
  text: string
  /** Goods are named in its pictures. */
  hasLabels: boolean
  vrUrl: string
  /** False: it was withdrawn. */
  isPutaway: boolean
}

/**
 * The six picked fields must be written for each case. The others may be left out, since the
 * mapping into sampleCases has a value for them.
 */
type Written = Pick<SampleCase, 'title' | 'subtitle' | 'space' | 'style' | 'rooms' | 'views'> &
  Partial<SampleCase>

/**
 * Order matters, because ids come from the position. Add new cases at the end to keep the existing
 * ids: the first is 7101 and the withdrawn one, thirteenth in the list, is 7113.
 */
const written: Written[] = [
  {
    title: '89平老房翻新，一面麦浪窗帘定了调',
    subtitle: '鼠尾草绿墙，配一条藏青地毯',
    space: '客厅',
    style: '北欧',
    rooms: ['living-sage', 'bed-leaves', 'dining-green'],
    views: 12840,
    vrUrl: '/web/Upload/vr/rug-diamond.svg',
  },
  {
    title: '雾霾蓝卧室，睡前只留一盏灯',
    subtitle: '全遮光窗帘加长绒棉四件套',
    space: '卧室',
    style: '现代简约',
    rooms: ['bed-mist', 'living-mist'],
    views: 9630,
  },
  {
    title: '六人餐桌上的一盏黑吊灯',
    subtitle: '灯离桌面75厘米，照菜不晃眼',
    space: '餐厅',
    style: '原木',
    rooms: ['dining-warm'],
    views: 7215,
  },
  {
    title: '小熊星球儿童房',
    subtitle: '星星窗帘全遮光，午觉睡得沉',
    space: '儿童房',
    style: '奶油风',
    rooms: ['bed-kids', 'study-soft'],
    views: 5480,
  },
  {
    title: '陶土色客厅，冬天看着就暖',
    subtitle: '雪尼尔拼色帘和黄麻圆毯',
    space: '客厅',
    style: '奶油风',
    rooms: ['living-clay', 'dining-warm'],
    views: 4926,
  },
  {
    title: '十平米书房，两面墙都用上',
    subtitle: '置物架放高，藤篮放低',
    space: '书房',
    style: '原木',
    rooms: ['study-oak', 'study-soft'],
    views: 3874,
  },
  {
    title: '森叶印花与亚麻纱帘',
    subtitle: '朝东的卧室，早上透一点光',
    space: '卧室',
    style: '北欧',
    rooms: ['bed-leaves'],
    views: 3102,
    hasLabels: false,
  },
  {
    title: '开放式厨房旁的小餐厅',
    subtitle: '珐琅锅直接上桌',
    space: '餐厅',
    style: '北欧',
    rooms: ['dining-green', 'living-sage'],
    views: 2750,
  },
  {
    title: '纱帘后的午后客厅',
    subtitle: '浅灰地毯，深色边几',
    space: '客厅',
    style: '现代简约',
    rooms: ['living-mist'],
    views: 2218,
  },
  {
    title: '靠窗的阅读角',
    subtitle: '柔纱帘调光，落地灯补光',
    space: '书房',
    style: '现代简约',
    rooms: ['study-soft'],
    views: 1640,
  },
  {
    title: '民宿三间房，一次配齐',
    subtitle: '耐洗、好换、颜色统一',
    space: '卧室',
    style: '原木',
    rooms: ['bed-kids', 'bed-leaves', 'bed-mist'],
    views: 1286,
  },
  {
    title: '出租屋改造，全程免打孔',
    subtitle: '两千元换一个新客厅',
    space: '客厅',
    style: '原木',
    rooms: ['living-clay', 'study-oak'],
    views: 985,
  },
  {
    title: '去年春天的样板间',
    subtitle: '已撤展',
    space: '客厅',
    style: '北欧',
    rooms: ['living-sage'],
    views: 420,
    isPutaway: false,
  },
]

/**
 * The written case is spread last, so whatever it states wins over the defaults: the seventh case
 * keeps hasLabels false although the default is true. Leave a field out rather than writing
 * undefined, which would overwrite its default. The text is built from the subtitle unless a case
 * brings its own.
 */
export const sampleCases: SampleCase[] = written.map((one, index) => ({
  id: String(7101 + index),
  moreGoods: [],
  text: `<p>${one.subtitle}。下面的尺寸照实际户型量过，可以直接参考。</p><ul><li>窗帘：窗框两边各加15厘米，落地减2厘米</li><li>地毯：沙发前腿压住10厘米，不跑位</li><li>灯光：全屋3000K，三处可以分开关</li></ul>`,
  hasLabels: true,
  vrUrl: '',
  isPutaway: true,
  ...one,
}))

/** Everything that a case shows, each once. */
export const goodsOfCase = ({ rooms, moreGoods }: SampleCase): string[] => [
  ...new Set([...rooms.flatMap(goodsIn), ...moreGoods]),
]

/** Above the life hall. */
export const banners: LifeHallBanner[] = [
  {
    IdStr: '7901',
    Title: '新季窗帘到仓',
    ImgWebUrl: '/web/Upload/banner/curtains_750x360.svg',
    MaterialDescription:
      '<p>今年的新窗帘按房间配好了色：客厅用麦浪提花，卧室用云绒全遮光，纱帘统一选晨雾亚麻。</p><p><img src="/web/Upload/room/living-sage.svg"></p><p>到店可以借走色卡本，回家对着墙看一天再定。</p>',
  },
  {
    IdStr: '7902',
    Title: '脚下的软和',
    ImgWebUrl: '/web/Upload/banner/rugs_750x360.svg',
    MaterialDescription:
      '<p>地毯先量沙发，再量房间：比沙发左右各宽20厘米，看着最稳。</p><p><img src="/web/Upload/room/living-mist.svg"></p>',
  },
]
