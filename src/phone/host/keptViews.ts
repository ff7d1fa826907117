import { firstTabs, type PageAddress, type ViewId } from '../address.ts'
import { forgetHandover } from '../launch.ts'
import { parseRecord } from '../parseRecord.ts'
import { forgetViewValues, sessionStore } from '../store.ts'
import type { Edges } from '../view.ts'

const openViewsKey = 'openViews'

/** What a reload needs to bring a view back. */
export interface KeptView extends PageAddress {
  id: ViewId
  opener?: ViewId
  parent?: ViewId
  shown: boolean
  trail: PageAddress[]
  edges?: Edges
}

export function keepViews(views: readonly KeptView[]): void {
  sessionStore.set(openViewsKey, JSON.stringify(views))
}

export function readKeptViews(): KeptView[] {
  const kept = parseRecord<(Partial<KeptView> | null)[]>(sessionStore.get(openViewsKey))
  return Array.isArray(kept) ? kept.filter(isKeptView) : []
}

/** The pages that are in sight when the app starts, as far as they are known before it runs. */
export function firstViews(asked: PageAddress | undefined): PageAddress[] {
  const kept = asked && history.state === null ? [] : readKeptViews().filter(({ shown }) => shown)
  const top = kept.findLast(({ parent }) => !parent) ?? asked
  if (!top) return []
  const tabs = 'id' in top ? kept.filter(({ parent }) => parent === top.id) : []
  const firstTab = firstTabs[top.page]
  if (!tabs.length && firstTab) return [top, { page: firstTab, query: '' }]
  return [top, ...tabs]
}

/**
 * Whether a stored view can be restored. A former version of the client may have stored something else, on which each
 * reload would fail again.
 */
function isKeptView(value: Partial<KeptView> | null): value is KeptView {
  return !!value?.id && !!value.page && typeof value.query === 'string' && Array.isArray(value.trail)
}

type Remembered = Pick<KeptView, 'id' | 'query' | 'trail'>

/** The queries of the page that a view shows, and of those that it can go back to. */
export function queriesOf({ query, trail }: Remembered): string[] {
  return [query, ...trail.map((former) => former.query)]
}

/** Forgets what was handed over with these addresses, except where a view can still come back to one. */
export function forgetHandovers(left: readonly string[], views: readonly Remembered[]) {
  const inUse = new Set(views.flatMap(queriesOf))
  for (const query of left) if (!inUse.has(query)) forgetHandover(query)
}

/** Removes what a closed view has stored, and what it was handed. */
export function forgetView(closed: Remembered, views: readonly Remembered[]) {
  forgetHandovers(queriesOf(closed), views)
  forgetViewValues(closed.id)
}
