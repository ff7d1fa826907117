/** The decorated homes: what a manufacturer has put on its pages, floor by floor. */
import type { FloorPage } from '../../src/platform/floor.ts'
import { categoryNamed } from '../goods/samples/categories.ts'
import { brands, labels } from '../goods/samples/names.ts'

/** Where a tile leads: the link type, its target, and a sub-kind or outside address. */
export interface Target {
  /**
   * Passed on unchanged as `Type`. The helpers below hold these numbers, so the pages needn't
   * repeat them.
   */
  type: number
  /**
   * A missing or empty id reaches the platform as "0".
   */
  id?: string
  /**
   * Becomes `Value1`. It tells apart targets that share a type: a single article and a group of
   * articles are both 13, but only the article carries "info".
   */
  value?: string
  /**
   * Becomes `LinkUrl`; of the helpers only `outside` sets it.
   */
  url?: string
}

/**
 * Buttons are tiles with targets of their own and may have an empty picture, as those on the first
 * banner of the curtain page do.
 */
export interface Tile extends Target {
  text: string
  picture: string
  buttons?: Tile[]
  /** The target is no longer sold. */
  isGone?: boolean
}

/**
 * The floors written here each fill just one of the three lists. One that filled several would
 * show them joined, tiles first.
 */
export interface WrittenFloor {
  template: number
  /**
   * Without a title, `floorRecord` sends an empty name and marks it as not shown.
   */
  title?: string
  /**
   * Aligns the floor as "M" instead of "L".
   */
  isCentred?: boolean
  tiles?: Tile[]
  /** Families that product floors show. */
  products?: string[]
  /** Categories of template 21. */
  categories?: string[]
  /**
   * Sets the play mode to "manual"; when it is missing the floor plays by itself, as "auto".
   */
  isManual?: boolean
  showsPoints?: boolean
}

/**
 * The platform's own page plus two fields for use in here, which are removed again before the list
 * of pages is sent.
 */
export interface WrittenPage extends FloorPage {
  manufacturer: string
  floors: WrittenFloor[]
}

/**
 * The targets are built while the module loads, so a misspelt brand or label stops the start at
 * once instead of leaving a dead tile. Of equal names the first counts.
 */
const idOf = (list: { id: string; name: string }[], name: string): string => {
  const found = list.find((one) => one.name === name)
  if (!found) throw new Error(`Nothing is named ${name}`)
  return found.id
}

/**
 * Takes the id of a family and links to its product ending in 01: "10021" becomes "1002101". The
 * `products` of a floor, in contrast, list plain family ids.
 */
const goods = (family: string): Target => ({ type: 1, id: `${family}01` })
/**
 * The path runs from the first level down, its names joined by slashes, and only the id found for
 * it is kept.
 */
const category = (path: string): Target => ({ type: 2, id: categoryNamed(path).id })
const activity = (id: string): Target => ({ type: 3, id })
const outside = (url: string): Target => ({ type: 4, url })
const presales: Target = { type: 5 }
const brand = (name: string): Target => ({ type: 6, id: idOf(brands, name) })
const label = (name: string): Target => ({ type: 7, id: idOf(labels, name) })
const coupons: Target = { type: 8 }
/**
 * An empty path is passed on as it is, without a search, and ends up as "0".
 */
const categoryPage = (path = ''): Target => ({ type: 9, id: path && categoryNamed(path).id })
const allGoods: Target = { type: 10 }
/**
 * Same type as `articles` below; without the value the id would be read as that of a group.
 */
const article = (id: string): Target => ({ type: 13, id, value: 'info' })
const material = (id: string): Target => ({ type: 12, id })
const articles = (group: string): Target => ({ type: 13, id: group })
const points: Target = { type: 14 }
const scene: Target = { type: 15 }
const cases: Target = { type: 17 }
const wholeHouse: Target = { type: 18 }
/**
 * Without an id it leads to no single shop; the tile for the list of shops uses it that way.
 */
const shop = (id = ''): Target => ({ type: 26, id })
const fixedPackages: Target = { type: 27 }
const linkedPackages: Target = { type: 28 }
const members: Target = { type: 36 }
const deposit: Target = { type: 38 }

/**
 * The order of the spreads decides: `more` comes last and wins over the target and the first two
 * fields. It is how the clearance tile gets `isGone` and the first curtain banner its buttons.
 */
const tile = (text: string, picture: string, target: Target, more: Partial<Tile> = {}): Tile => ({
  text,
  picture,
  ...target,
  ...more,
})
/**
 * The size is part of the file name: `banner('coupons', 970, 200)` gives
 * "/web/Upload/link/coupons_970x200.svg". With the size left out it is 750 by 360.
 */
export const banner = (name: string, width = 750, height = 360) =>
  `/web/Upload/link/${name}_${width}x${height}.svg`
/**
 * The drawing is a folder and the colour number the file in it, so `icon('bed', 6)` ends in
 * "bed/6.svg".
 */
export const icon = (drawing: string, colour: number) => `/web/Upload/category/${drawing}/${colour}.svg`
const service = (name: string) => `/web/Upload/icon/${name}.svg`

/**
 * Fills in the fields of a plain page that leads nowhere else. `more` is spread last, so a page
 * names only what differs, as the coupon tab does with its jump.
 */
function page(
  manufacturer: string,
  id: string,
  name: string,
  header: string,
  floors: WrittenFloor[],
  more: Partial<FloorPage> = {},
): WrittenPage {
  return {
    manufacturer,
    floors,
    IdStr: id,
    Name: name,
    IsJumpPage: false,
    JumpType: 0,
    JumpItemId: '',
    Value1: '',
    IsShowProSell: false,
    CategoryIdStr: '',
    PageBgType: 0,
    PageBgColor: '#f4f6f5',
    PageBgImgUrl: '',
    HeaderBgType: 0,
    HeaderBgColor: header,
    HeaderBgImgUrl: '',
    ...more,
  }
}

const menu = [
  tile('窗帘', icon('curtain', 4), category('窗饰/成品窗帘')),
  tile('床品', icon('bed', 6), category('床品')),
  tile('地毯靠垫', icon('cushion-stripes', 9), category('地毯与靠垫')),
  tile('灯具', icon('mushroom', 9), category('灯具')),
  tile('餐厨', icon('plates', 5), category('餐厨')),
  tile('布料', icon('roll', 8), category('布艺面料')),
  tile('收纳', icon('basket', 24), category('收纳')),
  tile('五金', icon('hinge', 21), category('五金')),
  tile('家具', icon('sidetable', 17), category('家具')),
  tile('全部商品', icon('vase', 9), allGoods),
]

/**
 * The order of the floors is what the visitor gets, and their ids follow from it: the menu is
 * second and so "610102". A wrong family id in `products` raises no error, the product is just
 * missing.
 */
const home = page('1001', '6101', '推荐', '#0e7a5f', [
  {
    template: 1,
    tiles: [
      tile('新季窗帘', banner('curtains'), category('窗饰/成品窗帘')),
      tile('好睡到天亮', banner('bedding'), goods('10021')),
      tile('地毯满减', banner('rugs'), activity('7001')),
      tile('回家有盏灯', banner('lamps'), brand('灯下白')),
    ],
  },
  { template: 7, tiles: menu },
  {
    template: 9,
    tiles: [
      tile('秒杀预售', banner('presale', 400, 210), presales),
      tile('现货速发', banner('in-stock', 400, 210), label('现货')),
    ],
  },
  { template: 13, title: '店主们都在补', products: ['10001', '10005', '10010', '10073', '10021', '10047'] },
  { template: 8, tiles: [tile('领券中心', banner('coupons', 970, 200), coupons)] },
  {
    template: 2,
    title: '按场景备货',
    tiles: [
      tile('酒店民宿', icon('towels', 6), label('酒店民宿')),
      tile('餐饮门店', icon('mug', 6), label('餐饮门店')),
      tile('加工厂布料', icon('roll-weave', 1), label('加工厂')),
      tile('办公空间', icon('roller', 2), label('办公')),
    ],
  },
  { template: 14, title: '新品到仓', products: ['10002', '10046', '10030', '10055'] },
  {
    template: 21,
    title: '逛分类',
    categories: ['窗饰/纱帘', '窗饰/功能帘', '床品/被芯', '灯具/吊灯', '餐厨/锅具'].map(
      (path) => categoryNamed(path).id,
    ),
  },
])

/**
 * Switches on the goods for sale and names the id of 窗饰 as the category for them. The first floor
 * also shows the one tile here with buttons.
 */
const curtains = page(
  '1001',
  '6102',
  '窗帘软装',
  '#54697d',
  [
    {
      template: 1,
      isManual: true,
      tiles: [
        tile('整窗搭配', banner('windows'), category('窗饰'), {
          buttons: [
            tile('选窗帘', '', category('窗饰/成品窗帘')),
            tile('选轨道', '', category('窗饰/轨道与配件')),
            tile('量窗教程', '', article('9201')),
          ],
        }),
        tile('整卷布料', banner('fabrics'), category('布艺面料')),
      ],
    },
    {
      template: 3,
      tiles: [
        tile('遮光', icon('curtain', 7), category('窗饰/成品窗帘/遮光帘')),
        tile('透光', icon('sheer', 14), category('窗饰/纱帘')),
        tile('办公', icon('blind', 14), category('窗饰/功能帘')),
      ],
    },
    { template: 12, title: '本周主推', isCentred: true, products: ['10004', '10009'] },
    {
      template: 10,
      tiles: [
        tile('卧室', banner('bedroom', 400, 210), category('床品')),
        tile('场景搭配', banner('scene', 400, 210), scene),
        tile('案例', banner('cases', 400, 210), cases),
      ],
    },
  ],
  { IsShowProSell: true, CategoryIdStr: categoryNamed('窗饰').id, PageBgColor: '#f1f3f6' },
)

/**
 * Holds the special cases: a floor that shows points, a link to an outside address and a tile
 * whose target is no longer sold. The tile stays in the list and is only marked as gone.
 */
const supplies = page(
  '1001',
  '6103',
  '工程补货',
  '#8a5f43',
  [
    {
      template: 15,
      showsPoints: true,
      tiles: [
        tile('预存款', service('deposit'), deposit),
        tile('会员中心', service('member'), members),
        tile('积分商城', service('points'), points),
        tile('百变套餐', service('package'), fixedPackages),
      ],
    },
    { template: 1, tiles: [tile('安装师傅的五金柜', banner('hardware'), categoryPage('五金'))] },
    {
      template: 6,
      tiles: [
        tile('螺丝', icon('screws', 26), category('五金/紧固件/螺丝')),
        tile('拉手', icon('handle', 18), category('五金/柜门五金/拉手')),
        tile('铰链', icon('hinge', 21), category('五金/柜门五金/铰链')),
        tile('膨胀管', icon('plugs', 11), category('五金/紧固件/膨胀管')),
      ],
    },
    {
      template: 11,
      tiles: [
        tile('轨道', banner('tracks', 300, 160), goods('10011')),
        tile('收纳', banner('boxes', 300, 160), category('收纳')),
        tile('餐厨', banner('bowls', 300, 160), category('餐厨')),
        tile('全屋', banner('house', 300, 160), wholeHouse),
      ],
    },
    { template: 13, title: '师傅常买', products: ['10062', '10063', '10065', '10061'] },
    {
      template: 4,
      title: '更多服务',
      tiles: [
        tile('教程', service('lesson'), articles('9101')),
        tile('组合', service('package'), linkedPackages),
        tile('标准', service('standard'), outside('www.example.com/standards')),
        tile('清仓', service('clearance'), goods('10075'), { isGone: true }),
      ],
    },
    {
      template: 5,
      tiles: [
        tile('满额立减', service('cut'), activity('7001')),
        tile('满件打折', service('rate'), activity('7002')),
        tile('买就送', service('gift'), activity('7003')),
      ],
    },
    { template: 1, tiles: [tile('备货文案', banner('stock-up'), material('9301'))] },
  ],
  { PageBgColor: '#f6f3ef' },
)

/** A tab that only leads elsewhere. */
const couponTab = page('1001', '6104', '领券', '#0e7a5f', [], { IsJumpPage: true, JumpType: 8 })

/**
 * Belongs to manufacturer 1002, so visitors of 1001 never get it. Its product floor names families
 * from that manufacturer's range of ids.
 */
const shops = page(
  '1002',
  '6201',
  '首页',
  '#0f766e',
  [
    {
      template: 1,
      tiles: [
        tile('绒栖布艺馆', banner('shop-3101'), shop('3101')),
        tile('灯下白照明', banner('shop-3102'), shop('3102')),
        tile('木序间家具', banner('shop-3103'), shop('3103')),
      ],
    },
    {
      template: 6,
      title: '逛好店',
      tiles: [
        tile('绒栖布艺', '/web/Upload/logo/3101.svg', shop('3101')),
        tile('灯下白', '/web/Upload/logo/3102.svg', shop('3102')),
        tile('木序间', '/web/Upload/logo/3103.svg', shop('3103')),
        tile('禾匠五金', '/web/Upload/logo/3104.svg', shop('3104')),
      ],
    },
    { template: 13, title: '各店热销', products: ['20001', '20021', '20041', '20061'] },
    {
      template: 9,
      tiles: [
        tile('全部店铺', banner('shops', 400, 210), shop()),
        tile('全部商品', banner('goods', 400, 210), allGoods),
      ],
    },
  ],
  { IsShowProSell: true },
)

/**
 * The page list keeps this order when it picks out one manufacturer: 1001 gets its four pages from
 * "6101" to "6104", 1002 only "6201".
 */
export const floorPages: WrittenPage[] = [home, curtains, supplies, couponTab, shops]

/**
 * First-level categories by name, with the drawing that serves as their poster. A category left
 * out has none.
 */
const posters: Record<string, string> = {
  窗饰: 'curtains',
  床品: 'bedding',
  布艺面料: 'fabrics',
  灯具: 'lamps',
  餐厨: 'tableware',
  五金: 'hardware',
}

/**
 * Names are turned into ids once, at loading, since the lookup below is by id. Posters are 750 by
 * 240, lower than the banners of the same drawings, so each needs a picture in that size:
 * "curtains_750x240.svg" for 窗饰.
 */
const posterById = new Map(
  Object.entries(posters).map(([name, poster]) => [categoryNamed(name).id, banner(poster, 750, 240)]),
)

/** Stands above a first-level category's goods; "" where there is none. */
export const categoryPoster = (id: string): string => posterById.get(id) ?? ''
