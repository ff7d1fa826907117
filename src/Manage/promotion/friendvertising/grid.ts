/** One of the nine squares: goods by their place among the picked, the code, or the way to pick more. */
export type Cell = number | 'code' | 'add'

/** Arranges goods and code in the squares. With four goods or more the code stands in the middle. */
export function gridCells(goods: number): Cell[] {
  const cells: Cell[] = Array.from({ length: goods }, (_, index) => index)
  cells.splice(Math.min(4, goods), 0, 'code')
  return goods < 8 ? [...cells, 'add'] : cells
}
