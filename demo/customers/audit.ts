/*
 * Supplies the sample data for reviewing what customers state about their business: choice lists,
 * photo groups, registered companies and a few prepared audits. The ids tie these together, as an
 * audit's data names choices by id and its photos name their group by id. sampleAudits builds a
 * new Map on each call, yet the passed and rejected objects in it are shared, so a change should
 * put a new audit into the map instead of writing to the old one. auditOf reads that map and
 * answers a blank audit for anybody without an entry.
 */
import type {
  AuditStateCode,
  CustomerChoice,
  CustomerDetail,
  ShopPhoto,
  ShopPhotoGroup,
} from '../../src/platform/customerDetail.ts'
import type { Company } from '../../src/platform/company.ts'

/** What a seller reviews of a customer. */
export interface Audit {
  /**
   * 0 is passed or never asked, 1 asked with nothing sent yet, 2 sent in, 9 rejected.
   */
  state: AuditStateCode
  reasons: string[]
  data: CustomerDetail
  /** By their groups. */
  photos: (ShopPhoto & { group: string })[]
}

/**
 * Ids count up from the first: named(5511, …) with four names gives 5511 to 5514. Putting a name
 * in the middle shifts the later ids, which the samples and auditReasons refer to.
 */
const named = (first: number, names: string[]): CustomerChoice[] =>
  names.map((Name, index) => ({ IdStr: String(first + index), Name }))

export const properties = named(5501, ['零售门店', '批发商', '设计工作室', '工程客户', '网店'])
export const shopTypes = named(5511, ['街边店', '建材市场店', '商场专柜', '工作室'])
export const mainProducts = named(5521, ['窗帘布艺', '床品', '灯具', '全屋软装'])

/** Why the data of a customer can be rejected; some only concern one type of shop. */
export const auditReasons: { IdStr: string; Name: string; shopType?: string }[] = [
  { IdStr: '5551', Name: '营业执照编号与公司名称不一致' },
  { IdStr: '5552', Name: '门头照看不清店招' },
  { IdStr: '5553', Name: '店内陈列照片不是本店的' },
  { IdStr: '5554', Name: '地址与街边店位置不符', shopType: '5511' },
]

/**
 * A photo belongs to a group when its own group equals the IdStr here.
 */
export const photoGroups: ShopPhotoGroup[] = [
  { IdStr: '5531', Name: '门头照', Note: '拍到店招和大门，白天光线好时拍', MinQty: 1, MaxQty: 1 },
  { IdStr: '5532', Name: '店内陈列', Note: '货架、样品墙各一张', MinQty: 2, MaxQty: 6 },
  { IdStr: '5533', Name: '其他', MinQty: 0, MaxQty: 0 },
]

export const companies: Company[] = [
  { name: '杭州晓芸家居有限公司', creditNo: '91330102MA27HVT4K1' },
  { name: '杭州滨江晓芸软装设计工作室', creditNo: '92330108MA28KVR5N2' },
  { name: '上海若溪布艺工作室', creditNo: '92310101MA14GVH7L6' },
  { name: '上海若溪窗饰有限公司', creditNo: '91310101MA16DVW3M7' },
  { name: '南京启明软装批发有限公司', creditNo: '91320102MA35JVX2P3' },
]

const photo = (Id: string, group: string, room: string) => ({
  Id,
  group,
  ImgUrl: `/web/Upload/room/${room}.svg`,
})

const passed: Audit = {
  state: 0,
  reasons: [],
  data: {
    SubName: '晓芸家居',
    Phone2: '',
    StaffDeliveryId: '5002',
    StaffCommissionerId: '5002',
    SignedBeginTime: '2025-03-01 00:00:00',
    SignedEndTime: '2027-02-28 00:00:00',
    MainBusiness: '窗帘、床品零售与上门安装',
    CompanyPhone: '0571-55502001',
    Remark: '送货前请先打电话',
    // As somebody entered it at a desk, long before there were phones to check it.
    Phone1: '0571-55502002转2',
    Sex: true,
    Age: '36',
    BusinessLicense: '91330102MA27HVT4K1',
    PropertyIdStr: '5501',
    ShopTypeIdStr: '5511',
    MainProductIdStr: '5524',
    Province: '330000',
    ProvinceValue: '浙江省',
    City: '330100',
    CityValue: '杭州市',
    Area: '330102',
    AreaValue: '上城区',
    Address: '富春路298号晓芸家居生活馆',
    Longitude: 120.2105,
    Latitude: 30.2462,
  },
  photos: [
    photo('5541', '5531', 'living-sage'),
    photo('5542', '5532', 'bed-mist'),
    photo('5543', '5532', 'study-oak'),
  ],
}

/**
 * The licence number is one character shorter than the one the same studio has in companies, which
 * fits the second reason.
 */
const rejected: Audit = {
  state: 9,
  reasons: ['门头照看不清店招，请白天重拍', '营业执照编号与公司名称不一致'],
  data: {
    SubName: '若溪布艺',
    Sex: true,
    Age: '31',
    BusinessLicense: '92310101MA14GVH7L',
    PropertyIdStr: '5503',
    ShopTypeIdStr: '5514',
    MainProductIdStr: '5521',
    Province: '310000',
    ProvinceValue: '上海市',
    City: '310100',
    CityValue: '上海市',
    Area: '310101',
    AreaValue: '黄浦区',
    Address: '南京东路299号',
  },
  photos: [photo('5551', '5531', 'living-clay'), photo('5552', '5532', 'bed-leaves')],
}

/**
 * Builds new arrays and data on each call, so no two blank audits share them.
 */
const blank = (state: AuditStateCode): Audit => ({ state, reasons: [], data: {}, photos: [] })

/** By customer. Who isn't among them was never asked for any data. */
export const sampleAudits = () =>
  new Map<string, Audit>([
    ['C2001', passed],
    ['C2003', rejected],
    ['C5001', blank(1)],
  ])

/**
 * The blank answer isn't put into the map. Whoever changes it has to set it there, or the change
 * is lost.
 */
export const auditOf = (audits: Map<string, Audit>, customer: string): Audit =>
  audits.get(customer) ?? blank(0)
