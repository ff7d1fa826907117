/*
 * Declares the sample shops of one manufacturer. Each entry gives only its own facts, and `shop`
 * completes it with picture paths built from the id. `findShop` then serves lookups by id.
 */
import type { Shop } from '../model.ts'

type Written = Omit<Shop, 'id' | 'manufacturer' | 'name' | 'logo' | 'banner' | 'qrCodes' | 'certificates'>

/**
 * `codes` is how many QR pictures there are, numbered from 1: 2 for shop 3101 gives
 * "shop-3101-1.svg" and "shop-3101-2.svg", and 0 an empty list. Each name in `papers` becomes a
 * certificate file, as "3101-licence.svg".
 */
function shop(id: string, name: string, codes: number, papers: string[], more: Written): Shop {
  return {
    ...more,
    id,
    manufacturer: '1002',
    name,
    logo: `/web/Upload/logo/${id}.svg`,
    banner: `/web/Upload/banner/shop-${id}.svg`,
    qrCodes: Array.from({ length: codes }, (_, index) => `/web/Upload/qr/shop-${id}-${index + 1}.svg`),
    certificates: papers.map((kind) => `/web/Upload/certificate/${id}-${kind}.svg`),
  }
}

/** The shops of the multi-shop manufacturer. */
export const shops: Shop[] = [
  shop('3101', '绒栖布艺馆', 2, ['licence', 'quality', 'brand'], {
    notes: '做床品和靠垫的老布厂，自己织，自己染。',
    phone: '0513-55501201',
    linkman: '沈绒',
    address: '江苏省南通市通州区金川路18号',
    followers: 1286,
    kind: '家纺布艺',
    labels: ['源头工厂', '48小时发货', '支持定制', '七天可退'],
    terms: '满800元包邮；定制尺寸7天出货。每周日仓库盘点，不发货。',
  }),
  shop('3102', '灯下白照明', 1, ['licence', 'quality'], {
    notes: '家用灯具，三年质保，坏了换新。',
    phone: '0760-55501202',
    linkman: '梁照',
    address: '广东省中山市古镇同兴路66号',
    followers: 842,
    kind: '灯具照明',
    labels: ['源头工厂', '三年质保'],
    terms: '灯具单独打木架，破损拍照即补发。',
  }),
  shop('3103', '木序间家具', 1, ['licence', 'brand'], {
    notes: '实木小件家具，出厂前都坐过一遍。',
    phone: '0757-55501203',
    linkman: '何序',
    address: '广东省佛山市顺德区龙江大道112号',
    followers: 517,
    kind: '家具饰品',
    labels: ['支持定制', '送货上门'],
    terms: '大件走物流专线，广东省内三天到店。',
  }),
  // Its service is never online, and it has decorated nothing.
  shop('3104', '禾匠五金行', 0, [], {
    notes: '安装师傅常用的五金，按盒按箱都卖。',
    phone: '0579-55501204',
    linkman: '朱师傅',
    address: '浙江省金华市永康市五金路9号',
    followers: 2031,
    kind: '五金工具',
    labels: ['48小时发货'],
    terms: '',
  }),
]

/**
 * An unknown id gives `undefined`, on which `detailOf` falls back to the manufacturer's name.
 */
export const findShop = (id: string): Shop | undefined => shops.find((one) => one.id === id)
