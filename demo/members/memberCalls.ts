/*
 * Answers the member pages and takes card purchases through payment. What a customer holds is
 * worked out from their paid purchases by heldCard at each request. Buying takes two steps over
 * state.cardPurchases: a purchase is first written down as 'asked', then booked when the payment
 * is reported. With Alipay these are GetAaliApppay and orderAppPay; BuyCardResult books by the
 * payment number alone and can fill in a customer that wasn't known before.
 */
import * as MemberCard from '../../src/platform/MemberCard.ts'
import { GetAaliApppay, orderAppPay } from '../../src/platform/onlinePay.ts'
import { Refusal, type Asked, type Platform } from '../platform.ts'
import { moment, onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { birthdayMultiple, hasBirthday, savedByCard } from './benefits.ts'
import { cardData, cardsOnSale, findCardRule } from './cards.ts'
import { bookCard, heldCard, prepareCard, purchasesOf, type CardPurchase } from './purchases.ts'

/** Member cards: what they offer, who holds one, and how they are bought. */
export function serveMembers(platform: Platform, state: State): void {
  const { manufacturer, tenant, customer, account } = rights(state)
  // An account without a customer holds nothing: purchases whose payer is unknown have '' there,
  // which doesn't equal undefined. Inside these handlers customer is the record and hides the
  // lookup function of the same name from rights.
  const ask = (asked: Asked) => {
    const { ManufacturersId, customer } = account(asked)
    return {
      customer,
      held: heldCard(state, customer),
      isOn: manufacturer(ManufacturersId).flags.IsMemberCard,
    }
  }

  platform.serve(MemberCard.GetMineInfo, (_, asked) => {
    const { customer, held, isOn = false } = ask(asked)
    // An expired card still counts as membership, with MemberState 1. State 0 stands both for a
    // valid card and for none, so it has to be read together with IsMember.
    return {
      Result: true,
      BizData: {
        IsShow: isOn,
        IsMember: held !== undefined,
        MemberState: held && !held.isValid ? 1 : 0,
        CardName: held?.card.CardName ?? '',
        SaveAmount: customer ? savedByCard(state, customer) : 0,
        CardEndDate: held?.lastDay ?? '',
      },
    }
  })

  platform.serve(MemberCard.GetMemberPopupInfo, (_, asked) => {
    const { customer } = account(asked)
    const isBirthday = customer !== undefined && hasBirthday(customer)
    return {
      Result: true,
      BizData: {
        IsBirth: isBirthday,
        PointMultipleForBirthday: isBirthday ? birthdayMultiple : 0,
        IsExpired: false,
        CardName: '',
        ExpiredDay: 0,
      },
    }
  })

  platform.serve(MemberCard.GetMemberCenter, (_, asked) => {
    const { customer, held } = ask(asked)
    // Without a customer there is no company to look for, and CardList comes out empty.
    return {
      Result: true,
      BizData: {
        IsMember: held !== undefined,
        MemberState: held && !held.isValid ? 1 : 0,
        CardIdStr: held?.card.CardIdStr ?? '0',
        CardName: held?.card.CardName ?? '',
        CardEndDate: held?.lastDay ?? '',
        CardList: cardsOnSale(customer?.CompanyId).map(cardData),
      },
    }
  })

  platform.serve(MemberCard.GetMyMember, (_, asked) => {
    const { held } = ask(asked)
    // Only somebody who never had a card is refused; an expired one is still shown, with its past
    // end date.
    if (!held) throw new Refusal('您还不是会员')
    return { Result: true, BizData: { ...cardData(held.card), CardEndDate: held.lastDay } }
  })

  platform.serve(
    GetAaliApppay,
    ({ money, orderId, dbkey, customerId }) => {
      const owner = customer(customerId, tenant(dbkey))
      // Comes before the payment text, which needs the purchase's number. It refuses a card that
      // is gone, already paid or priced differently. Asking again for the same unpaid order finds
      // the earlier record, so the number stays the same.
      const { no: out_trade_no } = prepareCard(
        state,
        { manufacturer: owner.CompanyId, customer: customerId },
        orderId,
        Number(money),
        4,
      )
      const content = { out_trade_no, total_amount: money, subject: '会员卡' }
      return new URLSearchParams({
        method: 'alipay.trade.app.pay',
        biz_content: JSON.stringify(content),
        sign: 'sample',
      }).toString()
    },
    ['money', 'orderId', 'dbkey', 'customerId'],
  )

  platform.serve(
    orderAppPay,
    ({ dbkey, customerId, out_trade_no, total_amount, orderId }) => {
      const owner = customer(customerId, tenant(dbkey))
      // Number, order and customer must all belong to the same purchase.
      const purchase = state.cardPurchases.find(
        ({ no, order, customer }) => no === out_trade_no && order === orderId && customer === owner.Id,
      )
      // The sum is compared as a number, so '69.00' matches 69. A mismatch is answered with a
      // text, not with a Refusal.
      if (!purchase || purchase.money !== Number(total_amount)) return '支付失败'
      // bookCard does nothing unless the purchase is still 'asked', so reporting the same payment
      // twice doesn't give the points and coupons twice.
      bookCard(state, purchase, owner)
      return '同步成功'
    },
    ['dbkey', 'customerId', 'out_trade_no', 'total_amount', 'trade_no', 'orderId'],
  )

  // The apps that take the money tell the platform by themselves. Nobody asks here for what they weren't paid.
  platform.serve(
    MemberCard.BuyCardResult,
    ({ paymentNo }, asked) => {
      const { customer } = account(asked)
      const purchase = state.cardPurchases.find(({ no }) => no === paymentNo)
      // Fills in the payer only while it is still ''; a purchase that already has a customer keeps
      // it.
      if (customer && purchase) purchase.customer ||= customer.Id
      // This also covers an unknown number, as undefined differs from any customer's id.
      if (!customer || purchase?.customer !== customer.Id) throw new Refusal('没有这笔付款')
      bookCard(state, purchase, customer)
      // Booking leaves a failed purchase as it was, so its state can still be told here.
      if (purchase.state === 'failed') throw new Refusal('付款没有成功')
      // Has to be read after booking to include this purchase. Renewing a yearly card with two
      // months left gives an end date fourteen months away.
      const held = heldCard(state, customer)
      return {
        Result: true,
        BizData: {
          RuleName: findCardRule(purchase.rule)?.rule.name ?? '',
          CardName: held?.card.CardName ?? '',
          CardEndDate: held?.lastDay ?? '',
        },
      }
    },
    ['paymentNo'],
  )

  // The rule must still be among the cards, even if its card is gone from sale, or the record
  // can't be built. State 0 means failed here, since purchasesOf leaves out those merely asked
  // for.
  function record({ id, at, rule: ruleId, money, state }: CardPurchase): MemberCard.MemberBuyRecord {
    const { card, rule } = findCardRule(ruleId)!
    // [30, 0] goes out as value 30 and type 0, thirty days.
    const [EffectiveValue, EffectiveType] = rule.lasts
    return {
      IdStr: id,
      CreateTimeStr: moment(at),
      State: state === 'paid' ? 1 : 0,
      CardName: card.CardName,
      RuleName: rule.name,
      EffectiveValue,
      EffectiveType,
      Money: money,
    }
  }

  platform.serve(
    MemberCard.BuyRecordList,
    ({ PageIndex, PageCount }, asked) => {
      const found = purchasesOf(state, account(asked).customer)
      const Items = onePage(found, PageIndex, PageCount).map(record)
      // RecordCount is the number of all purchases found, not just those on this page.
      return { Result: true, BizData: { Items, RecordCount: found.length } }
    },
    ['PageIndex', 'PageCount'],
  )

  platform.serve(
    MemberCard.BuyRecordInfo,
    ({ id }, asked) => {
      // Searching only the asker's own purchases means that another customer's id is refused just
      // like an unknown one.
      const found = purchasesOf(state, account(asked).customer).find((one) => one.id === id)
      if (!found) throw new Refusal('没有这条购买记录')
      const PaymentTypeName = found.type === 3 ? '微信支付' : '支付宝支付'
      return { Result: true, BizData: { ...record(found), PaymentNo: found.no, PaymentTypeName } }
    },
    ['id'],
  )
}
