/*
 * Serves the calls about sales areas, departments, staff, customers, customer levels and the
 * assignment of customers to salesmen. Handlers look up who asks, or for which company, with the
 * helpers from rights, then read or change the one state object they share. Changes take effect at
 * once for later calls: a saved level appears in the next level list, and a newly assigned
 * salesman counts in the next unread count. Requests that break a rule end in a Refusal, thrown
 * before anything is written.
 */
import { GetNotReadAssignmentCustomerCount, SetCustomerStaffAccount } from '../../src/platform/customer.ts'
import {
  GetDepartmentList,
  DeleteCustomerLevel,
  GetArea,
  GetCustomerDataList,
  GetCustomerLevelList,
  GetCustomerList,
  GetStaffData,
  GetStaffDataByPower,
  GetStaffDataByPowerNew,
  SaveCustomerLevel,
} from '../../src/platform/people.ts'
import { GetMyWorkplace } from '../../src/platform/MyWorkplace.ts'
import type { StaffItem } from '../../src/platform/staff.ts'
import type { Account } from '../login/account.ts'
import { Refusal, type Platform } from '../platform.ts'
import { onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'
import { isOpenPlan } from '../visits/visit.ts'
import { departments, distributorLevels } from './organisation.ts'

/** Who works for a manufacturer, and how its sales are divided. */
export function serveStaff(platform: Platform, state: State): void {
  const { manufacturer, tenant, account, user, customer } = rights(state)

  platform.serve(
    GetArea,
    ({ dbkey, AreaParentId }) => {
      // The result isn't used: areas carry no company, so the answer doesn't depend on whose key
      // was sent.
      tenant(dbkey)
      // Callers ask for the top with '0', but the top areas are stored with the parent ''. So '0'
      // finds '7101', '7102' and '7103'.
      const parent = AreaParentId === '0' ? '' : AreaParentId
      const below = state.areas.filter((area) => area.parent === parent)
      // An area with nothing below it, such as '7131', answers '' and not an empty list. The
      // parent is left out of the rows.
      return below.length ? below.map(({ IdStr, Name, LevelNum }) => ({ IdStr, Name, LevelNum })) : ''
    },
    ['dbkey'],
  )

  platform.serve(GetMyWorkplace, () => ({ IsShowShopPromotion: true }), ['mid'])

  platform.serve(GetDepartmentList, () => ({ menus: departments }), ['mid'])

  const staffOf = (company: string) =>
    state.accounts.filter(({ Type, ManufacturersId }) => Type === 3 && ManufacturersId === company)
  // An account without the Isban flag counts as not banned.
  const staffItem = ({ Id, Name = '', Account, Isban }: Account & { Isban?: boolean }): StaffItem => ({
    Id,
    Name,
    Account,
    Isban: Isban ?? false,
    IsCustomerService: Id === '5002',
  })

  platform.serve(
    GetStaffDataByPower,
    ({ dbkey, systemUserId }) => {
      const owner = tenant(dbkey)
      const asker = user(systemUserId, owner)
      // Ordinary staff see only themselves; other askers see all staff of the company.
      return staffOf(owner.Id)
        .filter(({ Id }) => !asker.IsOrdinaryStaff || Id === asker.Id)
        .map(staffItem)
    },
    ['dbkey', 'systemUserId'],
  )

  platform.serve(
    GetStaffDataByPowerNew,
    ({ dbkey, systemUserId, where = '' }) => {
      const owner = tenant(dbkey)
      const asker = user(systemUserId, owner)
      // The same rule as in GetStaffDataByPower, narrowed by name. An empty search keeps
      // everybody, since each text includes ''; an account without a name is found only that way.
      return staffOf(owner.Id)
        .filter(({ Id }) => !asker.IsOrdinaryStaff || Id === asker.Id)
        .filter(({ Name = '' }) => Name.includes(where.trim()))
        .map(staffItem)
    },
    ['dbkey', 'systemUserId'],
  )

  platform.serve(
    GetStaffData,
    ({ dbkey, ManufacturersId }) => {
      const owner = tenant(dbkey)
      // The salesmen here all work for the manufacturer itself.
      return state.customers.has(ManufacturersId ?? '') ? [] : staffOf(owner.Id).map(staffItem)
    },
    ['dbkey'],
  )

  // A customer counts as a dealer only if an account of type 4 is linked to it, so customers
  // without such an account are missing from both lists built on this.
  const dealersOf = (company: string, search = '') =>
    [...state.customers.values()].filter(
      ({ Id, CompanyId, CustomerName }) =>
        CompanyId === company &&
        CustomerName.includes(search) &&
        state.accounts.some((one) => one.Type === 4 && one.customer?.Id === Id),
    )

  platform.serve(
    GetCustomerDataList,
    ({ paramJson: { ManufacturersId = '', Search, PageIndex, PageSize } }) => ({
      Result: true,
      ReturnObj: onePage(dealersOf(manufacturer(ManufacturersId).Id, Search), PageIndex, PageSize).map(
        ({ Id, CustomerName }) => ({ Id, CustomerName }),
      ),
    }),
    ['paramJson'],
  )

  platform.serve(
    GetCustomerList,
    ({ dbkey, SeachName = '' }) => {
      // Unlike GetCustomerDataList, this returns all matches without paging. A customer with no
      // address gets an empty one.
      return dealersOf(tenant(dbkey).Id, SeachName).map(({ Id, CustomerName, LinkmanName, addresses }) => ({
        Id,
        CustomerName,
        CustomerLevel: '经销商',
        Address: addresses[0]?.street ?? '',
        LinkmanName,
      }))
    },
    ['dbkey'],
  )

  platform.serve(
    GetCustomerLevelList,
    ({ dbkey, isContainDisLevel }) => {
      tenant(dbkey)
      // The flag is compared as text, so only the string 'true' adds the distributors' levels.
      // They live outside the state, which keeps them out of reach of saving and deleting.
      return isContainDisLevel === 'true' ? [...state.levels, ...distributorLevels] : state.levels
    },
    ['dbkey'],
  )

  platform.serve(
    SaveCustomerLevel,
    ({ dbkey, levelId, LevelName, Discount }) => {
      tenant(dbkey)
      // Without a levelId nothing is found and a new level is made further down. An id that is
      // sent but unknown is refused and never creates a level.
      const known = state.levels.find(({ IdStr }) => IdStr === levelId)
      if (levelId && !known) throw new Refusal('客户级别不存在')
      // The level being edited is left out of the comparison, so its discount can change while its
      // name stays. For a new level, known is undefined and all names are compared.
      if (state.levels.some((one) => one !== known && one.Name === LevelName))
        throw new Refusal('级别名称已存在')
      const level = { Name: LevelName, Discount: Number(Discount) }
      // Changing the object in place keeps its id, which customers' cards refer to, and its
      // position in the list.
      if (known) Object.assign(known, level)
      else state.levels.push({ IdStr: freshId(), ...level })
      return { Result: true }
    },
    ['dbkey', 'LevelName', 'Discount', 'sysUserId'],
  )

  platform.serve(
    DeleteCustomerLevel,
    ({ dbkey, levelId }) => {
      tenant(dbkey)
      // Cards hold only the id of their level, so deleting a level in use would leave them
      // pointing at nothing.
      if ([...state.cards.values()].some(({ level }) => level === levelId))
        throw new Refusal('该级别已有客户，不能删除')
      // An unknown id removes nothing and still succeeds.
      state.levels = state.levels.filter(({ IdStr }) => IdStr !== levelId)
      return { Result: true }
    },
    ['dbkey', 'levelId', 'sysUserId'],
  )

  platform.serve(GetNotReadAssignmentCustomerCount, (_, asked) => {
    const asker = account(asked)
    // Only customers assigned to the asker count, and one without a card is treated as read.
    const unread = [...state.customers.values()].filter(
      (one) => state.cards.get(one.Id)?.isUnread && one.salesman === asker.Id,
    )
    return { Result: true, BizData: unread.length }
  })

  platform.serve(
    SetCustomerStaffAccount,
    ({ Type, CustomerId, StaffAccountId }, asked) => {
      const asker = account(asked)
      const one = customer(CustomerId, asker)
      // Type '1' gives the customer back, '2' lets the asker take them, and other values assign
      // them to StaffAccountId. These checks stand before the writes, so a refused request leaves
      // visits and salesman as they were.
      if (Type === '3' && !StaffAccountId) throw new Refusal('请选择业务员')
      // This also refuses a salesman who takes a customer they already have.
      if (Type === '2' && one.salesman) throw new Refusal('客户已被领取')
      // A customer who is given back loses the visits planned for them: the next salesman plans anew.
      if (Type === '1')
        state.salesVisits = state.salesVisits.filter(
          (visit) => visit.customer !== one.Id || !isOpenPlan(visit),
        )
      // An empty string means that nobody has the customer, which is what lets a later request of
      // type '2' through. A named salesman is looked up within the asker's own manufacturer.
      one.salesman =
        Type === '1'
          ? ''
          : Type === '2'
            ? asker.Id
            : user(StaffAccountId, manufacturer(asker.ManufacturersId)).Id
      return { Result: true }
    },
    ['Type', 'CustomerId'],
  )
}
