/** How the shops have decorated themselves, floor by floor. */
import { banner, icon, type Tile, type WrittenFloor } from '../floors/sampleFloors.ts'
import { categoryNamed } from '../goods/samples/categories.ts'

const goods = (text: string, picture: string, family: string): Tile => ({
  text,
  picture,
  type: 1,
  id: `${family}01`,
})
const category = (text: string, picture: string, path: string): Tile => ({
  text,
  picture,
  type: 2,
  id: categoryNamed(path).id,
})
const allGoods = (text: string, picture: string): Tile => ({ text, picture, type: 10 })
const shop = (text: string, id: string): Tile => ({
  text,
  picture: banner(`shop-${id}`, 970, 200),
  type: 26,
  id,
})

export const shopFloors: Record<string, { colour: string; floors: WrittenFloor[] }> = {
  '3101': {
    colour: '#f6efec',
    floors: [
      {
        template: 1,
        tiles: [
          goods('绒栖布艺馆', banner('shop-3101'), '20001'),
          category('好睡到天亮', banner('bedding'), '床品'),
        ],
      },
      {
        template: 6,
        tiles: [
          category('床品', icon('bed-stripes', 10), '床品'),
          category('靠垫地毯', icon('cushion-dots', 8), '地毯与靠垫'),
          category('盖毯', icon('towels', 6), '床品/毯与盖被'),
          allGoods('全部商品', icon('roll', 8)),
        ],
      },
      {
        template: 13,
        title: '自己织，自己染',
        isCentred: true,
        products: ['20001', '20002', '20003', '20004'],
      },
      { template: 8, title: '配一盏灯', tiles: [shop('灯下白照明', '3102')] },
    ],
  },
  '3102': {
    colour: '#f7f3e8',
    floors: [
      { template: 1, tiles: [allGoods('灯下白照明', banner('shop-3102'))] },
      {
        template: 9,
        tiles: [
          category('回家有盏灯', banner('lamps', 400, 210), '灯具/落地灯'),
          category('客厅', banner('living', 400, 210), '灯具/吊灯'),
        ],
      },
      { template: 14, title: '坏了换新', products: ['20021', '20022', '20023', '20024'] },
    ],
  },
  '3103': {
    colour: '#f5efe8',
    floors: [
      { template: 1, tiles: [allGoods('木序间家具', banner('shop-3103'))] },
      { template: 12, title: '本周主推', products: ['20041', '20042'] },
    ],
  },
}
