import { GetAllRegionList } from '../../src/platform/QorvWebService.ts'
import { regions } from '../data/regions.ts'
import type { Platform } from '../platform.ts'

export function serveRegions(platform: Platform): void {
  platform.serve(GetAllRegionList, () => regions)
}
