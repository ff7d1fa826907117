import Big from 'big.js'
import type { CustomerBankAccount } from '../../src/platform/payment.ts'
import type { AccountInfo, CustomerInfo } from '../../src/platform/records.ts'
import type { CustomerProfile } from '../../src/platform/profile.ts'
import type { Buyer } from '../cart/totals.ts'
import type { HeldCoupon } from '../coupons/coupon.ts'
import type { Terms } from '../goods/prices.ts'
import { heldCard } from '../members/purchases.ts'
import { Refusal, type Platform } from '../platform.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'
import { addressInBook, type Address } from './address.ts'
import type { Invoice } from './invoice.ts'

/** Whoever buys, with a login or without: what the platform knows of them, and what is theirs. */
export interface Customer {
  Id: string
  /** The top manufacturer. */
  CompanyId: string
  CustomerName: string
  LinkmanName: string
  LinkmanPhone: string
  IsMember: boolean
  /** 2 is a distributor. */
  DicCustomerUser: number
  DisUserType: number
  /** Visitors share one customer. */
  isGuest: boolean
  /** First-level categories, by name, that they are offered; undefined for all. */
  offered?: readonly string[]
  /** The account of the salesman who looks after them; "" while nobody does. */
  salesman: string
  /** The customer from whom they buy; "" for the manufacturer. */
  dealer: string
  /** The customer by whose link they came, and when. */
  broughtBy?: { id: string; at: number }
  addresses: Address[]
  invoices: Invoice[]
  deposits: Deposit[]
  /** Parts of an order can only be paid from one category of the deposit. */
  hasDepositCategories: boolean
  /** Sample customers start with at least so many, or with what their orders have brought. */
  points: number
  coupons: HeldCoupon[]
  /** May pay an order in parts. */
  isPartPay: boolean
  /** Is offered business pay. */
  paysAsBusiness: boolean
  /** Its default logistics company. */
  logistics: string
  bankAccount?: CustomerBankAccount
  position: string
  birthday: string
  /** The file of an uploaded avatar; "" for none. */
  avatar: string
  qq: string
}

export interface Deposit {
  id: string
  name: string
  balance: number
  isDefault: boolean
  /** Takes no top-ups: only the manufacturer pays in. */
  isClosed?: boolean
}

export const deposits = (general: number, curtains: number): Deposit[] => [
  { id: '6101', name: '通用预存款', balance: general, isDefault: true },
  { id: '6102', name: '窗饰专款', balance: curtains, isDefault: false },
]

export const newCustomer = (
  Id: string,
  CustomerName: string,
  LinkmanName: string,
  LinkmanPhone: string,
  more: Partial<Customer> = {},
): Customer => ({
  Id,
  CompanyId: '1001',
  CustomerName,
  LinkmanName,
  LinkmanPhone,
  IsMember: false,
  DicCustomerUser: 0,
  DisUserType: 0,
  isGuest: false,
  salesman: '',
  dealer: '',
  addresses: [],
  invoices: [],
  deposits: deposits(0, 0),
  hasDepositCategories: false,
  points: 0,
  coupons: [],
  isPartPay: false,
  paysAsBusiness: false,
  logistics: '',
  position: '',
  birthday: '',
  avatar: '',
  qq: '',
  ...more,
})

/** A customer as the session of a login keeps it. */
export const customerInfo = (customer: Customer, { Account }: AccountInfo): CustomerInfo => ({
  Id: customer.Id,
  Account,
  AccountType: customer.isGuest ? 4 : 2,
  CustomerName: customer.CustomerName,
  LinkmanPhone: customer.LinkmanPhone,
  IsMember: customer.IsMember,
  IsOpenSearch: true,
  isImageSearch: true,
  DicCustomerUser: customer.DicCustomerUser,
  DisUserType: customer.DisUserType,
  DisUseState: 1,
  CompanyId: customer.CompanyId,
  CompanyLogoImgWebUrl: `/web/Upload/logo/${customer.CompanyId}.svg`,
})

/** Where the avatars of an owner's customers lie, each in a folder of its own. */
const headFolder = (login: AccountInfo | undefined, { Id, CompanyId }: Customer) =>
  `/web/Upload/${CompanyId}/${login?.ParentId ?? CompanyId}/HeadImg/${Id}`

/** Replaces the customer's avatar. Lists show the copy with an "S" before its name. */
export function setAvatar(platform: Platform, state: State, own: Customer, picture: Blob): void {
  const login = state.accounts.find((one) => one.customer === own)
  own.avatar = `${freshId()}.jpg`
  const folder = headFolder(login, own).replace('/web', '')
  for (const size of ['', 'S']) platform.files.set(`${folder}/${size}${own.avatar}`, picture)
}

/** A customer with all that its own page and staff see. */
export function customerData(state: State, own: Customer): CustomerProfile {
  const login = state.accounts.find((one) => one.customer === own)
  const address = own.addresses.find(({ isDefault }) => isDefault)
  return {
    Id: own.Id,
    Account: login?.Account ?? '',
    HeadImg: own.avatar,
    HeadImgUrl: own.avatar && `${headFolder(login, own)}/${own.avatar}`,
    LinkmanName: own.LinkmanName,
    LinkmanPhone: own.LinkmanPhone,
    Position: own.position,
    Qq: own.qq,
    Email: login?.Email ?? '',
    BirthDayStr: own.birthday,
    IsNoAllowUpdatePwd: false,
    ReceiveDefaultAddressData: address ? [addressInBook(state, address)] : [],
  }
}

export function customerOf(state: State, id: string): Customer {
  const found = state.customers.get(id)
  if (!found) throw new Refusal(`没有客户 ${id}`)
  return found
}

export function termsOf(state: State, customer?: Customer): Terms {
  const level = customer && state.cards.get(customer.Id)?.level
  const held = heldCard(state, customer)
  return {
    level: state.levels.find(({ IdStr }) => IdStr === level),
    card: held?.isValid ? held.card.Discount : undefined,
  }
}

export function buyerOf(state: State, customer: Customer): Buyer {
  const account = state.accounts.find((one) => one.customer === customer)
  const flags = state.manufacturers.find(({ Id }) => Id === customer.CompanyId)?.flags
  return {
    ...termsOf(state, customer),
    isDistributor: customer.DicCustomerUser === 2,
    paysLoading: account?.IsLoadingFeePower ?? true,
    points: flags?.IsMemberCard ? customer.points : undefined,
  }
}

export const depositSum = (deposits: Deposit[]): number =>
  deposits.reduce((sum, { balance }) => sum.plus(balance), Big(0)).toNumber()
