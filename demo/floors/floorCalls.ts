/*
 * Serves the decorated home: the pages of a manufacturer, the floors of a page, the items of a
 * floor and goods to browse. Each call first works out from the asker which manufacturer's home it
 * is, and the calls about goods also which shelf applies. Floors are written without ids; they get
 * one from their place on the page, which the floor list hands out and the detail call takes back.
 */
import type { Floor, FloorItem } from '../../src/platform/floor.ts'
import * as FloorPageApi from '../../src/platform/FloorPage.ts'
import { categoryName, categoryPicture, findFamily } from '../goods/catalogue.ts'
import { shelfFor, type Shelf } from '../goods/productCard.ts'
import { findGoods, pageOf } from '../goods/search.ts'
import { Refusal, type Asked, type Platform } from '../platform.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { floorPages, type Tile, type WrittenFloor, type WrittenPage } from './sampleFloors.ts'

/** The decorated home. */
export function serveHome(platform: Platform, state: State): void {
  const { manufacturer, account } = rights(state)
  const visitor = (asked: Asked) => {
    const { ManufacturersId, customer } = account(asked)
    const owner = manufacturer(ManufacturersId)
    return { owner, shelf: shelfFor(state, owner, customer) }
  }
  const pagesOf = (id: string) => floorPages.filter((page) => page.manufacturer === id)
  // Looks only among the owner's pages, so "6201" of manufacturer 1002 doesn't exist for a visitor
  // of 1001.
  function pageNamed(id: string, owner: string): WrittenPage {
    const found = pagesOf(owner).find((page) => page.IdStr === id)
    if (!found) throw new Refusal('页面不存在')
    return found
  }

  // The owner and the floors are taken off, as the list is only about the pages themselves.
  platform.serve(FloorPageApi.GetFloorPageList, (_, asked) => ({
    Result: true,
    BizData: pagesOf(visitor(asked).owner.Id).map(({ manufacturer: _, floors: __, ...page }) => page),
  }))

  platform.serve(
    FloorPageApi.GetFloorListNew,
    ({ pageId }, asked) => {
      const { owner } = visitor(asked)
      return {
        Result: true,
        BizData: pageNamed(pageId, owner.Id).floors.map((floor, index) =>
          floorRecord(floor, floorId(pageId, index), owner.Id),
        ),
      }
    },
    ['pageId'],
  )

  platform.serve(
    FloorPageApi.GetFloorDetailDataFillList,
    ({ pageId, floorid }, asked) => {
      const { owner, shelf } = visitor(asked)
      // Works the ids out again instead of taking the given one apart: on page "6101" the id
      // "610103" matches index 2, the third floor.
      const floor = pageNamed(pageId, owner.Id).floors.find((_, index) => floorId(pageId, index) === floorid)
      if (!floor) throw new Refusal('楼层不存在')
      return { Result: true, BizData: itemsOf(floor, shelf, owner.Id) }
    },
    ['pageId', 'floorAffidataId', 'floorid'],
  )

  platform.serve(
    FloorPageApi.GetFloorPageSellProductList,
    ({ categoryId, PageIndex, PageCount }, asked) => {
      const { owner, shelf } = visitor(asked)
      const found = findGoods(owner.Id, shelf, { categoryId })
      return { Result: true, BizData: pageOf(found, Number(PageIndex), Number(PageCount)) || [] }
    },
    ['PageIndex', 'PageCount'],
  )
}

/**
 * The name is shown when a title is given at all, so an empty title would still count as shown,
 * with nothing in it.
 */
export const floorRecord = (floor: WrittenFloor, IdStr: string, ManufacturersId: string): Floor => ({
  IdStr,
  ManufacturersId,
  TemplateId: floor.template,
  FloorName: floor.title ?? '',
  Alignment: floor.isCentred ? 'M' : 'L',
  IsShowFloor: true,
  IsShowFloorName: floor.title !== undefined,
  IsShowMemberPoint: floor.showsPoints ?? false,
  PlayMode: floor.isManual ? 'manual' : 'auto',
})

/**
 * Index 0 of page "6101" gives "610101". As the id is only a position, moving or inserting a floor
 * changes the ids of those after it.
 */
export const floorId = (page: string, index: number) => `${page}${String(index + 1).padStart(2, '0')}`

/**
 * Joins the three lists in a fixed order: tiles, products, categories. A missing list counts as
 * empty.
 */
export function itemsOf(
  { tiles = [], products = [], categories = [] }: WrittenFloor,
  shelf: Shelf,
  owner: string,
) {
  return [
    ...tiles.map(floorItem),
    ...products.flatMap((id): FloorItem[] => {
      // A family that isn't found is left out, so the floor just gets shorter. The item links to
      // the id on the family's card, not to that of the family.
      const family = findFamily(id)
      if (!family) return []
      const ProductModel = shelf.familyCard(family)
      return [
        {
          ...floorItem({
            type: 1,
            id: ProductModel.IdStr,
            text: family.name,
            picture: ProductModel.ImgWebUrl ?? '',
          }),
          ProductModel,
        },
      ]
    }),
    ...categories.map((id): FloorItem => {
      // Name and picture are given twice, in the general fields and in `ProductCategory`.
      const [Name, CategoryImgUrl] = [categoryName(id), categoryPicture(id, owner)]
      return {
        ...floorItem({ type: 2, id, text: Name, picture: CategoryImgUrl }),
        ProductCategory: { Name, CategoryImgUrl },
      }
    }),
  ]
}

/**
 * Calls itself for the buttons, which are tiles too. The default for `id` only covers a missing
 * one; `|| '0'` also catches the empty id that `shop()` gives.
 */
const floorItem = ({ type, id = '0', url = '', value, text, picture, buttons, isGone }: Tile): FloorItem => ({
  Type: type,
  ItemIdStr: id || '0',
  LinkUrl: url,
  ImgWebUrl: picture,
  ImgText: text,
  IsNoLinkProduct: isGone ?? false,
  IsNoLink: false,
  Value1: value ?? '',
  ButtonList: buttons?.map(floorItem) ?? [],
})
