import { GetCustomerDataList, GetStaffData } from '@/platform/people.ts'
import { findStaff, type LoadPeople } from '@/shared/people/lists.ts'
import type { Session } from '@/kit/session/session.ts'

/** Loads up to fifty dealers of the manufacturer; a search finds the others. */
export const loadDealers =
  ({ ParentmanufacturersId, manufacturersId }: Session): LoadPeople =>
  async (Search) => {
    const { Result, ReturnObj = [] } = await GetCustomerDataList({
      paramJson: {
        ManufacturersId: ParentmanufacturersId,
        AffiDataId: manufacturersId,
        StaffId: '',
        Search,
        Type: 2,
        IsAllLevel: true,
        PageIndex: 1,
        PageSize: 50,
      },
    })
    return Result ? ReturnObj.map(({ Id, CustomerName }) => ({ id: Id, name: CustomerName })) : undefined
  }

/** The salesmen of a dealer, or without one those whom the account may see. */
export function loadStaffData(session: Session, dealer: string): LoadPeople {
  if (!dealer) return findStaff(session)
  return async (search) => {
    const { Result, data = [] } = await GetStaffData({
      dbkey: session.dbkey,
      ManufacturersId: dealer,
      where: '',
    })
    const found = data.filter(({ Name = '' }) => Name.includes(search))
    return Result ? found.map(({ Id, Name }) => ({ id: Id, name: Name })) : undefined
  }
}
