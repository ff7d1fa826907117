/*
 * Turns stored orders and payments into the records that staff are shown, and sorts orders into
 * the types of the staff filters. The summary and the detail start from the records of order.ts
 * and add or rename fields, while receipts do the same with the payment record. Nothing here
 * changes the state.
 */
import type { OrderReceipt, StaffOrderDetail, StaffOrderSummary } from '../../src/platform/staffOrder.ts'
import { customerOf } from '../customers/customer.ts'
import { findProduct } from '../goods/catalogue.ts'
import { isLinked } from '../packages/samplePackages.ts'
import { paymentRecord, type Payment } from '../pay/payment.ts'
import type { State } from '../state.ts'
import { dueOf, isPassedOn, paidOf } from './books.ts'
import { orderDetail, orderSummary, type Order } from './order.ts'
import { staffName } from '../login/account.ts'

/**
 * An order's desk stores one of these Ids. changeOrder replaces an Id that isn't listed with an
 * empty one, and staffDetail shows an empty name for it.
 */
export const payMethods = [
  { Id: '5601', Name: '款到发货' },
  { Id: '5602', Name: '货到付款' },
  { Id: '5603', Name: '月结' },
]

/** As the filters of the supply side name the types of orders. */
export function isOfType(order: Order, type: string): boolean {
  const isPresell = order.lines.some((line) => line.isPresell)
  const isMade = order.lines.some((line) => line.customSpecs)
  // The types overlap: a presell order with a special price is found under both 预售 and 特批. 普通
  // excludes presell, custom-made, changed and specially priced orders, but not those with a
  // distribution amount.
  const types: Record<string, boolean> = {
    普通: !isPresell && !isMade && !order.isChanged && order.specialPrice === undefined,
    预售: isPresell,
    特批: order.specialPrice !== undefined,
    分销: order.sums.distribution > 0,
    转单: order.isChanged,
    定制: isMade,
  }
  // A type name that isn't in the table matches no order.
  return types[type] === true
}

/**
 * One line from a linked package is enough to rule out ordering the whole order again.
 */
const isRepeatable = ({ lines }: Order) => !lines.some((line) => isLinked(line.package))

/**
 * OrderId goes out as IdStr here. ReCount is left to the caller, which knows how many orders were
 * found.
 */
export function staffSummary(state: State, order: Order): Omit<StaffOrderSummary, 'ReCount'> {
  const { OrderId, ...summary } = orderSummary(state, order)
  return {
    ...summary,
    IdStr: OrderId,
    HideAgainBuy: !isRepeatable(order),
    CustomerName: customerOf(state, order.customer).CustomerName,
  }
}

/** An order with what only its seller sees. */
export function staffDetail(state: State, order: Order): StaffOrderDetail {
  const customer = customerOf(state, order.customer)
  // Orders can lack a desk record, so each field read from it below has its own fallback.
  const desk = order.desk ?? {}
  const area = state.cards.get(customer.Id)?.area
  const detail = orderDetail(state, order)
  // Product rows are paired with order.lines by position, so orderDetail must return them in the
  // same sequence. The customer number is the Id with its first character replaced by KH.
  return {
    ...detail,
    VarlenCustomerInfo: detail.VarlenCustomerInfo && {
      ...detail.VarlenCustomerInfo,
      CustomerNo: `KH${customer.Id.slice(1)}`,
      HouseName: '云栖府 3幢1202',
    },
    CustomerName: customer.CustomerName,
    AreaName: state.areas.find(({ IdStr }) => IdStr === area)?.Name ?? '',
    StaffName: staffName(state, customer.salesman),
    OriginalCustomerId: order.isChanged ? order.customer : '',
    IsDeliverOwnOrder: true,
    IsTransferred: isPassedOn(state, order),
    IsFixPriceOrder: order.lines.some((line) => line.package !== ''),
    SpecialCause: order.specialCause ?? '',
    WaitPaymentAmount: dueOf(state, order),
    PaidAmount: paidOf(state, order),
    PayMethodId: desk.payMethod ?? '',
    PayMethodName: payMethods.find(({ Id }) => Id === desk.payMethod)?.Name ?? '',
    StaffDeliveryId: desk.deliverer ?? '',
    StaffDeliveryName: staffName(state, desk.deliverer),
    CustomizeMethodId: desk.customize ?? 0,
    Communication: desk.communication ?? '',
    ProductDetailList: detail.ProductDetailList.map((line, index) => ({
      ...line,
      UnitId: order.lines[index]?.unit ?? '',
      CustomSpecs: order.lines[index]?.customSpecs ?? '',
      UnitList: (findProduct(line.ProductIdStr)?.family.units ?? []).map(({ id, name, conversion }) => ({
        IdStr: id,
        Name: name,
        Conversion: conversion,
      })),
    })),
  }
}

/**
 * The spread comes first so that IdStr and State are taken from the payment itself, whatever the
 * record holds under those names.
 */
export const receiptData = (state: State, payment: Payment): OrderReceipt => ({
  ...paymentRecord(state, payment),
  IdStr: payment.id,
  State: payment.state,
})
