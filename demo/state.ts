import type { JoinApplication } from '../src/platform/SupplierApply.ts'
import { sampleCart } from './cart/sampleCart.ts'
import { manufacturers } from './company/manufacturers.ts'
import { manyCustomers, sampleCards } from './customers/crm.ts'
import { sampleAudits } from './customers/audit.ts'
import { sampleCustomers } from './customers/sampleCustomers.ts'
import type { Delivery } from './deliveries/delivery.ts'
import { sampleAttachments } from './files/attachments.ts'
import { restoreGoods, startingStock } from './goods/catalogue.ts'
import { sampleTalk } from './goods/sampleTalk.ts'
import type { Reservation } from './goods/presell.ts'
import { sampleFavourites } from './goods/sampleFavourites.ts'
import { sampleVisits } from './goods/sampleVisits.ts'
import type { Account } from './login/account.ts'
import { sampleAccounts } from './login/sampleAccounts.ts'
import { sampleCardPurchases } from './members/purchases.ts'
import type { Said } from './messages/talkCalls.ts'
import { sampleNotices } from './messages/sampleNotices.ts'
import type { Order } from './orders/order.ts'
import { sampleAreas, sampleLevels } from './staff/organisation.ts'
import { sampleParcels, samplePermitScans, type Voucher } from './parcels/parcel.ts'
import type { Payment } from './pay/payment.ts'
import type { PresellLine } from './presale/presellCart.ts'
import { sampleCommissions } from './distribution/sampleCommissions.ts'
import { sampleTeam } from './distribution/sampleTeam.ts'
import type { PointChange } from './points/ledger.ts'
import { samplePointOrders } from './points/samplePoints.ts'
import { samplePresellOrders } from './presale/samplePresellOrders.ts'
import { sampleTasks } from './tasks/task.ts'
import { sampleCompetitors } from './visits/competitors.ts'
import { sampleVisitPhotos, sampleSalesVisits } from './visits/sampleVisits.ts'

/** All that the demo platform knows. Fresh at each start. */
export function sampleState() {
  restoreGoods()
  const customers = sampleCustomers()
  const startedAt = Date.now()
  const cards = sampleCards(customers.keys(), startedAt)
  const many = manyCustomers(84, startedAt)
  const salesVisits = sampleSalesVisits(startedAt)
  for (const [customer] of many) customers.set(customer.Id, customer)
  return {
    manufacturers: structuredClone(manufacturers),
    customers,
    /** What the supply side keeps of customers, by their ids. */
    cards: new Map([...cards, ...many.map(([{ Id }, card]) => [Id, card] as const)]),
    /** Customers by the ids under which their photos and first visits came before they were saved. */
    references: new Map<string, string>(),
    areas: sampleAreas(),
    levels: sampleLevels(),
    /** The level of customers who open a shop by a promotion code. */
    shopPromotionLevel: '7303',
    /** What salesmen have planned and done. */
    salesVisits,
    /** What competitors offer customers, the newest first. */
    competitors: sampleCompetitors(startedAt),
    /** What staff have to do, the newest first. */
    tasks: sampleTasks(startedAt),
    parcels: sampleParcels(startedAt),
    /** The newest first. */
    permitScans: samplePermitScans(startedAt),
    /** The codes by which a warehouse lets suppliers in, the newest last. */
    vouchers: [] as Voucher[],
    accounts: sampleAccounts(customers),
    /** Who is behind each token. */
    tokens: new Map<string, Account>(),
    payTokens: new Set<string>(),
    /** Controls that an account may not use. */
    restrictions: new Map([['3003', ['IsCustomerAssignmentStaff', 'Product_RoomStockView', 'deleteOrder']]]),
    /** Presales run from here. */
    startedAt,
    /** Of each product, in base units. */
    stock: new Map(startingStock),
    cart: sampleCart(),
    /** Filled from the sample data by the shop's own rules. */
    orders: [] as Order[],
    payments: [] as Payment[],
    /** Transferred orders name a store and its salesman. */
    isVarlen: false,
    cardPurchases: sampleCardPurchases(startedAt),
    /** Pictures of goods that aren't saved yet, by the goods' ids. */
    newPictures: new Map<string, string[]>(),
    /** What sellers have added to the units of the sample data. */
    ownUnits: [] as { id: string; name: string }[],
    reservations: [] as Reservation[],
    presellCart: [] as PresellLine[],
    /** Newest first. */
    presellOrders: samplePresellOrders(),
    favourites: sampleFavourites(),
    audits: sampleAudits(),
    /** By account, the user of WeChat who is bound to it. They are called as their codes. */
    weChatUsers: new Map([['2001', 'sample']]),
    /** The codes that WeChat has given out and nobody has used. */
    weChatCodes: new Set<string>(),
    /** Where the open mall stands; "" beside everything else. */
    mallAddress: '',
    /** The shops that each customer follows. */
    followedShops: new Map([['C2004', new Set(['3101', '3102'])]]),
    attachments: [...sampleAttachments(), ...sampleVisitPhotos(salesVisits)],
    deliveries: [] as Delivery[],
    /** Of the login "fenxiao". */
    commissions: sampleCommissions(),
    disTeam: sampleTeam(),
    /** Firms that want to join a seller. */
    joinApplications: [] as JoinApplication[],
    /** The customer or account, and the message. */
    readMessages: new Set<string>(),
    /** Newest first. */
    notices: structuredClone(sampleNotices),
    /** With the seller's service, by account; the newest last. */
    talks: new Map<string, Said[]>(),
    /** Filled from the sample data, as the orders are. */
    pointLog: [] as PointChange[],
    /** Newest first. */
    pointOrders: samplePointOrders(),
    /** New customers who haven't been told of the points for registering. */
    registerGifts: new Set(['C2003']),
    goodsLog: sampleVisits(Date.now()),
    /** What salesmen sent to whoever had looked at it: the customer, and the product. */
    returnedGoods: new Set(['C2200 1000101', 'C2203 1004701']),
    /** What was said with the shopping guide, the oldest first. */
    guideTalk: sampleTalk(),
  }
}

export type State = ReturnType<typeof sampleState>
