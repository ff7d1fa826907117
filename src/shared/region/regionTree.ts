import type { ProvinceItem } from '@/platform/QorvWebService.ts'
import type { Region } from '@/shared/session/storage.ts'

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
