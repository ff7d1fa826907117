import type { CustomerDetail } from '@/platform/customerDetail.ts'
import type { AddressComponent } from '@/platform/region.ts'
import { regionValue } from '@/shared/address/addressForm.ts'
import type { LocatedPosition } from '@/shared/device/usePosition.ts'
import type { Region } from '@/kit/session/storage.ts'

/** Where a customer is, as a form holds it. */
export interface CustomerPlace {
  /** "浙江省 杭州市 上城区" */
  regionNames: string
  /** The region's codes; "0" is none. */
  privce: string
  city: string
  areaValue: string
  address: string
  Longitude: number | string
  Latitude: number | string
  /** The names by which the platform finds the region, joined by commas; "" when nothing of it has changed. */
  Location: string
  found?: FoundPlace
}

/** Where the phone was found last. */
interface FoundPlace {
  Longitude: number
  Latitude: number
  /** Names of the street and of the place itself; none where the map has no address. */
  names: readonly string[]
}

/** The row of the form for each field. Fields of one row are only changed together. */
export const placeRows: Record<keyof CustomerPlace, string> = {
  regionNames: '所在地区',
  privce: '所在地区',
  city: '所在地区',
  areaValue: '所在地区',
  Location: '所在地区',
  address: '详细地址',
  Longitude: '坐标信息',
  Latitude: '坐标信息',
  found: '坐标信息',
}

export const placeOf = (record: CustomerDetail): CustomerPlace => ({
  regionNames: [record.ProvinceValue, record.CityValue, record.AreaValue].filter(Boolean).join(' '),
  privce: String(record.Province ?? ''),
  city: String(record.City ?? ''),
  areaValue: String(record.Area ?? ''),
  address: record.Address ?? '',
  Longitude: record.Longitude ?? '',
  Latitude: record.Latitude ?? '',
  Location: '',
})

/** What a chosen region changes. A city may have no areas. */
export function regionChange(regions: readonly Region[]): Partial<CustomerPlace> {
  const { PcaNames, PcaIds } = regionValue(regions)
  const [privce = '', city = '', areaValue = ''] = PcaIds.split(' ')
  return { regionNames: PcaNames, Location: PcaNames.replaceAll(' ', ','), privce, city, areaValue }
}

/** What the phone's position changes. The region that was chosen stays; the platform compares it with `Location`. */
export function positionChange(position: LocatedPosition): Partial<CustomerPlace> {
  const { coords, addressComponent, formatted_address } = position
  const { longitude: Longitude, latitude: Latitude } = coords
  return {
    Longitude,
    Latitude,
    found: { Longitude, Latitude, names: namesIn(formatted_address, addressComponent) },
    ...(addressComponent && { Location: Object.values(addressComponent).join() }),
    ...(formatted_address && { address: formatted_address }),
  }
}

/** What an address names beside its region: "富春路", "晓芸家居". */
function namesIn(address = '', { province, city, district, township }: AddressComponent = {}): string[] {
  // The map service has an empty list for a missing name.
  const regions = [province, city, district, township].filter((name) => name?.length)
  const rest = regions.reduce<string>((text, name) => text.replace(name!, ''), address)
  return rest.split(/[^\p{Script=Han}]+|号/u).filter((name) => name.length > 1)
}

/**
 * The coordinates for an address as it stands: those that the phone has found, unless it names another place. It may be
 * shortened, have another number, or a floor more.
 */
export function coordinatesFor(
  address: string,
  { names, Longitude, Latitude }: FoundPlace,
): Pick<CustomerPlace, 'Longitude' | 'Latitude'> {
  const parts = names.flatMap((name) =>
    Array.from({ length: Math.max(1, name.length - 2) }, (_, start) => name.slice(start, start + 3)),
  )
  const isThere = !address.trim() || !parts.length || parts.some((part) => address.includes(part))
  return isThere ? { Longitude, Latitude } : { Longitude: '', Latitude: '' }
}

/**
 * The regions that the map service names, from the province down; undefined when it names others. Areas of several cities
 * share a name, so each is looked for only within the one above it.
 */
export function findRegions(
  tree: readonly Region[],
  { province, city, district }: AddressComponent,
): Region[] | undefined {
  const within = (regions: readonly Region[] | undefined, name: string | undefined) =>
    regions?.find(({ value }) => value === name)
  const top = within(tree, province)
  // The map service names no city where the province is one.
  const middle = within(top?.childs, city?.length ? city : province)
  const last = within(middle?.childs, district)
  if (!top || !middle || (!last && middle.childs?.length)) return undefined
  return last ? [top, middle, last] : [top, middle]
}
