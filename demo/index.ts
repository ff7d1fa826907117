/*
 * Assembles the demo platform from its topics, each of which answers a group of related calls.
 * Creating a SamplePlatform builds its sample state, adds sample orders and deliveries to it, and
 * then lets each topic register its handlers on the platform. Those handlers all receive the same
 * state object, so what one call changes, another sees. Permission checks run against that state
 * too. Tests can reach into it directly or look up single orders and customers through two small
 * methods.
 */
import type { CallDefinition } from '../src/platform/call.ts'
import { serveArticles } from './articles/articleCalls.ts'
import { serveCart } from './cart/cartCalls.ts'
import { serveCases } from './cases/caseCalls.ts'
import { serveCompany } from './company/companyCalls.ts'
import { serveSettings } from './company/settingCalls.ts'
import { serveCoupons } from './coupons/couponCalls.ts'
import { serveAddresses } from './customers/addressCalls.ts'
import { serveApplications } from './customers/applicationCalls.ts'
import { serveAudits } from './customers/auditCalls.ts'
import { serveCustomerActions } from './customers/customerActionCalls.ts'
import { customerOf, type Customer } from './customers/customer.ts'
import { serveCustomers } from './customers/customerCalls.ts'
import { serveCustomerPage } from './customers/customerPageCalls.ts'
import { serveCustomerList } from './customers/customerListCalls.ts'
import { serveSalesAreas } from './customers/salesAreaCalls.ts'
import { serveInvoices } from './customers/invoiceCalls.ts'
import { serveOutbound } from './deliveries/outboundCalls.ts'
import { keepSampleDeliveries } from './deliveries/sampleDeliveries.ts'
import { serveAttachments } from './files/attachmentCalls.ts'
import { serveDistribution } from './distribution/distributionCalls.ts'
import { serveJoining } from './distribution/joinCalls.ts'
import { serveTeam } from './distribution/teamCalls.ts'
import { serveHome } from './floors/floorCalls.ts'
import { serveDetail } from './goods/detailCalls.ts'
import { serveFilters } from './goods/filterCalls.ts'
import { serveKeptGoods } from './goods/keptCalls.ts'
import { serveMatches } from './goods/matchCalls.ts'
import { serveGuide } from './goods/guideCalls.ts'
import { serveProducts } from './goods/productCalls.ts'
import { serveGoodsEdit } from './goods/editCalls.ts'
import { serveSupplyGoods } from './goods/supplyCalls.ts'
import { serveVisitors } from './goods/visitorCalls.ts'
import { serveLogin } from './login/loginCalls.ts'
import { serveMembers } from './members/memberCalls.ts'
import { serveOwnAccount } from './login/ownAccountCalls.ts'
import { servePasswords } from './login/passwordCalls.ts'
import { serveMessages } from './messages/messageCalls.ts'
import { serveNotices } from './messages/noticeCalls.ts'
import { serveTalks } from './messages/talkCalls.ts'
import { needOrder } from './orders/books.ts'
import { serveDelivery } from './orders/deliveryCalls.ts'
import type { Order } from './orders/order.ts'
import { serveOrders } from './orders/orderCalls.ts'
import { serveStaffOrders } from './orders/staffOrderCalls.ts'
import { keepSampleBooks } from './orders/sampleOrders.ts'
import { serveBusinessPay } from './pay/businessPayCalls.ts'
import { serveDeposits } from './pay/depositCalls.ts'
import { serveMoneyPapers } from './pay/moneyPaperCalls.ts'
import { serveParcels } from './parcels/parcelCalls.ts'
import { servePackages } from './packages/packageCalls.ts'
import { serveWholeHouses } from './packages/wholeHouseCalls.ts'
import { servePayments } from './pay/paymentCalls.ts'
import { serveStaffMoney } from './pay/staffMoneyCalls.ts'
import { Platform, type Asked } from './platform.ts'
import { servePoints } from './points/pointCalls.ts'
import { servePullnew } from './points/pullnewCalls.ts'
import { servePresellAdding } from './presale/addingCalls.ts'
import { servePresellOrders } from './presale/orderCalls.ts'
import { servePromotions } from './promotions/promotionCalls.ts'
import { servePromotionTools } from './promotions/toolCalls.ts'
import { servePlaces } from './region/regionCalls.ts'
import { serveCrm } from './reports/crmCalls.ts'
import { serveErp } from './reports/erpCalls.ts'
import { serveRebates } from './reports/rebateCalls.ts'
import { serveSales } from './reports/salesCalls.ts'
import { serveScenes } from './scenes/sceneCalls.ts'
import { servePosters } from './sharing/posterCalls.ts'
import { serveSharing } from './sharing/shareCalls.ts'
import { serveShops } from './shops/shopCalls.ts'
import { serveStaff } from './staff/staffCalls.ts'
import { refusalOf } from './rights.ts'
import { sampleState, type State } from './state.ts'
import { serveSuppliers } from './suppliers/supplierCalls.ts'
import { serveSupplierCustomers } from './suppliers/supplierCustomerCalls.ts'
import { serveTasks } from './tasks/taskCalls.ts'
import { serveCompetitors } from './visits/competitors.ts'
import { serveSchedule } from './visits/scheduleCalls.ts'
import { serveVisits } from './visits/visitCalls.ts'

/**
 * Each entry receives the platform and the state and registers its own calls through
 * platform.serve. Importing a topic above is not enough: without an entry here its handlers are
 * never registered and its calls stay unanswered. The shared signature lets the constructor treat
 * all topics alike, so a new topic needs no change to the class.
 */
const topics: ((platform: Platform, state: State) => void)[] = [
  serveLogin,
  servePasswords,
  serveOwnAccount,
  servePlaces,
  serveMessages,
  serveNotices,
  serveTalks,
  serveHome,
  serveArticles,
  serveProducts,
  serveFilters,
  serveDetail,
  serveGuide,
  serveAttachments,
  serveKeptGoods,
  serveMatches,
  serveShops,
  servePresellAdding,
  servePresellOrders,
  serveCases,
  serveScenes,
  serveCustomers,
  serveMembers,
  serveCustomerList,
  serveCustomerActions,
  serveCustomerPage,
  serveSalesAreas,
  serveStaff,
  serveCompany,
  serveSharing,
  servePosters,
  serveCart,
  serveCoupons,
  servePromotions,
  servePromotionTools,
  serveOrders,
  serveStaffOrders,
  servePayments,
  serveDeposits,
  serveBusinessPay,
  serveMoneyPapers,
  serveStaffMoney,
  serveAddresses,
  serveApplications,
  serveAudits,
  serveDelivery,
  serveOutbound,
  serveInvoices,
  serveSettings,
  servePackages,
  serveParcels,
  servePoints,
  servePullnew,
  serveWholeHouses,
  serveDistribution,
  serveTeam,
  serveJoining,
  serveSales,
  serveRebates,
  serveErp,
  serveCrm,
  serveVisits,
  serveCompetitors,
  serveSchedule,
  serveVisitors,
  serveTasks,
  serveSupplyGoods,
  serveGoodsEdit,
  serveSuppliers,
  serveSupplierCustomers,
]

/** The demo platform with its sample data. */
export class SamplePlatform extends Platform {
  /**
   * Each platform gets a state of its own, so tests that change stock or reservations don't
   * disturb one another. The goods catalogue is a module of its own and not part of this state, so
   * it is shared between platforms. The field is readonly because handlers hold on to this very
   * object: its contents may change, but a replacement would leave them working on the old one.
   */
  readonly state: State = sampleState()

  constructor() {
    // The field above is set once this returns, so the base constructor must not rely on the
    // state.
    super()
    // The sample orders and deliveries are written into the state in place, before any topic sees
    // it. A topic that reads the state while registering therefore finds them already there.
    keepSampleBooks(this.state)
    keepSampleDeliveries(this.state)
    // Passes the platform itself, so that topics add their handlers to this instance alone. A
    // second SamplePlatform runs the list again with its own state.
    for (const serve of topics) serve(this, this.state)
  }

  /**
   * Gives the base class the permission rules of the demo, which need the state that the base
   * class doesn't have. The call inside reaches the imported function of the same name, not this
   * method, because a method is found only through "this"; it is no recursion.
   */
  protected override refusalOf(call: CallDefinition, fields: object, asked: Asked): string {
    return refusalOf(this.state, call, fields, asked)
  }

  // For tests: what became of a sample.

  order(id: string): Order {
    // Looks the order up at the time of the call, so a test that first makes a call and then asks
    // here sees the outcome. The return type admits no undefined, which spares tests a check.
    return needOrder(this.state, id)
  }

  /**
   * Reads from the same state that the handlers change, so a test can compare a customer before
   * and after a call.
   */
  customer(id: string): Customer {
    return customerOf(this.state, id)
  }
}
