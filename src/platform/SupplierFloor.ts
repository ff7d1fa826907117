import { ajax } from './call.ts'
import type { Floor, FloorItem } from './floor.ts'

const { get } = ajax('SupplierFloor')

/** The floors of a shop, from top to bottom. `source` 1: for phones. */
export const GetSupplierFloorList = get<{ mid: string; affidataId: string; source: 1 }, Floor[]>(
  'GetSupplierFloorList',
)

/** An item of a shop's floor. Its target is `ItemId`, where the home's floors have `ItemIdStr`. */
export type ShopFloorItem = Omit<FloorItem, 'ItemIdStr'> & { ItemId: string }

export const GetSupplierFloorDetail = get<
  { mid: string; affidataId: string; customerId: string; floorId: string; flag: false; ApplyTo: 1 },
  ShopFloorItem[]
>('GetSupplierFloorDetail')
