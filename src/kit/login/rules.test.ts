/*
 * Pins down the small decisions around a login as tables of input and expected result: which other
 * accounts of a phone number are offered and with which badges, which web host and home follow,
 * where a customer goes on to, and when a version counts as under review. Each case hands plain
 * values to the function under test, with no stored state or page to set up. A changed rule
 * therefore shows up as one named row.
 */
import { describe, expect, it } from 'vitest'
import type { AccountListItem } from '@/platform/accounts.ts'
import { badgesOf, otherAccounts } from './accountList.ts'
import { chooseWebHost } from './customWebUrl.ts'
import { pageAfterLogin } from './enterHome.ts'
import { homeOf } from '@/kit/session/home.ts'
import { isUnderReview } from './storeReview.ts'

/**
 * `Account` follows from `Id`, so item('1', 2) gets "a1" and matches `current` below. `more` is
 * spread last and can override that.
 */
const item = (
  Id: string,
  Type: AccountListItem['Type'],
  more: Partial<AccountListItem> = {},
): AccountListItem => ({
  Id,
  Type,
  Account: 'a' + Id,
  IsMultiLevel: false,
  ManufacturersName: 'M',
  CompanyName: 'C',
  LogoImgWebUrl: '',
  ...more,
})

describe('the other accounts of a phone number', () => {
  const current = { Id: '1', Account: 'a1' }
  // The list is passed as the JSON text of a whole reply, the form in which `useLogin` hands it to
  // `logIn`.
  const list = (...accounts: AccountListItem[]) =>
    JSON.stringify({ Result: true, State: true, ReturnObj: accounts })

  // Rows 7 and 8 of the third case must drop out: one repeats the current account name under
  // another Id, the other has no name. In the last case `hasOthers` is true although no row is
  // shown, so neither result can be derived from the other.
  it.each<[string, string | undefined, boolean, boolean, string[]]>([
    ['none was kept', undefined, false, false, []],
    ['the list was refused', '{"Result":false,"ReturnObj":[{"Id":"2","Account":"b"}]}', false, false, []],
    [
      'only the current account',
      list(item('1', 2), item('7', 2, { Account: 'a1' }), item('8', 2, { Account: '' })),
      false,
      false,
      [],
    ],
    ['a customer and staff', list(item('1', 2), item('2', 3), item('3', 2)), false, true, ['2', '3']],
    ['staff alone in the open mall', list(item('1', 2), item('2', 3)), true, true, []],
  ])('%s', (_case, kept, shopMode, hasOthers, ids) => {
    const others = otherAccounts(kept, current, shopMode)
    expect(others.hasOthers).toBe(hasOthers)
    expect(others.rows.map(({ Id }) => Id)).toEqual(ids)
  })

  it('carry their badges', () => {
    const badges = ([Type, IsMultiLevel]: [AccountListItem['Type'], boolean]) =>
      badgesOf({ Type, IsMultiLevel }).join('')
    // The multi-level flag counts only together with the type: it gives type 1 "主" and type 2
    // "供订", but types 4 and 5 nothing.
    expect(
      (
        [
          [3, false],
          [1, true],
          [1, false],
          [2, true],
          [2, false],
          [4, true],
          [5, true],
        ] as [AccountListItem['Type'], boolean][]
      ).map(badges),
    ).toEqual(['供', '主', '', '供订', '', '', ''])
  })
})

// The main address is accepted only exactly as configured: a trailing slash or http leads to the
// resource host, as do an empty answer and an error page.
it.each([
  ['', 'https://files.example'],
  ['https://main.example/', 'https://files.example'],
  ['http://main.example/', 'https://files.example'],
  ['https://main.example', 'https://main.example'],
  ['https://own.example', 'https://own.example'],
  ['<html>Bad gateway</html>', 'https://files.example'],
])('a manufacturer that answers "%s" has the web host %s', (answer, host) => {
  expect(
    chooseWebHost(answer, { mainWebUrl: 'https://main.example', resourceUrl: 'https://files.example' }),
  ).toBe(host)
})

it.each([
  [2, false, 'Client', 'Client/indexAppmain'],
  [2, false, 'Suplier', 'Client/indexAppmain'],
  [2, true, 'Suplier', 'Manage/indexApp'],
  [3, false, 'Suplier', 'Manage/indexApp'],
  [4, false, 'Client', 'Client/indexAppmain'],
  [5, false, 'Suplier', 'Supplier/indexApp'],
] as const)(
  'an account of type %i (multi-level %s) with entry %s has the home %s',
  (Type, IsMultiLevel, entry, home) => {
    expect(homeOf({ Type, IsMultiLevel }, entry)).toBe(home)
  },
)

// A page of the same origin is reduced to its path without ".html"; other hosts, scripts, other
// sides and the login itself give undefined. `param` is appended to an existing query with "&",
// and alone it opens nothing.
it.each([
  ['Client/my_order.html?attName=1', 'x=2', 'Client/my_order?attName=1&x=2'],
  ['my_order', '', 'Client/my_order'],
  ['https://site.example/Client/my_order.html', '', 'Client/my_order'],
  ['https://other.example/Client/my_order.html', '', undefined],
  ['//other.example/my_order.html', '', undefined],
  ['javascript:alert(1)', '', undefined],
  ['Manage/index', '', undefined],
  ['login', '', undefined],
  ['', 'x=2', undefined],
])('a customer who was sent to log in for "%s" (%s) goes on to %s', (topage, param, page) => {
  expect(pageAfterLogin({ topage, param }, 'Client/indexAppmain', 'https://site.example')).toBe(page)
})

it('compares store versions by their digits', () => {
  const review = { IsPublishAndroid: true, VersionAniord: '20.1', IsVerify: false, VersionIOS: '2.0.1' }
  // "20.1" and "2.0.1" both reduce to 201.
  expect(isUnderReview(review, 'android', '2.0.1')).toBe(true)
  expect(isUnderReview(review, 'android', '2.0.2')).toBe(false)
  // The iOS versions are equal here, so `IsVerify` alone decides.
  expect(isUnderReview(review, 'ios', '2.0.1')).toBe(false)
  // Two versions without digits don't count as equal.
  expect(isUnderReview({ ...review, VersionAniord: '' }, 'android', '')).toBe(false)
})
