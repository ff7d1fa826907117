/*
 * Registers customers by phone code and changes passwords, either by code or for somebody logged
 * in. No step records that a code was accepted, so the closing call of each flow carries the code
 * and checks it again. Registration adds a customer and then an account to the state. A reset
 * starts at SendForgetPwdCode, whose answer holds the account id that the two later calls look up
 * through lostAccount.
 */
import * as Account from '../../src/platform/Account.ts'
import { SMSRegisterByJson } from '../../src/platform/accounts.ts'
import { lockCustomer } from '../distribution/broughtBy.ts'
import { newCustomer } from '../customers/customer.ts'
import { Refusal, type Platform } from '../platform.ts'
import { need } from '../reading.ts'
import { rights } from '../rights.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'
import { customerAccount } from './account.ts'
import { checkCode, sendCode } from './phoneCode.ts'

/** Registering an account, and resetting a forgotten password. */
export function servePasswords(platform: Platform, state: State): void {
  const { manufacturer, account } = rights(state)

  platform.serve(
    Account.SendRegisterCode,
    ({ ManufacturersId, Phone }) => {
      manufacturer(ManufacturersId)
      return sendCode(Phone)
    },
    ['ManufacturersId', 'Phone'],
  )
  platform.serve(
    Account.CheckRegisterCode,
    ({ ManufacturersId, affidataId, Phone, PhoneCode }) => {
      checkCode(PhoneCode)
      // Only a customer account (2) under the same manufacturer and the same parent counts as
      // known; the same phone under another dealer doesn't. Without a match, Account is undefined.
      const known = state.accounts.find(
        (one) =>
          one.Type === 2 &&
          one.Phone === Phone &&
          one.ManufacturersId === ManufacturersId &&
          one.ParentId === affidataId,
      )
      return { Result: true, BizData: { Account: known?.Account } }
    },
    ['ManufacturersId', 'affidataId', 'Phone', 'PhoneCode'],
  )

  platform.serve(
    SMSRegisterByJson,
    ({ paramJson: given }) => {
      // The list passed to serve names just paramJson, so the fields inside it are gone through
      // here.
      need(given, ['mid', 'affidataId', 'phone', 'phoneCode', 'password', 'account', 'linkName', 'source'])
      checkCode(given.phoneCode)
      const top = manufacturer(given.mid)
      // Login names are unique across all manufacturers. This stands before anything is created,
      // so a refusal leaves no customer without an account.
      if (state.accounts.some((one) => one.Account === given.account)) throw new Refusal('账号已存在')
      const name = given.customerName || given.linkName
      // The dealer is the customer behind the parent account; if no account has the id affidataId,
      // it stays undefined.
      const customer = newCustomer(`C${freshId()}`, name, given.linkName, given.phone, {
        CompanyId: top.Id,
        salesman: given.staffId,
        dealer: state.accounts.find(({ Id }) => Id === given.affidataId)?.customer?.Id,
      })
      state.customers.set(customer.Id, customer)
      lockCustomer(state, customer, given.recommandId)
      const { account: Account, password, affidataId: ParentId } = given
      state.accounts.push(customerAccount(customer, top, { Account, password, ParentId }))
      return { Result: true }
    },
    ['paramJson'],
  )

  function lostAccount({ accountid, Phone }: { accountid: string; Phone: string }) {
    const found = state.accounts.find((one) => one.Id === accountid && one.Phone === Phone)
    if (!found) throw new Refusal('账号与手机号不匹配')
    return found
  }

  platform.serve(
    Account.SendForgetPwdCode,
    ({ Account: login, Phone }) => {
      // The login may be the phone itself. If several accounts share it, the first one is taken.
      const found = state.accounts.find(
        (one) => [one.Account, one.Phone].includes(login) && one.Phone === Phone,
      )
      if (!found) throw new Refusal('账号与手机号不匹配')
      const { ManufacturersId: a_mid, Id: accountid, ParentId: a_affiDataId } = found
      return { ...sendCode(Phone), BizData: { a_mid, accountid, a_affiDataId } }
    },
    ['Account', 'Phone'],
  )
  platform.serve(
    Account.CheckForgetPwdCode,
    (given) => {
      lostAccount(given)
      checkCode(given.PhoneCode)
      return { Result: true }
    },
    ['a_mid', 'accountid', 'a_affiDataId', 'Phone', 'PhoneCode'],
  )
  platform.serve(
    Account.ResetPwdByCode,
    (given) => {
      // The account is looked up anew by id and phone, as these parameters come from the client
      // again.
      const found = lostAccount(given)
      checkCode(given.PhoneCode)
      // Who logs in by their phone has one password for all accounts behind it.
      const { password, Phone } = found
      // The old password was copied before the loop because found is changed by it too; comparing
      // with found.password would miss the accounts that come after. Accounts on this phone with a
      // different password keep theirs.
      for (const one of state.accounts)
        if (one.Phone === Phone && one.password === password) one.password = given.Password
      return { Result: true }
    },
    ['a_mid', 'accountid', 'a_affiDataId', 'Phone', 'PhoneCode', 'Password'],
  )

  platform.serve(
    Account.UpdateAccountPwd,
    ({ SystemUserId, Password }, asked) => {
      const own = account(asked)
      // The id in the request is only compared; the account changed is the one asking.
      if (own.Id !== SystemUserId) throw new Refusal('只能修改本人的密码')
      own.password = Password
      return { Result: true }
    },
    ['SystemUserId', 'Password'],
  )
}
