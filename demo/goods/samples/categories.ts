/*
 * Parses the indented text into a three-level tree when the module loads, and indexes every node
 * by its full path. `categories` holds the top level, and `categoryNamed` answers paths such as
 * "窗饰/纱帘/亚麻纱" from the map that `add` fills.
 */
import type { Category } from '../model.ts'

/** Two levels and, after the colon, the third. */
const written = `
窗饰
  成品窗帘: 遮光帘 提花帘 儿童房帘
  纱帘: 亚麻纱 幻影纱
  功能帘: 卷帘 百叶帘 罗马帘
  轨道与配件: 罗马杆 静音轨道 帘头配件
布艺面料
  窗帘布: 高精密 雪尼尔 棉麻
  沙发布: 科技布 绒布
床品
  套件: 四件套 六件套
  被芯: 蚕丝被 羽绒被 四季被
  枕芯: 乳胶枕 纤维枕
  毯与盖被: 针织毯 法兰绒毯
地毯与靠垫
  地毯: 客厅地毯 床边毯 门垫
  靠垫: 抱枕 坐垫
灯具
  吊灯: 餐厅吊灯 客厅吊灯
  落地灯: 钓鱼灯 立式灯
  台灯: 床头灯 护眼灯
收纳
  收纳盒: 布艺收纳 塑料收纳 藤编收纳
  置物架: 落地架 浴室架
餐厨
  餐具: 盘碗 杯具
  锅具: 炒锅 汤锅
五金
  柜门五金: 拉手 铰链
  紧固件: 螺丝 膨胀管
  挂件: 挂钩 毛巾架
家具
  坐具: 餐椅 单人沙发
  桌柜: 边几 床头柜
家居饰品
  花器: 花瓶
  镜子: 挂镜
  卫浴织物: 浴巾
`

export const categories: Category[] = []

const byPath = new Map<string, Category>()
for (const line of written.trim().split('\n')) {
  if (!line.startsWith(' ')) {
    categories.push(add(line, String(11 + categories.length)))
    continue
  }
  // An indented line belongs to the last top-level line above it, so the text can't start with
  // one.
  const parent = categories[categories.length - 1]!
  const [name = '', children = ''] = line.trim().split(': ')
  const path = `${parent.name}/${name}`
  // Ids grow by two digits a level: 窗饰 is 11, 纱帘 1102 and 幻影纱 110202. They follow from position,
  // so inserting a line renumbers its later siblings.
  const category = add(path, `${parent.id}${String(parent.children.length + 1).padStart(2, '0')}`)
  parent.children.push(category)
  children.split(' ').forEach((child, index) => {
    category.children.push(add(`${path}/${child}`, `${category.id}${String(index + 1).padStart(2, '0')}`))
  })
}

function add(path: string, id: string): Category {
  const category = { id, name: path.slice(path.lastIndexOf('/') + 1), children: [] }
  byPath.set(path, category)
  return category
}

export function categoryNamed(path: string): Category {
  const category = byPath.get(path)
  if (!category) throw new Error(`No category is named ${path}`)
  return category
}
