import { settings } from '@/settings.ts'
import { storage } from '@/shared/session/storage.ts'

export interface PackageEntry {
  name: string
  page: string
}

/** The kinds of packages that this manufacturer offers. */
export function packageEntries(owner: string | undefined): PackageEntry[] {
  const setting = storage.get('PackageSetting')
  const isHidden = settings.fixPackageHiddenMid.toLowerCase() === owner?.toLowerCase()
  const entries: (PackageEntry | false | undefined)[] = [
    storage.get('IsWholeHouse') && { name: '全屋套餐', page: 'wholeHousePackage' },
    storage.get('IsFixPricePackage') &&
      !isHidden && {
        name: setting?.FixPricePackage || '一口价套餐',
        page: setting?.IsShowPackageStyleList ? 'fixPricePackageCategory' : 'fixPricePackageList',
      },
    storage.get('IsWHPackage') && { name: '组合套餐', page: 'linkagePackageCategory' },
  ]
  return entries.filter((entry) => !!entry)
}
