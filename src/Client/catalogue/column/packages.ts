/*
 * Builds the menu entries for package offers from flags in the session's storage. An offer whose
 * flag is falsy leaves a falsy value in the list, which the last step filters out, so the order of
 * the rest is fixed.
 */
import type { PlainPage } from '@/phone/pages.ts'
import { settings } from '@/settings.ts'
import { storage } from '@/kit/session/storage.ts'

export interface PackageEntry {
  name: string
  page: PlainPage
}

/** The kinds of packages that this manufacturer offers. `names` are the labels for those that it hasn't named. */
export function packageEntries(
  owner: string | undefined,
  names = { wholeHouse: '全屋套餐', fixPrice: '一口价套餐' },
): PackageEntry[] {
  const setting = storage.get('PackageSetting')
  // Compared without regard to case; an undefined `owner` matches nothing, so the entry stays.
  const isHidden = settings.fixPackageHiddenMid.toLowerCase() === owner?.toLowerCase()
  const entries: (PackageEntry | false | undefined)[] = [
    storage.get('IsWholeHouse') && { name: names.wholeHouse, page: 'wholeHousePackage' },
    storage.get('IsFixPricePackage') &&
      !isHidden && {
        name: setting?.FixPricePackage || names.fixPrice,
        page: setting?.IsShowPackageStyleList ? 'fixPricePackageCategory' : 'fixPricePackageList',
      },
    storage.get('IsWHPackage') && { name: '组合套餐', page: 'linkagePackageCategory' },
  ]
  return entries.filter((entry) => !!entry)
}
