import type { ViewEvents } from './events.ts'
import type { Launch } from './launch.ts'

/** What all steps to an account pass on: whose mall it is, and the page that asked for the login. */
export type LoginPlace = {
  mid?: string
  cid?: string
  staffId?: string
  topage?: string
  param?: string
  /** "true" for a user of WeChat whom the mall doesn't know yet. */
  bindsWeix?: string
  /** "true" where the page that asked lies below all steps. */
  above?: string
}

/** Asks for the code that was sent to a phone. */
type CodeStep = LoginPlace & { phone?: string; sentAt: number }

/** Where back leads from goods in a browser. Their search and categories pass it on. */
export type GoodsWayBack = { respage?: string; fromArticle?: string }

/** What a list of goods is narrowed by. One that is open is told so by the event. */
type GoodsFilter = GoodsWayBack &
  NonNullable<ViewEvents['Nameproduct']> & {
    imgHash?: string
    /** False in the app: the list is opened with a filter. */
    isinitproductlistpage?: boolean
    /** Empty, in links to all goods. */
    Pid?: string
  }

/** What goods are searched for, in the list that `flag` names. */
type GoodsSearch = GoodsWayBack & {
  flag?: string
  hasearchName?: string
  specshow?: string
  acId?: string
  orderId?: string
}

/** The first-level category to begin with: `pid` in the app, `Pid` in a browser. */
type Category = { pid?: string; Pid?: string }

export type Product = {
  Pid: string
  /** In links to the open mall, in place of `Pid`. */
  pids?: string
  /** Its picture on the page that asks, which stands there until the product has come. */
  ImgWebUrl?: string
  /** The category of the list that it was chosen from. */
  categoryId?: string
  /** The fixed-price package that it is bought in. */
  wid?: string
  /** Where the order comes from: "productlist", "nothing" … */
  isSalePress?: string
  /** The promotion that it is bought through. */
  activeId?: string
  /** The customer for whom staff look at it, where their page itself orders for nobody. */
  cid?: string
  mid?: string
  /** "1" from an outside site, for anyone. */
  isjumpmobile?: string
  /** The product lies over the page that asks, in a browser. */
  openstely?: string
  backprolist?: string
}

/** Goods that are in the room from the start. */
type Furnished = { Pid?: string; Name?: string; ImgWebUrl?: string }

/** Whose files they are. `flag` is "add" before their record is saved, and "edit" afterwards. */
type Attached = {
  bussessId: string
  category: '2' | '5' | '8' | '12' | '117'
  flag: 'add' | 'edit'
  createrParentId?: string
}

/** An address that the address book hands back; packages call its id `addressId`. */
type ChosenAddress = {
  addssId?: string
  addressId?: string
  ConsigneeText?: string
  phoneText?: string
  AdressText?: string
}

/** What the reports about salesmen are narrowed by. */
type ReportFilter = {
  AreaId?: string
  AreaName?: string
  TimeType?: string
  StartDate?: string
  EndDate?: string
  SearchDepartmentId?: string
  SearchStaffId?: string
}

/** Leads into the open mall, to `topage` where a visit goes on. `code` is WeChat's answer. */
type MallEntry = Visit & { topage?: string; code?: string }

/** What a link to the open mall says. */
export type Visit = {
  mid: string
  /** The seller: the manufacturer, or one of its dealers. */
  cid: string
  /** The distributor whose link it is. */
  disMemberId?: string
  /** "1" recruits distributors, all others lead to the goods. */
  flagType?: string
  /** Products, separated by commas. */
  pid?: string
  salesType?: string
  categoryId?: string
  activityId?: string
  staffId?: string
  systemUserId?: string
  contactor?: string
  phone?: string
}

/** Whom staff order for. Their pages of an order take this, and what the customers' own pages do. */
type ForCustomer = { cid: string }

/** 0 all customers, 1 one's own, 2 the public pool, 3 all but the public pool. */
type CustomerPool = 0 | 1 | 2 | 3

/** What a list is narrowed by that stands behind a figure of the reports. */
type BehindFigure = {
  /** The filter can't be changed. */
  isNewCrm?: boolean
  searchStaffId?: string
  SearchDepartmentId?: string
  startDate?: string
  endDate?: string
  AreaId?: string
} & Unread<'AreaName'>

/** The form goes on with what the phone has kept under this key, because it couldn't be sent. */
type KeptForm = { kept?: string }

/** Without an id the page enters new goods. */
type EditedGoods = { Pid?: string }

/** Values that a page is handed, but does without. */
type Unread<Name extends string> = { [One in Name]?: string | number }

/**
 * What each page is opened with, by its name without the side: it is the same on every side that has the page. Values of
 * pages that nothing is handed to are `undefined`. What goes as `personal` is optional here.
 */
export interface PageLaunch {
  login: LoginPlace & {
    /** The side to log in to; "true" for the other one. */
    switchEntry?: string
    /** The account whose session has run out: it goes on where it was. */
    again?: string
  } & Unread<'manuid'>

  // Client/account
  about_us: undefined
  accountSecurity: undefined
  forAboutUs: undefined
  forPasswordUpdate: undefined
  privacySettings: undefined
  systemSet: undefined
  user_account: undefined
  user_password_update: undefined

  // Client/address
  edit_address: { addssId?: string }
  rec_address: { addssId?: string; askedBy?: string; attName?: string; orderid?: string }

  // Client/articles
  article_list: { name: string }
  article_list_details: { name: string } & Unread<'comeFrom'>
  source_material: { Pid: string }

  // Client/canvas
  canvasMatch: Furnished
  canvasMatch1: Furnished
  canvasMatch2: Furnished
  cropper: undefined

  // Client/cart
  cartList: { promotionMainId: string }
  shopping_cart: undefined
  /** `promotionMainId` is for staff: customers have `cartList`. */
  shoppingcartMain: { orderid?: string; promotionMainId?: string }
  shoppingcartSub: undefined

  // Client/cases
  caseCenter: undefined
  caseCenterDetails: { lefeId: string }
  lifeBannerDetail: { id: string }
  lifeHallDetail: { lefeId: string }
  lifeHallList: undefined
  lifeHallMoreImg: { lefeId: string }
  vrPage: undefined

  // Client/catalogue
  ProductCategoryGoodsList: Category
  ProductCategoryList: Category & GoodsWayBack & { flag?: string }
  ProductList_mobile: GoodsFilter
  classify: Category & GoodsWayBack & { flag?: string }
  search_page: GoodsSearch

  // Client/confirm
  confirm_order: ChosenAddress & { isSalePress?: string; promotionMainId?: string }
  selectGift: { data: { PromotionIdStr: string; GiftList: readonly object[] }; flag: string }
  submit_order: { money: string; orderId: string; orderNo: string }

  // Client/coupons
  couponCenterList: undefined
  couponList: undefined

  // Client/deliveries
  deal_wuliu: { orderid: string; outId: string }
  orderLogistic: { IsDeliverOwnOrder?: boolean; orderId: string; orderState?: number }
  order_goods: { orderid: string }
  scanCode: { orderid: string } & Unread<'t' | 'userId'>
  supplementary: {
    ReceiveImgList?: readonly { IdStr: string; ImgWebUrl: string }[]
    ReceiveName?: string
    ReceivePhone?: string
    ReceiveRemark?: string
    orderid: string
    outId: string
  }

  // Client/distribution
  DistriButionTeamCuInfo: { id: string }
  DistributionCategoryOrderList: { group?: string }
  DistributionCenter: undefined
  DistributionCustomerList: undefined
  DistributionMoreProductList: GoodsFilter & { searchName?: string }
  DistributionOrderDetail: { orderId: string }
  DistributionOrderList: undefined
  DistributionRuleDescription: undefined
  DistributionShopPromotion: undefined
  DistributionTeamList: undefined
  DistributionTeamVerifyList: undefined

  // Client/files
  aniordUpload: Attached
  fileupload: Attached
  order_accessory: Attached

  // Client/home
  adouter_frame: { url?: string }
  index: undefined
  indexAppmain: undefined

  // Client/login
  forget_pwd_one: LoginPlace
  forget_pwd_three: LoginPlace & {
    a_affiDataId: string
    a_mid: string
    account?: string
    accountid: string
    phone?: string
    phoneCode?: string
  }
  forget_pwd_two: CodeStep & { a_affiDataId: string; a_mid: string; account?: string; accountid: string }
  join_register_one: LoginPlace
  join_register_three: LoginPlace & { phone?: string; phoneCode?: string }
  join_register_two: CodeStep
  loginBeer: { mid?: string; orderId: string }
  weix_register_binding: Unread<'prepage'>
  weix_register_one: { bindsWeix?: boolean; code?: string; para: string }
  wxBindLogin: undefined
  wxBindPage: undefined

  // Client/members
  memberPayList: { RuleId?: string; price?: number } & Unread<'flag'>
  memberPurchase: undefined
  memberSuccess: { paymentNo: string } & Unread<'flag' | 'topupmoney'>
  /** The card and its rule, in shared links. */
  myMemberContent: { cid?: string; rid?: string }
  purchaseRecord: undefined
  purchaseRecordDetails: { id: string }
  weixMenber: { jsApiParameters: string; out_trade_no: string; total_fee: string }

  // Client/messages
  messages: { noticeTypeId?: string }
  messages_content: { type: 'notice' | 'sys' | 'bill' }
  messages_detail: { noticeId: string; noticeType: string }
  onlineService: { name?: string; talkId?: string }

  // Client/mine
  company_info: undefined
  dataAuthentication: undefined
  merchantJoin: undefined
  myCollection: undefined
  myTracks: undefined
  /** WeChat's answer. */
  my_brisko: { code?: string }
  user_feedback: undefined
  user_supplier_info: undefined

  // Client/money
  DepositRechargePay: { money?: string }
  RechargeDeposit: { money?: string }
  accountStatement: undefined
  depositSettings: undefined
  rechargeRecord: undefined
  user_gathering_account: undefined
  user_money_accounts: undefined
  user_money_details: { ProcessId: string }
  user_money_topup: { payTypeId: string; paymoney: string }
  user_my_savings: undefined
  user_pay_details: { ProcessId: string }
  user_pay_info: { orderid?: string }
  user_topup_result: { orderPayno: string; ordermony: string; paytype?: string }
  weixRecharge: { money: string }

  // Client/orders
  my_order: { attName?: string }
  orderLog: { orderid: string }
  order_info: { addssId?: string; orderid: string }
  varlenAddress: { cid: string; orderid: string }

  // Client/packages
  fixPricePackage: { wid: string }
  fixPricePackageCategory: undefined
  fixPricePackageList: { categoryId?: string }
  fixPricePackageMatch: { title: string; wid: string }
  linkagePackage: { categoryId?: string }
  linkagePackageCategory: undefined
  linkagePackageDetails: { wid: string }
  wholeHouseInfo: ChosenAddress & { houseId: string }
  wholeHousePackage: { styleId?: string }

  // Client/pay
  QRCodePay: { money?: string; orderid: string }
  order_pay: { money: string; orderid: string }
  pay_fail: { orderPayno?: string }
  pay_record: { orderid: string }
  pay_success: {
    deposit?: string
    orderId: string
    orderPayno?: string
    ordermony: string
    paytype?: string
    rest?: string
  }
  pay_way_deposit: {
    deposit: string
    /** False in the app: no event brings the order later. */
    initpayway?: boolean
    isPartPay: boolean
    orderid: string
    payAmount: string
  } & Unread<'customerId'>
  pay_way_transfer: { isPartPay: boolean; money: string; orderid: string }
  weixPay: { money: string; orderid: string }

  // Client/points
  PullnewCustomerList: undefined
  PullnewOrder: { PointNmuber: number; shopId: string }
  integral_confirmation: ChosenAddress & { shopId: string }
  integral_detail: { shopId: string }
  integral_order_detail: { orderId: string }
  integral_record: undefined
  integral_rule: undefined
  integral_shop: undefined
  integral_success: { orderId: string; orderNo?: string }
  integtal_exchange_records: undefined

  // Client/presale
  preSaleCart: undefined
  preSaleGoodsDetails: Product
  preSaleGoodsList: GoodsFilter
  preSaleOrderDetails: { orderId: string }
  preSaleOrderList: undefined
  preSaleSubmit: { orderId: string; orderNo: string }
  salesPresellList: GoodsFilter
  sellInAdvance: GoodsFilter

  // Client/product
  ProductInfo_mobile: Product
  ProductInfo_mobile_match: Product
  recommendProductList: { Pid: string; unitId?: string; unitNumber: string }

  // Client/promotions
  order_promotion: undefined
  order_promotion_details: {
    ActivityId?: string
    /** The product that leads here. Links from outside name it together with `backprolist`: back then opens it. */
    Pid?: string
    backprolist?: string
  }
  proActivityinfo: { acId: string }
  proPromotionMain: GoodsFilter

  // Client/search
  aiShoppingGuide: undefined
  photoRecognition: { type: 'photo' | 'album' }
  photoRecognition1: PageLaunch['photoRecognition']
  scanCanvas: undefined

  // Client/sharing
  share_product: undefined

  // Client/shops
  shopHome: { storeId: string }
  shopHomeFollow: undefined
  /** A category of shops, or a label. */
  shopHomeList: { cid?: string; lid?: string }
  shopHomeProductList: GoodsFilter
  shopInfo: { storeId: string }

  // Manage/account
  forCompanyInfo: undefined
  forSupplierInfo: undefined
  forUserAccount: undefined

  // Manage/crm
  crmReport: undefined
  detailsReportCustomerStatistics: ReportFilter
  detailsReportVisitStatistics: ReportFilter

  // Manage/customers
  belongingRegion: undefined
  createAddress: { addssId?: string; cid: string }
  customer: undefined
  custorAdd: { type: CustomerPool }
  custorArea: undefined
  custorAreaAdd: { ParentId?: string; LevelNum?: string }
  custorClass: undefined
  custorClassAdd: undefined
  custorInfor: {
    cid: string
    /** Opens on the visits. */
    isSelecyVisit?: 'yes'
  } & Unread<'type'>
  reciveAddress: {
    /** In the app an event names the customer, since the page stays open. */
    cid?: string
    attName?: string
  }
  selectMapAddress: { addressName?: string }
  userPasswordUpdate: { cid: string; Accunt?: string } & Unread<'type' | 'attName'>

  // Manage/deliveries
  deliverImport: {
    logisticsId: string
    orderId: string
    /** 1 from the order, 2 by its scanned note. */
    deliveryType: 1 | 2
  } & Unread<'orderNo' | 'times'>
  releaseRecord: { orderid: string } & ForCustomer

  // Manage/goods
  goods: undefined
  goodsInformation: { Pid: string }

  // Manage/goodsEdit
  custorClassPrice: EditedGoods
  custorPricing: EditedGoods
  editProductInfo: EditedGoods
  goodsAddImg: EditedGoods
  goodsAddSpec: EditedGoods
  goodsAddSpecImg: EditedGoods
  goodsAttribute: EditedGoods
  goodsChange: EditedGoods
  goodsType: EditedGoods

  // Manage/home
  indexApp: undefined

  // Manage/messages
  billNoticeList: undefined
  messagesInfo: { noticeId: string; noticetype: 'notice' | 'sys' }
  noticeTypeList: undefined
  sysNoticeList: undefined
  sysNoticeType: undefined
  sysNoticeUpdate: {
    /** The id that a new notice gets; without one the platform gives it. */
    hiddnoticeId?: string
  }
  systemMainNoticeList: undefined

  // Manage/money
  customerAdvanceDepoist: { cid: string }
  forCustomerCutMoney: { cid: string; cName?: string }
  forCustomerTopup: { cid: string; cName?: string }
  forGatheringAccount: undefined
  forPaymentInfo: { ProcessId: string }
  forPaymentList: undefined
  forProceedsInfo: { ProcessId: string }
  forProceedsList: {
    /** "1005": shows what waits for confirmation. */
    attName?: string
  }
  forcustomerDepositList: undefined

  // Manage/ordering
  custorOders: PageLaunch['ProductList_mobile'] & ForCustomer
  goodsPromotion: PageLaunch['proActivityinfo'] & ForCustomer
  orderConfirmation: PageLaunch['confirm_order'] & ForCustomer
  productDetails: PageLaunch['ProductInfo_mobile'] & ForCustomer
  searchPage: PageLaunch['search_page'] & ForCustomer
  selectGoods: { orderid: string } & ForCustomer
  shoppingCart: PageLaunch['shoppingcartMain'] & ForCustomer

  // Manage/orders
  CreateParentOrder: { orderid: string }
  RetryPromotion: {
    orderid: string
    cid: string
    /** The total before. */
    orderprice: string
    /** Asks what becomes of money that was paid too much. */
    OrderPriceOverSave: boolean
  } & Unread<'specilaPrice' | 'specCaluse'>
  RetryPromotion1: PageLaunch['RetryPromotion']
  collRecordDetail: { ProcessId: string }
  collectionRecord: { orderid: string }
  orderDetail: {
    orderid: string
    HideAgainBuy?: boolean
    /** The address that links choose for the order. */
    addssId?: string
  }
  orderList: { attName?: string }

  // Manage/parcels
  barCodeResult: {
    code: string
    type: 'enter' | 'out' | 'signin'
    /** The permit by which a supplier is in the warehouse; "" for staff. */
    qrCodeId: string
    OperationVoucherQrCodeId?: string
  }
  barCodeScan: { type: 'enter' | 'out' | 'signin' | 'revoke' | 'permission' }
  barCodeScanLookOrder: undefined
  barCodeScanLookOrderResult: { code: string }
  batchSigningForDelivery: undefined
  batchSigningForDeliveryDetails: { id: string }
  outboundOrder: { outboundId: string }
  outboundScan: undefined
  searchPackage: {
    /** The number of the supplier's order. Staff search on the page. */
    search?: string
  }
  suplierScanPermission: undefined

  // Manage/pay
  orderPay: PageLaunch['order_pay'] & ForCustomer
  paySuccess: PageLaunch['pay_success'] & { deposit?: 'deposit' }
  payWayDeposit: { orderid: string; payAmount: string; deposit: number } & ForCustomer
  payWayTransfer: { orderid: string; payAmount: string } & ForCustomer

  // Manage/promotion
  extensionGoods: { type: 'friend' | 'goods' }
  forMaterialList: undefined
  forShopPromotionQrcode: undefined
  forShopQrcode: undefined
  friendvertising: undefined

  // Manage/recruiting
  DistributionRecruit: undefined

  // Manage/reports
  earningReport: {
    /** 1 leaves out the customers' commissions. */
    Type: number
  } & Unread<'AffiDataId'>
  erpCustom: undefined
  erpSalesman: undefined
  orderAreaChart: undefined
  orderChart: undefined
  orderCustomerChart: undefined
  productCategoryChart: undefined
  productChart: undefined
  salesStatistics: { stateType: CustomerPool }
  salesmanOpensList: undefined
  stafforderChart: undefined
  statisticalDetails: { AffiDataId: string }
  visitStatistics: { CusIds?: string }

  // Manage/sharing
  activityPromotion: {
    /** Shows the parts of this one. */
    promotionMainId?: string
  }
  activityPromotionShare: { activityId: string; beginTime: string; endTime: string; name: string }
  commodityPoster: { showPrice: boolean }
  shareProduct: undefined

  // Manage/tasks
  addTask: undefined
  taskInfo: { taskId: string }
  taskInfoSub: { taskId: string }
  taskList: undefined

  // Manage/visitors
  visitorHistoryInfo: { cuid: string }
  visitorMarketing: undefined

  // Manage/visits
  PlanToVisit: undefined
  addVisitPlan: {
    /** Changes the plan `recordId`. Without it, a new plan for `day`. */
    pageType?: 'edit'
    recordId?: string
    day?: string
  }
  competitiveProductsDetail: KeptForm & {
    pageType: 'add' | 'edit'
    /** For a new record that of the visit, or "". */
    recordId: string
    customerId?: string
  }
  myCustomerVisit: BehindFigure & {
    /** Shows check-ins in place of visits. */
    IsSign?: boolean
    TimeType?: number
    TimeTypeName?: string
  }
  mySchedule: undefined
  selectCustomer: BehindFigure & {
    type?: CustomerPool
    /** 1 who cooperates, 0 who doesn't, "" both. */
    isCoo?: '' | 0 | 1
    /** Only who began to cooperate between the dates. */
    isAdd?: boolean
  }
  visitDetails: { recordId: string }
  visitRecordInfo: { rid: string }
  visitRecordList: BehindFigure & {
    /** The `endDate` of links in the app. */
    endTime?: string
  }
  visitSummary: KeptForm & { recordId: string; customerName?: string }
  visitingTask: KeptForm & {
    type: 'customer' | 'visit'
    customerId: string
    customerName?: string
    /** The plan of a planned visit. */
    visitId?: string
  }
  visitingTask1: KeptForm & { customerId: string }

  // Manage/workplace
  myWorkplace: undefined
  myWorkplace1: undefined

  // Shop/entry
  autoLogin: MallEntry
  newRegister: LoginPlace
  openShop: MallEntry
  share: MallEntry
  weix_register_three: LoginPlace
  weix_register_two: CodeStep

  // Shop/goods
  ProductList_mobile_shop: GoodsFilter
  imgShow: { imgWebUrl: string }

  // Shop/home
  index2: undefined

  // Shop/joining
  join_DisIntroduction: { disMemberId?: string }
  join_DisResult: { disMemberId: string; isFirst: boolean; memberId?: string }
  join_application: { another?: boolean; disMemberId: string }
  join_form_input: undefined
  join_in_lead: { more?: boolean }
  join_result: undefined

  // Shop/mine
  attention_shop: undefined
  input_save_update: { name: string }
  join_mywork: undefined

  // Supplier/account
  contactStaff: undefined
  mySetting: undefined
  updateAccount: { type: 'name' | 'phone' | 'email'; name?: string; phone?: string; email?: string }
  updatePassword: { account?: string }

  // Supplier/customers
  customerInfo: { cid: string }
  customerList: undefined
  customerRecord: { cid: string }

  // Supplier/home
  suplierMyWordPlace: undefined

  // Supplier/orders
  collectionRecords: { orderId: string }
  collectionRecordsDetail: { ProcessId: string }
  fileUpload: Attached
  orderInfo: { orderId: string }
  undeliveredOrders: undefined

  // Supplier/stockIn
  suplierWarehouse: undefined
  suplierWarehouseInfo: { orderId: string }
}

/** "my_order" */
export type PageName = keyof PageLaunch

/** The names of a page's launch values; without a page, of all that there are. Any page of the mall may read its `visit`. */
export type LaunchName<Page extends PageName = PageName> =
  | 'visit'
  | {
      [Name in Page]: PageLaunch[Name] extends undefined ? never : keyof PageLaunch[Name] & string
    }[Page]

/** The launch values of a page, named as `view.open` names it. A text known only at run time may be any page. */
export type LaunchOf<Page extends string> =
  Record<never, 1> extends Record<Page, 1>
    ? Launch
    : Page extends PageName
      ? PageLaunch[Page]
      : Page extends `${string}/${infer Name extends PageName}`
        ? PageLaunch[Name]
        : { 'there is no such page': never }

/** What stands behind the page's name. Nothing has to, where nothing is needed. */
export type Handed<Page extends string, More extends unknown[] = []> =
  Partial<LaunchOf<Page>> extends LaunchOf<Page>
    ? [launch?: LaunchOf<Page>, ...more: More]
    : [launch: LaunchOf<Page>, ...more: More]

/** Pages that can be opened by their name alone. */
export type PlainPage = {
  [Name in PageName]: Partial<PageLaunch[Name]> extends PageLaunch[Name] ? Name : never
}[PageName]

/** A page and what stands behind its name, for what leads to one of several. */
export type Door = { [Name in PageName]: [page: Name, ...handed: Handed<Name>] }[PageName]

/** Some of a page's launch values. */
export type SomeOf<Values> = { [Name in keyof Values]?: Launch[string] }
