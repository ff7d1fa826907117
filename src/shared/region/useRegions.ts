import { shallowRef } from 'vue'
import { GetAllRegionList } from '@/platform/region.ts'
import { storage, type Region } from '@/kit/session/storage.ts'
import { regionTree, withTextIds } from './regionTree.ts'

/**
 * The regions of the address pickers. They are large, so a page reads them when a picker opens, and the phone keeps
 * them from then on.
 */
export function useRegions() {
  const allRegions = shallowRef<Region[]>([])
  let loading: Promise<void> | undefined

  async function load(): Promise<void> {
    const kept = storage.get('GetAllRegionList')
    if (Array.isArray(kept) && kept.length) {
      allRegions.value = withTextIds(kept)
      return
    }
    const { data } = await GetAllRegionList({})
    if (!Array.isArray(data) || !data.length) return
    allRegions.value = withTextIds(regionTree(data))
    storage.set('GetAllRegionList', allRegions.value)
  }

  /** False when there are none to choose from yet; the next call tries again. */
  async function getAllRegionList(): Promise<boolean> {
    if (!allRegions.value.length) {
      loading ??= load().finally(() => (loading = undefined))
      await loading
    }
    return allRegions.value.length > 0
  }

  return { allRegions, getAllRegionList }
}
