/*
 * Serves the brands and labels by which lists of goods are filtered. They are gathered from the
 * manufacturer's own goods, so that no choice comes up empty, unless the editing form asks for the
 * whole list.
 */
import { GetSuBrandList, GetSuLabelList } from '../../src/platform/goodsLists.ts'
import type { Platform } from '../platform.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { brands, familiesOf, labels } from './catalogue.ts'

export function serveFilters(platform: Platform, state: State): void {
  const { tenant } = rights(state)

  platform.serve(
    GetSuBrandList,
    // The form for editing goods also offers brands without any goods.
    ({ dbkey, isEdit }) =>
      distinct(isEdit === 'true' ? brands : familiesOf(tenant(dbkey).Id).map((family) => family.brand)),
    ['dbkey', 'manufacturersId', 'affiDataId'],
  )
  platform.serve(
    GetSuLabelList,
    ({ dbkey, isEdit }) =>
      distinct(isEdit === 'true' ? labels : familiesOf(tenant(dbkey).Id).flatMap((family) => family.labels)),
    ['dbkey', 'manufacturersId', 'affiDataId'],
  )
}

/**
 * Goods share brands and labels, so entries are merged by id, in order of first appearance; the
 * last name wins.
 */
function distinct(named: { id: string; name: string }[]) {
  return [...new Map(named.map(({ id, name }) => [id, name]))].map(([IdStr, Name]) => ({ IdStr, Name }))
}
