import { colours } from '../../drawing/colours.ts'
import type { Family, Named, Presell, Product, Promotion, SpecGroup } from '../model.ts'
import { categoryNamed } from './categories.ts'
import { brands, labels } from './names.ts'

/** A family as its list writes it down; what is left out takes the usual value. */
export interface Written {
  name: string
  /** The way to its category, as "窗饰/窗帘/遮光帘". */
  category: string
  brand: string
  /** How it is drawn, as "curtain" or "rug-stripes"; "" for goods without a picture. */
  drawing: string
  /** Its own, in place of drawn ones. */
  pictures?: string[]
  model: string
  price: number
  unit: string
  /** Larger units, with what they hold. */
  units?: Record<string, number>
  /** Colours, and what one costs more. A family without them is drawn in `colour`. */
  colours?: string[]
  colour?: string
  /** A further group, its values with what they cost more. Values that end in "定制" are made to measure. */
  specs?: Record<string, Record<string, number>>
  /** What made-to-measure values can be made of: colours, or sizes. */
  materials?: string[]
  /** Choices that aren't sold, as the values' names. */
  without?: string[][]
  soldOut?: string[][]
  labels?: string[]
  notes?: string
  text: string[]
  /** HTML that is added to the end of the description as it is. */
  markup?: string
  parameters?: Record<string, string>
  min?: number
  max?: number
  loadingFee?: number
  priceName?: string
  isOrder?: boolean
  cargoPeriod?: string
  hasVr?: boolean
  presell?: Presell
  promotion?: Promotion
}

/** The families of one list. Their ids start with `first`, so that a list can grow without moving others. */
export function families(first: number, manufacturer: string, shop: string, list: Written[]): Family[] {
  return list.map((written, index) => family(String(first + index), manufacturer, shop, written))
}

function family(id: string, manufacturer: string, shop: string, written: Written): Family {
  const groups: [name: string, values: Record<string, number>][] = [
    ...(written.colours
      ? [['颜色', Object.fromEntries(written.colours.map((name) => [name, 0]))] as const]
      : []),
    ...Object.entries(written.specs ?? {}),
  ].map(([name, values]) => [name, values])
  const specs: SpecGroup[] = groups.map(([name, values], group) => ({
    id: `${id}${group + 1}`,
    name,
    values: Object.keys(values).map((value, index) => ({
      id: `${id}${group + 1}${two(index + 1)}`,
      name: value,
      isCustom: value.endsWith('定制'),
    })),
    materials: Object.keys(values).some((value) => value.endsWith('定制'))
      ? (written.materials ?? []).map((material, index) => ({
          id: `${id}9${two(index + 1)}`,
          name: material,
          picture: `/web/Upload/material/${colourNumber(material in colours ? material : (written.colours?.[0] ?? '米白'))}.svg`,
        }))
      : [],
  }))
  const made: Family = {
    id,
    manufacturer,
    shop,
    name: written.name,
    category: categoryNamed(written.category).id,
    brand: named(brands, written.brand),
    labels: (written.labels ?? []).map((name) => named(labels, name)),
    notes: written.notes ?? '',
    description: '',
    parameters: Object.entries(written.parameters ?? {}).map(([Name, Value]) => ({ Name, Value })),
    specs,
    units: Object.entries({ [written.unit]: 1, ...written.units }).map(([name, conversion], index) => ({
      id: `${id}8${index + 1}`,
      name,
      conversion,
    })),
    min: written.min ?? 0,
    max: written.max ?? 0,
    loadingFee: written.loadingFee ?? 0,
    priceName: written.priceName ?? '',
    isOrder: written.isOrder ?? true,
    cargoPeriod: written.cargoPeriod ?? '',
    vrUrl: written.hasVr ? `/web/Upload/vr/${written.drawing}.svg` : '',
    presell: written.presell,
    promotion: written.promotion,
    // What sells and what is new stands first.
    orderIndex:
      chance(id, 600) +
      (written.labels?.includes('热销') ? 400 : 0) +
      (written.labels?.includes('新品') ? 200 : 0),
    products: [],
  }
  made.products = choices(groups.map(([, values]) => Object.entries(values))).map((choice, index) => {
    const names = choice.map(([name]) => name)
    const colour = written.colours ? (names[0] ?? '') : (written.colour ?? '米白')
    const price = cents(written.price + choice.reduce((sum, [, more]) => sum + more, 0))
    const among = (list?: string[][]) =>
      list?.some((one) => one.every((name) => names.includes(name))) ?? false
    const productId = `${id}${two(index + 1)}`
    const sold = 20 + chance(productId + 'sold', 1400)
    const product: Product = {
      id: productId,
      family: made,
      values: choice.map(([name], group) => specs[group]!.values.find((value) => value.name === name)!),
      model: made.specs.length ? `${written.model}-${two(index + 1)}` : written.model,
      code: `${manufacturer}${productId}`,
      barcode: barcode(`69${manufacturer.slice(-2)}${productId.padStart(8, '0')}`),
      price,
      marketPrice: Math.ceil(price * 1.55),
      pictures:
        written.pictures ??
        (written.drawing ? [1, 2, 3] : []).map(
          (shot) => `/web/Upload/product/${written.drawing}/${colourNumber(colour)}-${shot}.svg`,
        ),
      isPutaway: !among(written.without),
      stock: among(written.soldOut) ? 0 : 30 + chance(productId, 900),
      sold,
      soldThisMonth: Math.ceil(sold * (0.05 + chance(productId + 'month', 20) / 100)),
    }
    return product
  })
  made.description = describe(written, made)
  return made
}

function describe({ text, markup = '' }: Written, { name, parameters, products }: Family): string {
  const [, scene, detail] = products[0]?.pictures ?? []
  const [first = '', ...others] = text
  const picture = (address: string | undefined, alt: string) =>
    address ? `<p><img src="${address}" alt="${alt}"></p>` : ''
  const rows = parameters.map(({ Name, Value }) => `<tr><th>${Name}</th><td>${Value}</td></tr>`)
  return [
    `<h3>${name}</h3>`,
    `<p>${first}</p>`,
    picture(scene, name),
    ...others.map((one) => `<p>${one}</p>`),
    picture(detail, '细节'),
    rows.length ? `<table><tbody>${rows.join('')}</tbody></table>` : '',
    markup,
  ].join('')
}

function choices<Value>(groups: Value[][]): Value[][] {
  return groups.reduce<Value[][]>(
    (all, group) => all.flatMap((one) => group.map((value) => [...one, value])),
    [[]],
  )
}

function named(list: Named[], name: string): Named {
  const found = list.find((one) => one.name === name)
  if (!found) throw new Error(`No brand or label is named ${name}`)
  return found
}

const colourNames = Object.keys(colours)
function colourNumber(name: string): number {
  const number = colourNames.indexOf(name)
  if (number < 0) throw new Error(`No colour is named ${name}`)
  return number
}

const two = (number: number) => String(number).padStart(2, '0')
const cents = (amount: number) => Math.round(amount * 100) / 100

/** Always the same for the same text, below `limit`. */
function chance(text: string, limit: number): number {
  let hash = 2166136261
  for (const letter of text) hash = Math.imul(hash ^ letter.charCodeAt(0), 16777619)
  return ((hash ^ (hash >>> 15)) >>> 0) % limit
}

/** Twelve digits with their check digit. */
function barcode(digits: string): string {
  const sum = [...digits].reduce((total, digit, index) => total + Number(digit) * (index % 2 ? 3 : 1), 0)
  return digits + ((10 - (sum % 10)) % 10)
}
