export interface Block<Row> {
  start: number
  rows: readonly Row[]
}

/**
 * Cuts rows into blocks, and hands back the former block where nothing in it changed, so that its part of the page
 * isn't drawn again.
 */
export function intoBlocks<Row>(
  rows: readonly Row[],
  size: number,
  former: readonly Block<Row>[] = [],
): Block<Row>[] {
  const blocks: Block<Row>[] = []
  for (let start = 0; start < rows.length; start += size) {
    const known = former[blocks.length]
    const length = Math.min(size, rows.length - start)
    const isSame =
      known?.rows.length === length && known.rows.every((row, index) => row === rows[start + index])
    blocks.push(isSame ? known : { start, rows: rows.slice(start, start + size) })
  }
  return blocks
}
