import type { AccountListItem, LoginReply } from '../../src/platform/accounts.ts'
import type { AccountInfo } from '../../src/platform/records.ts'
import type { Manufacturer } from '../company/manufacturers.ts'
import { customerInfo, type Customer } from '../customers/customer.ts'
import type { State } from '../state.ts'

export interface Account extends AccountInfo {
  password: string
  company: string
  manufacturer: string
  position?: string
  qq?: string
  /** Where an uploaded avatar lies. */
  headImg?: string
  /** Missing for those who only sell. */
  customer?: Customer
}

/** As the history of an order names somebody: a customer by the shop, whoever of it was at the phone. */
export const signatureOf = ({ customer, company, Name }: Account): string =>
  customer ? company : (Name ?? company)

/** The login of a customer who came after the samples. */
export function customerAccount(
  customer: Customer,
  top: Manufacturer,
  given: Pick<Account, 'Account' | 'password' | 'ParentId'>,
): Account {
  return {
    Id: customer.Id.slice(1),
    Type: 2,
    Name: customer.LinkmanName,
    Phone: customer.LinkmanPhone,
    CustomerName: customer.CustomerName,
    ManufacturersId: top.Id,
    DBName: top.DBName,
    IsDeliver: top.flags.IsDeliver,
    StockDisplay: 'StockDisplay_HaveOrNo',
    IsUseProductListStyleGrid: true,
    IsLoadingFeePower: true,
    company: customer.CustomerName,
    manufacturer: top.Name,
    customer,
    ...given,
  }
}

/** Whose account a WeChat user is bound to at this seller. */
export const weChatAccount = (
  { accounts, weChatUsers }: Pick<State, 'accounts' | 'weChatUsers'>,
  user: string,
  { mid, cid }: { mid: string | undefined; cid: string | undefined },
) =>
  accounts.find(
    (one) => weChatUsers.get(one.Id) === user && one.ManufacturersId === mid && one.ParentId === cid,
  )

/** "" where nobody is named. */
export const staffName = ({ accounts }: Pick<State, 'accounts'>, id = ''): string =>
  accounts.find(({ Id }) => Id === id)?.Name ?? ''

/** The answer to a login: the account without its password. */
export function loginReply(account: Account): LoginReply {
  const {
    password: _,
    company,
    manufacturer: __,
    customer,
    position: ___,
    qq: ____,
    headImg: _____,
    ...accountInfo
  } = account
  return {
    scuess: 'true',
    accountInfo,
    customerInfo: customer
      ? customerInfo(customer, account)
      : { Id: '', Account: account.Type === 1 ? '' : account.Account, CustomerName: company },
    dbName: account.DBName ?? '',
    isAppProductShowMulti: true,
    MenuPowerInfo: {},
    ManuLogoImgWebUrl2: `/web/Upload/logo/${account.ManufacturersId}.svg`,
  }
}

/** An account as its owner chooses it from a list. */
export function listed(one: Account): AccountListItem {
  return {
    Id: one.Id,
    Account: one.Account,
    Type: one.Type,
    IsMultiLevel: one.IsMultiLevel ?? false,
    ManufacturersName: one.manufacturer,
    CompanyName: one.company,
    LogoImgWebUrl: `/web/Upload/logo/${one.ManufacturersId}.svg`,
    LoginUrl: `/logo/${one.ManufacturersId}.svg`,
    DisUserType: one.customer?.DisUserType,
  }
}
