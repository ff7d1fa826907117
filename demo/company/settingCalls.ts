/*
 * Answers what a manufacturer has set and what an account may do: controls, titles, mini program
 * ids, membership, order settings and the payment login. Most answers are fixed or derived from
 * the manufacturer, customer or account that the request names. The payment login alone changes
 * the shared state, by adding the token it issues.
 */
import { GetToken } from '../../src/platform/payApi.ts'
import { GetCustomerTitle } from '../../src/platform/switches.ts'
import { GetIOSAppIsHiddenScanCode } from '../../src/platform/app.ts'
import { GetSmallInfo } from '../../src/platform/sharing.ts'
import { GetMemberInfo } from '../../src/platform/MemberCard.ts'
import { GetOrderSetting } from '../../src/platform/confirmation.ts'
import { GetPageckPower } from '../../src/platform/powData.ts'
import { heldCard } from '../members/purchases.ts'
import type { Platform } from '../platform.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'

/** Controls that the platform wants disabled, not hidden, for whoever may not use them. */
const greyedOut = ['customerDepostList', 'OrderProceedsList', 'OrderPayMentList', 'AccountList']

/** What a manufacturer has set, and what it lets an account do. */
export function serveSettings(platform: Platform, state: State): void {
  const { manufacturer, tenant, customer, user } = rights(state)

  platform.serve(
    GetPageckPower,
    ({ dbkey, sysUserId, jsonData }) => {
      const { Id } = user(sysUserId, tenant(dbkey))
      // Only restrictions that the request mentions are reported, so a page hears nothing of
      // controls it did not ask about. An account without an entry has no restrictions.
      const restricted = (state.restrictions.get(Id) ?? []).filter((control) => jsonData.includes(control))
      // Result is true only when the list is empty. A restricted AccountList comes back with
      // isDisble true, and a control outside greyedOut with false.
      return {
        Result: !restricted.length,
        ReturnObj: restricted.map((controlId) => ({
          controlId,
          isDisble: greyedOut.includes(controlId),
          controtype: 'button',
        })),
        ReturnObj2: { IsAIWoodSetting: false },
      }
    },
    ['dbkey', 'sysUserId', 'jsonData'],
  )

  // The titles are the same for each manufacturer, so mid is not read.
  platform.serve(
    GetCustomerTitle,
    () => ({
      Result: true,
      ReturnObj: {
        BrandName: '品牌',
        LabelName: '标签',
        MemberPriceName: '会员价',
        MemberPriceNameNew: '会员',
      },
    }),
    ['mid'],
  )

  platform.serve(
    GetSmallInfo,
    ({ mid }) => {
      const { Id } = manufacturer(mid)
      // Both ids are built from the manufacturer's Id: 1001 gives gh_sample1001 and wxsample1001.
      return { Result: true, ReturnObj: { OriginalId: `gh_sample${Id}`, AppId: `wxsample${Id}` } }
    },
    ['mid', 'affidataId'],
  )

  platform.serve(
    GetMemberInfo,
    ({ mId, customerId }) => {
      const held = heldCard(state, customer(customerId, manufacturer(mId)))
      // No card and a card that is no longer valid both count as not being a member, but the name
      // of an invalid card is still given.
      const isMember = held?.isValid ?? false
      return { Result: true, ReturnObj: { isMember, memberCardName: held?.card.CardName ?? '' } }
    },
    ['mId', 'customerId'],
  )

  // Orders name their project where goods are sold for whole houses.
  platform.serve(
    GetOrderSetting,
    ({ mId }) => ({
      Result: true,
      ReturnObj: {
        IsOrderProject: manufacturer(mId).flags.IsWholeHouse ?? false,
        IsAllowOrderUpdateProm: 'True',
      },
    }),
    ['mId', 'cId'],
  )

  platform.serve(
    GetToken,
    ({ Account, Password, DataBaseName }) => {
      // The login name may be the account or the phone number; password and database name must
      // match as well.
      const account = state.accounts.find(
        (one) =>
          (one.Account === Account || one.Phone === Account) &&
          one.password === Password &&
          one.DBName === DataBaseName,
      )
      // A failed login is an ordinary answer with result false, not a Refusal. The message field
      // holds this text on failure and the token on success.
      if (!account) return { result: false, message: '账号或密码不正确' }
      // The random part makes each login's token different, even for the same account. Tokens
      // issued earlier stay in the set.
      const token = `pay.${account.Id}.${crypto.randomUUID()}`
      state.payTokens.add(token)
      return { result: true, message: token }
    },
    ['Account', 'Password', 'DataBaseName'],
  )

  platform.serve(GetIOSAppIsHiddenScanCode, () => ({ Result: false }), ['affidataId'])
}
