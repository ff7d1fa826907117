import { GetAddress, GetAddressM, GetAllRegionList } from '../../src/platform/region.ts'
import type { Platform, Sent } from '../platform.ts'
import { regions } from './regions.ts'

/** Streets that the map service knows, at their places. */
const streets = [
  {
    longitude: 120.2105,
    latitude: 30.2462,
    parts: ['浙江省', '杭州市', '上城区', '四季青街道'],
    street: '富春路298号',
  },
  {
    longitude: 116.4102,
    latitude: 39.9157,
    parts: ['北京市', '北京市', '东城区', '东华门街道'],
    street: '王府井大街138号',
  },
  {
    longitude: 121.4804,
    latitude: 31.2363,
    parts: ['上海市', '上海市', '黄浦区', '南京东路街道'],
    street: '南京东路299号',
  },
  {
    longitude: 113.3245,
    latitude: 23.1064,
    parts: ['广东省', '广州市', '海珠区', '滨江街道'],
    street: '阅江西路222号',
  },
  {
    longitude: 113.1224,
    latitude: 23.0219,
    parts: ['广东省', '佛山市', '禅城区', '祖庙街道'],
    street: '季华五路18号',
  },
]

/** In degrees: further away the map service has no address. */
const reach = 3

/** Regions to choose from, and the street at a place. */
export function servePlaces(platform: Platform): void {
  platform.serve(GetAllRegionList, () => regions)

  function addressAt({ longitude, latitude }: Sent<{ longitude: number; latitude: number }>) {
    const nearest = streets
      .map((one) => ({
        ...one,
        distance: Math.hypot(one.longitude - Number(longitude), one.latitude - Number(latitude)),
      }))
      .sort((one, other) => one.distance - other.distance)[0]
    if (!nearest || nearest.distance > reach) return ''
    const [province = '', city = '', district = '', township = ''] = nearest.parts
    const places = [...new Set(nearest.parts)].join('')
    return {
      regeocode: {
        addressComponent: { province, city, district, township },
        formatted_address: places + nearest.street,
      },
    }
  }
  platform.serve(GetAddressM, addressAt, ['longitude', 'latitude', 'manuId'])
  platform.serve(GetAddress, addressAt, ['longitude', 'latitude'])
}
