/** What is chosen on a product's page or popup, by the names that the buying steps share. Numbers are texts. */
export interface SpecPopupFields {
  /** The combination of specifications that is shown. */
  hiddproductIdstr: string
  /** The least and the most that can be ordered; "0" is no limit. */
  hidMin: string
  hiddMax: string
  /** "" is the product's own unit. */
  hiddunitId: string
  /** "0" when it is in no presale. */
  hiddsalePressid: string
  /** One entry for each value that is made to measure, with or without a material. */
  hiddCustomSpecs: string
  hiddaffiliationId: string
  hiddspenName: string
  /** The quantity box. */
  buyNum: string
}
