import type { FloorItem } from '@/platform/floor.ts'
import type { CardLayout } from '@/shared/product/card.ts'

type TileLook =
  /** Caption beside its picture. */
  | 'text'
  /** Caption under its picture. */
  | 'icon'
  | 'picture'
  /** A small picture with a short caption, as a button. */
  | 'button'

export type FloorLook =
  | { kind: 'banner' }
  | {
      kind: 'tiles'
      tile: TileLook
      columns: number
      /** Width by height of its pictures, for as long as they are on their way. */
      ratio?: number
      lines?: number
    }
  | { kind: 'products'; layout: CardLayout }

const tiles = (
  tile: TileLook,
  columns: number,
  more: { ratio?: number; lines?: number } = {},
): FloorLook => ({
  kind: 'tiles',
  tile,
  columns,
  ...more,
})

const categoryButtons = 21
const navigationButtons = 15

/** How a floor is drawn, by its template. A template that isn't here draws nothing. */
export const floorLooks: ReadonlyMap<number, FloorLook> = new Map([
  [1, { kind: 'banner' }],
  [2, tiles('text', 2, { lines: 2 })],
  [3, tiles('text', 3, { lines: 2 })],
  [4, tiles('text', 4, { lines: 1 })],
  [5, tiles('icon', 3)],
  [6, tiles('icon', 4)],
  [7, tiles('icon', 5)],
  [8, tiles('picture', 1, { ratio: 970 / 200 })],
  [9, tiles('picture', 2, { ratio: 400 / 210 })],
  [10, tiles('picture', 3, { ratio: 400 / 210 })],
  [11, tiles('picture', 4, { ratio: 300 / 160 })],
  [12, { kind: 'products', layout: 'large' }],
  [13, { kind: 'products', layout: 'grid' }],
  [14, { kind: 'products', layout: 'row' }],
  [navigationButtons, tiles('button', 2)],
  [categoryButtons, tiles('icon', 5)],
])

const pointsMall = 14

/** The items of a floor as they are shown. */
export function itemsShown(
  items: readonly FloorItem[],
  { TemplateId, IsShowMemberPoint }: { TemplateId: number; IsShowMemberPoint?: boolean },
): FloorItem[] {
  if (floorLooks.get(TemplateId)?.kind === 'products') {
    return items.filter((item) => item.ProductModel && !item.IsNoLinkProduct)
  }
  if (TemplateId === navigationButtons && !IsShowMemberPoint) {
    return items.filter((item) => item.Type !== pointsMall)
  }
  if (TemplateId !== categoryButtons) return [...items]
  return items.map((item) => ({
    ...item,
    Type: 2,
    ImgText: item.ProductCategory?.Name ?? '',
    ImgWebUrl: item.ProductCategory?.CategoryImgUrl ?? '',
  }))
}
