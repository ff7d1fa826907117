/*
 * Answers with the brands and labels found among a manufacturer's product families. `distinct`
 * reduces the repeats to one entry per id.
 */
import { GetProductFilterList } from '../../src/platform/QorvWebService.ts'
import { familiesOf } from '../data/catalogue.ts'
import type { Platform } from '../platform.ts'
import type { State } from '../state.ts'
import { identities } from './identity.ts'

export function serveFilters(platform: Platform, state: State): void {
  const { tenant } = identities(state)

  platform.serve(
    GetProductFilterList,
    ({ dbkey }) => {
      const families = familiesOf(tenant(dbkey).Id)
      return {
        BrandList: distinct(families.map((family) => family.brand)),
        LabelList: distinct(families.flatMap((family) => family.labels)),
      }
    },
    ['dbkey'],
  )
}

function distinct(named: { id: string; name: string }[]) {
  // A Map keeps the place of an id's first appearance and the name of its last: ids 7, 3, 7 give
  // 7, 3.
  return [...new Map(named.map(({ id, name }) => [id, name]))].map(([IdStr, Name]) => ({ IdStr, Name }))
}
