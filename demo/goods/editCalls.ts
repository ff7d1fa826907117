/*
 * Serves the forms by which sellers add and change goods, and the brands, labels, units and
 * categories these are sorted by. `recordOf` turns a product into the flat, textual record of the
 * form; `familyFields` and `productFields` turn a record back into the two objects it came from.
 * Changes to the catalogue go through `editGoods`, `rememberList` or `addFamily`, which note how
 * to undo them, so that `restoreGoods` can bring the original goods back. A direct change to a
 * catalogue object would outlast that.
 */
import * as Edit from '../../src/platform/goodsEdit.ts'
import { Refusal, type Platform } from '../platform.ts'
import { rights } from '../rights.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'
import {
  addFamily,
  brands,
  categories,
  categoryName,
  costOf,
  editGoods,
  familiesOf,
  findProduct,
  isOthersGoods,
  labels,
  ownerOf,
  rememberList,
  type Category,
  type Family,
  type Named,
  type Product,
} from './catalogue.ts'

/**
 * The level whose price is also the product's own `price`: `recordOf` fills it from there and
 * `productFields` writes it back.
 */
const retail = '7304'

/** Where sellers add goods and change them. */
export function serveGoodsEdit(platform: Platform, state: State): void {
  const { tenant, user } = rights(state)

  // Goods of different families may carry the same unit, so units are merged by name; the last id
  // found for a name wins. The seller's own units follow unmerged.
  const unitsOf = (owner: string): Named[] => [
    ...new Map(
      familiesOf(owner).flatMap(({ units }) => units.map(({ id, name }) => [name, { id, name }])),
    ).values(),
    ...state.ownUnits,
  ]

  /** Undefined when there never was such a product; one that was deleted can't be changed any more. */
  function kept(Pid: string, owner: string): Product | undefined {
    // `removeProduct` takes a product out of its family but leaves it in the lookup by id, so a
    // deleted one is still found here and is recognised by its absence from `products`.
    const product = findProduct(Pid)
    if (!product) return undefined
    const { manufacturer, products } = product.family
    if (manufacturer !== owner || !products.includes(product)) throw new Refusal('商品不存在')
    return product
  }

  // Without a product this gives the blank form for a new one, already set to be on the shelf. The
  // first unit is the base unit; the others are larger ones, whose `isClosed` appears reversed as
  // `IsOrder`.
  function recordOf(product: Product | undefined): Edit.ProductRecord {
    const family = product?.family
    const [base, ...larger] = family?.units ?? []
    const label = family?.labels[0]
    return {
      Name: family?.name ?? '',
      CategoryId: family?.category ?? '',
      CategoryName: family ? categoryName(family.category) : '',
      UnitId: base?.id ?? '',
      UnitName: base?.name ?? '',
      LargerUnits: larger.map(({ id, name, conversion, isClosed }) => ({
        Id: id,
        Name: name,
        Ratio: String(conversion),
        IsOrder: !isClosed,
      })),
      MarketPrice: product ? String(product.marketPrice) : '',
      CostPrice: product ? String(costOf(product)) : '',
      LevelPrices: state.levels.map(({ IdStr, Name }) => ({
        Id: IdStr,
        LevelName: Name,
        OrderPrice: String(
          product?.levelPrices?.[IdStr] ?? (product && IdStr === retail ? product.price : ''),
        ),
      })),
      IsPutaway: product?.isPutaway ?? true,
      ModelNum: product?.model ?? '',
      BrandId: family?.brand.id ?? '',
      BrandName: family?.brand.name ?? '',
      LabelId: label?.id ?? '',
      LabelName: label?.name ?? '',
      ProductCode: product?.code ?? '',
      Barcode: product?.barcode ?? '',
    }
  }

  platform.serve(
    Edit.GetEditProduct,
    ({ dbkey, Pid }) => {
      const owner = tenant(dbkey)
      const product = kept(Pid, owner.Id)
      // A call without a Pid asks for the blank form; a Pid that leads nowhere is refused.
      if (Pid && !product) throw new Refusal('商品不存在')
      return {
        Result: true,
        ReturnObj: {
          Product: recordOf(product),
          CustomerId: product ? ownerOf(product.family) : owner.Id,
          ProductImgList: (product?.pictures ?? []).map((address) => ({
            IdStr: address,
            ImgWebUrl: address,
          })),
        },
      }
    },
    ['dbkey', 'SystemUserId'],
  )

  /** What a dealer can't change of its manufacturer's goods: what sorts them, their units, and all prices. */
  function refuseOthers(now: Edit.ProductRecord, wanted: Edit.ProductRecord): void {
    // Both records become text for comparison. Prices are made numbers first, so "12.50" equals
    // "12.5" and a blank equals 0. Larger units are compared as they stand, where a ratio of
    // "10.0" differs from "10". The order of the level prices counts too.
    const closed = ({
      CategoryId,
      UnitId,
      BrandId,
      LabelId,
      LargerUnits,
      MarketPrice,
      CostPrice,
      LevelPrices,
    }: Edit.ProductRecord) =>
      JSON.stringify([
        [CategoryId, UnitId, BrandId, LabelId, LargerUnits],
        [MarketPrice, CostPrice, ...LevelPrices.map(({ OrderPrice }) => OrderPrice)].map(Number),
      ])
    if (closed(now) !== closed(wanted)) throw new Refusal('不能修改厂家商品的价格和类别')
  }

  // The base unit has to come first with a conversion of 1, since `recordOf` and `unitText` take
  // the first unit for the base. A record without a brand gets the first brand of the list.
  function familyFields(record: Edit.ProductRecord): Partial<Family> {
    const named = (id: string, name: string): Named => ({ id, name })
    return {
      name: record.Name,
      category: record.CategoryId,
      brand: record.BrandId ? named(record.BrandId, record.BrandName) : brands[0]!,
      units: [
        { id: record.UnitId, name: record.UnitName, conversion: 1 },
        ...record.LargerUnits.map(({ Id, Name, Ratio, IsOrder }) => ({
          id: Id,
          name: Name,
          conversion: Number(Ratio),
          isClosed: !IsOrder,
        })),
      ],
    }
  }

  /**
   * The product's fields from an edited record. Customers pay the retail level's price, or else the market price; other
   * levels may have their own.
   */
  function productFields(record: Edit.ProductRecord): Partial<Product> {
    // Blank prices are dropped, while "0" is text and stays. With a market price of 100 and a
    // retail price of 80 customers pay 80; with the retail price blank they pay 100.
    const prices = record.LevelPrices.filter(({ OrderPrice }) => OrderPrice)
    const levelPrices = Object.fromEntries(prices.map(({ Id, OrderPrice }) => [Id, Number(OrderPrice)]))
    const marketPrice = Number(record.MarketPrice)
    const price = levelPrices[retail] ?? marketPrice
    // A blank cost must become undefined, not 0, so that `costOf` estimates it: 49.6 for a price
    // of 80.
    return {
      marketPrice,
      costPrice: record.CostPrice ? Number(record.CostPrice) : undefined,
      price,
      levelPrices,
      isPutaway: record.IsPutaway,
      model: record.ModelNum,
      code: record.ProductCode,
      barcode: record.Barcode,
    }
  }

  platform.serve(
    Edit.SaveProduct,
    ({ dbkey, Pid, SystemUserId = '', paramJson: record }) => {
      const owner = tenant(dbkey)
      const asker = user(SystemUserId, owner)
      const product = kept(Pid, owner.Id)
      const label = labels.find(({ id }) => id === record.LabelId)
      if (product) {
        const { family } = product
        // Runs before both edits, so a refused record changes nothing.
        if (isOthersGoods(family, asker)) refuseOthers(recordOf(product), record)
        // Of its labels the form knows the first.
        const others = family.labels.slice(1).filter((one) => one !== label)
        // With labels A, B, C, choosing B gives B, C: the new label replaces the first and isn't
        // repeated. Choosing none also leaves B, C.
        editGoods(family, { ...familyFields(record), labels: label ? [label, ...others] : others })
        editGoods(product, productFields(record))
        return { Result: true }
      }
      // The owner's first family supplies the fields that the form doesn't have, such as the
      // manufacturer, so the owner needs to have one already.
      const like = familiesOf(owner.Id)[0]!
      // The order of the spreads matters: the copied family first, then blanks for what must not
      // be inherited, then the form's fields. An `orderIndex` above the highest puts the new
      // family at the head of `familiesOf`.
      const family: Family = {
        ...like,
        id: freshId(),
        labels: label ? [label] : [],
        notes: '',
        description: '',
        parameters: [],
        specs: [],
        min: 0,
        max: 0,
        loadingFee: 0,
        priceName: '',
        isOrder: true,
        cargoPeriod: '',
        vrUrl: '',
        presell: undefined,
        promotion: undefined,
        orderIndex: Math.max(...familiesOf(owner.Id).map(({ orderIndex }) => orderIndex)) + 1,
        products: [],
        ...familyFields(record),
      }
      // The product takes the id sent with the form, under which its new pictures were kept in the
      // state.
      const added: Product = {
        id: Pid,
        family,
        values: [],
        model: '',
        code: '',
        barcode: '',
        price: 0,
        marketPrice: 0,
        pictures: state.newPictures.get(Pid) ?? [],
        isPutaway: true,
        stock: 0,
        sold: 0,
        soldThisMonth: 0,
        ...productFields(record),
      }
      // Has to precede `addFamily`, which enters the products that the family holds at that moment
      // into the lookup by id.
      family.products.push(added)
      addFamily(family)
      state.stock.set(Pid, 100)
      return { Result: true }
    },
    ['dbkey', 'Pid', 'SystemUserId', 'paramJson'],
  )

  platform.serve(
    Edit.GetSuUnitList,
    ({ dbkey }) =>
      unitsOf(tenant(dbkey).Id).map(({ id, name }) => ({ IdStr: id, Name: name, IsAgency: true })),
    ['dbkey'],
  )

  // Searches depth first; a branch without the id adds an empty list, which `flatMap` drops, so no
  // match gives undefined.
  const findCategory = (id: string, list: Category[] = categories): Category | undefined =>
    list.flatMap((one) => (one.id === id ? one : (findCategory(id, one.children) ?? [])))[0]

  platform.serve(
    Edit.SaveProductSign,
    ({ dbkey, Kind, Id, Name, ParentId }) => {
      tenant(dbkey)
      // 0 stands for brands, 1 for labels, 3 for categories; any other number means units.
      const kind = Number(Kind)
      if (kind === 3) {
        const found = findCategory(Id)
        if (found) {
          editGoods(found, { name: Name })
          return { Result: true, ReturnObj: Id }
        }
        const level = ParentId ? findCategory(ParentId)?.children : categories
        if (!level) throw new Refusal('上级类别不存在')
        // A category's id begins with its parent's, which is what `isIn` relies on. Under 01 with
        // two children the new id is 0172.
        const id = `${ParentId}${String(70 + level.length)}`
        // `rememberList` copies the list before the push; called afterwards, it would keep the new
        // entry on undo.
        rememberList(level).push({ id, name: Name, children: [] })
        return { Result: true, ReturnObj: id }
      }
      const list = kind === 0 ? brands : kind === 1 ? labels : state.ownUnits
      const found = list.find(({ id }) => id === Id)
      const id = found?.id ?? freshId()
      if (found) editGoods(found, { name: Name })
      else rememberList(list).push({ id, name: Name })
      return { Result: true, ReturnObj: id }
    },
    ['dbkey', 'Kind', 'Name'],
  )

  platform.serve(
    Edit.DeleteProductSign,
    ({ dbkey, Kind, Id }) => {
      const owner = tenant(dbkey).Id
      const kind = Number(Kind)
      // Only this manufacturer's goods are looked at. A category also counts as used when goods
      // are in one below it, as 0102 is below 01.
      const isUsed = familiesOf(owner).some(
        ({ brand, labels: own, units, category }) =>
          [brand.id, category, ...own.map(({ id }) => id), ...units.map(({ id }) => id)].includes(Id) ||
          (kind === 3 && category.startsWith(Id)),
      )
      if (isUsed) throw new Refusal('还有商品在使用，不能删除')
      if (kind === 3) {
        // Looks through a whole level before going deeper. A category goes together with its
        // children.
        const drop = (list: Category[]): void => {
          const place = list.findIndex(({ id }) => id === Id)
          if (place >= 0) rememberList(list).splice(place, 1)
          else list.forEach(({ children }) => drop(children))
        }
        drop(categories)
        return { Result: true }
      }
      const list = kind === 0 ? brands : kind === 1 ? labels : state.ownUnits
      const place = list.findIndex(({ id }) => id === Id)
      // An id that isn't in the list is no failure, but it must not reach the splice, where -1
      // would remove the last entry.
      if (place >= 0) rememberList(list).splice(place, 1)
      return { Result: true }
    },
    ['dbkey', 'Kind', 'Id'],
  )
}
