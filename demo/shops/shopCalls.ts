import * as DeliverShop from '../../src/platform/DeliverShop.ts'
import { GetShopCategoryList } from '../../src/platform/goodsLists.ts'
import * as SupplierFloor from '../../src/platform/SupplierFloor.ts'
import { floorId, floorRecord, itemsOf } from '../floors/floorCalls.ts'
import { categoriesOf, familiesOf } from '../goods/catalogue.ts'
import type { Shop } from '../goods/model.ts'
import { categoryNode } from '../goods/productCalls.ts'
import { shelfFor } from '../goods/productCard.ts'
import { shops } from '../goods/samples/shops.ts'
import { Refusal, type Asked, type Platform } from '../platform.ts'
import { onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { shopFloors } from './sampleShopFloors.ts'

const labelColours: [text: string, ground: string][] = [
  ['#0e7a5f', '#e3f2ec'],
  ['#a34a14', '#fbeade'],
  ['#3d5a80', '#e6edf5'],
  ['#7a4f8a', '#f2e9f5'],
]

const named = (names: string[], first: number) =>
  [...new Set(names)].map((Name, index) => ({ IdStr: String(first + index), Name }))
const kinds = named(
  shops.map(({ kind }) => kind),
  8801,
)
const labels = named(
  shops.flatMap((shop) => shop.labels),
  8901,
)

/** The shops of the multi-shop edition: their lists, their decoration and who follows them. */
export function serveShops(platform: Platform, state: State): void {
  const { manufacturer, customer, account } = rights(state)

  function follows(asked: Asked): Set<string> {
    const id = account(asked).customer?.Id ?? ''
    const followed = state.followedShops.get(id) ?? new Set()
    state.followedShops.set(id, followed)
    return followed
  }

  function shopNamed(id: string, owner: string): Shop {
    const found = shops.find((shop) => shop.id === id && shop.manufacturer === owner)
    if (!found) throw new Refusal('店铺不存在')
    return found
  }

  const shopItem = (shop: Shop, asked: Asked): DeliverShop.ShopListItem => ({
    ShopAffiDataId: shop.id,
    ShopName: shop.name,
    ShopLogo: shop.logo,
    ProductQty: familiesOf(shop.manufacturer, shop.id).length,
    ConcernQty: shop.followers + [...state.followedShops.values()].filter((one) => one.has(shop.id)).length,
    IsConcern: follows(asked).has(shop.id),
    ShopLabelList: shop.labels.map((Name) => {
      const index = labels.findIndex((label) => label.Name === Name)
      const [LabelColor, LabelOpacity] = labelColours[index % labelColours.length]!
      return { Name, LabelColor, LabelOpacity }
    }),
  })

  platform.serve(
    DeliverShop.GetShopInfo,
    ({ shopAffiDataId }, asked) => {
      const shop = shopNamed(shopAffiDataId, account(asked).ManufacturersId)
      return {
        Result: true,
        BizData: {
          ...shopItem(shop, asked),
          LinkmanPhone: shop.phone,
          LinkmanName: shop.linkman,
          AddressInfo: shop.address,
          IsBan: shop.isBanned ?? false,
          ShopDescription: shop.notes,
          QualiImgList: shop.certificates,
          OtherInfo: shop.terms,
        },
      }
    },
    ['shopAffiDataId'],
  )

  for (const [call, isFollowed] of [
    [DeliverShop.ConcernShop, true],
    [DeliverShop.CancelConcernShop, false],
  ] as const) {
    platform.serve(
      call,
      ({ shopAffiDataId }, asked) => {
        const { id } = shopNamed(shopAffiDataId, account(asked).ManufacturersId)
        if (isFollowed) follows(asked).add(id)
        else follows(asked).delete(id)
        return { Result: true }
      },
      ['shopAffiDataId'],
    )
  }

  const idsOf = (text: string, options: DeliverShop.ShopFilterOption[]) => {
    const ids = text.split(',')
    return new Set(options.filter(({ IdStr }) => ids.includes(IdStr)).map(({ Name }) => Name))
  }

  for (const call of [DeliverShop.GetShopList, DeliverShop.GetConcernShopList]) {
    platform.serve(
      call,
      ({ Search, CategoryId, LabelId, IsConcern, PageIndex, PageCount }, asked) => {
        const [chosenKinds, chosenLabels] = [idsOf(CategoryId, kinds), idsOf(LabelId, labels)]
        const followed = follows(asked)
        const found = shops.filter(
          (shop) =>
            shop.manufacturer === account(asked).ManufacturersId &&
            shop.name.includes(Search.trim()) &&
            (!chosenKinds.size || chosenKinds.has(shop.kind)) &&
            (!chosenLabels.size || shop.labels.some((label) => chosenLabels.has(label))) &&
            (Number(IsConcern) === -1 || followed.has(shop.id) === (Number(IsConcern) === 1)),
        )
        return {
          Result: true,
          TotalCount: found.length,
          BizData: onePage(found, Number(PageIndex), Number(PageCount)).map((shop) => shopItem(shop, asked)),
        }
      },
      ['PageIndex', 'PageCount'],
    )
  }
  platform.serve(DeliverShop.GetShopLabelList, () => ({ Result: true, BizData: labels }))
  platform.serve(DeliverShop.GetShopCategoryList, () => ({ Result: true, BizData: kinds }))

  platform.serve(
    GetShopCategoryList,
    ({ manufacturersId, shopAffiDataId }) => {
      const { id } = shopNamed(shopAffiDataId, manufacturersId)
      return {
        Result: true,
        ReturnObj: categoriesOf(manufacturersId, id).map((category) =>
          categoryNode(category, manufacturersId, id),
        ),
      }
    },
    ['manufacturersId', 'shopAffiDataId'],
  )

  platform.serve(
    SupplierFloor.GetSupplierFloorList,
    ({ mid, affidataId }) => {
      const { id } = shopNamed(affidataId, mid)
      const { colour, floors } = shopFloors[id] ?? { colour: '', floors: [] }
      return {
        Result: true,
        BizData: floors.map((floor, index) => ({
          ...floorRecord(floor, floorId(id, index), id),
          FloorColor: colour,
        })),
      }
    },
    ['mid', 'affidataId'],
  )

  platform.serve(
    SupplierFloor.GetSupplierFloorDetail,
    ({ mid, affidataId, customerId, floorId: asked }) => {
      const owner = manufacturer(mid)
      const { id } = shopNamed(affidataId, mid)
      const floor = shopFloors[id]?.floors.find((_, index) => floorId(id, index) === asked)
      if (!floor) throw new Refusal('楼层不存在')
      const shelf = shelfFor(state, owner, customerId ? customer(customerId, owner) : undefined)
      return {
        Result: true,
        BizData: itemsOf(floor, shelf, mid).map(({ ItemIdStr, ...item }) => ({ ...item, ItemId: ItemIdStr })),
      }
    },
    ['mid', 'affidataId', 'floorId'],
  )
}
