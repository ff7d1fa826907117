/*
 * Generates a long list of cloths by combining thickness, print, colour and base cloth. `written`
 * makes all combinations, `assorted` picks `size` of them in a scattered order, and `warehouse`
 * turns those into families on its first call.
 */
import { colours } from '../../drawing/colours.ts'
import type { Family } from '../model.ts'
import { families, type Written } from './family.ts'
import { byQuantity, fullCut } from './promotions.ts'

/** What a customer searches for to see every cloth in the warehouse. */
export const warehouseName = '全部现货'

const size = 2000

const cloths: [name: string, weave: string, category: string, price: number, width: string][] = [
  ['棉麻布', 'linen', '布艺面料/窗帘布/棉麻', 24, '280cm'],
  ['雪尼尔', 'chenille', '布艺面料/窗帘布/雪尼尔', 36, '280cm'],
  ['高精密遮光布', 'satin', '布艺面料/窗帘布/高精密', 22, '280cm'],
  ['灯芯绒', 'cord', '布艺面料/沙发布/绒布', 29.5, '150cm'],
  ['斜纹布', 'twill', '布艺面料/窗帘布/棉麻', 18.8, '160cm'],
  ['窗纱', 'sheer', '布艺面料/窗帘布/棉麻', 15.5, '280cm'],
  ['帆布', 'canvas', '布艺面料/沙发布/科技布', 19.9, '150cm'],
  ['荷兰绒', 'velvet', '布艺面料/沙发布/绒布', 33, '145cm'],
  ['罗纹布', 'ribbed', '布艺面料/沙发布/科技布', 27, '145cm'],
]

/**
 * The keys go into the goods' names and the values into picture addresses. Their order matters
 * too, as each step adds 1 to the price.
 */
const prints = {
  素色: 'plain',
  条纹: 'stripes',
  水波: 'waves',
  格纹: 'check',
  波点: 'dots',
  枝叶: 'leaves',
  编织: 'weave',
  菱形: 'diamond',
}

/** The colours that cloth comes in. */
const shades = Object.entries(colours).flatMap(([name], number) =>
  /木|黄铜|镍|枪灰|不锈钢|透明|镀锌|藤编/.test(name) ? [] : [{ name, number }],
)

function written(): Written[] {
  // Thick 雪尼尔 in 格纹 costs 36 + 6 + 3 = 45, and in colour 7 its model is "XH-21307". By index, 雪尼尔
  // and 帆布 get the quantity discount and 灯芯绒 the full cut.
  return [0, 1].flatMap((thickness) =>
    Object.entries(prints).flatMap(([print, drawn], step) =>
      shades.flatMap((colour) =>
        cloths.map(([name, weave, category, price, width], index): Written => ({
          name: `${thickness ? '加厚' : ''}${colour.name}${print}${name}`,
          category,
          brand: index % 3 ? '安禾本家' : '绒栖',
          drawing: '',
          pictures: [`/web/Upload/cloth/${weave}-${drawn}/${colour.number}.png`],
          model: `XH-${index + 1}${thickness}${String(step * 100 + colour.number).padStart(3, '0')}`,
          price: price + thickness * 6 + step,
          unit: '米',
          units: { 卷: 50 },
          labels: ['现货'],
          promotion: index % 5 === 1 ? byQuantity : index % 7 === 3 ? fullCut : undefined,
          text: ['现货当天剪裁发出，整卷50米。'],
          parameters: { 门幅: width },
        })),
      ),
    ),
  )
}

/** So far apart that neighbours in the list differ in everything. */
const stride = 577

function assorted(): Written[] {
  const all = written()
  // The places are 0, 577, 1154 and so on, wrapped at the end. As 577 is 64 × 9 + 1, each step
  // moves on to the next cloth. Nothing repeats while the list holds at least `size` entries and
  // 577 doesn't divide its length.
  return Array.from({ length: size }, (_, index) => all[(index * stride) % all.length] as Written)
}

/**
 * Kept after the first call, so all callers share the same families.
 */
let made: Family[] | undefined

/** Two thousand goods, for lists that are long. They stand in no other list. */
export const warehouse = (): Family[] => (made ??= families(40001, '1001', '', assorted()))
