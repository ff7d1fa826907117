/*
 * Builds the sample accounts that can log in, along with the manufacturers they belong to and a
 * short list of logins to offer. sampleAccounts passes each row through account, which lays shared
 * switches, the row's own values and optional extras over one another and picks the manufacturer
 * from ManufacturersId. Accounts of types 2, 4 and 5 also get a nested customer whose Id is the
 * account's Id with a C in front. Those ids match the keys of the map in customers.ts, so facts
 * such as IsMember or DisUserType have to be kept in step in both places.
 */
import type { AccountInfo, AccountTypeCode, CustomerInfo } from '../../src/platform/records.ts'
import type { NonStandardFlags } from '../../src/platform/QorvWebService.ts'

export interface Manufacturer {
  Id: string
  Name: string
  DBName: string
  flags: NonStandardFlags
}

/**
 * What a login holds on top of the platform's record. customer is undefined for types 1 and 3, so
 * readers must check it first.
 */
export interface Account extends AccountInfo {
  password: string
  company: string
  manufacturer: string
  customer?: CustomerInfo
}

export const guestPwd = 'c2FtcGxlLWd1ZXN0LXBhc3N3b3Jk'

/**
 * A flag that is left out is undefined, and a truthiness test takes it as off: 1002 has no
 * IsMemberCard, for instance. account copies IsDeliver from here.
 */
export const manufacturers: Manufacturer[] = [
  {
    Id: '1001',
    Name: '安禾家居制造',
    DBName: 'anhe',
    flags: {
      IsLifeHouse: true,
      IsWholeHouse: true,
      IsFixPricePackage: true,
      IsWHPackage: true,
      IsMemberCard: true,
      IsPromotionTools: true,
      IsAllowDownLoadProductVideo: true,
      IsNewCrm: true,
      IsCustomerAssignment: true,
      IsSupportPointInput: false,
      IsDeliver: false,
    },
  },
  {
    Id: '1002',
    Name: '联采优选',
    DBName: 'liancai',
    flags: { IsDeliver: true, IsSupportPointInput: true, IsNewCrm: true },
  },
]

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
}

function account(
  id: string,
  type: AccountTypeCode,
  login: string,
  name: string,
  company: string,
  phone: string,
  more: Partial<Account> = {},
): Account {
  // Without ManufacturersId the account falls to 1001. An id that isn't in manufacturers leaves
  // top undefined, and reading its Id throws while the samples are being built.
  const top = manufacturers.find((one) => one.Id === (more.ManufacturersId ?? '1001'))!
  // Dealers and suppliers order from the manufacturer as well.
  const customer: CustomerInfo | undefined =
    type === 2 || type === 4 || type === 5
      ? {
          Id: 'C' + id,
          Account: login,
          AccountType: type,
          CustomerName: company,
          IsMember: false,
          IsOpenSearch: true,
          isImageSearch: true,
          DicCustomerUser: 0,
          DisUserType: 0,
          DisUseState: 1,
          LinkmanPhone: phone,
          CompanyLogoImgWebUrl: `/web/Upload/logo/${top.Id}.svg`,
          CompanyId: top.Id,
        }
      : undefined
  // Later entries win: more overrides the defaults, and customer comes after it because
  // more.customer is partial and would otherwise replace the whole object. For 2003, IsMember
  // becomes true while CompanyId stays 1001.
  return {
    ...switches,
    Id: id,
    Type: type,
    Account: login,
    Name: name,
    Phone: phone,
    Email: '',
    CustomerName: company,
    ParentId: top.Id,
    ManufacturersId: top.Id,
    DBName: top.DBName,
    IsMultiLevel: false,
    IsOrdinaryStaff: false,
    IsDeliver: top.flags.IsDeliver,
    password: '123456',
    company,
    manufacturer: top.Name,
    ...more,
    customer: customer && { ...customer, ...more.customer },
  }
}

/** Everyone who can log in. The first five digits of a phone number tell nothing; one number may own several accounts. */
export function sampleAccounts(): Account[] {
  // The rows are built anew on each call, so one caller's changes to an account don't reach
  // another's.
  return [
    account('2001', 2, 'kehu', '陈晓芸', '晓芸家居生活馆', '13800000001'),
    account('2002', 2, 'duoji', '周启明', '启明软装批发部', '13800000002', { IsMultiLevel: true }),
    account('2003', 2, 'huiyuan', '林若溪', '若溪布艺工作室', '13800000009', {
      IsOpenMultiDepositCategory: true,
      customer: { Id: 'C2003', IsMember: true },
    }),
    account('2004', 2, 'liancai', '陈晓芸', '晓芸家居生活馆', '13800000008', {
      ManufacturersId: '1002',
      ParentId: '1002',
    }),
    account('3001', 1, 'changjia', '方志远', '安禾家居制造', '13800000003', { IsMultiLevel: true }),
    account('3002', 4, 'jingxiao', '罗伟', '南城经销中心', '13800000004'),
    account('3003', 3, 'yuangong', '许佳', '安禾家居制造', '13800000005', { IsOrdinaryStaff: true }),
    account('4001', 5, 'gongying', '韩立新', '立新包装材料厂', '13800000006'),
    // One phone number, three accounts.
    account('5001', 2, 'sanhe', '吴敏', '敏敏窗帘店', '13800000007'),
    account('5002', 3, 'sanhe-yg', '吴敏', '安禾家居制造', '13800000007'),
    account('5003', 2, 'sanhe-lc', '吴敏', '敏敏窗帘店', '13800000007', {
      IsMultiLevel: true,
      ManufacturersId: '1002',
      ParentId: '1002',
      customer: { Id: 'C5003', DisUserType: 2, DicCustomerUser: 2 },
    }),
    account('9001', 2, 'guest-1001', '访客', '访客', '0', {
      password: guestPwd,
      customer: { Id: 'C9001', AccountType: 4 },
    }),
    account('9002', 2, 'guest-1002', '访客', '访客', '0', {
      password: guestPwd,
      ManufacturersId: '1002',
      ParentId: '1002',
      customer: { Id: 'C9002', AccountType: 4 },
    }),
  ]
}

/** What the start command offers. */
export const sampleLogins: [login: string, who: string][] = [
  ['kehu', '客户'],
  ['13800000007', '一个手机号，三个账号'],
  ['duoji', '多级客户（可进供货端）'],
  ['changjia', '厂家'],
  ['jingxiao', '经销商'],
  ['yuangong', '员工'],
  ['gongying', '供应商'],
]
