import * as Points from '../../src/platform/MemberPoint.ts'
import { addressData } from '../customers/address.ts'
import type { Customer } from '../customers/customer.ts'
import { Refusal, type Asked, type Platform } from '../platform.ts'
import { moment, onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { movePoints, type PointChange } from './ledger.ts'
import {
  endingPoints,
  pointGoods,
  pointLabels,
  registerPoints,
  type ExchangeOrder,
  type PointGoods,
} from './samplePoints.ts'

const intervals: Record<string, [least: number, most: number]> = {
  1: [100, 500],
  2: [501, 2000],
  3: [2001, 5000],
  4: [5001, Infinity],
}

/** The points mall: what points can be exchanged for, and where they came from. */
export function servePoints(platform: Platform, state: State): void {
  const { account } = rights(state)

  function buyer(asked: Asked): Customer {
    const { customer } = account(asked)
    if (!customer || customer.isGuest) throw new Refusal('请先登录')
    return customer
  }
  const isOpenFor = (customer?: Customer) =>
    state.manufacturers.find(({ Id }) => Id === customer?.CompanyId)?.flags.IsMemberCard === true
  const ordersOf = ({ Id }: Customer) => state.pointOrders.filter(({ customer }) => customer === Id)

  platform.serve(Points.GetMemberPointHome, (_, asked) => {
    const { customer } = account(asked)
    if (!customer || !isOpenFor(customer)) return { Result: true }
    const ending = endingPoints(state, customer)
    return {
      Result: true,
      BizData: {
        PointLabelName: '分类',
        MemberPointBalance: customer.points,
        IsPullnew: true,
        ExpiredPointWarning: ending
          ? `您有${ending}积分将于${new Date().getFullYear()}年12月31日过期，请尽快使用`
          : '',
        // True only once for each new customer.
        IsShowRegisterPoint: state.registerGifts.delete(customer.Id),
        RegisterMemberPoint: registerPoints,
        MemberPointSlideShowList: [
          slide('points-table', '88001'),
          slide('points-sleep', '88007'),
          slide('points-gain'),
        ],
      },
    }
  })

  platform.serve(Points.GetPointProductLabelList, () => ({ Result: true, BizData: pointLabels }))

  platform.serve(
    Points.GetPointProductList,
    ({ LabelIds, PointIntervalType, IsOnlyExchange, MemberPointBalance, PageIndex, PageCount }) => {
      const [least, most] = intervals[PointIntervalType] ?? [0, Infinity]
      const found = pointGoods.filter(
        ({ points, labels }) =>
          points >= least &&
          points <= most &&
          (!LabelIds.length || labels.some((label) => LabelIds.includes(label))) &&
          (IsOnlyExchange !== 'true' || points <= Number(MemberPointBalance)),
      )
      return {
        Result: true,
        BizData: { Items: onePage(found, PageIndex, PageCount).map(listed), RecordCount: found.length },
      }
    },
    ['PointIntervalType', 'IsOnlyExchange', 'PageIndex', 'PageCount'],
  )

  platform.serve(
    Points.GetPointProductInfo,
    ({ productId }) => {
      const goods = pointGoods.find(({ id }) => id === productId)
      if (!goods) return { Result: true }
      const pictures = goods.pictures.map((picture) => `<p><img src="${picture}"></p>`).slice(1)
      const Description = `<p>${goods.text}</p>${pictures.join('')}<p>兑换后从总仓发出，不单独收运费。</p>`
      return { Result: true, BizData: { ...listed(goods), ImgList: goods.pictures, Description } }
    },
    ['productId'],
  )

  platform.serve(
    Points.AddPointOrder,
    ({ OrderId, ProductId, Count, Point, ReceiveAddressId }, asked) => {
      const customer = buyer(asked)
      const known = ordersOf(customer).find(({ id }) => id === OrderId)
      if (known) return { Result: true, BizData: summary(known) }
      const goods = pointGoods.find(({ id }) => id === ProductId)
      if (!goods) throw new Refusal('商品已下架')
      if (Number(Point) !== goods.points) throw new Refusal('所需积分已变化，请核对后再兑换')
      const address = customer.addresses.find(({ id }) => id === ReceiveAddressId)
      if (!address) throw new Refusal('收货地址不存在，请重新选择')
      const count = Number(Count)
      if (goods.points * count > customer.points) throw new Refusal('可用积分不足')
      const { Consignee, Phone, Pca, Address } = addressData(address)
      const order: ExchangeOrder = {
        id: OrderId,
        no: `JF${OrderId.slice(-12)}`,
        customer: customer.Id,
        state: 1,
        at: Date.now(),
        goods: goods.id,
        points: goods.points,
        count,
        consignee: Consignee,
        phone: Phone,
        address: Pca + Address,
        remark: '',
      }
      state.pointOrders.unshift(order)
      movePoints(state, customer, -goods.points * count, '积分兑换', goods.name)
      return { Result: true, BizData: summary(order) }
    },
    ['OrderId', 'ProductId', 'Count', 'Point', 'ReceiveAddressId'],
  )

  platform.serve(
    Points.GetPointOrderList,
    ({ OrderState, PageIndex, PageCount }, asked) => {
      const found = ordersOf(buyer(asked)).filter(
        (one) => OrderState === '0' || String(one.state) === OrderState,
      )
      return {
        Result: true,
        BizData: { Items: onePage(found, PageIndex, PageCount).map(summary), RecordCount: found.length },
      }
    },
    ['OrderState', 'PageIndex', 'PageCount'],
  )

  platform.serve(
    Points.GetPointOrderInfo,
    ({ orderId }, asked) => {
      const order = ordersOf(buyer(asked)).find(({ id }) => id === orderId)
      if (!order) return { Result: true }
      const { consignee: Consignee, phone: Phone, address: Address, remark: Remark } = order
      return { Result: true, BizData: { ...summary(order), Consignee, Phone, Address, Remark } }
    },
    ['orderId'],
  )

  platform.serve(
    Points.GetCustomerPointLogListNew,
    ({ PointType, PageIndex, PageCount }, asked) => {
      const { Id } = buyer(asked)
      const changes = state.pointLog
        .filter(({ customer, points }) => customer === Id && isOfType(points, PointType))
        .sort((one, other) => other.at - one.at)
      const months = new Set(changes.map(monthNamed))
      const rows = [...months].map((month) =>
        monthOf(
          month,
          changes.filter((one) => monthNamed(one) === month),
        ),
      )
      return {
        Result: true,
        BizData: { Items: onePage(rows, PageIndex, PageCount), RecordCount: changes.length },
      }
    },
    ['PointType', 'PageIndex', 'PageCount'],
  )

  platform.serve(Points.GetMemberPointRuleWithWebUrl, () => ({ Result: true, BizData: rule }))
}

const slide = (picture: string, ProductIdStr = ''): Points.PointSlide => ({
  ImgUrl: `/web/Upload/${ProductIdStr ? 'link' : 'banner'}/${picture}_702x280.svg`,
  IsLink: ProductIdStr !== '',
  ProductIdStr,
})

const listed = ({ id, name, points, pictures }: PointGoods): Points.PointProduct => ({
  IdStr: id,
  Name: name,
  ImgUrl: pictures[0],
  Point: points,
})

function summary(order: ExchangeOrder): Points.PointOrder {
  const goods = pointGoods.find(({ id }) => id === order.goods)
  return {
    IdStr: order.id,
    OrderNo: order.no,
    OrderState: order.state,
    ProductName: goods?.name ?? '',
    ImgUrl: goods?.pictures[0],
    Point: order.points,
    Count: order.count,
    CreateTimeStr: moment(order.at),
  }
}

const isOfType = (points: number, type: string) =>
  type === '1' ? points > 0 : type === '2' ? points < 0 : true

const monthNamed = ({ at }: PointChange) => moment(at).slice(0, 7)

function monthOf(month: string, changes: PointChange[]): Points.PointLogMonth {
  const sum = (sign: number) => changes.reduce((total, { points }) => total + Math.max(0, points * sign), 0)
  return {
    LogMonth: month.replace('-', '年') + '月',
    PointAddSum: sum(1),
    PointReduceSum: sum(-1),
    List: changes.map(({ at, kind, points, remark }) => ({
      MemberPointTypeName: kind,
      PointStr: points > 0 ? `+${points}` : String(points),
      Remark: remark,
      CreateTimeStr: moment(at),
    })),
  }
}

const rule = `
<h3>怎么得积分</h3>
<p>订单付清后，每满10元得1分；预存款每充100元得1分。生日当天下单，积分加倍。</p>
<p><img src="/web/Upload/banner/points-gain_702x280.svg"></p>
<h3>怎么用积分</h3>
<ul><li>在积分商城兑换商品，由总仓发出，不另收运费。</li><li>下单时抵扣货款，100积分抵1元，每单最多抵50元。</li></ul>
<h3>有效期</h3>
<p>当年没用完的积分可以留到次年12月31日。到期前会在积分商城提醒。</p>`
