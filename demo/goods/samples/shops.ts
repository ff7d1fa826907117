import type { Shop } from '../model.ts'

function shop(
  id: string,
  name: string,
  codes: number,
  more: Pick<Shop, 'notes' | 'phone' | 'address' | 'followers'>,
): Shop {
  return {
    ...more,
    id,
    manufacturer: '1002',
    name,
    logo: `/web/Upload/logo/${id}.svg`,
    banner: `/web/Upload/banner/shop-${id}.svg`,
    qrCodes: Array.from({ length: codes }, (_, index) => `/web/Upload/qr/shop-${id}-${index + 1}.svg`),
  }
}

/** The shops of the multi-shop manufacturer. */
export const shops: Shop[] = [
  shop('3101', '绒栖布艺馆', 2, {
    notes: '做床品和靠垫的老布厂，自己织，自己染。',
    phone: '0513-55501201',
    address: '江苏省南通市通州区金川路18号',
    followers: 1286,
  }),
  shop('3102', '灯下白照明', 1, {
    notes: '家用灯具，三年质保，坏了换新。',
    phone: '0760-55501202',
    address: '广东省中山市古镇同兴路66号',
    followers: 842,
  }),
  shop('3103', '木序间家具', 1, {
    notes: '实木小件家具，出厂前都坐过一遍。',
    phone: '0757-55501203',
    address: '广东省佛山市顺德区龙江大道112号',
    followers: 517,
  }),
  // Its service is never online.
  shop('3104', '禾匠五金行', 0, {
    notes: '安装师傅常用的五金，按盒按箱都卖。',
    phone: '0579-55501204',
    address: '浙江省金华市永康市五金路9号',
    followers: 2031,
  }),
]

export const findShop = (id: string): Shop | undefined => shops.find((one) => one.id === id)
