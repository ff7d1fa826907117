/*
 * Checks that the sample data holds together: ids, pictures, prices, specifications and region
 * codes, across the catalogue, shops, promotions and a sample cart. The tests call none of the
 * functions that edit goods, so they don't depend on their order. Several collect the offenders
 * and expect an empty list, so that a failure shows which entries are wrong.
 */
import { expect, test } from 'vitest'
import { sampleCart } from '../cart/sampleCart.ts'
import { drawing } from '../drawing.ts'
import { categoryPoster } from '../floors/sampleFloors.ts'
import { regions } from '../region/regions.ts'
import {
  allFamilies,
  categoriesOf,
  categoryPicture,
  findFamily,
  findProduct,
  productsFor,
  type Category,
} from './catalogue.ts'
import { filesOf } from './files.ts'
import { promotions } from './samples/promotions.ts'
import { findShop, shops } from './samples/shops.ts'
import { warehouse } from './samples/warehouse.ts'
import { specGroups } from './specs.ts'

const products = allFamilies.flatMap((family) => family.products)

const isDrawn = (address: string) => drawing(address.replace(/^\/web/, '')) !== undefined
/**
 * Puts each category before everything beneath it, so that nested categories are checked too.
 */
const below = (list: Category[]): Category[] => list.flatMap((one) => [one, ...below(one.children)])

test('Every id leads to one thing', () => {
  // `toBe` compares identity: if a later family, one of the warehouse included, had the same id,
  // the lookup would return that one and the test would fail.
  for (const family of allFamilies) expect(findFamily(family.id)).toBe(family)
  for (const product of products) expect(findProduct(product.id)).toBe(product)
  // A shop id that leads nowhere gives undefined, which differs from the manufacturer, so it is
  // reported as well.
  expect(
    allFamilies.filter(
      (family) => family.shop && findShop(family.shop)?.manufacturer !== family.manufacturer,
    ),
  ).toEqual([])

  const gifts = promotions.flatMap(({ rules }) =>
    rules.flatMap((rule) => (rule.kind === 'gift' ? [rule.product] : [])),
  )
  expect(gifts.filter((id) => !findProduct(id))).toEqual([])
  for (const { product, unit } of sampleCart()) {
    expect(findProduct(product)?.family.units.map(({ id }) => id)).toContain(unit)
  }
})

test('Every picture is drawn', () => {
  const pictures = [
    ...products.flatMap((product) => product.pictures),
    ...allFamilies.flatMap((family) =>
      family.specs.flatMap((group) => group.materials.map(({ picture }) => picture)),
    ),
    ...warehouse()
      .slice(0, 100)
      .flatMap(({ products }) => products[0]?.pictures ?? []),
    ...allFamilies.flatMap((family) => [family.vrUrl, ...filesOf(family).map((file) => file.ImgWebUrl)]),
    ...categoriesOf('1001').map(({ id }) => categoryPoster(id)),
    ...shops.flatMap(({ logo, banner, qrCodes }) => [logo, banner, ...qrCodes]),
    ...['1001', '1002'].flatMap((id) =>
      below(categoriesOf(id)).map((category) => categoryPicture(category.id, id)),
    ),
  ]
  // Empty addresses are passed over, and the set reports a missing picture once however many goods
  // share it.
  expect([...new Set(pictures)].filter((picture) => picture && !isDrawn(picture))).toEqual([])
})

test('Prices, units and numbers are what a shop could sell by', () => {
  for (const { id, price, marketPrice, stock, family } of products) {
    expect(price > 0 && price < marketPrice && stock >= 0, id).toBe(true)
    expect(
      family.units.every(({ conversion }) => conversion >= 1),
      id,
    ).toBe(true)
    // A `max` of 0 passes with any `min`.
    expect(family.max === 0 || family.max >= family.min, id).toBe(true)
  }
})

test('A complete choice is one product, and a value is released only while a product remains', () => {
  for (const { family, values, isPutaway, id } of products) {
    // Values belong to groups by position. A missing value becomes '', which `fits` takes for an
    // open group.
    const choice = new Map(family.specs.map((group, index) => [group.id, values[index]?.id ?? '']))
    // An offered product must be the only match. One off the shelf must leave nothing, so no
    // offered product may have the same values.
    expect(productsFor(family, choice).map((product) => product.id)).toEqual(isPutaway ? [id] : [])
  }
  const curtain = findFamily('10001')!
  const [colour, size] = curtain.specs
  const navy = colour!.values.find(({ name }) => name === '藏青')!
  const { ProductSpecValueList, ProductSpecdateList } = specGroups(curtain, new Map([[colour!.id, navy.id]]))
  expect(ProductSpecValueList).toEqual([{ id: navy.id, value: '藏青' }, null])
  // With navy chosen, the third size must be the only one that can't be chosen.
  expect(ProductSpecdateList[1]!.filter(({ isrelease }) => !isrelease).map(({ value }) => value)).toEqual([
    size!.values[2]!.name,
  ])
})

test('Every region has a code of its own', () => {
  const codes = regions.flatMap(({ ProvinceValue, CityList }) => [
    ProvinceValue,
    ...CityList.flatMap(({ CityValue, AreaList }) => [
      CityValue,
      ...AreaList.map(({ AreaValue }) => AreaValue),
    ]),
  ])
  expect(codes.every((code) => /^\d{6}$/.test(code))).toBe(true)
  // Provinces, cities and areas go into one set, so a code may not recur on another level either.
  expect(new Set(codes).size).toBe(codes.length)
  expect(regions).toHaveLength(31)
})
