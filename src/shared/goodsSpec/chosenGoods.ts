/** What is chosen on a product's page or popup: what the buying steps order. */
export interface ChosenGoods {
  /** The combination of specifications that is shown. */
  productId: string
  ownerId: string
  /** "" is the product's own unit. */
  unitId: string
  count: number
  /** The least and the most that can be ordered; 0 is no limit. */
  least: number
  most: number
  /** "0" when it is in no presale. */
  saleId: string
  /** One entry for each value that is made to measure, with or without a material. */
  customSpecs: string
  /** The specifications in words. */
  specText: string
}
