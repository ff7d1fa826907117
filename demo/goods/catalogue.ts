import type { Category, Family, Product, SpecValue, Unit } from './model.ts'
import { categories } from './samples/categories.ts'
import { curtains } from './samples/curtains.ts'
import { hardware, lamps, storage, tableware } from './samples/home.ts'
import { shopGoods } from './samples/shopGoods.ts'
import { bedding, fabrics, floors } from './samples/textiles.ts'
import { warehouse } from './samples/warehouse.ts'

/**
 * The goods of the sample data.
 *
 * A `Family` is what one product page shows. Each choice of its specifications is a `Product` with its own id, price,
 * stock and pictures; that is what carts and orders hold. Lists show one product of a family, or all of them.
 * Families are written down in `goods/`, by kind. What selling changes (stock, numbers sold) is in the state, by product
 * id. What their seller edits changes here, until the next platform starts.
 */

export * from './model.ts'
export { categories } from './samples/categories.ts'
export { brands, labels } from './samples/names.ts'

export const allFamilies: Family[] = [
  ...curtains,
  ...bedding,
  ...floors,
  ...fabrics,
  ...lamps,
  ...storage,
  ...hardware,
  ...tableware,
  ...shopGoods,
]

const everything = [...allFamilies, ...warehouse()]
const familyById = new Map(everything.map((one) => [one.id, one]))
const productById = new Map(everything.flatMap((one) => one.products).map((one) => [one.id, one]))

export const startingStock: ReadonlyMap<string, number> = new Map(
  [...productById.values()].map(({ id, stock }) => [id, stock]),
)

export const findFamily = (id: string): Family | undefined => familyById.get(id)
export const findProduct = (id: string): Product | undefined => productById.get(id)

/** Functions that take back one edit each. */
const undo: (() => void)[] = []

/** Changes a product, a family or a name as their seller does. */
export function editGoods<Goods extends object>(goods: Goods, changes: Partial<Goods>): void {
  const former = Object.fromEntries(Object.keys(changes).map((name) => [name, goods[name as keyof Goods]]))
  undo.push(() => Object.assign(goods, former))
  Object.assign(goods, changes)
  words.clear()
}

/** Lets `restoreGoods` undo the changes that are about to be made to a list of names. */
export function rememberList<Item>(list: Item[]): Item[] {
  const former = [...list]
  undo.push(() => list.splice(0, list.length, ...former))
  return list
}

export function addFamily(family: Family): void {
  allFamilies.push(family)
  familyById.set(family.id, family)
  for (const product of family.products) productById.set(product.id, product)
  undo.push(() => {
    allFamilies.splice(allFamilies.indexOf(family), 1)
    familyById.delete(family.id)
    for (const { id } of family.products) productById.delete(id)
  })
}

/** A family goes with its last product. */
export function removeProduct(product: Product): void {
  const { family } = product
  editGoods(family, { products: family.products.filter((one) => one !== product) })
  if (family.products.length) return
  const place = allFamilies.indexOf(family)
  allFamilies.splice(place, 1)
  undo.push(() => allFamilies.splice(place, 0, family))
}

/** Undoes all edits: each new demo platform starts with the original goods. */
export function restoreGoods(): void {
  while (undo.length) undo.pop()!()
  words.clear()
}

const categoryById = new Map<string, { name: string; path: string }>()
function nameAll(list: Category[], above: string): void {
  for (const { id, name, children } of list) {
    categoryById.set(id, { name, path: `${above}${name}` })
    nameAll(children, `${above}${name} `)
  }
}
nameAll(categories, '')

export const categoryName = (id: string): string => categoryById.get(id)?.name ?? ''

const words = new Map<Family, string>()
/** Everything that a search finds a product by. */
export function searchWords(product: Product): string {
  const { family, model, code, barcode } = product
  let common = words.get(family)
  if (common === undefined) {
    const { name, category, brand, labels } = family
    common = [name, categoryById.get(category)?.path, brand.name, ...labels.map((one) => one.name)].join(' ')
    words.set(family, common)
  }
  return `${common} ${specText(product)} ${model} ${code} ${barcode}`.toLowerCase()
}

/** What a manufacturer sells, in the order of its lists; in the multi-shop edition also by shop. */
export function familiesOf(manufacturer: string, shop?: string): Family[] {
  return allFamilies
    .filter((one) => one.manufacturer === manufacturer && (!shop || one.shop === shop))
    .sort((a, b) => b.orderIndex - a.orderIndex)
}

/** Whether the goods belong to a category or to one below it. */
export const isIn = (family: Family, category: string): boolean =>
  !category || family.category.startsWith(category)

/** The categories in which a manufacturer, or one of its shops, sells something. */
export function categoriesOf(manufacturer: string, shop?: string): Category[] {
  const sold = familiesOf(manufacturer, shop)
  const prune = (list: Category[]): Category[] =>
    list
      .filter((category) => sold.some((family) => isIn(family, category.id)))
      .map((category) => ({ ...category, children: prune(category.children) }))
  return prune(categories)
}

/** Shows one of the category's goods. */
export function categoryPicture(id: string, manufacturer: string, shop?: string): string {
  const family = familiesOf(manufacturer, shop).find((one) => isIn(one, id))
  return family?.products[0]?.pictures[0]?.replace('/product/', '/category/').replace('-1.svg', '.svg') ?? ''
}

/** A choice of specifications as requests carry it: for each group "group-value,". */
export function readChoice(SpecData: string): Map<string, string> {
  return new Map(
    SpecData.split(',')
      .filter(Boolean)
      .map((pair) => pair.split('-') as [string, string]),
  )
}

export const isOffered = ({ isPutaway }: Product): boolean => isPutaway

/** Whether a product has every value of a choice. */
export const fits = (product: Product, choice: Map<string, string>): boolean =>
  product.family.specs.every((group, index) => {
    const chosen = choice.get(group.id)
    return !chosen || product.values[index]?.id === chosen
  })

/** The products that a choice, complete or not, leaves open. */
export const productsFor = (family: Family, choice: Map<string, string>): Product[] =>
  family.products.filter((product) => isOffered(product) && fits(product, choice))

/** The product of a complete choice, also one that is off the shelf; undefined while a group is open. */
export const chosenProduct = (family: Family, choice: Map<string, string>): Product | undefined =>
  family.specs.length && family.specs.every(({ id }) => choice.get(id))
    ? family.products.find((product) => fits(product, choice))
    : undefined

/** Whether a value can still be chosen beside what is chosen in the other groups. */
export function isReleased(
  family: Family,
  choice: Map<string, string>,
  group: string,
  value: SpecValue,
): boolean {
  return productsFor(family, new Map(choice).set(group, value.id)).length > 0
}

/** Some goods are a dealer's own. */
const dealersGoods: Record<string, string> = { '10035': '3002', '10046': '3002' }
export const ownerOf = ({ id, manufacturer }: Family): string => dealersGoods[id] ?? manufacturer

/** Goods of the manufacturer, for a dealer and the dealer's staff. */
export function isOthersGoods(family: Family, { Type, ParentId, ManufacturersId }: Asker): boolean {
  const isDealer = Type === 3 ? ParentId !== ManufacturersId : Type !== 1
  return isDealer && ownerOf(family) === ManufacturersId
}
type Asker = { Type: number; ParentId: string; ManufacturersId: string }

/** What a product costs its seller: less than its price, where nobody has written it down. */
export const costOf = ({ costPrice, price }: Product): number => costPrice ?? Math.round(price * 62) / 100

export const specText = (product: Product): string => product.values.map((value) => value.name).join(' ')

/** A price of one base unit in another unit. */
export const priceIn = (unit: Unit, price: number): number => Math.round(price * unit.conversion * 100) / 100

/** The unit's name with what it holds, as "箱(10片)". */
export function unitText(family: Family, unit: Unit): string {
  return unit.conversion === 1 ? unit.name : `${unit.name}(${unit.conversion}${family.units[0]?.name ?? ''})`
}
