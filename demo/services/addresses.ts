/*
 * Answers requests about a customer's addresses, own record, phone number and logistics company,
 * reading and changing the shared `state` directly. Customers are reached in three ways: `book`
 * goes from dbkey to tenant to customer, `ownerOf` works back from an address id, and the
 * logistics requests start from the signed-in account. An address that an order refers to is
 * frozen, and saving and deleting both check this through `isUsed`. Stored addresses leave in the
 * page format built by `addressData`, which the order page uses too.
 */
import type { EditedAddressData } from '../../src/platform/address.ts'
import * as Orders from '../../src/platform/order.ts'
import * as Service from '../../src/platform/QorvwebCustomrOrderService.ts'
import { deliveryMethods, logisticsCompanies, type Address } from '../data/customers.ts'
import { Refusal, type Platform } from '../platform.ts'
import { customerOf, freshId } from '../shop/books.ts'
import { onePage } from '../shop/reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'

/** The code that binds a phone number. */
const phoneCode = '123456'

/** Where a customer's goods go, and the customer's own record. */
export function serveAddresses(platform: Platform, state: State): void {
  const { manufacturer, tenant, customer, account } = rights(state)
  const book = (dbkey: string, customerId: string) => customer(customerId, tenant(dbkey))

  // Orders keep the address with its id, so matching ids is enough. The order's state plays no
  // part: a voided order holds the address as firmly as an open one.
  const isUsed = ({ id }: Address) => state.orders.some((order) => order.address.id === id)
  const shown = (address: Address): EditedAddressData => ({
    ...addressData(address),
    IsCanEdit: !isUsed(address),
  })

  /** Whose address it is: requests name no customer. */
  function ownerOf(dbkey: string, id: string) {
    const { Id } = tenant(dbkey)
    // An id can't be found under another manufacturer, because customers whose CompanyId differs
    // are skipped before their addresses are read.
    for (const own of state.customers.values()) {
      if (own.CompanyId !== Id) continue
      const address = own.addresses.find((one) => one.id === id)
      if (address) return { own, address }
    }
    return undefined
  }

  platform.serve(
    Service.GetAddressList,
    ({ customerId, dbkey }) => {
      const { addresses } = book(dbkey, customerId)
      return addresses.length ? addresses.map(shown) : ''
    },
    ['customerId', 'dbkey'],
  )

  platform.serve(
    Service.Getaddress,
    ({ addssId, dbkey }) => {
      const found = ownerOf(dbkey, addssId)
      return found ? [shown(found.address)] : ''
    },
    ['addssId', 'dbkey'],
  )

  platform.serve(
    Service.SaveReceAddress,
    (sent) => {
      const own = book(sent.dbkey, sent.customerId)
      const known = own.addresses.find(({ id }) => id === sent.addssId)
      // An empty addssId asks for a new address. An id that is sent but not found among this
      // customer's own addresses is refused instead of being added as new.
      if (sent.addssId && !known) throw new Refusal('地址不存在')
      if (known && isUsed(known)) throw new Refusal('该地址已被使用，不可进行修改和删除')
      // The first address becomes the default whatever was sent, since `every` is true for an
      // empty list. The same holds when the only address is edited: with IsDefault 'false' it
      // stays the default.
      const address: Address = {
        id: known?.id ?? freshId(),
        name: sent.CustomerName,
        consignee: sent.Consignee,
        phone: sent.Phone,
        regionNames: sent.PcaNames,
        regionIds: sent.PcaIds,
        street: sent.Address,
        isDefault: sent.IsDefault === 'true' || own.addresses.every((one) => one === known),
      }
      own.addresses = known
        ? own.addresses.map((one) => (one === known ? address : one))
        : [...own.addresses, address]
      // Takes the flag from the other addresses, so that only the saved one is the default.
      if (address.isDefault) makeDefault(own.addresses, address.id)
      return { Result: true, Message: '保存成功' }
    },
    ['customerId', 'dbkey', 'Consignee', 'Phone', 'PcaNames', 'PcaIds', 'Address'],
  )

  platform.serve(
    Service.SetDefaultReceAddress,
    ({ addssId, customerId, dbkey }) => {
      const { addresses } = book(dbkey, customerId)
      if (!addresses.some(({ id }) => id === addssId)) throw new Refusal('地址不存在')
      // The check above matters: with an unknown id, `makeDefault` would clear every flag and set
      // none.
      makeDefault(addresses, addssId)
      return { Result: true }
    },
    ['addssId', 'customerId', 'dbkey'],
  )

  platform.serve(
    Service.DeleteReceAddress,
    ({ addssId, dbkey }) => {
      const found = ownerOf(dbkey, addssId)
      // A missing or used address is answered with the string 'false'; saving refuses it with a
      // message instead.
      if (!found || isUsed(found.address)) return 'false'
      found.own.addresses = found.own.addresses.filter((one) => one !== found.address)
      return 'true'
    },
    ['addssId', 'dbkey'],
  )

  platform.serve(
    Service.GetCustomer,
    ({ customerId, dbkey }) => {
      const own = customer(customerId, tenant(dbkey))
      // Found by object identity, not by Id: the account must hold this very customer object,
      // otherwise Account and Email go out empty.
      const login = state.accounts.find((one) => one.customer === own)
      const address = own.addresses.find(({ isDefault }) => isDefault)
      return {
        Id: own.Id,
        Account: login?.Account ?? '',
        HeadImg: '',
        HeadImgUrl: '',
        LinkmanName: own.LinkmanName,
        LinkmanPhone: own.LinkmanPhone,
        Position: own.position,
        Qq: '',
        Email: login?.Email ?? '',
        BirthDayStr: own.birthday,
        IsNoAllowUpdatePwd: false,
        ReceiveDefaultAddressData: address ? [shown(address)] : [],
      }
    },
    ['customerId', 'dbkey'],
  )

  platform.serve(
    Service.SendBindPhoneCode,
    ({ mid, customerId, phone }) => {
      customer(customerId, manufacturer(mid))
      // A 1 and ten more digits, eleven characters in all; spaces or a country prefix fail.
      if (!/^1\d{10}$/.test(phone)) throw new Refusal('手机格式不正确！')
      return { Result: true, Message: `验证码已发送（示例平台的验证码是${phoneCode}）` }
    },
    ['mid', 'customerId', 'phone'],
  )

  platform.serve(
    Service.BindCustomerPhone,
    ({ mid, customerId, phone, phoneCode: code }) => {
      const owner = customer(customerId, manufacturer(mid))
      if (code !== phoneCode) throw new Refusal('验证码不正确')
      owner.LinkmanPhone = phone
      return { Result: true, Message: '绑定成功' }
    },
    ['mid', 'customerId', 'phone', 'phoneCode'],
  )

  platform.serve(
    Service.GetDeliveryMethodList,
    ({ mid }) => {
      // Only an explicit true hides the methods; a flag that is false or absent leaves them on
      // offer.
      const isOffered = manufacturer(mid).flags.IsDeliver !== true
      return {
        AllowDeliveryMethod: isOffered,
        DeliveryMethodList: isOffered
          ? deliveryMethods.map(({ id, name, isDefault }) => ({
              IdStr: id,
              Name: name,
              IsDefault: isDefault,
            }))
          : [],
      }
    },
    ['mid'],
  )

  const company = ({ id, name }: { id: string; name: string }) => ({ IdStr: id, Name: name })
  platform.serve(Orders.GetLogisticsCompanySelect, ({ Search = '', PageIndex, PageCount }, asked) => {
    const own = customerOf(state, account(asked).customer?.Id ?? '')
    // Looked up in the full list, so the customer's chosen company is still sent when the search
    // text rules it out.
    const chosen = logisticsCompanies.find(({ id }) => id === own.logistics)
    const found = logisticsCompanies.filter(({ name }) => name.includes(Search.trim()))
    return {
      Result: true,
      BizData: {
        List: onePage(found, PageIndex, PageCount, 200).map(company),
        DefaultItem: chosen ? company(chosen) : null,
      },
    }
  })

  platform.serve(
    Orders.SaveCusLogCom,
    ({ LogisticsId }, asked) => {
      if (!logisticsCompanies.some(({ id }) => id === LogisticsId)) throw new Refusal('没有这家物流公司')
      customerOf(state, account(asked).customer?.Id ?? '').logistics = LogisticsId
      return { Result: true }
    },
    ['LogisticsId'],
  )
}

function makeDefault(addresses: Address[], id: string) {
  for (const address of addresses) address.isDefault = address.id === id
}

/** An address as pages show it. A city that is its own province is named once. */
export function addressData(address: Address): EditedAddressData {
  // The set drops repeated names and keeps their order: '上海市 上海市 浦东新区' gives '上海市浦东新区'. IsCanEdit
  // is false here; `shown` puts the real value over it.
  return {
    IdStr: address.id,
    Consignee: address.consignee,
    Phone: address.phone,
    Pca: [...new Set(address.regionNames.split(' '))].join(''),
    Address: address.street,
    IsDefault: address.isDefault ? 1 : 0,
    IsCanEdit: false,
    CustomerName: address.name,
    PcaIds: address.regionIds,
    PcaNames: address.regionNames,
  }
}
