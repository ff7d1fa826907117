/*
 * Sample data for whole-home packages: each house has areas with alternative schemes, and extras
 * sold beside them. The functions living, bedroom and dining build areas, so houses share schemes
 * while each area has its own id.
 */
import { goodsIn } from '../cases/rooms.ts'

/** A product and how many of it. */
export type HouseGoods = [product: string, count: number]

export interface HouseScheme {
  name: string
  /**
   * The order matters: what a customer sends is compared with these pairs one by one, counts
   * included.
   */
  goods: HouseGoods[]
  /** Part of the usual price. */
  rate: number
  /**
   * A scheme that is off is still shown, but can't be ordered and doesn't count for the price in
   * the list.
   */
  isOff?: boolean
}

export interface House {
  id: string
  title: string
  /** A style of the decoration cases. */
  style: string
  rooms: string[]
  /**
   * The number names the picture: 12 leads to /web/Upload/head/12.svg.
   */
  designer?: [name: string, head: number]
  text: string
  vrUrl?: string
  areas: { id: string; name: string; schemes: HouseScheme[] }[]
  extras: HouseGoods[]
  /** An extra that can't be had at present. */
  gone?: string
}

/**
 * The return type keeps each pair a tuple; without it an array of mixed values would be inferred.
 */
const oneOfEach = (room: string) => goodsIn(room).map((id): HouseGoods => [id, 1])

const living = (id: string) => ({
  id,
  name: '客厅',
  schemes: [
    { name: '鼠尾草绿客厅', goods: oneOfEach('living-sage'), rate: 0.88 },
    { name: '晨雾蓝客厅', goods: oneOfEach('living-mist'), rate: 0.85 },
  ],
})

/**
 * The first scheme is off, so the second one, at 0.85, sets the price in the list.
 */
const bedroom = (id: string) => ({
  id,
  name: '卧室',
  schemes: [
    { name: '森叶印花卧室', goods: oneOfEach('bed-leaves'), rate: 0.9, isOff: true },
    {
      name: '全遮光卧室',
      goods: [
        ['1000101', 2],
        ['1002101', 1],
        ['1004601', 2],
      ] as HouseGoods[],
      rate: 0.85,
    },
  ],
})

const dining = (id: string) => ({
  id,
  name: '餐厅',
  schemes: [
    { name: '六人餐桌', goods: oneOfEach('dining-warm'), rate: 0.9 },
    { name: '窗边早餐桌', goods: oneOfEach('dining-green'), rate: 1 },
  ],
})

export const houses: House[] = [
  {
    id: '6301',
    title: '89平三口之家，软装一次配齐',
    style: '北欧',
    rooms: ['living-sage', 'bed-mist', 'dining-green'],
    designer: ['许念安', 12],
    text: '先定窗帘，再从窗帘里取色配地毯和抱枕。三个房间共用原木和鼠尾草绿，走动时不跳。',
    vrUrl: '/web/Upload/vr/rug-diamond.svg',
    areas: [living('63011'), bedroom('63012'), dining('63013')],
    extras: [
      ['1006101', 2],
      ['1005101', 1],
      ['1002901', 1],
    ],
    gone: '1006101',
  },
  {
    id: '6302',
    title: '奶油风两居，暖色不挑家具',
    style: '奶油风',
    rooms: ['living-clay', 'bed-kids'],
    designer: ['罗一白', 7],
    text: '',
    areas: [living('63021'), bedroom('63022')],
    extras: [],
  },
  {
    id: '6303',
    title: '民宿套间：耐洗、好换、颜色统一',
    style: '原木',
    rooms: ['study-oak', 'dining-warm'],
    text: '按四间房备货，床品多备一套换洗。',
    areas: [bedroom('63031'), dining('63032')],
    extras: [['1004601', 4]],
  },
]

export const isWholeHouse = (id: string): boolean => houses.some((one) => one.id === id)
