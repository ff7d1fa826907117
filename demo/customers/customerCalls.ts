/*
 * Serves a customer's own pages: the counts on the start page, binding WeChat, the profile and the
 * change of phone. Contact data is kept on the customer and the e-mail on its login, whereas
 * company data goes into the audit, so a profile change can write to three places. WeChat bindings
 * are kept in state.weChatUsers, from the login's user id to the code it was bound with. Many
 * answers are plain texts such as "True" or a message instead of records.
 */
import { GetCountWithMine } from '../../src/platform/MyWorkplace.ts'
import { OrderStage, type OrderStateCode } from '../../src/platform/order.ts'
import * as Service from '../../src/platform/profile.ts'
import {
  GetWxPublicNumSettings,
  JudgWeixinBind,
  UnWeixinBind,
  WeixAuthorizeAfterLogin,
} from '../../src/platform/accounts.ts'
import type { HeldCoupon } from '../coupons/coupon.ts'
import { couponOffers } from '../coupons/sampleCoupons.ts'
import { paidOf, voidWhenLate } from '../orders/books.ts'
import type { Platform } from '../platform.ts'
import { weChatAccount } from '../login/account.ts'
import { checkCode, sendCode } from '../login/phoneCode.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { auditOf } from './audit.ts'
import { customerData } from './customer.ts'

/**
 * The offer has to exist still, and a "to" of exactly 0 counts as usable.
 */
const isUsable = ({ usedBy, offer }: HeldCoupon) =>
  !usedBy && couponOffers.some(({ id, to }) => id === offer && to >= 0)

/** What customers see and change of themselves. */
export function serveCustomers(platform: Platform, state: State): void {
  const { manufacturer, tenant, customer, account } = rights(state)

  platform.serve(GetCountWithMine, (_, asked) => {
    const { customer } = account(asked)
    const orders = state.orders.filter((order) => order.customer === customer?.Id)
    // Has to come before the counting, which reads the state of each order: one that turns void
    // here must not count as unpaid.
    for (const order of orders) voidWhenLate(state, order)
    // The counts can overlap: an unpaid order in state 1 is in NotPaymentCount and in
    // OrderCheckCount.
    const inState = (wanted: OrderStateCode) => orders.filter((order) => order.state === wanted).length
    return {
      Result: true,
      BizData: {
        NotPaymentCount: orders.filter((order) => order.state !== OrderStage.void && !paidOf(state, order))
          .length,
        OrderCheckCount: inState(1),
        ShipmentsCheckCount: inState(4),
        ReceiveCheckCount: inState(5),
        NoUseCouponCount: customer?.coupons.filter(isUsable).length ?? 0,
      },
    }
  })

  // A bound login gets a nickname, an unbound one an empty text.
  platform.serve(
    JudgWeixinBind,
    ({ systemUserId }) => (state.weChatUsers.has(systemUserId ?? '') ? '山月' : ''),
    ['dbkey', 'affiDataId', 'systemUserId', 'userType', 'source'],
  )
  // delete tells whether there was a binding, which chooses the message.
  platform.serve(
    UnWeixinBind,
    ({ systemUserId }) => (state.weChatUsers.delete(systemUserId ?? '') ? '解绑成功' : '没有绑定微信'),
    ['dbkey', 'affiDataId', 'systemUserId', 'userType', 'source'],
  )
  platform.serve(
    GetWxPublicNumSettings,
    ({ mid }) => ({
      WeixPublicNum: { Uin: manufacturer(mid).DBName },
      AllowFollowWxPubNum: true,
      AllowWeixLogin: true,
    }),
    ['mid', 'cid'],
  )

  platform.serve(
    WeixAuthorizeAfterLogin,
    ({ mid, cid, code, systemUserId = '' }) => {
      manufacturer(mid)
      const owner = weChatAccount(state, code, { mid, cid })
      // Only a binding to another login is refused. The same login may bind again, which just
      // stores the code anew.
      if (owner && owner.Id !== systemUserId) return '已绑定'
      state.weChatUsers.set(systemUserId, code)
      return '绑定成功'
    },
    ['mid', 'cid', 'code', 'systemUserId'],
  )

  platform.serve(
    Service.GetCustomer,
    ({ customerId, dbkey }) => customerData(state, customer(customerId, tenant(dbkey))),
    ['customerId', 'dbkey'],
  )

  platform.serve(
    Service.UpdateCustomerJson,
    ({ paramJson: change }) => {
      const own = customer(change.customerId, tenant(change.dbkey))
      // The flag selects one part of the profile: 3 the birthday, 2 the company data, anything
      // else the contact data. Number() lets it arrive as text too.
      if (Number(change.flag) === 3) {
        // A birthday can be set once; after that the answer is "False" and the first one stays.
        if (own.birthday) return 'False'
        own.birthday = change.BirthDay
        return 'True'
      }
      if (Number(change.flag) === 2) {
        const { address: Address, CompanyPhone, fax: Fax, remark: Remark } = change
        const audit = auditOf(state.audits, own.Id)
        // Puts a new audit into the map, since auditOf may have given a shared sample or a blank
        // one that isn't stored. State and reasons stay as they were. All four fields are written,
        // so one that wasn't sent becomes undefined.
        state.audits.set(own.Id, { ...audit, data: { ...audit.data, Address, CompanyPhone, Fax, Remark } })
        return 'True'
      }
      own.LinkmanName = change.LinkmanName
      own.LinkmanPhone = change.linkphone
      own.position = change.Position
      own.qq = change.QQ
      // The e-mail belongs to the login, so for a customer without one it isn't kept.
      const login = state.accounts.find((one) => one.customer === own)
      if (login) login.Email = change.Email
      return 'True'
    },
    ['paramJson'],
  )

  platform.serve(
    Service.SendBindPhoneCode,
    ({ mid, customerId, phone }) => {
      customer(customerId, manufacturer(mid))
      return sendCode(phone)
    },
    ['mid', 'customerId', 'phone'],
  )

  platform.serve(
    Service.BindCustomerPhone,
    ({ mid, customerId, phone, phoneCode }) => {
      const owner = customer(customerId, manufacturer(mid))
      // The result isn't used: only an error thrown here keeps the phone from being replaced, so
      // this has to stay before the assignment.
      checkCode(phoneCode)
      owner.LinkmanPhone = phone
      return { Result: true, Message: '绑定成功' }
    },
    ['mid', 'customerId', 'phone', 'phoneCode'],
  )
}
