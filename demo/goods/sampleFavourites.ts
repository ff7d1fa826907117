import type { FavouriteKind } from '../../src/platform/QorvLifehouseWebService.ts'

export interface Favourite {
  id: string
  customer: string
  item: string
  kind: FavouriteKind
}

export const sampleFavourites = (): Favourite[] => [
  { id: '8501', customer: 'C2001', item: '1000101', kind: 2 },
  { id: '8502', customer: 'C2001', item: '1004601', kind: 2 },
]
