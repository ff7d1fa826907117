/*
 * Checks what `rebuildSession` makes of stored values, for accounts of different kinds and for
 * pages of different sides. Each test fills a map that stands in for `localStorage`, rebuilds the
 * session for a page path, and compares only the fields it names, so other fields may change
 * unnoticed. The map has to be filled first, because the session reads storage at the moment it is
 * rebuilt. A table covers roles and switches; separate tests cover file addresses, mini-program
 * settings and unreadable records.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import type { AccountInfo, CustomerInfo } from '@/platform/records.ts'
import { rebuildSession, type Session } from './session.ts'

let stored: Map<string, string>
// A new map for each test keeps one case's switches out of the next. The stub offers `getItem`
// alone, so a `setItem` call on it would throw.
beforeEach(() => {
  stored = new Map()
  vi.stubGlobal('localStorage', { getItem: (key: string) => stored.get(key) ?? null })
})

/**
 * The defaults describe a customer directly under the top manufacturer, since `ParentId` equals
 * `ManufacturersId`. A case that passes `ParentId: 'D'` puts a dealer in between.
 */
function store(account: Partial<AccountInfo>, more: Record<string, unknown> = {}) {
  const whole = { Id: 'A', ParentId: 'T', ManufacturersId: 'T', Type: 2, Account: 'a', ...account }
  // `more` is spread last, so an `accountInfo` in it replaces the whole account. Keys left by an
  // earlier call in the same test stay unless they are named again.
  for (const [key, value] of Object.entries({ accountInfo: whole, dbName: 'db', ...more })) {
    // Strings go in unquoted and unchanged, which lets a case store 'true', 'null' or broken JSON
    // exactly as written.
    stored.set(key, typeof value === 'string' ? value : JSON.stringify(value))
  }
}

const customer: CustomerInfo = { Id: 'C', IsMember: true }

describe('the session of a page', () => {
  // Each row holds a title, changes to the default account, further stored keys, the page and the
  // expected fields. The page's prefix matters as much as the account: the multi-level customer
  // 'A' under 'T' is owned by 'T' on "Client/index", but on "Manage/index" becomes the owner 'A'
  // itself, with an empty `customerId`.
  it.each<[string, Partial<AccountInfo>, Record<string, unknown>, string, Partial<Session>]>([
    [
      "the manufacturer's staff",
      { Type: 3 },
      {},
      'Manage/index',
      { isManufacturerStaff: true, isAccountDistributor: false, manufacturersId: 'T', customerId: '' },
    ],
    [
      "a dealer's staff",
      { Type: 3, ParentId: 'D' },
      { IsCustomerPemba: 'true', LoginEntry: 'Suplier' },
      'Manage/index',
      { isManufacturerStaff: false, isAccountDistributor: true, IsCustomerPemba: false },
    ],
    [
      "a dealer's staff on the ordering side",
      { Type: 3, ParentId: 'D' },
      { IsCustomerPemba: 'true', LoginEntry: 'Client' },
      'Client/index',
      { IsCustomerPemba: true },
    ],
    [
      'a customer who is a member',
      { IsLoadingFeePower: true, IsOpenMultiDepositCategory: true },
      { customerInfo: customer, IsMemberCard: 'true', LoginEntry: 'Client' },
      'Client/index',
      {
        customerId: 'C',
        IsMember: true,
        IsMemberCard: true,
        IsLoadingFeePower: true,
        IsOpenMultiDepositCategory: false,
        dbkey: 'db',
      },
    ],
    [
      'a member in the open mall, which has none',
      {},
      { customerInfo: customer, IsMemberCard: 'true', LoginEntry: 'Client' },
      'Shop/index',
      { customerId: 'C', IsMember: false, IsMemberCard: false },
    ],
    [
      'a member of the multi-shop edition',
      { IsDeliver: true },
      { customerInfo: customer, IsMemberCard: 'true' },
      'Client/index',
      { IsMember: false, IsMemberCard: false },
    ],
    [
      'a multi-level customer who orders',
      { IsMultiLevel: true },
      { customerInfo: customer },
      'Client/index',
      { manufacturersId: 'T', isSecAgency: false, customerId: 'C' },
    ],
    [
      'a multi-level customer who supplies',
      { IsMultiLevel: true, IsLoadingFeePower: true, IsOpenMultiDepositCategory: true },
      { customerInfo: customer, LoginEntry: 'Suplier' },
      'Manage/index',
      {
        manufacturersId: 'A',
        isSecAgency: true,
        customerId: '',
        IsLoadingFeePower: false,
        IsOpenMultiDepositCategory: true,
      },
    ],
    [
      "a dealer's multi-level customer who supplies",
      { IsMultiLevel: true, ParentId: 'D' },
      {},
      'Manage/index',
      { manufacturersId: 'A', isSecAgency: false },
    ],
    [
      'a disabled distributor',
      {},
      { isUseState: '2', isDisUserType: '2' },
      'Client/index',
      { DisUserState: false, isDisUser: true },
    ],
    [
      'an account whose switches are off',
      {},
      { IsOrderCertification: 'false', IsPerformanceRebate: 'false', isAppProductShowMulti: 'false' },
      'Client/index',
      { IsOrderCertification: false, IsPerformanceRebate: false, isAppProductShowMulti: false },
    ],
    [
      'an account whose switches have no answer yet',
      {},
      { isAppProductShowMulti: '' },
      'Client/index',
      { IsOrderCertification: false, IsPerformanceRebate: undefined, isAppProductShowMulti: true },
    ],
  ])('%s', (_who, account, more, page, expected) => {
    store(account, more)
    expect(rebuildSession(page)).toMatchObject(expected)
  })

  it('keeps the files of the multi-level customer apart from its avatars', () => {
    store({ IsMultiLevel: true, ParentId: 'D' }, { customWebUrl: 'https://web.example' })
    // The supplying customer's own id replaces `manufacturersId`, so order files lie under T/A.
    // Avatars take `ParentId` from the account record, which is still 'D'.
    const { OrderImgUrl, headimgUrl } = rebuildSession('Manage/index')
    expect(OrderImgUrl).toBe('https://web.example/Upload/T/A/Order')
    expect(headimgUrl).toBe('https://web.example/Upload/T/D/HeadImg')
  })

  it("shares cards of the manufacturer's own mini program", () => {
    store({}, { weChatConfig: { OriginalId: 'gh_1', AppId: 'wx1' } })
    expect(rebuildSession('Client/index')).toMatchObject({ wechatConfig: { id: 'gh_1' }, wechatAppId: 'wx1' })
    // The second call overwrites the settings stored above with a record that parses to null,
    // which has to give empty ids rather than an error.
    store({}, { weChatConfig: 'null' })
    expect(rebuildSession('Client/index')).toMatchObject({ wechatConfig: { id: '' }, wechatAppId: '' })
  })

  it('does without a record that does not parse', () => {
    // The broken account replaces the default one, so the fields it would fill keep their initial
    // values, while `dbkey` still comes from its own key.
    store({}, { accountInfo: '{"Id":', customerInfo: 'null', IsKovo: 'yes', TRshopParam: '' })
    expect(rebuildSession('Client/index')).toMatchObject({
      accountInfo: undefined,
      SystemUserId: undefined,
      dbkey: 'db',
      IsKovo: false,
      shopParam: '',
      StockDisplay: 'StockDisplay_None',
      DisUserState: true,
    })
  })
})
