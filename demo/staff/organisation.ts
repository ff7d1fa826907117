/*
 * Sample data for the demo's organisation: sales areas, departments, customer levels and who works
 * where, with two lookups over it. Areas form a flat list joined by parent ids, while departments
 * nest through their menus. sampleAreas and sampleLevels build new objects on each call, so
 * changing one result leaves the next untouched; the other constants are shared by whoever imports
 * them.
 */
import type { CustomerLevel } from '../../src/platform/people.ts'
import type { DepartmentNode, SalesArea } from '../../src/platform/staff.ts'

/** The manufacturer's sales areas, each below its parent; "" is the top. */
interface Area extends Required<SalesArea> {
  parent: string
}

/**
 * LevelNum only tells the top from what is below it. Third-level areas override it after the
 * spread: '7131' under '7111' would get 2 here and is set to 3.
 */
const area = (IdStr: string, Name: string, parent = ''): Area => ({
  IdStr,
  Name,
  parent,
  LevelNum: parent ? 2 : 1,
})

export const sampleAreas = (): Area[] => [
  area('7101', '华东大区'),
  area('7102', '华北大区'),
  area('7103', '华南大区'),
  area('7111', '浙江', '7101'),
  area('7112', '江苏', '7101'),
  area('7113', '上海', '7101'),
  area('7121', '北京', '7102'),
  area('7122', '河北', '7102'),
  { ...area('7131', '杭州', '7111'), LevelNum: 3 },
  { ...area('7132', '宁波', '7111'), LevelNum: 3 },
  { ...area('7133', '南京', '7112'), LevelNum: 3 },
  { ...area('7134', '苏州', '7112'), LevelNum: 3 },
  { ...area('7135', '无锡', '7112'), LevelNum: 3 },
  area('7123', '广东', '7103'),
  area('7124', '福建', '7103'),
  ...['广州', '深圳', '佛山', '东莞'].map((name, index) => ({
    ...area(String(7141 + index), name, '7123'),
    LevelNum: 3,
  })),
  ...['福州', '厦门', '泉州'].map((name, index) => ({
    ...area(String(7151 + index), name, '7124'),
    LevelNum: 3,
  })),
]

/** Whether an area is the wanted one, or lies in it. */
export function isInArea(areas: readonly Area[], area: string, wanted: string): boolean {
  // Climbs from the area to the top: '7131', '7111', '7101', then '' ends the loop. An unknown id
  // is compared once and then ends it too. Parents must not form a circle, or the loop would not
  // stop.
  for (let at = area; at; at = areas.find(({ IdStr }) => IdStr === at)?.parent ?? '')
    if (at === wanted) return true
  return false
}

export const departments: DepartmentNode[] = [
  {
    id: '7201',
    name: '销售中心',
    menus: [
      { id: '7211', name: '华东销售部', menus: [{ id: '7221', name: '杭州组' }] },
      { id: '7212', name: '华北销售部' },
    ],
  },
  { id: '7202', name: '客户服务部' },
  { id: '7203', name: '仓储物流部' },
]

export const sampleLevels = (): Required<CustomerLevel>[] => [
  { IdStr: '7301', Name: '金牌客户', Discount: 88 },
  { IdStr: '7302', Name: '银牌客户', Discount: 93 },
  { IdStr: '7303', Name: '普通客户', Discount: 98 },
  { IdStr: '7304', Name: '零售(系统默认)', Discount: 100 },
]

/** Distributors have levels of their own. */
export const distributorLevels = [{ IdStr: '7311', Name: '一级分销商' }]

/** The departments that somebody works in, the largest first. */
export const departmentsOf: Record<string, string[]> = {
  '3003': ['7201', '7211', '7221'],
  '5002': ['7201', '7212'],
  '5004': ['7201', '7211'],
  '5005': ['7201', '7212'],
}
/**
 * The lists name the outer departments as well, so no walk through the tree is needed: '3003'
 * counts as working in '7201' through its group '7221'. Staff without a list work nowhere.
 */
export const worksIn = (staff: string, department: string) =>
  departmentsOf[staff]?.includes(department) ?? false
