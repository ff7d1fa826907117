/*
 * Serves the calls that take packages from the shops through the warehouse to the customer's
 * signature, and a few that look up delivery notes and addresses. Scanning a package's barcode
 * just looks it up and reports; the confirming calls set a flag on the package in the shared
 * state, and followPackages then derives the order's state from those flags. The steps table gives
 * the sequence in, out, signed, and the handlers use it to turn down a step that comes too early.
 * A supplier first scans a warehouse voucher, and the id of that scan is the permit for bringing
 * packages in. Lists and delivery routes are worked out from the flags at the time of the call.
 */
import Big from 'big.js'
import { OrderStage } from '../../src/platform/order.ts'
import type { RestReply } from '../../src/platform/call.ts'
import * as Delivery from '../../src/platform/DeliverOrder.ts'
import { CheckLogisticsDataState, GetLogisticsData } from '../../src/platform/delivery.ts'
import { GetAddressByQrCode, GetAddressOrderQrCode } from '../../src/platform/address.ts'
import { customerOf } from '../customers/customer.ts'
import { outboundRecord } from '../deliveries/delivery.ts'
import { shareCodePath } from '../drawing/shareCode.ts'
import { findProduct, specText } from '../goods/catalogue.ts'
import { findShop } from '../goods/samples/shops.ts'
import { signatureOf } from '../login/account.ts'
import { needOrder, totalOf } from '../orders/books.ts'
import { orderStates, paymentState, shopNames, type Order } from '../orders/order.ts'
import { Refusal, type Answer, type Asked, type Platform } from '../platform.ts'
import { moment, onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'
import { followPackages, parcelState, rooms, shopOf, type Package } from './parcel.ts'

/**
 * The names are also the flags of a Package, so one[step] reads or sets the progress directly.
 */
type Step = 'isIn' | 'isOut' | 'isSigned'
/**
 * "before" is the flag that must already be set; coming in has none, being the first step. "type"
 * is the number by which a caller names the step, which stepOfType turns back into the flag.
 */
const steps: Record<Step, { word: string; before?: Step; type: Delivery.ParcelOperationType }> = {
  isIn: { word: '入库', type: 3 },
  isOut: { word: '出库', before: 'isIn', type: 5 },
  isSigned: { word: '签收', before: 'isOut', type: 7 },
}

/** The packages of the multi-shop edition on their way from the shops to the customers. */
export function serveParcels(platform: Platform, state: State): void {
  const { tenant, account } = rights(state)
  // Takes the order's id, not its number, and gives an empty list for an order without packages.
  const packagesOf = (order: string) => state.parcels.filter((one) => one.order === order)
  // Gives the places within the order, not the ids, of the packages that pass the test. With 4
  // packages of which the first 2 are out, asking for isOut gives [1, 2].
  const numbers = (order: string, of: (one: Package) => boolean) =>
    packagesOf(order)
      .filter(of)
      .map(({ no }) => no)
  // An order stands once on each of its packages, so the Set keeps it from being listed several
  // times. The newest order comes first.
  const ordersWithPackages = () =>
    [...new Set(state.parcels.map(({ order }) => order))]
      .map((id) => needOrder(state, id))
      .sort((one, other) => other.createdAt - one.createdAt)
  // The region names are parted by spaces, which are dropped here; GetAddressByQrCode splits the
  // same text at them.
  const addressOf = ({ address }: Order) => address.regionNames.replaceAll(' ', '') + address.street

  // Describes one package, but the quantity and the three lists of numbers are about the whole
  // order, also where its packages belong to several shops.
  function packageData(one: Package): Delivery.DeliverPackage {
    const order = needOrder(state, one.order)
    return {
      PackageIdStr: one.id,
      OrderNo: order.no,
      PackageQty: packagesOf(order.id).length,
      PackNo: one.no,
      StockInPackNoList: numbers(order.id, ({ isIn }) => isIn),
      StockOutPackNoList: numbers(order.id, ({ isOut }) => isOut),
      SignPackNoList: numbers(order.id, ({ isSigned }) => isSigned),
      AddressInfo: addressOf(order),
      AttributionAreaName: '浙江 杭州',
      ProductList: order.lines.flatMap(({ product, count, unit }) => {
        const found = findProduct(product)
        // An empty list makes flatMap leave the line out. A package with a shop shows just that
        // shop's goods, while one without a shop shows the goods of the whole order.
        if (!found || (one.shop && found.family.shop !== one.shop)) return []
        const { family, model, pictures } = found
        return {
          ImgWebUrl: pictures[0] ?? '',
          ModelNum: model,
          Name: family.name,
          SpecsName: specText(found),
          UnitCount: count,
          UnitName: family.units.find(({ id }) => id === unit)?.name ?? family.units[0]?.name ?? '',
        }
      }),
    }
  }

  const voidNotice = '订单已作废，请把包裹退回店铺'
  // A package has no void state of its own; it follows from the order, so this must be asked anew
  // at each step.
  const isVoid = ({ order }: Package) => needOrder(state, order).state === OrderStage.void

  // Call this after the flags have been changed, since followPackages reads them. Several packages
  // may name the same order, and the Set has it followed once.
  const follow = (orders: Iterable<string>, asked: Asked) => {
    for (const id of new Set(orders)) followPackages(state, needOrder(state, id), signatureOf(account(asked)))
  }

  // Changes nothing. What is wrong with a package comes back as a negative ScanResultType with
  // Result true, not as a Refusal: -2 for an unknown code, -3 for a void order, -4 for a step
  // already done. Whether the earlier step has been done is left to confirmed.
  function scanned(barcode: string, step: Step): Answer<RestReply<Delivery.PackageScanReply>> {
    const found = state.parcels.find(({ id }) => id === barcode)
    if (!found) return { Result: true, BizData: { ScanResultType: -2, Message: '包裹码不存在' } }
    const { word } = steps[step]
    if (isVoid(found)) return { Result: true, BizData: { ScanResultType: -3, Message: voidNotice } }
    if (found[step])
      return { Result: true, BizData: { ScanResultType: -4, Message: `该包裹已${word}，请勿重复扫码` } }
    return {
      Result: true,
      BizData: { ScanResultType: 1, DeliverPackage: packageData(found), RoomList: rooms },
    }
  }
  // "as const" keeps the step names as literal types; as plain strings they would not fit the Step
  // that scanned expects.
  for (const [call, step] of [
    [Delivery.ScanStockIn, 'isIn'],
    [Delivery.ScanStockOut, 'isOut'],
    [Delivery.ScanSign, 'isSigned'],
  ] as const) {
    platform.serve(call, ({ barcode }) => scanned(barcode, step), ['barcode'])
  }

  /** A supplier handles the packages of their own shop. */
  const isOwn = (id: string, asked: Asked) => {
    const found = state.parcels.find((one) => one.id === id)
    // For a package without a shop, shopOf falls back on the shop of the order's first line. An id
    // that no package has counts as not their own.
    return !!found && shopOf(needOrder(state, found.order), found) === account(asked).Id
  }
  // The barcode is handed on just when isOwn accepts it, so the reply does not describe a package
  // of another shop.
  platform.serve(
    Delivery.SupplierScanStockIn,
    ({ barcode }, asked) => scanned(isOwn(barcode, asked) ? barcode : '', 'isIn'),
    ['barcode'],
  )

  // Sets one flag on one package. A missing package or a void order throws, but a step that was
  // already done or comes too early is a normal reply whose inner Result is false, with the reason
  // in ResultMessage.
  function confirmed(id: string, step: Step, asked: Asked): Answer<RestReply<Delivery.PackageConfirmReply>> {
    const found = state.parcels.find((one) => one.id === id)
    if (!found) throw new Refusal('包裹不存在')
    if (isVoid(found)) throw new Refusal(voidNotice)
    const { word, before } = steps[step]
    // Runs when the reply is built, after the flag has been set, so the package just confirmed is
    // no longer among those left. If package 1 of 3 is in and number 2 is confirmed, [3] remains.
    const left = (of: Step) => numbers(found.order, (one) => !one[of])
    // Another phone may have been quicker.
    const isDone = found[step]
    // A package that is in but not out is not ready to be signed for: "before" is isOut, which is
    // still false. Coming in has no "before" and needs just that it was not done yet.
    const isReady = !isDone && (!before || found[before])
    if (isReady) found[step] = true
    // Runs also when no flag was set; followPackages returns early if the order already has the
    // state that its packages have reached.
    follow([found.order], asked)
    // The message for a step that comes too early may rely on "before" being there: a package that
    // is neither done nor ready can only have failed on it.
    return {
      Result: true,
      BizData: {
        Result: isReady,
        ResultMessage: isDone
          ? `包裹已${word}`
          : isReady
            ? ''
            : `包裹尚未${steps[before!].word}，不能${word}`,
        PackNo: found.no,
        NoStockInPackNoList: left('isIn'),
        NoStockOutPackNoList: left('isOut'),
        NoSignPackNoList: left('isSigned'),
      },
    }
  }
  platform.serve(Delivery.ConfirmStockIn, ({ PackageId }, asked) => confirmed(PackageId, 'isIn', asked), [
    'PackageId',
    'RoomId',
  ])
  platform.serve(Delivery.ConfirmStockOut, ({ PackageId }, asked) => confirmed(PackageId, 'isOut', asked), [
    'PackageId',
  ])
  platform.serve(Delivery.ConfirmSign, ({ PackageId }, asked) => confirmed(PackageId, 'isSigned', asked), [
    'PackageId',
  ])

  platform.serve(
    Delivery.SupplierConfirmStockIn,
    ({ PackageId, OperationVoucherQrCodeId: permit = '' }, asked) => {
      const found = state.parcels.find(({ id }) => id === PackageId)
      // A package of another shop gets the same refusal as one that does not exist.
      if (!found || !isOwn(PackageId, asked)) throw new Refusal('包裹不存在')
      // The permit is the OperationVoucherQrCodeId that ScanVoucherQrCode gave out, so that call
      // has to come first.
      if (!state.permitScans.some(({ id }) => id === permit)) throw new Refusal('请先扫描许可二维码')
      // Must stand before confirmed, which sets isIn and would make this test fail. A repeated
      // call keeps the permit and time of the first one.
      if (!found.isIn) Object.assign(found, { permit, inAt: Date.now() })
      return confirmed(PackageId, 'isIn', asked)
    },
    ['PackageId', 'RoomId', 'StaffId', 'QrCodeId', 'OperationVoucherQrCodeId'],
  )

  platform.serve(
    Delivery.RevokeStockOut,
    ({ PackageId }, asked) => {
      const found = state.parcels.find(({ id }) => id === PackageId)
      // An unknown package is refused here too, as its isOut reads as undefined. Once signed for,
      // a package can't go back.
      if (!found?.isOut || found.isSigned) throw new Refusal('该包裹没有出库，不能回仓')
      found.isOut = false
      // This can move an order backwards. With 2 of 2 packages out, the first return leaves
      // parcelState at 4 and the order at 5; the second brings parcelState to 3 and the order to
      // 4.
      follow([found.order], asked)
      return { Result: true }
    },
    ['PackageId'],
  )

  platform.serve(
    Delivery.ScanVoucherQrCode,
    ({ Code }, asked) => {
      // Looks through all vouchers and not just the latest, so an older one still works until its
      // own time is up.
      const voucher = state.vouchers.find(({ id, until }) => id === Code && until > Date.now())
      if (!voucher) throw new Refusal('许可二维码无效或已过期')
      const scan = { id: freshId(), supplier: account(asked).Id, at: Date.now() }
      // New scans go to the front, so that the search by supplier in UpdateOrderLogisticState
      // meets the latest visit first.
      state.permitScans.unshift(scan)
      return {
        Result: true,
        BizData: {
          QrCodeId: voucher.id,
          OperationVoucherQrCodeId: scan.id,
          VoucherQrCodeEffectiveTime: 15,
        },
      }
    },
    ['Code'],
  )

  platform.serve(Delivery.GetVoucherQrCode, ({ IsAdd }) => {
    let voucher = state.vouchers.at(-1)
    // The latest voucher is handed out again while it lasts, unless the caller asks for a new one.
    // IsAdd arrives as text, hence the comparison with 'true'.
    if (!voucher || IsAdd === 'true' || voucher.until < Date.now()) {
      // It lasts 600,000 ms, which is ten minutes. Making a new one does not end those before it.
      voucher = { id: `XK${freshId()}`, until: Date.now() + 600_000 }
      state.vouchers.push(voucher)
    }
    // EndSeconds counts what is left and not the full span: about 600 for a new voucher, less for
    // one handed out again.
    return {
      Result: true,
      BizData: {
        QrCodeUrl: shareCodePath(voucher.id),
        EndSeconds: (voucher.until - Date.now()) / 1000,
        VoucherQrCodeEffectiveTime: 15,
      },
    }
  })

  platform.serve(
    Delivery.GetOperationVoucherQrCodeLog,
    ({ BeginDate, PageIndex, PageCount }) => {
      // Scans are listed for the current day alone; another date gives an empty page, even if
      // there were scans on it.
      const isToday = BeginDate === moment(Date.now()).slice(0, 10)
      const log = isToday
        ? state.permitScans
            .filter(({ at }) => moment(at).startsWith(BeginDate))
            .map(({ supplier, at }) => ({
              SupplierName: findShop(supplier)?.name ?? '',
              ScanTime: moment(at).slice(11, 16),
            }))
        : []
      return { Result: true, BizData: onePage(log, PageIndex, PageCount) }
    },
    ['BeginDate'],
  )

  platform.serve(
    Delivery.GetPackageList,
    ({ Search = '', State = '', BeginDate, EndDate, PageIndex, PageCount }) => {
      // Several states may come in one text, such as '2,3'. Splitting an empty text yields one
      // empty piece, which filter(Boolean) removes, so that no State means no restriction.
      const wanted = State.split(',').filter(Boolean)
      // The rows are built before they are filtered, because the search and the state test need
      // worked-out values such as the shop names and parcelState. The days are compared as text,
      // with both ends included.
      const rows = ordersWithPackages()
        .map((order) => {
          const packages = packagesOf(order.id)
          return {
            OrderIdStr: order.id,
            OrderNo: order.no,
            ShopName: shopNames(order),
            DeliverLogisticState: parcelState(packages),
            PackageQty: packages.length,
            StockInPackNoList: numbers(order.id, ({ isIn }) => isIn),
            StockOutPackNoList: numbers(order.id, ({ isOut }) => isOut),
            SignPackNoList: numbers(order.id, ({ isSigned }) => isSigned),
            IsShowStockIn: true,
            IsShowSignIn: true,
            OrderState: order.state,
            day: moment(order.createdAt).slice(0, 10),
            customer: customerOf(state, order.customer).CustomerName,
          }
        })
        .filter(
          ({ OrderNo, ShopName, customer, DeliverLogisticState, day }) =>
            [OrderNo, ShopName, customer].some((text) => text.includes(Search)) &&
            (!wanted.length || wanted.includes(String(DeliverLogisticState))) &&
            (!BeginDate || day >= BeginDate) &&
            (!EndDate || day <= EndDate),
        )
      return { Result: true, BizData: onePage(rows, PageIndex, PageCount) }
    },
  )

  // Turns the number sent by the caller into a flag: '5' gives isOut, and a number that is not in
  // the table gives isIn.
  const stepOfType = (type: string) =>
    (Object.keys(steps) as Step[]).find((step) => String(steps[step].type) === type) ?? 'isIn'

  platform.serve(
    Delivery.GetOrderPackageInfo,
    ({ OrderId, Type }) => {
      const step = stepOfType(String(Type))
      const { before } = steps[step]
      // Offers the packages that can take this step now: not done yet, and with the step before it
      // done. Of 4 packages that are all in, with 1 and 2 out, type 5 lists 3 and 4, and type 7
      // lists 1 and 2.
      return {
        Result: true,
        BizData: {
          PackList: packagesOf(OrderId)
            .filter((one) => !one[step] && (!before || one[before]))
            .map(({ id, no }) => ({ IdStr: id, OrderIndex: no })),
          RoomList: step === 'isIn' ? rooms : undefined,
        },
      }
    },
    ['OrderId', 'Type'],
  )

  platform.serve(
    Delivery.UpdateOrderLogisticState,
    ({ Type, PackageIdList }, asked) => {
      const ids = PackageIdList.split(',')
      const step = stepOfType(String(Type))
      // Ids that belong to no package drop out here.
      const chosen = state.parcels.filter(({ id }) => ids.includes(id))
      const { word, before } = steps[step]
      // The three checks come before the first change, so one unfit package refuses the whole
      // batch and leaves the others as they were.
      if (chosen.some(isVoid)) throw new Refusal(voidNotice)
      if (chosen.some((one) => one[step])) throw new Refusal(`有包裹已${word}，请核对后重试`)
      if (before && chosen.some((one) => !one[before]))
        throw new Refusal(`有包裹尚未${steps[before].word}，请核对后重试`)
      // Finds the latest scan of this account. An account without scans gets undefined, and no
      // visit is then written on the packages.
      const permit = state.permitScans.find(({ supplier }) => supplier === account(asked).Id)?.id
      // What a supplier brings in stands in the records of that visit.
      if (permit && step === 'isIn')
        for (const one of chosen) Object.assign(one, { permit, inAt: Date.now() })
      for (const one of chosen) one[step] = true
      follow(
        chosen.map(({ order }) => order),
        asked,
      )
      return { Result: true }
    },
    ['OrderId', 'Type', 'StaffId', 'PackageIdList'],
  )

  // A route holds just the ids of its orders; its status and sums are not stored but worked out by
  // routing.
  const sampleRoutings = [
    { id: '7501', no: 'PS202612230001', staff: '郑师傅', name: '滨江线', orders: ['9004005', '9004006'] },
    { id: '7502', no: 'PS202612220004', staff: '郑师傅', name: '城西线', orders: ['9004002'] },
  ]
  /** The delivery routes: those of the samples, and one for what was ordered since and has left the warehouse. */
  function routings() {
    const since = state.orders.filter(({ createdAt }) => createdAt >= state.startedAt)
    // isOut stays set after signing, so a delivered order remains on the route, while one whose
    // packages were all brought back leaves it.
    const orders = since.filter(({ id }) => packagesOf(id).some(({ isOut }) => isOut)).map(({ id }) => id)
    // The id is fixed although the route is built anew for each call, so GetOrderMergeRoutingInfo
    // can find it by the id from the list.
    const today = { id: '7503', no: 'PS202612240001', staff: '郑师傅', name: '当日线', orders }
    // A route without orders must be left out: "every" is true for an empty list, so routing would
    // report it as fully signed.
    return orders.length ? [today, ...sampleRoutings] : sampleRoutings
  }
  function routing({ id, no, staff, name, orders }: (typeof sampleRoutings)[number]): Delivery.MergeRouting {
    const found = orders.map((order) => needOrder(state, order))
    const placedAt = found.map(({ createdAt }) => createdAt)
    // These stand in the same order as "found", and OrderList below picks them by index.
    const states = found.map((order) => parcelState(packagesOf(order.id)))
    // By parcelState, 7 is all signed, 6 some signed, 5 all out and 4 some out. Orders at 4 and 5
    // make a route with PackageStatus 2, since one is not fully out; a single order at 6 makes 4.
    const hasSigned = states.some((one) => one > 5)
    const isSigned = states.every((one) => one === 7)
    const isOut = states.every((one) => one > 4)
    // PackageStatus tests the furthest stage first, because a fully signed route also meets the
    // conditions after it. The amounts are added with Big to avoid binary rounding errors. The
    // creation time is 20 hours before the start or the time of the latest order, whichever is
    // later, so a route is never older than its orders.
    return {
      MergeRoutingId: id,
      MergeRoutingNo: no,
      AllOrderAmount: found.reduce((sum, order) => sum.plus(totalOf(order)), Big(0)).toNumber(),
      CreateTimeStr: moment(Math.max(state.startedAt - 20 * 3_600_000, ...placedAt)).slice(0, 16),
      PackageStatus: isSigned ? 5 : hasSigned ? 4 : isOut ? 3 : 2,
      StaffName: staff,
      RoutingName: name,
      OrderCounts: found.length,
      PackageQty: found.flatMap((order) => packagesOf(order.id)).length,
      OrderList: found.map((order, index) => ({
        OrderIdStr: order.id,
        OrderNo: order.no,
        DeliverLogisticState: states[index]!,
        CustomerName: customerOf(state, order.customer).CustomerName,
        ManuName: shopNames(order),
        OrderCount: packagesOf(order.id).length,
        NewSumPrice: totalOf(order),
        OrderStateName: orderStates[order.state],
        PaymentStateName: paymentState(state, order)[1],
      })),
    }
  }

  platform.serve(
    Delivery.GetOrderMergeRoutingList,
    ({ Search = '', State, PageIndex, PageCount }) => {
      // Statuses 2 and 3 share tab '1', 4 goes to '2' and 5 to '3'.
      const tabOf = ({ PackageStatus }: Delivery.MergeRouting) =>
        PackageStatus === 5 ? '3' : PackageStatus === 4 ? '2' : '1'
      // The search can use the plain route, but the tab needs the PackageStatus that routing works
      // out. The last step drops the order details from the list; GetOrderMergeRoutingInfo gives
      // them.
      const rows = routings()
        .filter(({ no, staff }) => no.includes(Search) || staff.includes(Search))
        .map(routing)
        .filter((one) => tabOf(one) === String(State))
        .map(({ OrderCounts: _, PackageQty: __, OrderList: ___, ...row }) => row)
      return { Result: true, BizData: onePage(rows, PageIndex, PageCount) }
    },
    ['State'],
  )

  platform.serve(
    Delivery.GetOrderMergeRoutingInfo,
    ({ mergeRoutingId }) => {
      const found = routings().find(({ id }) => id === mergeRoutingId)
      if (!found) throw new Refusal('配送单不存在')
      return { Result: true, BizData: routing(found) }
    },
    ['mergeRoutingId'],
  )

  platform.serve(
    Delivery.OrderMergeRoutingSign,
    ({ OrderIds }, asked) => {
      const ids = OrderIds.split(',')
      // Packages still in the warehouse are passed over and stay unsigned. If 2 of an order's 4
      // packages are out, those 2 are signed, parcelState becomes 6 and the order stands at 5, not
      // 6.
      const there = state.parcels.filter(({ order, isOut }) => ids.includes(order) && isOut)
      // Somebody may have brought them back meanwhile.
      const isHere = (id: string) => there.some(({ order }) => order === id)
      // One order without a package on its way refuses the whole list, before anything is signed.
      if (!ids.every(isHere)) throw new Refusal('有订单的包裹已回仓，请核对后重试')
      for (const one of there) one.isSigned = true
      follow(ids, asked)
      return { Result: true }
    },
    ['OrderIds'],
  )

  /** The code on an order is its id with these letters before it. */
  const orderBehind = (code: string, letters: string) =>
    code.startsWith(letters) ? state.orders.find(({ id }) => id === code.slice(letters.length)) : undefined

  platform.serve(
    GetLogisticsData,
    ({ dbkey, outputQRCode }) => {
      const owner = tenant(dbkey).Id
      const delivery = state.deliveries.find(({ no }) => no === outputQRCode)
      const order = delivery && needOrder(state, delivery.order)
      // A delivery of another manufacturer is refused with the same words as an unknown number.
      if (!delivery || order?.manufacturer !== owner) throw new Refusal('没有找到对应的出库单')
      // The list is taken out of the record with an empty one as its default, so the mapping below
      // also works without goods. An image address without a slash is kept whole, as lastIndexOf
      // then gives -1 and the cut starts at 0.
      const { Product_logistics_midList = [], ...record } = outboundRecord(state, order, delivery)
      return {
        Result: true,
        ReturnObj: {
          IdStr: delivery.id,
          OrderIdStr: order.id,
          OutputNo: delivery.no,
          OutputTimeStr: record.OutputTime.slice(0, 10),
          Product_logistics_midList: Product_logistics_midList.map((line) => ({
            ProductIdStr: line.ProductIdStr,
            ProductCustomerId: owner,
            PImgName: line.ImgWebUrl.slice(line.ImgWebUrl.lastIndexOf('/') + 1),
            ModelNum: line.ModelNum,
            PName: line.PName,
            SpeValue: line.PDescription,
            IsGift: order.lines.some(({ product, isGift }) => product === line.ProductIdStr && isGift),
            OutputCount: line.OutputCount,
            ProductVolume: line.ProductVolume,
          })),
        },
      }
    },
    ['dbkey', 'outputQRCode'],
  )

  platform.serve(
    CheckLogisticsDataState,
    ({ logisticsId }) => {
      const delivery = state.deliveries.find(({ id }) => id === logisticsId)
      // An unknown id is refused here as well, because its state reads as undefined.
      if (delivery?.state !== '待发货') throw new Refusal('该出库单已发货或已作废，不能再次发货')
      return { Result: true }
    },
    ['logisticsId'],
  )

  platform.serve(
    GetAddressByQrCode,
    ({ OrderQRCode }) => {
      // Reads back what GetAddressOrderQrCode makes: order id 9004005 becomes 'DD9004005', and
      // cutting off the two letters gives the id again.
      const order = orderBehind(OrderQRCode, 'DD')
      if (!order) throw new Refusal('没有找到对应的订单')
      const [ProvinceName, CityName, AreaName] = order.address.regionNames.split(' ')
      return {
        Result: true,
        ReturnObj: {
          Name: customerOf(state, order.customer).CustomerName,
          Consignee: order.address.consignee,
          Phone: order.address.phone,
          ProvinceName,
          CityName,
          AreaName,
          Address: order.address.street,
        },
      }
    },
    ['OrderQRCode'],
  )

  platform.serve(
    GetAddressOrderQrCode,
    ({ orderNo }) => {
      // Searches by the order's number, while the code in the reply carries its id.
      const order = state.orders.find(({ no }) => no === orderNo)
      if (!order) throw new Refusal('订单编号不存在')
      return { Result: true, ReturnObj: `DD${order.id}` }
    },
    ['orderNo'],
  )
}
