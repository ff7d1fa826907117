import { goodsIn } from '../cases/rooms.ts'

/** A style or a category. */
export interface PackageKind {
  id: string
  name: string
  /** Its banner. */
  poster: string
}

export const styles: PackageKind[] = [
  { id: '6001', name: '客厅', poster: 'package-living' },
  { id: '6002', name: '卧室', poster: 'package-bedroom' },
  { id: '6003', name: '餐厅', poster: 'package-dining' },
]

export interface FixedPackage {
  id: string
  kind: string
  title: string
  shortTitle: string
  /** The picture that shows its goods. */
  room: string
  /** Part of the usual price, for goods that are bought one by one. */
  rate: number
  /** One of each family, by one of its products: sold one by one, and together for `price`. */
  goods: string[]
  price: number
  /** Off sale within the package. */
  gone?: string
  vrUrl?: string
  /** The button that leads to the goods bought together has a picture of its own. */
  hasEntrance?: true
}

export const fixedPackages: FixedPackage[] = [
  {
    id: '6101',
    kind: '6001',
    title: '麦浪客厅四件',
    shortTitle: '窗帘、地毯、落地灯、抱枕，颜色自己配',
    room: 'living-sage',
    rate: 0.88,
    goods: goodsIn('living-sage'),
    price: 498,
    vrUrl: '/web/Upload/vr/rug-diamond.svg',
    hasEntrance: true,
  },
  {
    id: '6102',
    kind: '6002',
    title: '深睡卧室一口价',
    shortTitle: '全遮光窗帘加长绒棉四件套',
    room: 'bed-mist',
    rate: 0.85,
    goods: [...goodsIn('bed-mist'), '1006101'],
    price: 428,
  },
  {
    id: '6103',
    kind: '6001',
    title: '晨雾客厅四件',
    shortTitle: '纱帘透光，地毯素色，小户型也不挤',
    room: 'living-mist',
    rate: 0.88,
    goods: goodsIn('living-mist'),
    price: 388,
  },
  {
    id: '6104',
    kind: '6003',
    title: '一桌好饭',
    shortTitle: '吊灯、汤锅、汤碗，开伙就用得上',
    room: 'dining-green',
    rate: 0.9,
    goods: ['1004501', '1007401', '1007201'],
    price: 388,
    gone: '1007401',
  },
]

export const categories: PackageKind[] = [
  { id: '6051', name: '卧室组合', poster: 'linked-bedroom' },
  { id: '6052', name: '客厅组合', poster: 'linked-living' },
]

export interface LinkedGroup {
  id: string
  name: string
  isRequired: boolean
  /** One product of each family that can stand here. The first does at the start. */
  goods: string[]
  least: number
}

export interface LinkedPackage {
  id: string
  kind: string
  title: string
  shortTitle: string
  rooms: string[]
  rate: number
  canCount: boolean
  vrUrl?: string
  groups: LinkedGroup[]
}

export const linkedPackages: LinkedPackage[] = [
  {
    id: '6201',
    kind: '6051',
    title: '卧室软装组合：窗帘、床品、灯，一次配齐',
    shortTitle: '窗帘两片起，床品和灯任选一款',
    rooms: ['bed-mist', 'bed-leaves'],
    rate: 0.85,
    canCount: true,
    groups: [
      { id: '62011', name: '窗帘', isRequired: true, goods: ['1000101', '1000201', '1000301'], least: 2 },
      { id: '62012', name: '床品', isRequired: true, goods: ['1002201', '1002101'], least: 1 },
      { id: '62013', name: '床头灯', isRequired: false, goods: ['1004601', '1004701'], least: 1 },
      { id: '62014', name: '窗帘配件', isRequired: false, goods: ['1006101'], least: 1 },
    ],
  },
  {
    id: '6202',
    kind: '6052',
    title: '沙发边组合',
    shortTitle: '边几、落地灯、靠垫',
    rooms: ['living-mist', 'living-sage'],
    rate: 0.88,
    canCount: false,
    vrUrl: '/web/Upload/vr/rug-diamond.svg',
    groups: [
      { id: '62021', name: '边几', isRequired: true, goods: ['1005501'], least: 1 },
      { id: '62022', name: '灯', isRequired: false, goods: ['1004701', '1004601'], least: 1 },
      { id: '62023', name: '靠垫', isRequired: false, goods: ['1004001', '1003901'], least: 2 },
    ],
  },
]

export const isLinked = (id: string): boolean => linkedPackages.some((one) => one.id === id)
