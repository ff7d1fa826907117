import { computed, proxyRefs, shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import type { CustomerListSummary } from '@/platform/customerList.ts'
import { powData } from '@/platform/powData.ts'
import { GetCustomerListSummary, GetCustomerPageListByJson } from '@/platform/people.ts'
import type { LocatedPosition } from '@/shared/device/usePosition.ts'
import { usePager } from '@/kit/list/usePager.ts'
import { useLazyImport } from '@/kit/page/useLazyImport.ts'
import { useNewest } from '@/kit/page/useNewest.ts'
import { customerQuery } from '@/shared/people/lists.ts'
import { usePowers } from '@/shared/power/usePowers.ts'
import { storage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { newAsked, queryOf, type Asked } from './query.ts'

const whyPosition = '根据您的位置信息为您筛查当前位置的客户，是否同意我们获取位置信息'

/** The list of customers with its pool, search and filters. */
export function useCustomers() {
  const { view, session } = usePage()
  const rights = usePowers([...powData.cusomerList, ...powData.customer, ...powData.customerVisit])
  const locating = useLazyImport(
    () => import('@/shared/device/usePosition.ts'),
    ({ usePosition }) => usePosition(),
  )

  /** The newer list, with two pools. */
  const isCrm = storage.get('IsCustomerVisit') ?? false
  const hasPublic = computed(() => isCrm && rights.may('IsCheckPublicCustomers'))
  /** How many customers there are, here and elsewhere; missing until that is known. */
  const counts = shallowRef<CustomerListSummary>()
  const position = shallowRef<LocatedPosition['coords']>()

  const poolOf = (asked: Asked) => (isCrm ? asked.pool : 0)
  const queryFor = (asked: Asked) =>
    customerQuery(session, queryOf(asked, session.isNewCrm ? poolOf(asked) : 0, session.IsCustomerPemba))

  const beginCount = useNewest()
  async function count(asked: Asked = pager.asked): Promise<void> {
    const isNewest = beginCount()
    const { Result, data } = await GetCustomerListSummary({
      paramJson: { ...queryFor(asked), IsSum: true },
    })
    if (isNewest()) counts.value = Result ? (data ?? { totalQty: 0, cityQty: 0, otherQty: 0 }) : undefined
  }

  const pager = usePager(
    async (page, asked: Asked) => {
      const reply = await GetCustomerPageListByJson({ paramJson: { ...queryFor(asked), pageindex: page } })
      if (isCrm && page === 1) void count(asked)
      const rows = reply.data ?? []
      return reply.Result ? { rows, total: rows[0]?.Recount } : reply
    },
    { filter: newAsked, name: 'asked', key: ({ Id }) => Id, immediate: false },
  )
  const pool = computed(() => poolOf(pager.filter))

  function ask(changes: Partial<Asked>): Promise<void> {
    pager.filter = { ...pager.filter, ...changes }
    return pager.restart()
  }

  /** Switches to another pool, without the former one's filters. */
  function choosePool(pool: 1 | 2, scope = pager.asked.scope): Promise<void> {
    storage.set('tabCustomerIndex', pool === 2 ? '1' : '0')
    const { search, city } = pager.asked
    return ask({ ...newAsked(), pool, search, scope, city: { id: '', name: city.name } })
  }

  /** Clears search and filters, so that a new customer is in the list. */
  function showAll(): Promise<void> {
    const { pool, city } = pager.asked
    return ask({ ...newAsked(), pool, city: { id: '', name: city.name } })
  }

  /** How many customers of the other pool the search would find. */
  async function countOthers(): Promise<number> {
    const { pool, search } = pager.asked
    const query = queryFor({ ...newAsked(), pool: pool === 1 ? 2 : 1, search })
    const { data } = await GetCustomerListSummary({ paramJson: { ...query, IsSum: true } })
    return data?.totalQty ?? 0
  }

  const storedPool = () => (hasPublic.value && storage.get('tabCustomerIndex') === '1' ? 2 : 1)

  /** Only the customers of this city. */
  function chooseCity(city: Asked['city']): Promise<void> {
    const { filters } = pager.asked
    return ask({ city, scope: 2, filters: { ...filters, area: { id: '', name: '' } } })
  }

  /** Lists the customers of the phone's city. False if that isn't known. */
  function takePosition({ coords, addressComponent }: LocatedPosition): boolean {
    if (!coords.latitude || !coords.longitude) {
      toast('获取地址失败.')
      return false
    }
    position.value = coords
    // Some cities are provinces, and have no city name.
    const name = [addressComponent?.city, addressComponent?.province].find(
      (one) => typeof one === 'string' && one,
    )
    if (!name) return false
    void chooseCity({ id: '', name })
    return true
  }

  /** Locates the phone and lists the customers of its city. False if that failed. */
  async function locate(): Promise<boolean> {
    if (!view.inApp) return false
    const found = await locating((locatePhone) => locatePhone(whyPosition))
    return !!found && takePosition(found)
  }

  async function start(): Promise<void> {
    if (!isCrm) return pager.restart()
    await rights.settled
    pager.filter.pool = storedPool()
    if (!(await locate().catch(() => false))) await pager.restart()
  }

  return proxyRefs({
    isCrm,
    pool,
    hasPublic,
    may: rights.may,
    allows: rights.allows,
    /** Settles when it is known what the account may do. */
    rightsKnown: rights.settled,
    asked: computed(() => pager.asked),
    counts,
    position,
    pager,
    count,
    ask,
    choosePool,
    showAll,
    countOthers,
    chooseCity,
    locate,
    storedPool,
    start,
  })
}

export type Customers = ReturnType<typeof useCustomers>
