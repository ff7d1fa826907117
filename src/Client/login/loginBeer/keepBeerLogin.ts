/*
 * Writes the parts of a login reply to storage one by one, with the account stripped of its
 * passwords. Flags are stored as booleans and the customer's states as text, and a value that the
 * reply lacks gets a default, so that nothing from a former login stays behind under these keys.
 */
import { sessionChangesHere } from '@/platform/sessionOwner.ts'
import type { LoginReply } from '@/platform/accounts.ts'
import { withoutPasswords } from '@/kit/login/completeLogin.ts'
import { storage } from '@/kit/session/storage.ts'

/** Stores a login for the pages behind a scanned code. It is no full session: they only need account and database. */
export function keepBeerLogin({ accountInfo: account, customerInfo: customer }: LoginReply): void {
  sessionChangesHere(true)
  // Undefined becomes false.
  const isOn = (flag: boolean | undefined) => flag === true
  storage.set('IsShowAgreement', isOn(account.IsShowAgreement))
  storage.set('accountInfo', withoutPasswords(account))
  storage.set('IsShowReconciliation', isOn(account.IsShowReconciliation))
  storage.set('IsQuenbyKefu', isOn(account.IsQuenbyKefu))
  storage.set('isDownloadProductImg', isOn(account.isDownloadProductImg))
  // Fixed, not taken from the reply.
  storage.set('IsCustomerVisit', false)
  storage.set('isShowCompetingGoods', isOn(account.isShowCompetingGoods))
  storage.set('isShowVisitRecords', isOn(account.isShowVisitRecords))
  storage.set('isShowStaffCheck', isOn(account.isShowStaffCheck))
  // Numbers are kept as text: 1 becomes "1", and a missing value "0".
  storage.set('isDisUserType', String(customer.DicCustomerUser ?? 0))
  storage.set('isUseState', String(customer.DisUseState ?? 0))
  storage.set('isDisCustomer', String(customer.DicCustomerUser ?? 0))
}
