/** Events that views fire at each other, with what they carry. */
export interface ViewEvents {
  /** The cart changed: recount its badge. */
  AgainCartCount: void
  /** The "mine" page reloads its unread-message count. */
  AgainGetNewsCount: void
  gocart: void
  gohome: void
  goProduct: void
  /** The home covers the tab bar. */
  indexNav: void
  getCountData: void
  Nameproduct: {
    proname?: string
    CategoryId?: string
    BrandId?: string
    LabelId?: string
    specshow?: string
    orderId?: string
  } | undefined
  reloadProductList: void
  ProductCategoryListUp: { id: string }
  getShareSettingsClient: void
  refCartNumber: void
}

export type EventName = keyof ViewEvents
