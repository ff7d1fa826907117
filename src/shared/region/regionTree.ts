import type { ProvinceItem } from '@/platform/region.ts'
import type { Region } from '@/kit/session/storage.ts'

/** Provinces, their cities and areas, as the address pickers take them. */
export function regionTree(provinces: readonly ProvinceItem[]): Region[] {
  return provinces.map(({ ProvinceValue, ProvinceName, CityList }) => ({
    id: ProvinceValue,
    value: ProvinceName,
    childs: (CityList ?? []).map(({ CityValue, CityName, AreaList }) => ({
      id: CityValue,
      value: CityName,
      childs: (AreaList ?? []).map(({ AreaValue, AreaName }) => ({ id: AreaValue, value: AreaName })),
    })),
  }))
}

/** Regions with their codes as texts, like those of records: some platforms write numbers. */
export const withTextIds = (regions: readonly Region[]): Region[] =>
  regions.map(({ id, value, childs }) => ({
    id: String(id),
    value,
    childs: childs && withTextIds(childs),
  }))

/** A record's region from its codes and names, the province first; "0" stands for none. Empty without a province. */
export function recordedRegion(ids: readonly string[], names: readonly string[]): Region[] {
  const isNone = (id: string | undefined) => !id || id === '0'
  if (isNone(ids[0])) return []
  return [0, 1, 2].map((level) =>
    isNone(ids[level]) ? { id: '0', value: '未选择' } : { id: ids[level]!, value: names[level] || '其他' },
  )
}

/** Adds a record's region to the choices, if the platform doesn't list it any more. */
export function withRecorded(regions: readonly Region[], [own, ...within]: readonly Region[]): Region[] {
  // Some cities have no areas.
  if (!own || (own.id === '0' && !regions.length)) return [...regions]
  const known = regions.find(({ id }) => id === own.id)
  // An area has nothing below it: even an empty list would be one more wheel.
  const below = within.length ? { childs: withRecorded(known?.childs ?? [], within) } : {}
  const whole = { ...(known ?? own), ...below }
  return known ? regions.map((one) => (one === known ? whole : one)) : [whole, ...regions]
}
