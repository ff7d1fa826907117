/*
 * Translates between the flat customer form that staff see and the places where the state keeps
 * its parts: the customer, its card, its audit record and its login. Reading merges these with
 * figures computed from orders and visits; saving splits a sent form up again. What has no field
 * of its own elsewhere lives in the audit record's data, which is laid over the defaults when
 * read. Both directions therefore depend on that data holding no undefined values and no outdated
 * names.
 */
import Big from 'big.js'
import { OrderStage } from '../../src/platform/order.ts'
import type { CustomerDetail, CustomerSave } from '../../src/platform/customerDetail.ts'
import { heldCard } from '../members/purchases.ts'
import { totalOf } from '../orders/books.ts'
import { moment } from '../reading.ts'
import { regions } from '../region/regions.ts'
import type { State } from '../state.ts'
import { followUpOf, isOpenPlan } from '../visits/visit.ts'
import { auditOf, mainProducts, properties, shopTypes } from './audit.ts'
import { cardOf, customerLabels, type CustomerCard } from './crm.ts'
import { customerData, type Customer } from './customer.ts'
import { staffName } from '../login/account.ts'

/**
 * A missing or unknown id gives an empty name, so callers can pass optional ids straight in.
 */
const nameIn = (list: readonly { IdStr: string; Name?: string }[], id = '') =>
  list.find(({ IdStr }) => IdStr === id)?.Name ?? ''

const dayOf = (at: number) => moment(at).slice(0, 10)

type Place = Pick<
  CustomerDetail,
  'Province' | 'City' | 'Area' | 'ProvinceValue' | 'CityValue' | 'AreaValue' | 'Address'
>

/** Where a customer is: as its form says, else its default address, else the city on its card. */
function placeOf({ addresses }: Customer, { city: name, street }: CustomerCard, data: CustomerDetail): Place {
  // The caller spreads data after this result, so a province entered by staff brings its own place
  // fields and nothing is needed here.
  if (data.Province) return {}
  const address = addresses.find(({ isDefault }) => isDefault)
  if (address) {
    // Ids and names are each three parts split by spaces, in the order province, city, area:
    // '330000 330100 330102' gives City '330100'.
    const [Province, City, Area] = address.regionIds.split(' ')
    const [ProvinceValue, CityValue, AreaValue] = address.regionNames.split(' ')
    return { Province, City, Area, ProvinceValue, CityValue, AreaValue, Address: address.street }
  }
  // The card holds just a city name, so the province is found by searching for one that contains
  // it. An unknown name leaves the ids at '0' and the place names of province and city undefined.
  const province = regions.find(({ CityList }) => CityList.some(({ CityName }) => CityName === name))
  const city = province?.CityList.find(({ CityName }) => CityName === name)
  return {
    Province: province?.ProvinceValue ?? '0',
    City: city?.CityValue ?? '0',
    Area: '0',
    ProvinceValue: province?.ProvinceName,
    CityValue: city?.CityName,
    AreaValue: '',
    Address: street,
  }
}

/** A customer with all that its seller keeps of them. */
export function customerDetail(state: State, own: Customer): CustomerDetail {
  const { state: AuditState, reasons: AuditReasonList, data } = auditOf(state.audits, own.Id)
  const card = cardOf(state, own.Id)
  const { Account, HeadImgUrl, Position, Qq, Email, BirthDayStr, ReceiveDefaultAddressData } = customerData(
    state,
    own,
  )
  const login = state.accounts.find(({ customer }) => customer === own)
  // The state inside this callback is the order's own and hides the outer one. Void orders are
  // left out here, so they count in neither turnover, product count nor last order day.
  const orders = state.orders.filter(
    ({ customer, state }) => customer === own.Id && state !== OrderStage.void,
  )
  // Adds with Big to avoid rounding drift in the money; no orders give 0, shown as '0.00'.
  const sumOf = (some: typeof orders) => some.reduce((sum, one) => sum.plus(totalOf(one)), Big(0)).toNumber()
  // Year and month as text, which the day of each order must start with to count for this month.
  const thisMonth = dayOf(Date.now()).slice(0, 7)
  // Who was given to another salesman since, or to nobody, has left the former ones.
  const salesmen = data.MulStaffIdList?.includes(own.salesman)
    ? data.MulStaffIdList
    : [own.salesman].filter(Boolean)
  const held = heldCard(state, own)

  // The order of the spreads decides who wins. Names, code, exclusivity, place and coordinates
  // come first as defaults that the entered data may replace; fields after data come from their
  // own source and can't be overridden by it. Without an entered code, customer 'C2001' gets
  // 'KH2001'.
  return {
    CustomerName: own.CustomerName,
    LinkmanName: own.LinkmanName,
    LinkmanPhone: own.LinkmanPhone,
    CustomeCode: `KH${own.Id.slice(1)}`,
    IsExclusive: salesmen.length < 2,
    ...placeOf(own, card, data),
    Longitude: card.longitude,
    Latitude: card.latitude,
    ...data,

    Account,
    HeadImgUrl,
    Position,
    Qq,
    Email,
    BirthDayStr,
    ReceiveDefaultAddressData: ReceiveDefaultAddressData ?? [],
    AccountType: card.accountType,
    IsBan: card.isBanned,
    IsMultiLevel: login?.IsMultiLevel ?? false,
    ParentId: own.dealer || own.CompanyId,
    ManufacturersId: own.CompanyId,
    AttributionAreaIdStr: card.area,
    GAttributionAreaValue: nameIn(state.areas, card.area),
    LevelIdStr: card.level,
    CustomerLevel: nameIn(state.levels, card.level),
    LableList: customerLabels
      .filter(({ IdStr }) => card.labels.includes(IdStr))
      .map(({ IdStr, Lable }) => ({ Lable, LableIdStr: IdStr })),

    StaffId: own.salesman,
    StaffName: staffName(state, own.salesman),
    MulStaffIdList: salesmen,
    MulStaffNameList: salesmen.map((id) => staffName(state, id)),
    StaffDeliveryName: staffName(state, data.StaffDeliveryId),
    StaffCommissionerName: staffName(state, data.StaffCommissionerId),

    MemberCardName: held?.card.CardName ?? '',
    MemberCardBeginDateStr: held ? moment(held.start) : '',
    MemberCardEndDateStr: held ? moment(held.end) : '',
    BankAccountName: own.bankAccount?.AccountName ?? '',
    BankName: own.bankAccount?.BankName ?? '',
    BankAccount: own.bankAccount?.BankAccount ?? '',
    InvoiceTitle: own.bankAccount?.InvoiceTitle ?? '',
    TaxpayerCode: own.bankAccount?.TaxpayerCode ?? '',

    ...followUpOf(state, own.Id),
    UnFinishVisitPlanNum: state.salesVisits.filter((visit) => visit.customer === own.Id && isOpenPlan(visit))
      .length,
    CreateTimeStr: dayOf(card.created),
    ThisMonthGMV: sumOf(orders.filter(({ createdAt }) => dayOf(createdAt).startsWith(thisMonth))).toFixed(2),
    AllGMV: sumOf(orders).toFixed(2),
    SKUProCount: new Set(orders.flatMap(({ lines }) => lines.map(({ product }) => product))).size,
    LastOrderDayStr: orders.length ? dayOf(Math.max(...orders.map(({ createdAt }) => createdAt))) : '',
    IsCooperation: card.isCooperating,

    PropertyName: nameIn(properties, data.PropertyIdStr),
    ShopTypeName: nameIn(shopTypes, data.ShopTypeIdStr),
    MainProductName: nameIn(mainProducts, data.MainProductIdStr),
    AuditState,
    AuditReasonList,
  }
}

/** The part of a form that has no other place than the customer's data. */
function dataOf(sent: CustomerSave): CustomerDetail {
  // The form sends only ids; the names are looked up level by level, so a city is sought just
  // within the chosen province and an area just within that city.
  const province = regions.find(({ ProvinceValue }) => ProvinceValue === sent.privce)
  const city = province?.CityList.find(({ CityValue }) => CityValue === sent.city)
  const area = city?.AreaList.find(({ AreaValue }) => AreaValue === sent.areaValue)
  // An empty customer code becomes undefined and so counts as not sent, while an empty remark is
  // kept and overwrites the earlier one. Once a province is sent, an unmatched area yields an
  // empty name instead of undefined, so the former area's name can't linger beside the new
  // province.
  const given: CustomerDetail = {
    CustomeCode: sent.customerCode || undefined,
    Phone1: sent.Phone1,
    Phone2: sent.Phone2,
    Age: sent.Age,
    Sex: sent.Sex,
    CompanyPhone: sent.companyPhone,
    Fax: sent.fax,
    Remark: sent.remark,
    Province: sent.privce || undefined,
    City: sent.city || undefined,
    Area: sent.areaValue || undefined,
    ProvinceValue: province?.ProvinceName,
    CityValue: city?.CityName,
    AreaValue: sent.privce ? (area?.AreaName ?? '') : undefined,
    Address: sent.address,
    Longitude: sent.Longitude || undefined,
    Latitude: sent.Latitude || undefined,
    StaffDeliveryId: sent.StaffDeliveryId,
    StaffCommissionerId: sent.staffCommissionerId,
    MulStaffIdList: sent.mulStaffIds.split(',').filter(Boolean),
    IsExclusive: sent.IsExclusive,
    SignedBeginTime: sent.signStarDate,
    SignedEndTime: sent.signendDate,
    MainBusiness: sent.mainBusiness,
    SubName: sent.SubName,
    BusinessLicense: sent.BusinessLicense,
    PropertyIdStr: sent.PropertyId,
    ShopTypeIdStr: sent.ShopTypeId,
    MainProductIdStr: sent.MainProductId,
  }
  // Undefined entries must go: spread over older data they would erase values the form didn't
  // send, and in customerDetail they would blank the defaults.
  return Object.fromEntries(Object.entries(given).filter(([, value]) => value !== undefined))
}

/** Keeps what staff have entered of a customer, each part where all sides read it. */
export function keepCustomer(state: State, own: Customer, sent: CustomerSave): void {
  // The customer is changed in place, because logins refer to this very object and are found by
  // comparing with it.
  Object.assign(own, {
    CustomerName: sent.cusotmerName,
    LinkmanName: sent.linkManName,
    LinkmanPhone: sent.linkManPhone,
    position: sent.position,
    qq: sent.QQ,
    salesman: sent.staffId,
  } satisfies Partial<Customer>)
  // A form without a birthday leaves the known one alone, but an empty text replaces it.
  if (sent.BirthDay !== undefined) own.birthday = sent.BirthDay
  // The bank details are replaced as a whole, and only when an account number is given; otherwise
  // the earlier ones stay.
  if (sent.bankAccount) {
    own.bankAccount = {
      AccountName: sent.bankAccountName,
      BankName: sent.bankName,
      BankAccount: sent.bankAccount,
      InvoiceTitle: sent.inviceTitle,
      TaxpayerCode: sent.taxpayerCode,
    }
  }

  const { data: former, photos, ...audit } = auditOf(state.audits, own.Id)
  // The names and phone now live on the customer. Left in the data, the former ones would win over
  // the new ones, since customerDetail spreads data after them.
  const { CustomerName: _, LinkmanName: __, LinkmanPhone: ___, ...kept } = former
  const data = { ...kept, ...dataOf(sent) }
  const uploaded = state.attachments
    .filter(({ category }) => category === '175')
    .map(({ id, item, address }) => ({ Id: id, group: item, ImgUrl: address }))
  // Without an image list the photos stay untouched. With one, only the photos and uploads it
  // names are kept, so an empty list removes them.
  const named = sent.ImgList?.split(',')
  state.audits.set(own.Id, {
    ...audit,
    data,
    photos: named ? [...photos, ...uploaded].filter(({ Id }) => named.includes(Id)) : photos,
  })

  const card = cardOf(state, own.Id)
  // The card's city comes from the merged data, so it keeps the earlier name if none was sent. An
  // empty or unreadable coordinate turns into 0 or NaN and is stored as undefined, whereas '30.25'
  // becomes 30.25.
  state.cards.set(own.Id, {
    ...card,
    level: sent.levelId,
    area: sent.attributionAreaId ?? card.area,
    city: data.CityValue ?? '',
    street: sent.address,
    latitude: Number(sent.Latitude) || undefined,
    longitude: Number(sent.Longitude) || undefined,
    isCooperating: sent.isCoo,
    labels: sent.LableIds.split(',').filter(Boolean),
  })
}
