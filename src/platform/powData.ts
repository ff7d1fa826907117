/*
 * Lists the controls that need a right, page by page, and asks the server which of them the
 * account may not use. The page names are the keys of `powData`, and `ControlId` is derived from
 * its codes, so a code added to the table joins the type without a second edit. The answer names
 * controls by the same kind of code, which is what links a restriction to the table.
 */
import { webService } from './call.ts'

const { post } = webService('QorvWebService')

/**
 * The controls of each supply-side page that need a right. The server's rights configuration knows them by these
 * codes, and names the restricted ones with them.
 */
export const powData = {
  customerVisit: ['IsCustomerVisitPower', 'IsAddCompetitorCollection'],
  crmTask: ['IsTaskList', 'IsCreateTask'],
  crmReport: [
    'IsCrmReport',
    'IsCrmReport_overview',
    'IsCrmReport_funnel',
    'IsReportCustomerStatistics',
    'IsReportVisitStatistics',
  ],
  customer: ['IsCustomerAssignmentStaff'],
  cusomerList: [
    'IsCheckPublicCustomers',
    'IsCustomer_Order',
    'IsLeapCustomer',
    'IsAssignStaff',
    'IsCustomer_Chang',
    'IsModifySalesperson',
    'IsInformasiAudit',
    'IsReturnPublicCustomers',
    'editPassword',
  ],
  custorInfor: ['AreaName', 'LevelName'],
  ProductInfor: ['Product_RoomStockView', 'IsAddProductDataPower', 'IsViewProductMarkPrice'],
  parcelOperationModal: [
    'parcelOperationModal',
    'packageScanCodeCheck_power',
    'packageScanIn_power',
    'packageScanOut_power',
    'packageReceipt_power',
    'packageSearch_power',
    'packageRevoke_power',
    'packageSuplierPermission',
  ],
  PromotionTools: [
    'PromotionTools',
    'PromotionTools_VisitorMarketing',
    'PromotionTools_MementShareMarketing',
    'PromotionTools_ProductPosterMarketing',
    'PromotionTools_ActivityMarketing',
  ],
  OrderConfirm: ['specprice', 'payMethod', 'openLoadingFeePopover'],
  orderDetail: [
    'IsOrder_view',
    'IsUpdateOrder_specprice',
    'btnverfy',
    'btnsaveCu',
    'deleCustor',
    'deleChanceCustor',
    'deleteOrder',
    'btnCreateParentOrder',
    'prodbuyprer',
    'addProduct',
    'ordercheckApover',
  ],
  proceedsLst: ['IsMyWorkPlace_Check'],
  information: ['customerDepostList', 'OrderProceedsList', 'OrderPayMentList', 'AccountList'],
  home: [
    'linkHeader',
    'thisPerformanceComparison',
    'thisMonthOrderMoney',
    'thisMonthCusotmer',
    'thisMonthArea',
    'thisMonthProduct',
    'thisMonthCategory',
    'thisMonthStaff',
  ],
  powerDataItem: ['salesmanOpens'],
} as const satisfies Record<string, readonly string[]>

/**
 * `as const` keeps each code as a literal, so this is a union such as 'IsTaskList' |
 * 'IsCreateTask'; without it the type would widen to string.
 */
export type ControlId = (typeof powData)[keyof typeof powData][number]

/** A control that the account may not use. */
export interface ControlRestriction {
  controlId: string
  /**
   * Left unknown, so its form has to be checked before use. A null from the server arrives as a
   * missing field.
   */
  isDisble: unknown
  controtype: unknown
}

/**
 * `jsonData` travels as JSON text in a single form field. The reply is read as an envelope, so
 * check `Result` first: after 10 seconds the call settles with false instead of throwing.
 */
export const GetPageckPower = post<
  { dbkey: string; sysUserId: string; jsonData: unknown[] },
  ControlRestriction[],
  { IsAIWoodSetting?: unknown }
>('GetPageckPower', { timeout: 10_000 })
