/*
 * Checks the demo shop through the same functions that serve it, without any network call. Most of
 * these tests log in by name through visit, which builds a fresh platform and hands back its state
 * together with list, page and detail functions bound to that customer. The tests then compare
 * what one function reports with another, for example a list row with its product page, or change
 * the state and ask again. The last test needs no customer and checks the sample floors against
 * the catalogue and the drawings.
 */
import { expect, test } from 'vitest'
import { drawing } from '../drawing.ts'
import { floorPages } from '../floors/sampleFloors.ts'
import { SamplePlatform } from '../index.ts'
import { categories, chosenProduct, findFamily, findProduct, readChoice, type Product } from './catalogue.ts'
import { shelfFor } from './productCard.ts'
import { detailOf } from './productDetail.ts'
import { findGoods, pageOf } from './search.ts'
import { pricesFor } from '../presale/presellOrder.ts'

/**
 * Resolves a login to its account, and the account to its seller through ManufacturersId. The
 * login must belong to an account with a customer, because customer.Id is read at once; a seller's
 * own account would throw here.
 */
function visit(login: string) {
  const { state } = new SamplePlatform()
  const account = state.accounts.find((one) => one.Account === login)!
  const owner = state.manufacturers.find(({ Id }) => Id === account.ManufacturersId)!
  const shelf = () => shelfFor(state, owner, account.customer)
  return {
    state,
    customer: account.customer!.Id,
    // The shelf is built anew for each search, so a test that changes the state between two
    // searches compares results from before and after the change. Search results are functions,
    // and calling them yields the rows.
    find: (filters: Parameters<typeof findGoods>[2]) =>
      findGoods(owner.Id, shelf(), filters).map((card) => card()),
    // A page holds 20 cards, and page numbers start at 1.
    page: (number: number, filters: Parameters<typeof findGoods>[2]) =>
      pageOf(findGoods(owner.Id, shelf(), filters), number, 20),
    detail: (product: Product) => detailOf(state, product, owner, account.customer),
  }
}

test.each(['huiyuan', 'liancai'])('What a list promises %s, the product page keeps', (login) => {
  const { find, detail } = visit(login)
  const rows = find({ isPack: 'false' })
  // Guards the loop below, which would pass without checking anything if the list came back empty.
  expect(rows.length).toBeGreaterThan(60)
  for (const row of rows) {
    const product = findProduct(row.IdStr)!
    const shown = detail(product)
    const { OldOrderPrice, MemberPrice, IsShowMemberPrice, PresellPrice, PriceName, MaxOrderCount } = shown
    expect(row).toMatchObject({ OldOrderPrice, MemberPrice, IsShowMemberPrice, PriceName, MaxOrderCount })
    expect(row.PresellPrice).toBe(PresellPrice)

    // The values that the page marks as chosen lead to this same product, and can all be chosen.
    const choice = shown.SpecNameList.map(
      ({ id }, index) => `${id}-${shown.ProductSpecValueList[index]?.id},`,
    )
    // Joins one "group-value," piece per spec group, the form readChoice parses, and expects the
    // very same product object back. A product without spec groups yields no pieces and is
    // skipped.
    if (choice.length) expect(chosenProduct(product.family, readChoice(choice.join('')))).toBe(product)
    for (const [index, values] of shown.ProductSpecdateList.entries()) {
      expect(values.find(({ id }) => id === shown.ProductSpecValueList[index]?.id)?.isrelease).toBe(true)
    }
  }
})

// Compares the price an order would take with the price on the page, once for a member price and
// once for a running presale. The member price must also lie below the plain price, or equal but
// undiscounted figures would pass.
test('A presale order costs members what the sheet shows them', () => {
  const { state, customer, detail } = visit('huiyuan')
  const priceOf = pricesFor(state, state.customers.get(customer))
  const book = findProduct('1008601')!
  expect(priceOf(book)).toBe(detail(book).MemberPrice)
  expect(priceOf(book)).toBeLessThan(book.price)
  const onSale = findProduct('1000401')!
  expect(priceOf(onSale)).toBe(detail(onSale).PresellPrice)
})

test('Filters leave what they name, and orders hold', () => {
  const { find, state } = visit('kehu')
  const all = find({}).length
  // The two stock filters must split the list without gap or overlap, so their counts add up to
  // the unfiltered count.
  expect(find({ isStock: '1' }).length + find({ isStock: '2' }).length).toBe(all)
  expect(find({ isStock: '2' }).length).toBeGreaterThan(0)

  // Several categories show the goods of each.
  const [beds, lamps] = ['床品', '灯具'].map((name) => categories.find((one) => one.name === name)!.id)
  const inEach = [beds, lamps].map((categoryId) => find({ categoryId }).length)
  expect(inEach).not.toContain(0)
  // The plain sum holds because no product is listed under both categories; a shared one would be
  // counted twice on the right.
  expect(find({ categoryId: `${beds},${lamps}` })).toHaveLength(inEach[0]! + inEach[1]!)

  // A colour shows the goods in that colour; all words have to fit.
  const green = find({ content: '墨绿 窗帘' })
  expect(green.map(({ IdStr }) => findProduct(IdStr)!.values[0]?.name)).toEqual(green.map(() => '墨绿'))
  expect(green.length).toBeGreaterThan(1)
  expect(find({ content: '墨绿 没有这个词' })).toEqual([])

  // Rows that show a text in place of a price are left out. For the others the price compared is
  // the presale price while a presale applies, otherwise the order price.
  const prices = find({ isPack: 'false', orderBy: 'priceAsc' })
    .filter(({ IsAllowPriceName }) => !IsAllowPriceName)
    .map(({ IsSalesPresell, PresellPrice, OldOrderPrice }) =>
      IsSalesPresell ? PresellPrice! : OldOrderPrice,
    )
  // Sorts a copy, since sort works in place and would otherwise compare the array with itself.
  expect(prices).toEqual([...prices].sort((one, other) => one - other))

  // Goods that have sold out move to the other side of the stock filter.
  for (const { id } of findFamily('10061')!.products) state.stock.set(id, 0)
  expect(find({ isStock: '2' }).map(({ AffiliationId }) => AffiliationId)).toContain('10061')
})

test('Pages of a long list hold each row once', () => {
  const { page } = visit('kehu')
  const filters = { content: '全部现货' }
  // Asks for pages 1 to 101. At 20 rows each, 100 pages hold the 2000 rows, and the empty string
  // returned for page 101 becomes an empty array here.
  const rows = Array.from({ length: 101 }, (_, index) => page(index + 1, filters)).flatMap((one) => one || [])
  expect(new Set(rows.map(({ IdStr }) => IdStr)).size).toBe(2000)
  expect(rows.every(({ RecordCount }) => RecordCount === 2000)).toBe(true)
  expect(page(101, filters)).toBe('')
})

test('A presale counts what was bought in it, for everyone and for the customer', () => {
  const { state, customer, detail } = visit('kehu')
  const product = findProduct('1000401')!
  const { MaxOrderCount = 0, PresellSoldQty = 0, SaleCuCount = 0 } = detail(product)
  state.reservations.push(
    { family: '10004', customer, count: 8 },
    { family: '10004', customer: 'C2002', count: 5 },
  )
  // The customer's own 8 lower the order limit by 8, while the sold quantity rises by 8 + 5 = 13.
  // The two entries raise SaleCuCount by 2.
  expect(detail(product)).toMatchObject({
    MaxOrderCount: MaxOrderCount - 8,
    PresellSoldQty: PresellSoldQty + 13,
    SaleCuCount: SaleCuCount + 2,
  })
  // Moves the start of the sample data back a week instead of changing the clock, which is enough
  // to end this presale.
  state.startedAt -= 7 * 24 * 3_600_000
  expect(detail(product)).toMatchObject({ IsSalesPresell: false, MaxOrderCount: 0 })
})

test('Every floor has its goods and its pictures', () => {
  const floors = floorPages.flatMap((page) => page.floors)
  expect(floors.flatMap(({ products = [] }) => products).filter((id) => !findFamily(id))).toEqual([])
  const tiles = floors.flatMap(({ tiles = [] }) => tiles)
  expect(
    tiles.filter(({ picture }) => !drawing(picture.replace(/^\/web/, ''))).map(({ text }) => text),
  ).toEqual([])
  // Tiles of type 1 must name a known product. Comparing lists of texts rather than counts makes a
  // failure show which tiles are wrong.
  expect(tiles.filter(({ type, id = '' }) => type === 1 && !findProduct(id)).map(({ text }) => text)).toEqual(
    [],
  )
})
