/*
 * Answers the calls with which a seller looks after goods: a filtered list, the detail of one
 * product, deletion, a price editing flag and the category tree. Handlers first turn the dbkey
 * into the seller and then read the shared catalogue, while stock, presales, levels and customers
 * come from the state. Deletion changes the catalogue itself, so later lists and details reflect
 * it. The list and the detail both take their stock, sales and presale figures from a shelf built
 * for that one request.
 */
import * as Supply from '../../src/platform/supplyGoods.ts'
import type { CategoryNode } from '../../src/platform/goodsLists.ts'
import { termsOf } from '../customers/customer.ts'
import { stockByRoom } from '../deliveries/stock.ts'
import type { Account } from '../login/account.ts'
import { Refusal, type Platform } from '../platform.ts'
import { moment, onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import {
  categories,
  categoriesOf,
  categoryName,
  chosenProduct,
  costOf,
  familiesOf,
  findProduct,
  isIn,
  isOthersGoods,
  ownerOf,
  priceIn,
  readChoice,
  removeProduct,
  searchWords,
  specText,
  type Product,
} from './catalogue.ts'
import { presellPrice } from './presell.ts'
import { memberPrice, usualPrice } from './prices.ts'
import { categoryNode } from './productCalls.ts'
import { shelfFor } from './productCard.ts'
import { promotionTexts } from './samples/promotions.ts'
import { findShop } from './samples/shops.ts'
import { specGroups } from './specs.ts'

/** Goods as their seller keeps them. */
export function serveSupplyGoods(platform: Platform, state: State): void {
  // These helpers are bound to the state once and used by the handlers below: tenant finds the
  // seller for a dbkey, user finds an account of that seller, and account finds the one who asks.
  const { tenant, user, account } = rights(state)

  platform.serve(
    Supply.GetProductPageSupplierList,
    ({ paraJson: asked }) => {
      const owner = tenant(asked.dbkey)
      const shelf = shelfFor(state, owner)
      // Stays undefined when no ids are asked for, which later code uses to tell a browse from a
      // request for particular products.
      const wanted = asked.productIdStr?.split(',')
      const word = asked.content.toLowerCase()
      // Tests a single product, whereas the filter below tests whole families. For isPutaway, "2"
      // accepts both states, "1" accepts products whose flag is true, and other values accept
      // those whose flag is false.
      const isWanted = (product: Product) =>
        (asked.isPutaway === '2' || product.isPutaway === (asked.isPutaway === '1')) &&
        (!wanted || wanted.includes(product.id)) &&
        searchWords(product).includes(word)
      // The last condition compares two booleans: with isCustomerProduct "1" the family must
      // belong to the seller, with "0" it must belong to somebody else, and "2" skips the test.
      // The filter returns a new array, so the sort that follows leaves the catalogue's own order
      // alone.
      const families = familiesOf(owner.Id).filter(
        (family) =>
          isIn(family, asked.categoryId) &&
          (!asked.brandId || family.brand.id === asked.brandId) &&
          (!asked.labelId || family.labels.some(({ id }) => id === asked.labelId)) &&
          (asked.isCustomerProduct === '2' ||
            (ownerOf(family) === owner.Id) === (asked.isCustomerProduct === '1')),
      )
      // Family ids stand in for creation time: "1" sorts them ascending, another nonzero number
      // descending. With "0" or an empty value the catalogue order stays.
      if (Number(asked.createTimeOrder)) {
        families.sort(
          (one, other) => (Number(one.id) - Number(other.id)) * (asked.createTimeOrder === '1' ? 1 : -1),
        )
      }
      // In pack mode a family is represented by its first matching product, so three matching
      // variants give one row. Families without a match give none. When ids are asked for, each
      // matching product keeps its own row even in pack mode.
      const rows = families.flatMap((family) => {
        const products = family.products.filter(isWanted)
        return asked.isPack === 'true' && !wanted ? products.slice(0, 1) : products
      })
      // Returns products in the order in which their ids were asked for: a request for "B,A" lists
      // B first, whatever the catalogue order.
      const found = wanted
        ? rows.sort((one, other) => wanted.indexOf(one.id) - wanted.indexOf(other.id))
        : rows
      // Paging comes last, so RecordCount below can report the whole number found rather than the
      // rows on this page.
      const page = onePage(found, asked.pageIndex, asked.pageSize)
      return page.map((product) => {
        const { family } = product
        // A presale belongs to the family, and it may be present without running yet, hence the
        // State of 1 or 0 below. Its name takes precedence over that of an ordinary promotion.
        const now = shelf.presellOf(family)
        return {
          IdStr: product.id,
          Name: asked.isPack === 'true' ? family.name : `${family.name} ${specText(product)}`.trim(),
          ModelNum: product.model,
          ProductCode: product.code,
          MarketPrice: product.marketPrice,
          UnitName: family.units[0]?.name,
          StockQty: shelf.stockOf(product),
          SpecCount: asked.isPack === 'true' ? family.products.length : 1,
          PromotionName: now?.presell.name ?? family.promotion?.name ?? '',
          ImgWebUrl: product.pictures[0],
          ProductCustomerId: ownerOf(family),
          SalePressll: now
            ? {
                State: now.isRunning ? 1 : 0,
                Type: now.presell.type,
                StartTime: moment(now.start),
                EndTime: moment(now.end),
                PresellPrice: presellPrice(product, now.presell),
              }
            : undefined,
          ShareProductData: shelf.shareData(product),
          SaleQtyText: String(shelf.soldOf(product)),
          MonthSalesNumText: String(product.soldThisMonth),
          ShopName: findShop(family.shop)?.name ?? '',
          RecordCount: found.length,
        }
      })
    },
    ['paraJson'],
  )

  // Builds the full record of one product for the seller whose database the viewer's account
  // names. Prices are worked out per customer level and again for each customer of this seller who
  // holds a card, so the result depends on the current state and is built anew for each request.
  function detail(product: Product, viewer: Account): Supply.SupplyProductDetail {
    const { family } = product
    const owner = tenant(viewer.DBName ?? '')
    const shelf = shelfFor(state, owner)
    const rooms = stockByRoom(state, product)
    const now = shelf.presellOf(family)
    const unit = family.units[0]?.name ?? ''
    const priced = {
      IsAllowPriceName: family.priceName !== '',
      IsSystemPriceAllow: true,
      PriceName: family.priceName,
    }
    // Marks the product's own values as chosen. Product values and family specs are matched by
    // position, so both arrays must keep the same order; a missing value becomes an empty id.
    return {
      ...specGroups(
        family,
        new Map(family.specs.map((group, index) => [group.id, product.values[index]?.id ?? ''])),
      ),
      IdStr: product.id,
      Name: family.name,
      ModelNum: product.model,
      ProductCode: product.code,
      Barcode: product.barcode,
      CategoryName: categoryName(family.category),
      BrandName: family.brand.name,
      LabelName: family.labels.map(({ name }) => name).join('、'),
      IsPutaway: product.isPutaway,
      IsOrder: family.isOrder,
      affiliationId: owner.Id,
      CustomerId: ownerOf(family),
      ActivityId: family.promotion?.id ?? '',
      UnitName: unit,
      MarketPrice: product.marketPrice,
      CostPrice: costOf(product),
      CargoPeriodContent: family.cargoPeriod && `货期：${family.cargoPeriod}`,
      AffidataIsAllowPriceName: false,
      ShareProductData: shelf.shareData(product),
      ProductUnitDataList: family.units.map((one) => ({
        Name: one.name,
        LoadingFee: priceIn(one, family.loadingFee),
      })),
      InventoryCount: rooms.reduce((sum, { FactQty }) => sum + FactQty, 0),
      StockQty: shelf.stockOf(product),
      StockInventoryList: rooms,
      SaleQtyText: String(shelf.soldOf(product)),
      MonthSalesNumText: String(product.soldThisMonth),
      PromotionName: now?.presell.name ?? family.promotion?.name ?? '',
      PromotionContent: family.promotion
        ? {
            RuleName: family.promotion.ruleName,
            IsMultiselect: false,
            RuleContentList: promotionTexts(family.promotion, unit),
          }
        : undefined,
      SalePressll: now
        ? {
            IdStr: now.presell.id,
            Title: now.presell.title,
            PresellPrice: presellPrice(product, now.presell),
            UnitName0: unit,
            StartTime: moment(now.start),
            EndTime: moment(now.end),
            StateValue: now.isRunning ? '进行中' : '未开始',
          }
        : undefined,
      ProductImgList: product.pictures.map((ImgWebUrl) => ({
        ImgWebUrl,
        SaveName: ImgWebUrl.slice(ImgWebUrl.lastIndexOf('/') + 1),
      })),
      AttachmentList: [],
      VRUrl: family.vrUrl,
      ProductLevel_mid: state.levels.map((level) => ({
        Id: level.IdStr,
        LevelName: level.Name,
        IsOrder: family.isOrder,
        OrderPrice: usualPrice(product, { level }),
        ...priced,
      })),
      // Members pay less than their level.
      ProductCustomer_mid: [...state.customers.values()]
        .filter((one) => one.CompanyId === owner.Id && termsOf(state, one).card !== undefined)
        .map((one) => ({
          Id: one.Id,
          CustomerName: one.CustomerName,
          IsOrder: family.isOrder,
          OrderPrice: memberPrice(product, termsOf(state, one)),
        })),
      ProductCustomerItemDataList: family.parameters,
    }
  }

  platform.serve(
    Supply.GetProductSuDetail,
    ({ Pid, SpecData, dbkey, SystemUserId = '' }) => {
      const owner = tenant(dbkey)
      const asked = findProduct(Pid)
      // An unknown id, another seller's product, and a product no longer among its family's
      // products all get the same empty answer.
      if (!asked || asked.family.manufacturer !== owner.Id || !asked.family.products.includes(asked))
        return ''
      // SpecData can lead to a sibling variant. If no product of the family fits the choice, the
      // product asked for is shown instead.
      const found = SpecData ? (chosenProduct(asked.family, readChoice(SpecData)) ?? asked) : asked
      return [detail(found, user(SystemUserId, owner))]
    },
    ['Pid', 'dbkey', 'SystemUserId'],
  )

  platform.serve(
    Supply.DeleteProduct,
    ({ dbkey, Pid, SystemUserId = '' }) => {
      const owner = tenant(dbkey)
      const asker = user(SystemUserId, owner)
      const product = findProduct(Pid)
      // An unknown product makes the left side undefined, which differs from the seller's id, so
      // this one test refuses both missing goods and those of another seller.
      if (product?.family.manufacturer !== owner.Id) throw new Refusal('商品不存在')
      // Accounts of type 3 may not delete at all, and the others may not delete goods that
      // isOthersGoods assigns to somebody else. Both checks must come before the removal, which
      // changes the shared catalogue.
      if (asker.Type === 3 || isOthersGoods(product.family, asker)) throw new Refusal('没有删除商品的权限')
      removeProduct(product)
      return { Result: true }
    },
    ['dbkey', 'Pid', 'SystemUserId'],
  )

  // The answer depends on who asks, not on the fields sent: account types 2 and 4 get true, type 3
  // for example gets false.
  platform.serve(Supply.GetProhibitAgencyEditPrice, (_, asked) => ({
    Result: true,
    BizData: { IsProhibitAgencyEditPrice: [2, 4].includes(account(asked).Type) },
  }))

  platform.serve(
    Supply.GetSuCategoryList,
    ({ dbkey, isEdit }) => {
      const owner = tenant(dbkey).Id
      // Copies a category node and its descendants, setting both flags to the text "True" on each.
      // Working on copies leaves the original nodes unchanged, and a node without menus stays
      // without them.
      const open = (node: CategoryNode): CategoryNode => ({
        ...node,
        menus: node.menus && node.menus.map(open),
        release: 'True',
        isAgency: 'True',
      })
      // Editing offers the complete category list, while other requests get what categoriesOf
      // returns for this seller.
      const shown = isEdit === 'true' ? categories : categoriesOf(owner)
      return { menus: shown.map((category) => open(categoryNode(category, owner))) }
    },
    ['dbkey', 'manufacturersId', 'affiDataId'],
  )
}
