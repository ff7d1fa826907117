import { useTimeout } from './lasting.ts'

/**
 * For the button that takes a row away without a question: the next row moves up under the finger, where a second quick
 * tap would take it too.
 */
export function useRemoval<Row>(remove: (row: Row) => unknown): (row: Row) => Promise<void> {
  let isBusy = false
  const { start: settle } = useTimeout(() => (isBusy = false), 700)
  return async (row) => {
    if (isBusy) return
    isBusy = true
    try {
      await remove(row)
    } finally {
      settle()
    }
  }
}
