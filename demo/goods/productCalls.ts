/*
 * Answers the calls around browsing: categories, product and presale lists, specification choices,
 * service codes and the log of what customers did with goods. For lists, the owner comes from
 * `dbkey`, a shelf is made for the customer, `findGoods` filters and sorts with it, and `pageOf`
 * cuts the page. `findGoods` returns functions that build cards, not finished cards, and `pageOf`
 * expects such functions. The log written here is what the footmark calls read later.
 */
import { AddCustomerGoodsLog, type GoodsLogOperateName } from '../../src/platform/goodsLog.ts'
import { GetCompanyQRCode, GetShopCustomerService } from '../../src/platform/DeliverShop.ts'
import {
  type CategoryNode,
  type LinkedGoodsQuery,
  type ProductListQuery,
  FindProductsByPicture,
  GetCategoryChildList,
  GetCategoryList,
  GetProductPageUserList,
  GetSalesPresellPageUserList,
} from '../../src/platform/goodsLists.ts'
import { GetProductSpecDataAjax } from '../../src/platform/goods.ts'
import { GetCategoryOtherInfo } from '../../src/platform/Product.ts'
import { attachmentsOf } from '../files/attachments.ts'
import { categoryPoster } from '../floors/sampleFloors.ts'
import { Refusal, type Platform } from '../platform.ts'
import { rights } from '../rights.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'
import {
  brands,
  categoriesOf,
  categoryPicture,
  familiesOf,
  findProduct,
  isIn,
  readChoice,
  type Category,
} from './catalogue.ts'
import { matchedIds } from './pictureSearch.ts'
import { shelfFor } from './productCard.ts'
import { findShop } from './samples/shops.ts'
import { findGoods, pageOf } from './search.ts'
import { specGroups } from './specs.ts'

/** Lists of a shared link name some fields otherwise. */
function filtersOf(query: ProductListQuery | LinkedGoodsQuery) {
  // The capital C tells the two kinds of query apart. It is the key's presence that counts, so a
  // linked query with an empty category still takes this branch.
  if ('CategoryId' in query)
    return { content: query.content, categoryId: query.CategoryId, productIdStr: query.productIdStr }
  const { imgHash } = query
  // The ids from a picture search come after the spread and so replace any `productIdStr` of the
  // query: [{"IdStr":"1006101"},{"IdStr":"1001201"}] becomes "1006101,1001201". An empty `imgHash`
  // adds nothing.
  return { ...query, ...(imgHash && { productIdStr: matchedIds(imgHash) }) }
}

export function serveProducts(platform: Platform, state: State): void {
  const { manufacturer, tenant, customer, account } = rights(state)

  platform.serve(
    GetCategoryList,
    ({ dbkey, customerId }) => {
      const owner = tenant(dbkey)
      // Without a customer, or for one without a list of offered categories, everything is shown.
      // An empty list is different: it hides all categories.
      const { offered } = customerId ? customer(customerId, owner) : {}
      return {
        menus: categoriesOf(owner.Id)
          .filter(({ name }) => offered?.includes(name) ?? true)
          .map((category) => categoryNode(category, owner.Id)),
      }
    },
    ['dbkey'],
  )

  platform.serve(
    GetCategoryChildList,
    ({ dbkey, categoryId }) => {
      const { Id } = tenant(dbkey)
      // Searches only the roots that `categoriesOf` returns, not their children; any other id
      // gives empty menus.
      return {
        menus: categoriesOf(Id)
          .filter(({ id }) => id === categoryId)
          .map((category) => categoryNode(category, Id)),
      }
    },
    ['dbkey', 'categoryId'],
  )

  platform.serve(
    GetCategoryOtherInfo,
    ({ id }, asked) => {
      // Brands are narrowed to those with at least one family in this category, and keep the order
      // of `brands`.
      const sold = familiesOf(account(asked).ManufacturersId).filter((family) => isIn(family, id))
      return {
        Result: true,
        BizData: {
          // Its own goods.
          Type: 2,
          ItemIdStr: id,
          BrandList: brands
            .filter((brand) => sold.some((family) => family.brand.id === brand.id))
            .map((brand) => ({
              IdStr: brand.id,
              Name: brand.name,
              BrandImgUrl: `/web/Upload/brand/${brand.id}.svg`,
            })),
        },
      }
    },
    ['id'],
  )

  // A search by picture differs from a plain one only in its `imgHash`, which `filtersOf`
  // resolves, so both calls share one handler; the cast lets them share its type.
  for (const call of [GetProductPageUserList, FindProductsByPicture as typeof GetProductPageUserList]) {
    platform.serve(
      call,
      ({ paramJson }) => {
        const owner = tenant(paramJson.dbkey)
        // A visitor without `customerId` gets a shelf too, with prices before any customer level.
        const shelf = shelfFor(
          state,
          owner,
          paramJson.customerId ? customer(paramJson.customerId, owner) : undefined,
        )
        return pageOf(
          findGoods(owner.Id, shelf, filtersOf(paramJson)),
          Number(paramJson.pageIndex),
          Number(paramJson.pageSize),
        )
      },
      ['paramJson'],
    )
  }

  platform.serve(
    GetSalesPresellPageUserList,
    ({ paramJson }) => {
      const owner = tenant(paramJson.dbkey)
      const shelf = shelfFor(state, owner, customer(paramJson.customerId, owner))
      const { shopState, shopType, pageIndex, pageSize } = paramJson
      // State and type of a presale are known only from the finished card, so all cards are built
      // before filtering. Paging earlier would cut pages by goods that drop out afterwards. "-1"
      // lets everything through: state "1" with type "-1" keeps running sales of both types.
      const rows = findGoods(owner.Id, shelf, paramJson)
        .map((card) => card())
        .filter(
          ({ IsSalesPresell, PresellState, PresellType }) =>
            IsSalesPresell &&
            (shopState === '-1' || shopState === String(PresellState)) &&
            (shopType === '-1' || shopType === String(PresellType)),
        )
      // The rows are finished by now and are wrapped again just to fit `pageOf`.
      return pageOf(
        rows.map((row) => () => row),
        Number(pageIndex),
        Number(pageSize),
      )
    },
    ['paramJson'],
  )

  platform.serve(
    GetProductSpecDataAjax,
    ({ mid, Pid, customerId, SpecData }) => {
      const owner = manufacturer(mid)
      if (customerId) customer(customerId, owner)
      const product = findProduct(Pid)
      // Goods that are unknown or belong to another manufacturer are answered with an empty
      // string, not with a refusal.
      return product?.family.manufacturer === owner.Id ? specGroups(product.family, readChoice(SpecData)) : ''
    },
    ['mid', 'Pid', 'affidataId'],
  )

  platform.serve(
    GetShopCustomerService,
    ({ shopAffiDataId, mid }) => {
      const shop = findShop(shopAffiDataId)
      // Covers a shop that doesn't exist as well, since its manufacturer is then undefined.
      if (shop?.manufacturer !== mid) throw new Refusal('店铺不存在')
      // Both lists in the reply come from this one array, so an address and its name share an
      // index.
      const codes = attachmentsOf(state, '133', shop.id)
      return {
        Result: true,
        BizData: {
          QRcodeImgList: codes.map(({ address }) => address),
          QRcodeImgNameList: codes.map(({ name }) => name),
          IdStr: shop.id,
        },
      }
    },
    ['shopAffiDataId', 'mid'],
  )

  platform.serve(GetCompanyQRCode, (_, asked) => {
    const { ManufacturersId } = account(asked)
    return { Result: true, BizData: { CSQRCodeList: [`/web/Upload/qr/company-${ManufacturersId}-1.svg`] } }
  })

  platform.serve(
    AddCustomerGoodsLog,
    ({ CustomerId, ProductId, Billid, OperateName }, asked) => {
      customer(CustomerId, account(asked))
      // Entries are appended, so the log runs from oldest to latest; the footmark list relies on
      // that when it reverses it. `did` has to be a number, because it is compared strictly with 1
      // there.
      state.goodsLog.push({
        id: freshId(),
        at: Date.now(),
        customer: CustomerId,
        did: Number(OperateName) as GoodsLogOperateName,
        product: ProductId,
        bill: Billid,
      })
      return { Result: true }
    },
    ['CustomerId', 'OperateName', 'SourceName'],
  )
}

/**
 * Builds the node and everything below it. A category without children has "" for its menus, not
 * an empty array. `isChild` looks one level further: it is "True" only if some child has children
 * itself, so a category whose children are all leaves has filled menus and still says "False".
 */
export function categoryNode(category: Category, manufacturer: string, shop?: string): CategoryNode {
  const { id, name, children } = category
  const picture = categoryPicture(id, manufacturer, shop)
  return {
    id,
    name,
    menus: children.length ? children.map((child) => categoryNode(child, manufacturer, shop)) : '',
    isChild: children.some((child) => child.children.length) ? 'True' : 'False',
    categoryImgUrl: picture,
    originalCategoryImg: 'Null',
    originalCategoryImgUrl: '',
    categoryPosterImgUrl: categoryPoster(id),
  }
}
