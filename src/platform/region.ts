/*
 * Finds the address of a pair of coordinates, and loads the tree of provinces, cities and areas.
 */
import { webService } from './call.ts'

const { get } = webService('QorvWebService')

export interface AddressComponent {
  province?: string
  city?: string
  district?: string
  township?: string
}

export const GetAddressM = get<
  { longitude: number; latitude: number; manuId: string },
  { regeocode?: { addressComponent: AddressComponent; formatted_address: string } }
>('GetAddressM', { reply: 'record' })

/** The address of a place, without naming a manufacturer; empty where there is none. */
export const GetAddress = get<
  { longitude: number; latitude: number },
  { regeocode?: { addressComponent: AddressComponent; formatted_address: string } }
>('GetAddress', { reply: 'record' })

export interface ProvinceItem {
  ProvinceValue: string
  ProvinceName: string
  CityList: {
    CityValue: string
    CityName: string
    AreaList: { AreaValue: string; AreaName: string }[]
  }[]
}

/**
 * `anyone` lets the list load without a login: the session check is skipped, and a refusal is not
 * taken for an expired session. It has no fields, so callers pass {}.
 */
export const GetAllRegionList = get<Record<string, never>, ProvinceItem[]>('GetAllRegionList', {
  reply: 'record',
  anyone: true,
})
