import type { ViewId } from './address.ts'

/** What the payment page of another company asks of the app. */
export interface PayBridgeMessage {
  method: string
  data: Record<string, unknown>
  /** That page's function for the answer. */
  callback: string
}

/**
 * Events that views fire at each other, with what they carry. Nothing here fires `gocart`, `gohome`, `againEchart`,
 * `mineToPage`, `kefu`, `moneydeposit` or what only says that the cart changed: the platform's other pages do, so
 * the listeners stay.
 */
export interface ViewEvents {
  /** The cart changed. `refCartNumber`, `againprocartip`, `againorprode` and `updateCart` say the same. */
  AgainCartCount: void
  /** The "mine" page reloads its unread-message count. */
  AgainGetNewsCount: void
  gocart: void
  gohome: void
  /** Shows the category tab, and this first-level category in it. */
  goProduct: { id: string } | undefined
  /** Shows the tab with this view. The host fires it too, when somebody else brings up a tab's view. */
  showTab: { id: ViewId }
  /** The supply side's orders show one state: "待出库". */
  showOrders: { attName: string }
  /** The seller's notices count the unread messages about orders anew. */
  getnewscount: void
  /** The home of the supply side loads its figures anew. */
  againEchart: void
  /** The supply side's customers come to the front. */
  gocustomer: void
  /** A product was added: the seller's goods load anew, with this search. */
  reflist: { proname: string }
  /** A product was changed: its seller's page shows it as it is now. */
  refDetail: { pid: string }
  /** The supplier's own page comes to the front. */
  goMine: void
  /** The supplier's own page counts anew how many packages are owed to the warehouses. */
  getNoStockInPackNum: void
  /** The supplier's own page counts anew how many orders haven't been delivered. */
  getSupplierOrderNum: void
  /** The supplier's account changed. */
  refresh: void
  /** Customers that were assigned have been looked at: their badge is counted anew. */
  CustomerCountNew: void
  /**
   * A customer or a visit changed: the supply side's customers load anew, with their filters. "new": one was added, and
   * must not hide behind a former search.
   */
  refreshCustomer: 'new' | undefined
  /** The page in front loads its data anew, as if it had come back into sight. */
  lookAgain: void
  /** A visit was saved: the customer's visits load anew. */
  refreshvisit: void
  /** What competitors offer a customer was written down or changed. */
  refreshJingpin: void
  /** A task was created. */
  refreshPage: void
  /** The supply side's customers show the pool that storage names. */
  mineToPage: void
  /** Tells the supply side's list of addresses whose they are. */
  NameEditTORecadress: { cid: string; attName: string; orderid: string }
  /** The supply side's own page counts the messages of the customer service anew. */
  reloadMsgCount: void
  /** A scanner reads the next code. */
  scanReset: void
  /** The scanned code of some goods, for the page that has opened the scanner. */
  linkInfo: { resultUrl: string }
  /** That page wants another code: the scanner goes on. */
  againscan: void
  /** A decoration case became a favourite, or is none any more. */
  facoritesChange: { IdStr: string; IsFacorites: boolean }
  Nameproduct:
    | {
        proname?: string
        CategoryId?: string
        BrandId?: string
        LabelId?: string
        specshow?: string
        /** Only these goods, their ids joined by commas. */
        productIdStr?: string
        orderId?: string
        /** The shop whose goods are meant. */
        acId?: string
      }
    | undefined
  reloadProductList: void
  ProductCategoryListUp: { id: string }
  getShareSettingsClient: void
  /**
   * Tells the address book who asks: "确认订单", "订单详情" with the order's id, "积分订单", "全屋套餐" with the package's id,
   * or ""; and which address the asker has now.
   */
  attNamerecadress: { attName: string; orderid?: string; addssId?: string }
  /** The address chosen for an order that is being confirmed; a package calls its id `addressId`. */
  attNameComfirmOrder: {
    addssId?: string
    addressId?: string
    ConsigneeText: string
    phoneText: string
    AdressText: string
  }
  /** The order was cancelled: nobody asks for its money any more. */
  orderVoided: { orderid: string }
  /** Files were added to a record, which now has this many. */
  uploadCountFunction: { count: number }
  /**
   * The supply side's order page opens this order. If it is open already, it loads anew; otherwise the user is asked
   * about unsaved changes.
   */
  updateOrder: { orderid: string; HideAgainBuy?: boolean }
  /** The address chosen for an order that was placed. */
  attNameorderInfo: { orderid: string; addssId: string }
  refCartNumber: void
  againprocartip: void
  /** The presale list changed: the page of presale goods updates its badge. */
  changeCartNumber: void
  /** The presale list changed: the page of presale goods loads its goods anew as well. */
  pulldownRefreshGoods: void
  /** The presale list loads its lines anew. */
  preSaleCart: void
  /** Presale orders were submitted or changed: their list loads anew. */
  updateOrderList: void
  /** The cart was emptied or changed as a whole: the product detail recounts its badge. */
  onShowFun: void
  againorprode: void
  /** The product detail shows another product. */
  kefu: { Pid?: string }
  updateCart: void
  /** An order was opened: the list of order messages loads anew, since some count as read now. */
  AgainBind: void
  /** The store and salesman chosen for an order. */
  functionVarlenAddress: {
    name: string
    phone: string
    address: string
    storeName: string
    salesman: string
    storeId: string
    salesmanId: string
  }
  /** The receipt of a delivery changed: its order's deliveries load anew. */
  getOrderList: void
  /** Staff changed a customer's deposit: the list of deposits loads anew. */
  refDeposit: void
  injectJavaScript: PayBridgeMessage
  /** Gives the deposit payment, which was loaded out of sight, the order to pay. */
  moneydeposit: { orderid: string; payAmount: string; isPartPay: boolean; deposit: string }
}

export type EventName = keyof ViewEvents
