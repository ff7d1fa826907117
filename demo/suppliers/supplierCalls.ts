/*
 * Serves the calls by which a supplier follows its orders, the money received and the packages
 * taken into the warehouse, and by which it edits its own account and photos. All handlers pass
 * through supplier, directly or by way of orderOf or own, before they touch data. Order figures
 * are limited to the supplier's own lines by linesOf and supplierOrder. Warehouse records aren't
 * stored: ordersBy and stockIn work them out from the scans and parcels at each request, so they
 * follow changes to the parcels.
 */
import Big from 'big.js'
import * as Delivery from '../../src/platform/DeliverOrder.ts'
import * as DeliverShop from '../../src/platform/DeliverShop.ts'
import * as Supplier from '../../src/platform/Supplier.ts'
import * as SupplierOrder from '../../src/platform/SupplierOrder.ts'
import { customerOf } from '../customers/customer.ts'
import { attachmentData, attachmentsOf } from '../files/attachments.ts'
import { findProduct, specText } from '../goods/catalogue.ts'
import { findShop } from '../goods/samples/shops.ts'
import type { Account } from '../login/account.ts'
import { needOrder, paymentsOf } from '../orders/books.ts'
import type { Order } from '../orders/order.ts'
import { packagesOfShop, type PermitScan } from '../parcels/parcel.ts'
import { typeNames } from '../pay/payment.ts'
import { Refusal, type Asked, type Platform } from '../platform.ts'
import { moment, onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { isInTime, linesOf, ordersOf, sumOf, supplierOrder } from './supplierOrder.ts'

/** What a supplier does and sees. Who asks is known by the token alone. */
export function serveSuppliers(platform: Platform, state: State): void {
  const { account } = rights(state)

  // The base of all checks here: an account of any type but 5 is refused. Callers take the
  // supplier's id from the result, not from the request.
  function supplier(asked: Asked): Account {
    const found = account(asked)
    if (found.Type !== 5) throw new Refusal('只有供应商可以查看')
    return found
  }

  // Searches only the supplier's own orders, so another supplier's order gets the same refusal as
  // one that doesn't exist.
  function orderOf(asked: Asked, id: string): Order {
    const found = ordersOf(state, supplier(asked).Id).find((order) => order.id === id)
    if (!found) throw new Refusal('订单不存在')
    return found
  }

  const parcelsOf = (order: string, shop: string) => packagesOfShop(state, needOrder(state, order), shop)

  platform.serve(
    SupplierOrder.GetSupplierOrderList,
    (
      { Search, startTime, endTime, OrderType, Payment, LogisticsType, TimeType, PageIndex, PageCount },
      asked,
    ) => {
      const { Id } = supplier(asked)
      // An empty, zero or non-numeric filter lets every row through: Number('') is 0. With '2',
      // only rows whose value is 2 stay.
      const isWanted = (wanted: unknown, value: number) => !Number(wanted) || Number(wanted) === value
      // Time and text are checked on the stored order, but the states are filtered after the
      // mapping, because supplierOrder supplies the payment and logistics states for this
      // supplier. Paging comes last, so pages are cut from the matches alone.
      const rows = ordersOf(state, Id)
        .filter(({ createdAt }) => isInTime(createdAt, TimeType, startTime, endTime))
        .filter(({ no, customer, address }) =>
          [no, customerOf(state, customer).CustomerName, address.consignee, address.phone].some((text) =>
            text.includes(Search),
          ),
        )
        .map((order) => supplierOrder(state, order, Id))
        .filter(
          (row) =>
            isWanted(OrderType, row.OrderState) &&
            isWanted(Payment, row.PayState) &&
            isWanted(LogisticsType, row.LogisticsState),
        )
      return { Result: true, BizData: onePage(rows, PageIndex, PageCount) }
    },
    ['PageIndex', 'PageCount'],
  )

  platform.serve(SupplierOrder.GetSupplierOrderNum, (_, asked) => {
    const { Id } = supplier(asked)
    // Uses the same derived state as the order list, so the number equals the rows that list has
    // for LogisticsType 1 with no other filter.
    const waiting = ordersOf(state, Id).filter(
      (order) => supplierOrder(state, order, Id).LogisticsState === 1,
    )
    return { Result: true, BizData: { OrderCount: waiting.length } }
  })

  platform.serve(
    SupplierOrder.GetSupplierOrderListInfo,
    ({ orderid }, asked) => {
      const { Id } = supplier(asked)
      const order = orderOf(asked, orderid)
      return {
        Result: true,
        BizData: {
          supplierOrder: { ...supplierOrder(state, order, Id), Remark: order.remark },
          productInfo: linesOf(order, Id).map((line) => {
            // Order lines must name products that the catalogue knows; a missing one would make
            // the whole request fail here.
            const product = findProduct(line.product)!
            return {
              ImgWebUrl: product.pictures[0],
              ModelNum: product.model,
              Name: product.family.name,
              SpecsName: specText(product),
              Remark: line.remark,
              CostPrice: line.price.toFixed(2),
              OrderCount: line.count,
              UnitName: product.family.units.find(({ id }) => id === line.unit)?.name,
              SumPrice: line.amount.toFixed(2),
            }
          }),
          attachments: attachmentsOf(state, '5', order.id),
        },
      }
    },
    ['orderid'],
  )

  // Turns the payments of the whole order, not just this supplier's share, into rows marked as
  // received. Only payments of type 1 get bank details; for the others the spread of false adds no
  // fields.
  function proceeds(order: Order) {
    return paymentsOf(state, order.id).map((payment) => ({
      Id: payment.id,
      State: 2,
      Statestr: '已收款',
      Money: payment.money,
      PaymentNo: payment.no,
      ProceeType: typeNames[payment.type],
      CreateTime: moment(payment.at).slice(0, 16),
      ...(payment.type === 1 && {
        BankName: '中国工商银行杭州滨江支行',
        BankAccountName: customerOf(state, order.customer).CustomerName,
        BankAccount: '6222 **** **** 0317',
      }),
      LongTime: moment(payment.at).slice(0, 10),
      Remark: payment.remark,
    }))
  }

  platform.serve(
    SupplierOrder.GetSupplierOrderProceedsList,
    ({ orderId }, asked) => {
      const order = orderOf(asked, orderId)
      // The amount due covers this supplier's lines only, whereas the payments below are those of
      // the whole order.
      const orderMoney = sumOf(linesOf(order, supplier(asked).Id))
      const records = proceeds(order)
      // Big adds decimals exactly, where plain numbers would turn 0.1 + 0.2 into
      // 0.30000000000000004. An order without payments gives 0.
      const paid = records.reduce((sum, { Money }) => sum.plus(Money), Big(0)).toNumber()
      // Capped, so that the rest never falls below zero. With lines worth 300, payments of 400
      // give 300 received and 0 waiting; payments of 120 give 120 and 180.
      const proceedsMoney = Math.min(orderMoney, paid)
      const waitProceedsMoney = Big(orderMoney).minus(proceedsMoney).toNumber()
      return {
        Result: true,
        BizData: {
          ReturnObj: { orderMoney, proceedsMoney, waitProceedsMoney },
          ReturnObj2: records,
        },
      }
    },
    ['orderId'],
  )

  platform.serve(
    SupplierOrder.GetSupplierOrderProceedsInfo,
    ({ ProceedsId }, asked) => {
      // Only payments on the supplier's own orders are searched. An unknown id is not refused:
      // ReturnObj is then undefined.
      const found = ordersOf(state, supplier(asked).Id)
        .flatMap(proceeds)
        .find(({ Id }) => Id === ProceedsId)
      return { Result: true, BizData: { ReturnObj: found } }
    },
    ['ProceedsId'],
  )

  // orderOf runs before any attachment is read, so itemId must be one of the supplier's orders,
  // whatever the category.
  platform.serve(
    SupplierOrder.GetAttachList,
    ({ itemId, category }, asked) => ({
      Result: true,
      BizData: {
        AttachmentDataTemp: {
          ReturnObj: attachmentsOf(state, category, orderOf(asked, itemId).id).map(attachmentData),
        },
      },
    }),
    ['itemId', 'category'],
  )

  platform.serve(Delivery.GetNoStockInPackNum, (_, asked) => {
    const { Id } = supplier(asked)
    // Adds up what is missing over all scans of this supplier. An order counts as new under one
    // scan only, so its missing packages aren't added twice; orders with no scanned package don't
    // count at all.
    const begun = state.permitScans.filter((scan) => scan.supplier === Id).map(stockIn)
    const owed = begun.reduce(
      (sum, { OrderAllPackageNum, OrderPackageNum }) => sum + OrderAllPackageNum - OrderPackageNum,
      0,
    )
    return { Result: true, BizData: { NoStockInPackNum: owed } }
  })

  /** Orders whose first package came in by this scan are new to it; of others it brought what was missing. */
  function ordersBy(scan: PermitScan) {
    // Several parcels of an order can share a scan, so the Set keeps each order once.
    const ids = [
      ...new Set(state.parcels.filter(({ permit }) => permit === scan.id).map(({ order }) => order)),
    ]
    // Finds the scan that brought the order's earliest package. The filter makes a new array, so
    // sorting it doesn't reorder the source, and it drops parcels without an arrival time, which
    // makes the inAt! below hold.
    const firstOf = (order: string) =>
      parcelsOf(order, scan.supplier)
        .filter(({ inAt }) => inAt)
        .sort((one, other) => one.inAt! - other.inAt!)[0]?.permit
    return ids.map((id) => ({ id, isNew: firstOf(id) === scan.id }))
  }

  function stockIn(scan: PermitScan): Delivery.StockInRecord {
    // Say this scan first brought 2 of the 3 packages of one order, and 1 late package of an order
    // begun earlier. Then OrderNum is 2, OrderAllPackageNum 3, OrderPackageNum 2 and
    // SupplementaryOrderPackage 1. When a later scan brings the third package, OrderPackageNum
    // here rises to 3, since it counts packages that are in, by whichever scan.
    const orders = ordersBy(scan)
    const count = (isNew: boolean, isCounted: (one: (typeof state.parcels)[number]) => boolean) =>
      orders
        .filter((one) => one.isNew === isNew)
        .flatMap(({ id }) => parcelsOf(id, scan.supplier).filter(isCounted)).length
    return {
      OperationVoucherQrCodeIdStr: scan.id,
      ScanTimeStr: moment(scan.at).slice(0, 16),
      OrderNum: orders.length,
      OrderAllPackageNum: count(true, () => true),
      OrderPackageNum: count(true, ({ isIn }) => isIn),
      SupplementaryOrderPackage: count(false, ({ permit }) => permit === scan.id),
    }
  }

  platform.serve(
    Delivery.GetSupplierStockInList2,
    ({ Search, TimeType, OrderBeginDate, OrderEndDate, PageIndex, PageCount }, asked) => {
      const { Id } = supplier(asked)
      const rows = state.permitScans
        .filter((scan) => scan.supplier === Id && isInTime(scan.at, TimeType, OrderBeginDate, OrderEndDate))
        .filter((scan) => {
          // An order id among the parcels may have no order in the state; such entries are skipped
          // in the search. Without a search text the scan stays, even if it brought nothing.
          const found = ordersBy(scan).map(({ id }) => state.orders.find((order) => order.id === id))
          return (
            !Search ||
            found.some(
              (order) =>
                order && [order.no, customerOf(state, order.customer).CustomerName].join().includes(Search),
            )
          )
        })
        .map(stockIn)
      return { Result: true, BizData: onePage(rows, PageIndex, PageCount) }
    },
    ['PageIndex', 'OrderBy'],
  )

  platform.serve(
    Delivery.GetSupplierStockInInfo2,
    ({ OperationVoucherQrCodeId, Type }, asked) => {
      const { Id } = supplier(asked)
      // The supplier is part of the search, so another supplier's scan is reported as not
      // existing.
      const scan = state.permitScans.find((one) => one.id === OperationVoucherQrCodeId && one.supplier === Id)
      if (!scan) throw new Refusal('入库记录不存在')
      // Type 1 keeps orders that still lack packages, type 2 keeps those the scan only added to,
      // and other values keep all. String() lets the type arrive as a number or as text.
      const orders = ordersBy(scan)
        .filter(({ id, isNew }) =>
          String(Type) === '1' ? parcelsOf(id, Id).some(({ isIn }) => !isIn) : String(Type) !== '2' || !isNew,
        )
        .map(({ id }) => {
          // These are all packages of the order from this supplier, not just those of this scan;
          // the ones that came by another scan carry the remark '补入库'.
          const parcels = parcelsOf(id, Id)
          // Keeps the order of the parcel list, so BeginScanTime below belongs to the first listed
          // package that is in. If none is in, or it has no time, the time of the scan stands in.
          const there = parcels.filter(({ isIn }) => isIn)
          return {
            OrderNo: state.orders.find((order) => order.id === id)?.no ?? '',
            PackageQty: parcels.length,
            BeginScanTime: moment(there[0]?.inAt ?? scan.at),
            StockInPackNoList: there.map(({ inAt = scan.at, permit }) => ({
              DeliverStockInTime: moment(inAt),
              Remarks: permit === scan.id ? '' : '补入库',
            })),
            NoStockInPackNoList: parcels.filter(({ isIn }) => !isIn).map(({ no }) => no),
          }
        })
      return { Result: true, BizData: orders }
    },
    ['OperationVoucherQrCodeId', 'Type'],
  )

  platform.serve(
    Delivery.GetSupplierPackageList,
    ({ Search, PageIndex, PageCount }, asked) => {
      const { Id } = supplier(asked)
      // Here an empty search finds nothing, unlike in the lists above, where it doesn't narrow the
      // result.
      const rows = ordersOf(state, Id)
        .filter(({ no }) => Search && no.includes(Search))
        .map((order) => {
          const parcels = parcelsOf(order.id, Id)
          const { LogisticsState } = supplierOrder(state, order, Id)
          return {
            OrderIdStr: order.id,
            OrderNo: order.no,
            ShopName: findShop(Id)?.name ?? '',
            CustomerName: customerOf(state, order.customer).CustomerName,
            DeliverLogisticState: LogisticsState,
            PackageQty: parcels.length,
            OrderState: order.state,
            StockInPackNoList: parcels.filter(({ isIn }) => isIn).map(({ no }) => no),
          }
        })
      return { Result: true, BizData: onePage(rows, PageIndex, PageCount) }
    },
    ['Search'],
  )

  /** A request that names another account is refused. */
  function own(asked: Asked, id: string): Account {
    // The account type is checked first, then the id. Callers write straight to the account
    // returned, so it has to be the stored object and not a copy.
    const found = supplier(asked)
    if (found.Id !== id) throw new Refusal('没有权限')
    return found
  }

  platform.serve(
    Supplier.GetSupplierAccount,
    ({ SystemUserId }, asked) => {
      const { Account, Name, Phone, Email } = own(asked, SystemUserId)
      const HeadImg = findShop(SystemUserId)?.logo
      return { Result: true, BizData: { ReturnObj: { HeadImg, Account, Name, Phone, Email } } }
    },
    ['SystemUserId', 'ManufacturersId'],
  )
  platform.serve(
    Supplier.UpdateSupplierAccount,
    ({ SystemUserId, Name, Phone, Email }, asked) => {
      // All three fields are overwritten, so one left out of the request becomes undefined.
      Object.assign(own(asked, SystemUserId), { Name, Phone, Email })
      return { Result: true, BizData: { Result: true, Message: '修改成功' } }
    },
    ['SystemUserId'],
  )
  platform.serve(
    Supplier.UpdateSupplierAccountPwd,
    ({ SystemUserId, Password }, asked) => {
      own(asked, SystemUserId).password = Password
      return { Result: true, BizData: { Result: true, Message: '密码修改成功' } }
    },
    ['SystemUserId', 'Password'],
  )

  platform.serve(
    DeliverShop.GetShopInfoSup,
    ({ shopAffiDataId }, asked) => ({ Result: true, BizData: { IdStr: own(asked, shopAffiDataId).Id } }),
    ['shopAffiDataId'],
  )
  platform.serve(
    DeliverShop.DeleteSupplierCustomerPhoto,
    ({ itemId, flieName }, asked) => {
      const { Id } = supplier(asked)
      if (itemId !== Id) throw new Refusal('没有权限')
      // Category '133' under the supplier's own id holds these photos. If two share a name, only
      // the first found is removed.
      const found = attachmentsOf(state, '133', Id).find(({ name }) => name === flieName)
      if (!found) throw new Refusal('图片不存在')
      // Removal goes by identity: attachmentsOf must hand out the stored objects, because for a
      // copy indexOf would give -1 and splice would take the last attachment.
      state.attachments.splice(state.attachments.indexOf(found), 1)
      return { Result: true }
    },
    ['itemId', 'flieName'],
  )
}
