import { useTimeout } from './listeners.ts'

/**
 * For the button that takes a row away without a question: the next row moves up under the finger, where a second quick
 * tap would take it too. `remove` says false when the row has stayed; then it can be tried again at once. `isBusy` is for
 * rows that open by a tap.
 */
export function useRemoval<Row>(remove: (row: Row) => unknown) {
  let isBusy = false
  const { start: settle } = useTimeout(() => (isBusy = false), 700)
  async function removeOnce(row: Row): Promise<void> {
    if (isBusy) return
    isBusy = true
    let isGone: unknown
    try {
      isGone = await remove(row)
    } finally {
      if (isGone === false) isBusy = false
      else settle()
    }
  }
  return Object.assign(removeOnce, { isBusy: () => isBusy })
}
