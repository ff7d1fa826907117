/*
 * Takes in applications and turns accepted ones into distributors. Both calls check the needed
 * fields, the manufacturer and the phone code first, so a refused request stores no application.
 * People go into `state.disTeam` in state 0 with their application attached; `admit` later works
 * from that attached application, once somebody has agreed to it. Firms go into
 * `state.joinApplications` instead.
 */
import { AddDistriMember, type DistriApplication } from '../../src/platform/Distribution.ts'
import { AddJoinApply } from '../../src/platform/SupplierApply.ts'
import { newCustomer } from '../customers/customer.ts'
import { customerAccount } from '../login/account.ts'
import { checkCode } from '../login/phoneCode.ts'
import { Refusal, type Platform } from '../platform.ts'
import { need } from '../reading.ts'
import { accountOfMember } from './broughtBy.ts'
import { rights } from '../rights.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'

/** Who wants to sell for a manufacturer: people by sharing its goods, firms in a shop of their own. */
export function serveJoining(platform: Platform, state: State): void {
  const { manufacturer, customer } = rights(state)

  /** The account that looks at an application. Who came by no link is the manufacturer's own. */
  function recruiter({ disMemberId, InviterId, mid = '' }: DistriApplication): string {
    // A member id takes precedence over `InviterId`. An account of another manufacturer doesn't
    // count; the first account of type 1 under `mid` then stands in, or an empty string if there
    // is none.
    const named = disMemberId ? accountOfMember(disMemberId) : InviterId
    const found = state.accounts.find((one) => one.Id === named && one.ManufacturersId === mid)
    return (found ?? state.accounts.find((one) => one.Type === 1 && one.ManufacturersId === mid))?.Id ?? ''
  }

  platform.serve(
    AddDistriMember,
    ({ paramJson: given }) => {
      need(given, ['mid', 'memberId', 'PhoneNumber', 'PhoneCode', 'Name'])
      const top = manufacturer(given.mid)
      checkCode(given.PhoneCode)
      if (given.customerId) customer(given.customerId, top)
      const own = state.disTeam.find(({ id }) => id === given.memberId)
      // Somebody already accepted under this member id is stopped at once. Otherwise the phone
      // number is sought among the other entries, where refused ones don't count. The applicant's
      // own waiting or refused entry doesn't block, so they can apply again.
      const former =
        own?.state === 1
          ? own
          : state.disTeam.find((one) => one !== own && one.phone === given.PhoneNumber && one.state !== 2)
      if (former) {
        const Message = former.state === 1 ? '你已加入，无需重复申请' : '您的申请正在审核中'
        return { Result: false, State: former.state, Message }
      }
      if (given.Account && state.accounts.some((one) => one.Account === given.Account))
        throw new Refusal('账号已存在')
      // Replaces the applicant's earlier entry, which keeps one per member id, and puts the new
      // one in front. This follows the last refusal, so a failed attempt leaves the earlier entry
      // standing.
      state.disTeam = state.disTeam.filter((one) => one !== own)
      state.disTeam.unshift({
        id: given.memberId,
        inviter: recruiter(given),
        nick: '',
        name: given.Name,
        phone: given.PhoneNumber,
        head: '',
        days: 0,
        remark: given.Remark,
        state: 0,
        sold: 0,
        isTaken: false,
        applied: given,
      })
      return { Result: true }
    },
    ['paramJson'],
  )

  platform.serve(
    AddJoinApply,
    ({ paramJson: given }) => {
      need(given, ['mid', 'applyId', 'phone', 'phoneCode', 'companyName', 'linkName'])
      manufacturer(given.mid)
      checkCode(given.phoneCode)
      // The applicant's own earlier form is left out of both the check and the new list, so
      // sending it again under the same `applyId` replaces it. A phone number may apply once per
      // manufacturer.
      const others = state.joinApplications.filter(({ applyId }) => applyId !== given.applyId)
      if (others.some(({ mid, phone }) => mid === given.mid && phone === given.phone))
        throw new Refusal('您已提交过申请，我们会尽快与您联系')
      state.joinApplications = [...others, given]
      return { Result: true }
    },
    ['paramJson'],
  )
}

/** Makes a distributor of somebody whose application was agreed to, with the login that they asked for. */
export function admit(state: State, given: DistriApplication): void {
  const own = state.customers.get(given.customerId)
  if (own) own.DicCustomerUser = 2
  // An existing customer keeps the login they have. Somebody who is no customer and asked for no
  // login gets neither, and remains just an entry in the team.
  if (own || !given.Account) return
  const top = state.manufacturers.find(({ Id }) => Id === given.mid)!
  const customer = newCustomer(`C${freshId()}`, given.Name, given.Name, given.PhoneNumber, {
    CompanyId: top.Id,
    DicCustomerUser: 2,
    dealer: state.accounts.find(({ Id }) => Id === given.affiDataId)?.customer?.Id,
  })
  state.customers.set(customer.Id, customer)
  // Without `affiDataId` the new account hangs directly under the manufacturer.
  const { Account, Password: password, affiDataId: ParentId = top.Id } = given
  state.accounts.push(customerAccount(customer, top, { Account, password, ParentId }))
}
