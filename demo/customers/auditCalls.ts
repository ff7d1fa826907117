/*
 * Answers the calls by which customer data is read, entered and sent in for review, and the lists
 * its form is filled from. Staff create or change a customer directly through SaveCustomerJson,
 * while SaveCustomerAuditInfo stores what a customer sends as an audit in state 2. Audits live in
 * state.audits by customer id and are replaced as a whole. A customer not saved yet can go by a
 * temporary id, which state.references leads to the real one after saving.
 */
import { GetCustomerInfoSimple } from '../../src/platform/profile.ts'
import {
  GetCustomerByJson,
  SaveCustomerJson,
  GetCustomerPropertyList,
  GetCustomerShopTypeList,
  GetCustomerMainProductList,
  GetCustomerImageSetting,
  SaveCustomerAuditInfo,
} from '../../src/platform/customerDetail.ts'
import { GetAllowRequiredCustomerAddress } from '../../src/platform/address.ts'
import { GetEnterpriceValue } from '../../src/platform/company.ts'
import { customerAccount } from '../login/account.ts'
import { Refusal, type Platform } from '../platform.ts'
import { need } from '../reading.ts'
import { rights } from '../rights.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'
import { auditOf, companies, mainProducts, photoGroups, properties, shopTypes } from './audit.ts'
import { newCard } from './crm.ts'
import { newCustomer } from './customer.ts'
import { customerDetail, keepCustomer } from './detail.ts'

/** What customers tell of themselves when they open an account, and how its review stands. */
export function serveAudits(platform: Platform, state: State): void {
  const { manufacturer, tenant, customer, user } = rights(state)

  platform.serve(
    GetCustomerInfoSimple,
    ({ mid, customerId }) => {
      const { Id } = customer(customerId, manufacturer(mid))
      return { Result: true, ReturnObj: { AuditState: auditOf(state.audits, Id).state } }
    },
    ['mid', 'customerId'],
  )

  platform.serve(
    GetCustomerByJson,
    ({ paramJson: { customerId, dbkey, sysUserId } }) => {
      const owner = tenant(dbkey)
      // The id may be a temporary one, so it is looked up in the references first. An unknown
      // customer gets an empty text as the answer, before the lookup with rights is reached.
      if (!state.customers.has(state.references.get(customerId) ?? customerId)) return ''
      const known = customer(customerId, sysUserId ? user(sysUserId, owner) : owner)
      const card = state.cards.get(known.Id)
      // Only the salesman who looks after the customer clears the mark; a superior opening the
      // same page leaves it.
      if (card && known.salesman === sysUserId) card.isUnread = false
      return customerDetail(state, known)
    },
    ['paramJson'],
  )

  platform.serve(
    SaveCustomerJson,
    ({ paramJson: sent }) => {
      need(sent, ['dbkey', 'ManufacturersId', 'parentId', 'sysUserId'])
      const top = tenant(sent.dbkey)
      const asker = user(sent.sysUserId ?? '', top)
      // With an id this is a change to an existing customer and ends here. The checks of name and
      // account below concern new customers only.
      if (sent.customerId) {
        const known = customer(sent.customerId, asker)
        keepCustomer(state, known, sent)
        return { Result: true, ReturnObj: known.Id }
      }
      // Both refusals come before anything is stored, so a refused entry leaves no customer, card
      // or account behind.
      if (!sent.cusotmerName.trim()) throw new Refusal('客户名称不能为空')
      if (sent.Account && state.accounts.some(({ Account }) => Account === sent.Account)) {
        throw new Refusal(`登录账号${sent.Account}已存在`)
      }
      // Entered by a login that has a customer of its own, the new one buys from that customer;
      // otherwise the dealer stays empty, which means the manufacturer.
      const entered = newCustomer(`C${freshId()}`, sent.cusotmerName, sent.linkManName, sent.linkManPhone, {
        CompanyId: top.Id,
        dealer: asker.customer?.Id ?? '',
      })
      state.customers.set(entered.Id, entered)
      state.cards.set(entered.Id, newCard())
      // From here on the temporary id leads to the saved customer, so GetCustomerByJson finds it
      // by either id.
      if (sent.imgCusId) state.references.set(sent.imgCusId, entered.Id)
      keepCustomer(state, entered, sent)
      if (sent.Account) {
        const { Account, pwd: password, parentId: ParentId = top.Id } = sent
        state.accounts.push(customerAccount(entered, top, { Account, password, ParentId }))
      }
      return { Result: true, ReturnObj: entered.Id }
    },
    ['paramJson'],
  )

  // "as const" keeps each pair a tuple, so the loop gets a call and its list with their own types
  // instead of a mixture of both.
  const lists = [
    [GetCustomerPropertyList, properties],
    [GetCustomerShopTypeList, shopTypes],
    [GetCustomerMainProductList, mainProducts],
  ] as const
  for (const [call, list] of lists) {
    platform.serve(
      call,
      ({ mId }) => {
        manufacturer(mId)
        return { Result: true, ReturnObj: list }
      },
      ['mId', 'affidataId'],
    )
  }

  platform.serve(GetAllowRequiredCustomerAddress, () => 'False', ['mid', 'affidataId'])

  platform.serve(
    GetEnterpriceValue,
    ({ ManufacturersId, value }) => {
      manufacturer(ManufacturersId)
      // Matches any part of the name: 若溪 finds two companies, and an empty value finds all of
      // them. Without a match the answer is an empty text, not an empty list.
      const Data = companies.filter(({ name }) => name.includes(value))
      return Data.length ? { Result: true, Data } : ''
    },
    ['ManufacturersId', 'affidataId', 'value'],
  )

  platform.serve(
    GetCustomerImageSetting,
    ({ mId, customerId }) => {
      const top = manufacturer(mId)
      // Staff name a customer by an id of their own until it is saved.
      const known = state.customers.has(customerId) ? customer(customerId, top).Id : ''
      // An unsaved customer has no audit, so each group still comes back, with an empty ImgList.
      const { photos } = auditOf(state.audits, known)
      return {
        Result: true,
        ReturnObj: photoGroups.map((group) => ({
          ...group,
          ImgList: photos.filter((photo) => photo.group === group.IdStr),
        })),
      }
    },
    ['mId', 'affidataId', 'customerId'],
  )

  platform.serve(
    SaveCustomerAuditInfo,
    ({ paramJson: sent }) => {
      need(sent, ['customerId', 'manufacturersId', 'CustomerName', 'BusinessLicense', 'ImgList', 'Location'])
      const who = customer(sent.customerId, manufacturer(sent.manufacturersId))
      const former = auditOf(state.audits, who.Id)
      // Data can be sent when it was asked for (1) or rejected (9). State 0 is refused as well as
      // 2, so a customer who passed can't send again.
      if (former.state !== 1 && former.state !== 9) throw new Refusal('资料正在审核中，暂时不能修改')
      const uploaded = state.attachments
        .filter(({ category }) => category === '175')
        .map(({ id, item, address }) => ({ Id: id, group: item, ImgUrl: address }))
      // These are all the photos to keep, old and new. With former photos 5551 and 5552, a list of
      // "5551" and one new id drops 5552.
      const ids = sent.ImgList.split(',')
      // The names taken out here are stored under other names below, and the rest go in as they
      // are. Mind the case: areaValue becomes Area, while AreaValue is the third part of Location.
      const { PropertyId, ShopTypeId, MainProductId, privce, city, areaValue, address, ...same } = sent
      const [ProvinceValue, CityValue, AreaValue] = sent.Location.split(',')
      // Later spreads win: former data stays where nothing new was sent, and an empty Location
      // keeps the former region names. State 2 also locks the data, as the check above then
      // refuses another call.
      state.audits.set(who.Id, {
        state: 2,
        reasons: [],
        data: {
          ...former.data,
          ...same,
          ...(sent.Location && { ProvinceValue, CityValue, AreaValue }),
          PropertyIdStr: PropertyId,
          ShopTypeIdStr: ShopTypeId,
          MainProductIdStr: MainProductId,
          Province: privce,
          City: city,
          Area: areaValue,
          Address: address,
        },
        photos: [...former.photos, ...uploaded].filter(({ Id }) => ids.includes(Id)),
      })
      return { Result: true }
    },
    ['paramJson'],
  )
}
