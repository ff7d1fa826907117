/*
 * Lists the sample manufacturers with the switches that decide which features each one has.
 */
import type { NonStandardFlags } from '../../src/platform/switches.ts'

export interface Manufacturer {
  Id: string
  Name: string
  DBName: string
  /**
   * A switch may be left out: 1002 has no IsWholeHouse, and the order settings read that as false.
   */
  flags: NonStandardFlags
}

/**
 * Company data and coupons refer to these Ids, so change them together.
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
      IsPerformanceRebate: true,
    },
  },
  {
    Id: '1002',
    Name: '联采优选',
    DBName: 'liancai',
    flags: { IsDeliver: true, IsShowShopInformation: true, IsSupportPointInput: true, IsNewCrm: true },
  },
]
