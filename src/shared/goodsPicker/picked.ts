/** Sorts ticked goods as the list shows them, after those that it doesn't show any more. */
export function inListOrder<Goods extends { IdStr: string }>(
  picked: readonly Goods[],
  rows: readonly Goods[],
): Goods[] {
  const isPicked = (id: string) => picked.some(({ IdStr }) => IdStr === id)
  const isShown = (id: string) => rows.some(({ IdStr }) => IdStr === id)
  return [...picked.filter(({ IdStr }) => !isShown(IdStr)), ...rows.filter(({ IdStr }) => isPicked(IdStr))]
}

/** The names of what is shared, as a link's title has room for them. */
export function sharedTitle(goods: readonly { Name: string }[]): string {
  const names = goods.map(({ Name }) => Name).join('、')
  const characters = [...names]
  return characters.length > 100 ? `${characters.slice(0, 100).join('')}...` : names
}
