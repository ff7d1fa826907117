import type { NewPictureEntry } from '@/platform/goodsEdit.ts'

/** A picture on the screen: one that the platform has, or one that was chosen now. */
export interface PictureTile {
  id: string
  address: string
  /** Only of a new picture: what is uploaded. */
  chosen?: NewPictureEntry
}

type Tiles = readonly PictureTile[]

const isIn =
  (tiles: Tiles) =>
  ({ id }: PictureTile) =>
    tiles.some((one) => one.id === id)
const idsOf = (tiles: Tiles) => tiles.map(({ id }) => id).join()

export const isSameOrder = (one: Tiles, other: Tiles): boolean => idsOf(one) === idsOf(other)

/**
 * The pictures as they were arranged here, with what others have added and removed meanwhile. Their order counts where
 * nobody has made another one here.
 */
export function mergeTiles(before: Tiles, mine: Tiles, now: Tiles): Tiles {
  const stayed = mine.filter((tile) => tile.chosen || isIn(now)(tile))
  const added = now.filter((tile) => !isIn(before)(tile) && !isIn(mine)(tile))
  const isOwn = isIn(stayed.filter(isIn(before)))
  const isMoved = (tiles: Tiles) => !isSameOrder(tiles.filter(isOwn), before.filter(isOwn))
  if (isMoved(mine) || !isMoved(now)) return [...stayed, ...added]
  return [...now.filter((tile) => isOwn(tile) || isIn(added)(tile)), ...stayed.filter((tile) => !isOwn(tile))]
}

/** Finds sent pictures among the platform's by their place: their ids are new there. Undefined if one is missing. */
export function arrivedAs(
  sent: Tiles,
  before: Tiles,
  now: Tiles,
): ReadonlyMap<string, PictureTile> | undefined {
  const known = isIn(before)
  const arrived = new Map<string, PictureTile>()
  for (const [index, tile] of sent.entries()) {
    const there = now[index]
    if (!there || (tile.chosen ? known(there) : there.id !== tile.id)) return undefined
    if (tile.chosen) arrived.set(tile.id, there)
  }
  return arrived
}
