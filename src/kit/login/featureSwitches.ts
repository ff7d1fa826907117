import { runsInApp } from '@/phone/runsInApp.ts'
import {
  GetNonStandardCheckPower,
  GetPackageSetting,
  IsUseOldCategoryListStyle,
  type NonStandardFlags,
} from '@/platform/switches.ts'
import type { PackageSetting } from '@/platform/records.ts'
import { storage } from '@/kit/session/storage.ts'

// These functions return undefined when the request brought no answer.

/** The manufacturer's custom features, each stored under a key of its own. */
export async function loadCustomFeatures(mid: string): Promise<NonStandardFlags | undefined> {
  // Until the answer comes, this manufacturer's switches of last time hold, but never another one's.
  if (storage.get('switchesOf') !== mid) {
    storeSwitches({}, runsInApp())
    storage.set('IsUseOldCategoryListStyle', false)
  }
  const { data: flags } = await GetNonStandardCheckPower({ mid })
  if (!flags || !isStillOf(mid)) return flags
  storeSwitches(flags, runsInApp())
  storage.set('switchesOf', mid)
  return flags
}

function storeSwitches(flags: NonStandardFlags, inApp: boolean): void {
  const sameName = [
    'IsLifeHouse',
    'IsWholeHouse',
    'IsSupportPointInput',
    'IsFixPricePackage',
    'IsWHPackage',
    'IsAllowDownLoadProductVideo',
    'IsPromotionTools',
    'IsOrderCertification',
    'IsPerformanceRebate',
    'IsCustomerAssignment',
    'IsCustomerMultipleStaff',
    'IsMemberCard',
    'IsKovo',
    'IsEmptyAccount',
    'IsCanSelectNoActiveProductSpec',
    'IsAllowHomeFullDisplay',
    'IsShowShopInformation',
  ] as const
  for (const name of sameName) storage.set(name, flags[name] === true)
  storage.set('TarnelDeliver', flags.IsTarnelDeliver === true)
  storage.set('isNewCrm', flags.IsNewCrm === true)
  // These two are for the app alone.
  storage.set('IsCustomerPemba', inApp && flags.IsCustomerPemba === true)
  storage.set('IsCustomerVisit', inApp && flags.IsNewCrm === true)
}

const defaultPackageSetting: PackageSetting = {
  FixPricePackage: '百变套餐',
  WholeHouse: '全屋套餐',
  IsShowPackageStyleList: true,
}

/** The names of the two package kinds. Without an answer the defaults are stored. */
export async function getPackageSetting(mid: string): Promise<PackageSetting | undefined> {
  const { data } = await GetPackageSetting({ mid })
  storage.set('PackageSetting', data ?? defaultPackageSetting)
  return data
}

/** Asks whether the manufacturer keeps the older category page, and stores the answer. */
export async function askCategoryStyle(mid: string): Promise<boolean | undefined> {
  const { Result, failed } = await IsUseOldCategoryListStyle({ mid, affidataId: '', wxSmallAppId: '' })
  if (failed) return
  if (isStillOf(mid)) storage.set('IsUseOldCategoryListStyle', Result)
  return Result
}

/** False for an answer that came after somebody else had logged in. */
export function isStillOf(top: string): boolean {
  return storage.get('accountInfo')?.ManufacturersId === top
}
