import { findProduct, type Family, type Product } from './catalogue.ts'

/** What is sold beside the goods of one family. */
export interface MatchSet {
  /** Without them it can't be used. */
  isAccessory: boolean
  /** As many of them as of the main goods have to be ordered. */
  isRequired: boolean
  products: Product[]
}

function set(kind: 'accessories' | 'required' | 'recommended', products: string[]): MatchSet {
  return {
    isAccessory: kind !== 'recommended',
    isRequired: kind === 'required',
    products: products.map((id) => findProduct(id)!),
  }
}

const sets: Record<string, MatchSet> = {
  // A curtain rod wants rings, and something that holds it.
  10010: set('accessories', ['1006101', '1001201', '1006302']),
  // Cushion covers come without their filling.
  10039: set('required', ['1002801', '1002802', '1002601']),
  10035: set('recommended', ['1004001', '1002901', '1005501', '1004702']),
  // Some of it can't be ordered, or has no price.
  10074: set('recommended', ['1007201', '1007501', '1007901', '1007701']),
}

export const matchesOf = (family: Family): MatchSet | undefined => sets[family.id]
