import { computed, proxyRefs, shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import type { CustomerListSummary } from '@/platform/customerList.ts'
import { powData } from '@/platform/powData.ts'
import { GetCustomerListSummary, GetCustomerPageListByJson } from '@/platform/people.ts'
import type { LocatedPosition } from '@/shared/device/usePosition.ts'
import { useKeptValue } from '@/shared/list/useKeptValue.ts'
import { usePager } from '@/shared/list/usePager.ts'
import { useLater } from '@/shared/page/useLater.ts'
import { customerQuery } from '@/shared/people/lists.ts'
import { usePowers } from '@/shared/power/usePowers.ts'
import { storage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { newAsked, queryOf, type Asked } from './query.ts'

export const whyPosition = '根据您的位置信息为您筛查当前位置的客户，是否同意我们获取位置信息'

/** The customers on the screen, the pool that they belong to, and what they were asked for by. */
export function useCustomers() {
  const { view, session } = usePage()
  const rights = usePowers([...powData.cusomerList, ...powData.customer, ...powData.customerVisit])
  const locating = useLater(
    () => import('@/shared/device/usePosition.ts'),
    ({ usePosition }) => usePosition(),
  )

  /** The newer list, with two pools. */
  const isCrm = storage.get('IsCustomerVisit') ?? false
  const stateType = shallowRef<1 | 2>(1)
  const pool = computed(() => (isCrm ? stateType.value : 0))
  const hasPublic = computed(() => isCrm && rights.may('IsCheckPublicCustomers'))
  const asked = useKeptValue('asked', newAsked)
  const counts = shallowRef<CustomerListSummary>({ totalQty: 0, cityQty: 0, otherQty: 0 })
  const position = shallowRef<LocatedPosition['coords']>()

  const paramJson = () =>
    customerQuery(session, queryOf(asked.value, session.isNewCrm ? pool.value : 0, session.IsCustomerPemba))

  let newestCount = 0
  async function lookNumber(query = paramJson()): Promise<void> {
    const turn = ++newestCount
    const { Result, data } = await GetCustomerListSummary({ paramJson: { ...query, IsSum: true } })
    if (!Result || turn !== newestCount) return
    counts.value = data ?? { totalQty: 0, cityQty: 0, otherQty: 0 }
  }

  const pager = usePager(
    async (page) => {
      const query = paramJson()
      const reply = await GetCustomerPageListByJson({ paramJson: { ...query, pageindex: page } })
      if (isCrm) void lookNumber(query)
      const rows = reply.data ?? []
      return reply.Result ? { rows, total: rows[0]?.Recount } : reply
    },
    { key: ({ Id }) => Id, immediate: false },
  )

  function ask(changes: Partial<Asked>): Promise<void> {
    asked.value = { ...asked.value, ...changes }
    return pager.restart()
  }

  /** The customers of another pool, with nothing that narrowed the former. */
  function choosePool(next: 1 | 2, scope = asked.value.scope): Promise<void> {
    stateType.value = next
    storage.set('tabCustomerIndex', next === 2 ? '1' : '0')
    const { search, city } = asked.value
    return ask({ ...newAsked(), search, scope, city: { id: '', name: city.name } })
  }

  /** Nothing hides a customer who was added. */
  const showAll = () => ask({ ...newAsked(), city: { id: '', name: asked.value.city.name } })

  /** How many customers of the other pool the search would find. */
  async function countOthers(): Promise<number> {
    const everybody = { ...newAsked(), search: asked.value.search }
    const query = customerQuery(
      session,
      queryOf(everybody, pool.value === 1 ? 2 : 1, session.IsCustomerPemba),
    )
    const { data } = await GetCustomerListSummary({ paramJson: { ...query, IsSum: true } })
    return data?.totalQty ?? 0
  }

  const storedPool = () => (hasPublic.value && storage.get('tabCustomerIndex') === '1' ? 2 : 1)

  /** Only the customers of this city. */
  function chooseCity(city: Asked['city']): Promise<void> {
    const { filters } = asked.value
    return ask({ city, scope: 2, filters: { ...filters, area: { id: '', name: '' } } })
  }

  /** True when the phone's place is known, and the customers around it are on their way. */
  function takePosition({ coords, addressComponent }: LocatedPosition): boolean {
    if (!coords.latitude || !coords.longitude) {
      toast('获取地址失败.')
      return false
    }
    position.value = coords
    // Some cities are provinces of their own. Where no city is known, none can be asked for.
    const name = [addressComponent?.city, addressComponent?.province].find(
      (one) => typeof one === 'string' && one,
    )
    if (!name) return false
    void chooseCity({ id: '', name })
    return true
  }

  /** Looks where the phone is; false when that brought no customers. */
  async function locate(): Promise<boolean> {
    if (!view.inApp) return false
    let isFound = false
    await locating(({ getPermissionMap }) =>
      getPermissionMap({
        title: whyPosition,
        translatePoint: (found) => (isFound = takePosition(found)),
      }),
    )
    return isFound
  }

  async function start(): Promise<void> {
    if (!isCrm) return pager.restart()
    await rights.settled
    stateType.value = storedPool()
    if (!(await locate().catch(() => false))) await pager.restart()
  }

  return proxyRefs({
    isCrm,
    pool,
    stateType,
    hasPublic,
    may: rights.may,
    allows: rights.allows,
    /** Settles when it is known what the account may do. */
    rightsKnown: rights.settled,
    asked,
    counts,
    position,
    pager,
    lookNumber,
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
