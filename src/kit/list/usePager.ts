import { computed, proxyRefs, ref, shallowRef, type Ref, type ShallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { readPage, type PageReply, type ReadPage } from './pager.ts'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'

export interface PagerOptions<Row, Filter extends object = object> {
  /** What tells rows apart. With it, a row that slips to the next page in the meantime doesn't show twice. */
  key?: (row: Row) => string | number
  /** A page with fewer rows is the last one. Without it the list ends at its total count, or at an empty page. */
  pageSize?: number
  /** Some lists count from 0. */
  firstPage?: number
  /** False: nothing loads before `restart`. */
  immediate?: boolean
  /** What the list is narrowed by at first. */
  filter?: () => Filter
  /** For the second list of a page that has a filter. */
  name?: string
}

export type PagerState =
  /** The first rows are on their way. */
  | 'starting'
  /** The first rows did not come. */
  | 'failed'
  | 'ready'

/**
 * The rows of a list that arrives page by page:
 *
 *     const pager = usePager((page) => GetShopList({ PageIndex: page, PageCount: 20 }), { key: (shop) => shop.Id, pageSize: 20 })
 *
 * `load` hands on the platform's reply, or `{ rows }` where the list stands elsewhere in it. Its `rows` are those
 * that came before, for lists that go on from their last row. Replies may overtake each other: only what belongs to
 * the newest `restart` or `refresh` is shown. A page that failed is asked for again.
 *
 * Fields and marks change `pager.filter` at will. `restart` takes it over: all pages are asked for with what it held
 * then, and that is kept over a reload and a detour.
 *
 *     const pager = usePager((page, { Search }) => GetShopList({ Search, PageIndex: page }), { filter: () => ({ Search: '' }) })
 *
 * Where it holds a code, the function names its type: `filter: (): { Type: 0 | 1 | 2 } => ({ Type: 0 })`.
 */
export function usePager<Row extends object, Filter extends object = object>(
  load: (page: number, filter: Readonly<Filter>, rows: readonly Row[]) => Promise<PageReply<Row>>,
  {
    key,
    pageSize,
    firstPage = 1,
    immediate = true,
    filter: start,
    name = 'filter',
  }: PagerOptions<Row, Filter> = {},
) {
  /** The filter that the list was loaded with. */
  const asked = start ? useKeptValue(name, start) : shallowRef({} as Filter)
  const filter = ref(copy(asked.value)) as Ref<Filter>
  const rows: ShallowRef<readonly Row[]> = shallowRef([])
  const total = shallowRef<number>()
  const state = shallowRef<PagerState>('starting')
  const loading = shallowRef<'first' | 'refresh' | 'more'>()
  const isEnd = shallowRef(false)
  /** What to say about the page that failed last. */
  const failure = shallowRef('')
  /** The failure is the platform's answer: no other try would help. */
  const isRefused = shallowRef(false)
  /** Whether `restart` has loaded another list since the page began. */
  const isAnother = shallowRef(false)

  let newest = 0
  let lists = 0
  let nextPage = firstPage
  let fullPage = pageSize

  const keyOf = (row: Row, index: number) => (key ? key(row) : index)

  const loadPage = (page: number, before: readonly Row[]): Promise<ReadPage<Row>> =>
    load(page, asked.value, before).then(readPage<Row>, (error: unknown) => {
      console.error('A page of a list could not be loaded', error)
      return { refused: '加载失败，请稍后重试' }
    })

  /**
   * Loads the list from its start, or one more page of it. Shows the rows once there are at least `least`, or all there
   * are. `ahead` are pages that were asked for already.
   */
  async function ask(
    page: number,
    isMore = false,
    least = 0,
    ahead: ReturnType<typeof loadPage>[] = [],
  ): Promise<'shown' | 'failed' | 'overtaken'> {
    const number = ++newest
    failure.value = ''
    for (let known: readonly Row[] = []; ; page++) {
      const reply = await (ahead.shift() ?? loadPage(page, isMore ? rows.value : known))
      if (number !== newest) return 'overtaken'
      if ('refused' in reply) {
        failure.value = reply.refused
        isRefused.value = !!reply.isAnswer
        loading.value = undefined
        return 'failed'
      }
      const arrived = reply.rows
      // A row may have been changed or removed while the page was on its way.
      if (isMore) known = rows.value
      known = key ? withoutRepeats([...known, ...arrived], key) : [...known, ...arrived]
      const isLast = reply.isLast ?? isLastPage(arrived.length, known.length, reply.total)
      if (!isLast && known.length < least) continue
      rows.value = known
      total.value = reply.total
      nextPage = page + 1
      fullPage ??= arrived.length
      isEnd.value = isLast
      state.value = 'ready'
      loading.value = undefined
      return 'shown'
    }
  }

  function isLastPage(arrived: number, known: number, all: number | undefined): boolean {
    if (arrived === 0) return true
    return pageSize === undefined ? all !== undefined && known >= all : arrived < pageSize
  }

  async function begin(): Promise<void> {
    rows.value = []
    total.value = undefined
    isEnd.value = false
    state.value = 'starting'
    loading.value = 'first'
    if ((await ask(firstPage)) === 'failed') state.value = 'failed'
  }

  /** Loads another list in the same place: a new search, filter or tab. The former rows go at once. */
  async function restart(): Promise<void> {
    isAnother.value = ++lists > 1
    if (start) asked.value = copy(filter.value)
    await begin()
  }

  /** Loads the same list again. The rows stay on screen until the new ones are there. */
  async function refresh(): Promise<void> {
    if (state.value !== 'ready') return begin()
    loading.value = 'refresh'
    if ((await ask(firstPage)) !== 'failed') return
    toast(failure.value)
    failure.value = ''
  }

  /**
   * Loads all shown rows again, when the user comes back to the middle of a list. They change in one step, so that
   * nobody loses their place, and stay as they were when they can't be loaded. All pages are asked for at once.
   */
  async function renew(): Promise<void> {
    if (state.value !== 'ready') return begin()
    loading.value = 'refresh'
    const known = rows.value
    const size = fullPage ?? known.length
    const pages = Array.from({ length: nextPage - firstPage }, (_, index) =>
      loadPage(firstPage + index, known.slice(0, index * size)),
    )
    if ((await ask(firstPage, false, known.length, pages)) === 'failed') failure.value = ''
  }

  /** The next page, or once more the one that failed. */
  async function more(): Promise<void> {
    if (loading.value || isEnd.value || state.value !== 'ready') return
    loading.value = 'more'
    await ask(nextPage, true)
  }

  /** Changes one row on the screen, without asking the platform. */
  function change(row: Row, changes: Partial<Row>): void {
    rows.value = rows.value.map((one) => (one === row ? { ...one, ...changes } : one))
  }

  function remove(row: Row): void {
    const left = rows.value.filter((one) => one !== row)
    if (left.length === rows.value.length) return
    rows.value = left
    if (total.value) total.value--
    // The rows behind it have moved up: the next page starts earlier, and what is known already is left out.
    if (key && fullPage) nextPage = Math.min(nextPage, firstPage + Math.floor(left.length / fullPage))
  }

  if (immediate) void restart()

  return proxyRefs({
    filter,
    /** The filter of the rows on the screen, whatever its fields hold by now. */
    asked: computed<Readonly<Filter>>(() => asked.value),
    rows,
    total,
    state,
    loading,
    isEnd,
    failure,
    isRefused,
    isAnother,
    isEmpty: computed(() => state.value === 'ready' && rows.value.length === 0),
    keyOf,
    restart,
    refresh,
    renew,
    more,
    change,
    remove,
  })
}

export type Pager<Row extends object> = ReturnType<typeof usePager<Row>>

const copy = <Filter>(filter: Filter): Filter => JSON.parse(JSON.stringify(filter)) as Filter

function withoutRepeats<Row>(rows: readonly Row[], key: (row: Row) => unknown): Row[] {
  const known = new Set()
  return rows.filter((row) => !known.has(key(row)) && known.add(key(row)))
}
