/** Which people a list shows, and in which order. */
export interface FoundPeople<Name extends string = string> {
  search: string
  /** None: as the platform has them. */
  sort?: { name: Name; isUp: boolean }
}

/** "commissionDesc", or "" */
export function sortKey<Name extends string>({ sort }: FoundPeople<Name>): '' | `${Name}${'Asc' | 'Desc'}` {
  return sort ? `${sort.name}${sort.isUp ? 'Asc' : 'Desc'}` : ''
}
