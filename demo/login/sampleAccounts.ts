/*
 * Builds the sample accounts that can log in. The inner account function joins each one to the
 * customer whose id is "C" plus its own, if there is one, and to a manufacturer, and fills in
 * defaults that a row can override. Guests get their own password, and some of them a dealer as
 * parent.
 */
import type { AccountInfo, AccountTypeCode } from '../../src/platform/records.ts'
import { manufacturers } from '../company/manufacturers.ts'
import type { Customer } from '../customers/customer.ts'
import type { Account } from './account.ts'

/**
 * Replaces the default password in the rows of the guest accounts.
 */
export const guestPwd = 'c2FtcGxlLWd1ZXN0LXBhc3N3b3Jk'

/** The accounts of those who look around at a dealer, and the dealer. */
export const dealerGuests = [
  ['9003', '3002'],
  ['9004', '3004'],
  ['9005', '3005'],
  ['9006', '2002'],
] as const

/**
 * Spread first into each account, so the fields set later, and a row's own values, win over these.
 */
const switches: Partial<AccountInfo> = {
  IsOrderCount: true,
  IsPresellOrder: true,
  StockDisplay: 'StockDisplay_Display',
  ClearSpecText: '重选规格',
  IsUseProductListStyleGrid: true,
  IsLoadingFeePower: true,
  IsShowReconciliation: true,
  isDownloadProductImg: true,
  isShowVisitRecords: true,
  isShowCompetingGoods: true,
  isShowStaffCheck: true,
}

/** Everyone who can log in. One phone number may own several accounts. */
export function sampleAccounts(customers: Map<string, Customer>): Account[] {
  // For '2001' it looks up customer C2001 and takes name, phone and company from it. A row without
  // a customer has to bring Name and Phone in more, or they stay undefined.
  function account(
    Id: string,
    Type: AccountTypeCode,
    Account: string,
    more: Partial<Account> = {},
    companyId = '1001',
  ): Account {
    const customer = customers.get('C' + Id)
    // The customer's own company goes before companyId, which therefore only counts for rows
    // without one, such as '1002' for the warehouse keeper. The id must exist among the
    // manufacturers, or reading top fails.
    const top = manufacturers.find((one) => one.Id === (customer?.CompanyId ?? companyId))!
    const company = customer?.CustomerName ?? top.Name
    // The order of the spreads matters: more comes last, so "guest-3002" ends up with ParentId
    // '3002' in place of top.Id, and with guestPwd in place of the default password.
    return {
      ...switches,
      Id,
      Type,
      Account,
      Name: customer?.LinkmanName,
      Phone: customer?.LinkmanPhone,
      Email: '',
      CustomerName: company,
      // Dealers are the owners of their own customers.
      ParentId: Type === 4 ? Id : top.Id,
      ManufacturersId: top.Id,
      DBName: top.DBName,
      IsMultiLevel: false,
      IsOrdinaryStaff: false,
      IsDeliver: top.flags.IsDeliver,
      IsOpenMultiDepositCategory: customer ? customer.hasDepositCategories : top.Id === '1001',
      password: '123456',
      company,
      manufacturer: top.Name,
      customer,
      ...more,
    }
  }

  // The order of rows has an effect: logins that take the first match open the earliest of the
  // accounts sharing a phone and password.
  return [
    account('2001', 2, 'kehu'),
    account('2002', 2, 'duoji', { IsMultiLevel: true }),
    account('2003', 2, 'huiyuan'),
    account('2004', 2, 'liancai'),
    account('2005', 2, 'fenxiao'),
    account('3001', 1, 'changjia', {
      Name: '方志远',
      Phone: '13800000003',
      Email: 'fang@anhe.example.com',
      position: '总经理',
      IsMultiLevel: true,
    }),
    account('3002', 4, 'jingxiao'),
    account('3004', 4, 'dongcheng'),
    account('3005', 4, 'lingang'),
    account('3003', 3, 'yuangong', {
      Name: '许佳',
      Phone: '13800000005',
      position: '客户经理',
      IsOrdinaryStaff: true,
    }),
    account('3103', 3, 'cangku', { Name: '程海', Phone: '13800000011' }, '1002'),
    // The owner of a shop, with its id.
    account('3101', 5, 'gongying'),
    // One phone number, three accounts.
    account('5001', 2, 'sanhe'),
    account('5002', 3, 'sanhe-yg', { Name: '吴敏', Phone: '13800000007' }),
    account('5004', 3, 'tangyue', { Name: '唐悦', Phone: '13800000015' }),
    account('5005', 3, 'heming', { Name: '贺明', Phone: '13800000016' }),
    account('5003', 2, 'sanhe-lc', { IsMultiLevel: true }),
    account('9001', 2, 'guest-1001', { password: guestPwd }),
    account('9002', 2, 'guest-1002', { password: guestPwd }),
    // Whoever looks around at dealers, and at "duoji", who has customers of its own.
    ...dealerGuests.map(([Id, dealer]) =>
      account(Id, 2, `guest-${dealer}`, { password: guestPwd, ParentId: dealer }),
    ),
  ]
}

/** What the start command offers. */
export const sampleLogins: [login: string, who: string][] = [
  ['kehu', '客户'],
  ['13800000007', '一个手机号，三个账号'],
  ['duoji', '多级客户（可进供货端）'],
  ['fenxiao', '分销员'],
  ['changjia', '厂家'],
  ['jingxiao', '经销商'],
  ['yuangong', '员工'],
  ['cangku', '多商户的仓管'],
  ['gongying', '供应商'],
]
