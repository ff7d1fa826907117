import {
  findProduct,
  isOffered,
  specText,
  type Presell,
  type Product,
  type Unit,
} from '../goods/catalogue.ts'
import { presellNow, type Reservation } from '../goods/presell.ts'
import type { CartEntry } from './cart.ts'

/** Goods that somebody wants to buy, wherever they come from. */
export interface BasketLine {
  id: string
  product: Product
  unit: Unit
  /** In `unit`. */
  count: number
  customSpecs: string
  remark: string
  inlocation: string
  /** Sold in this presale or flash sale. */
  presell?: Presell
  /** Part of a package with this id; otherwise "". */
  package: string
  /** What the package asks for one base unit. */
  packagePrice?: number
  /** The promotion whose shopping list holds it; otherwise "". */
  promotion: string
}

export type Wanted = { product: string; count: number | string } & Partial<
  Pick<BasketLine, 'id' | 'customSpecs' | 'remark' | 'inlocation' | 'package' | 'promotion'>
> & {
    /** "" for the unit that prices are kept in. */
    unit?: string
    isPresell?: boolean
  }

/** Undefined when there is no such product, unit or quantity. */
export function basketLine(wanted: Wanted): BasketLine | undefined {
  const product = findProduct(String(wanted.product))
  const unit = product?.family.units.find(({ id }, index) => (wanted.unit ? id === wanted.unit : index === 0))
  const count = Number(wanted.count)
  if (!product || !unit || !(count > 0)) return undefined
  return {
    id: wanted.id || product.id,
    product,
    unit,
    count,
    customSpecs: wanted.customSpecs ?? '',
    remark: wanted.remark ?? '',
    inlocation: wanted.inlocation ?? '',
    presell: wanted.isPresell ? product.family.presell : undefined,
    package: wanted.package ?? '',
    promotion: wanted.promotion ?? '',
  }
}

/** A cart line as it is sold at this moment: before and after a presale it holds ordinary goods. */
export function fromCart(
  entry: CartEntry,
  state: { startedAt: number; reservations: Reservation[] },
): BasketLine | undefined {
  const product = findProduct(entry.product)
  const isPresell = product !== undefined && (presellNow(product.family, state)?.isRunning ?? false)
  return basketLine({ ...entry, isPresell })
}

export const baseUnits = ({ count, unit }: Pick<BasketLine, 'count' | 'unit'>): number =>
  Math.round(count * unit.conversion * 100) / 100

/** Why a line can't be ordered; "" when it can. */
export function limitRefusal(line: BasketLine): string {
  const { product, unit, count } = line
  const { family } = product
  const name = `“${family.name}”`
  if (!isOffered(product)) return `${name}已下架`
  if (!family.isOrder) return `${name}暂不接受订购`
  // Packages have quantity limits of their own.
  if (line.package) return ''
  if (family.min && count < family.min) return `${name}最少订${family.min}${unit.name}`
  if (family.max && count > family.max) return `${name}最多订${family.max}${unit.name}`
  return ''
}

/** The materials of what is made to measure, by name. */
function materialNames({ product, customSpecs }: Pick<BasketLine, 'product' | 'customSpecs'>): string {
  const ids: string[] = customSpecs.match(/\d+/g) ?? []
  return product.family.specs
    .flatMap(({ materials }) => materials)
    .filter(({ id }) => ids.includes(id))
    .map(({ name }) => name)
    .join('、')
}

/** What every line of goods tells, in a cart or an order. */
export function goodsData(
  line: Pick<BasketLine, 'product' | 'unit' | 'customSpecs' | 'remark' | 'inlocation'> & { isGift: boolean },
) {
  const { product, unit } = line
  const materials = materialNames(line)
  return {
    ProductIdStr: product.id,
    PName: product.family.name,
    SpeName: specText(product) + (materials && `（${materials}）`),
    ImgWebUrl: product.pictures[0] ?? '',
    UnitName: unit.name,
    IsGift: line.isGift,
    Remark: line.remark,
    InlocationValue: line.inlocation,
  }
}

/** As "(20片)" beside two boxes; "" for a quantity in base units. */
export const baseText = ({ product, unit, count }: Pick<BasketLine, 'product' | 'unit' | 'count'>): string =>
  unit.conversion === 1 ? '' : `(${baseUnits({ count, unit })}${product.family.units[0]?.name ?? ''})`
