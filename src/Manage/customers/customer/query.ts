import type {
  CustomerAreaScope,
  CustomerListQuery,
  CustomerPoolType,
  CustomerSortKey,
} from '@/platform/customerList.ts'

/** The filters that the panel offers. */
export interface CustomerFilters {
  dealer: { id: string; name: string }
  area: { id: string; name: string }
  leveId: string
  customerLabel: string
  startDate: string
  endDate: string
  cooStartDate: string
  cooEndDate: string
  MemberEndBeginDate: string
  MemberEndEndDate: string
  MemberState: '0' | '1' | '2'
  MemberCardId: string
  PropertyId: string
  ShopTypeId: string
  MainProductId: string
  AuditState: string
}

export const noFilters = (): CustomerFilters => ({
  dealer: { id: '', name: '' },
  area: { id: '', name: '' },
  leveId: '',
  customerLabel: '',
  startDate: '',
  endDate: '',
  cooStartDate: '',
  cooEndDate: '',
  MemberEndBeginDate: '',
  MemberEndEndDate: '',
  MemberState: '0',
  MemberCardId: '',
  PropertyId: '',
  ShopTypeId: '',
  MainProductId: '',
  AuditState: '-1',
})

/** The current city's name until one is known: the whole country. */
export const everywhere = '全国'

/** What the list of customers was asked for. */
export interface Asked {
  pool: 1 | 2
  search: string
  sort: CustomerSortKey
  /** "1" those who cooperate, "0" those who don't. */
  nature: '' | '0' | '1'
  scope: CustomerAreaScope
  /** The current city. `id` is "" unless it was chosen from the list of cities. */
  city: { id: string; name: string }
  filters: CustomerFilters
}

export const newAsked = (): Asked => ({
  pool: 1,
  search: '',
  sort: '',
  nature: '',
  scope: 1,
  city: { id: '', name: everywhere },
  filters: noFilters(),
})

export const natures = [
  { value: '', text: '客户性质' },
  { value: '1', text: '合作客户' },
  { value: '0', text: '未合作客户' },
] as const

/** How many of the panel's filters are set. */
export function countFilters(filters: CustomerFilters): number {
  const none = noFilters()
  const names = Object.keys(none) as (keyof CustomerFilters)[]
  return names.filter((name) => JSON.stringify(filters[name]) !== JSON.stringify(none[name])).length
}

/** The fields of a request for these customers. `hasFirmLists`: the edition that sorts shops by kind, and audits them. */
export function queryOf(
  { search, sort, nature, scope, city, filters }: Asked,
  type: CustomerPoolType,
  hasFirmLists: boolean,
): Partial<CustomerListQuery> {
  const { dealer, area, PropertyId, ShopTypeId, MainProductId, AuditState, ...same } = filters
  return {
    ...same,
    ...(hasFirmLists && { PropertyId, ShopTypeId, MainProductId, AuditState }),
    CustomerId: dealer.id,
    isCoo: nature,
    // The chosen city's id only goes with "current city": the other scopes would come out empty.
    areaId: area.id || (scope === 2 ? city.id : ''),
    SeachName: search.trim(),
    orderBy: type === 2 ? '' : sort,
    AreaName: city.name,
    AreaType: scope,
    IsSum: false,
    type,
  }
}
