/*
 * Checks how a paged list behaves when replies overtake each other, fail, or shift between
 * requests, and how rows are cut into reusable blocks. Most tests drive a pager through a
 * hand-operated server: a request goes out as soon as a pager method is called, and the test then
 * picks which one to answer. The dialog module is replaced by a spy, whose calls are cleared after
 * each test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { intoBlocks } from './blocks.ts'
import { usePager } from './usePager.ts'

/**
 * `vi.mock` is moved above the imports, so the spy its factory uses has to be created just as
 * early.
 */
const toast = vi.hoisted(() => vi.fn())
vi.mock('@/phone/dialogs.ts', () => ({ toast }))
afterEach(() => toast.mockClear())

/**
 * Each call makes new objects, so rows with equal ids from two replies are matched by `key`, not
 * by identity.
 */
const rows = (from: number, count: number) =>
  Array.from({ length: count }, (_, index) => ({ id: from + index }))
const ids = (list: { rows: readonly { id: number }[] }) => list.rows.map((row) => row.id)
/**
 * A timer fires after the queued promise callbacks, so the pager has taken in a reply by then.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve))

/** A server whose answers come when the test says so. */
function server() {
  const asked: number[] = []
  const answers: ((reply: { rows: { id: number }[] } | { Result: false; Message: string }) => void)[] = []
  const load = (page: number) => {
    asked.push(page)
    return new Promise<{ rows: { id: number }[] } | { Result: false; Message: string }>((resolve) =>
      answers.push(resolve),
    )
  }
  return {
    asked,
    load,
    // `index` counts requests from 0 in the order they were made; it isn't the page number.
    answer: async (index: number, reply: Parameters<(typeof answers)[0]>[0]) => (
      answers[index]?.(reply),
      settled()
    ),
  }
}

test('the newest restart wins, whichever answer comes last', async () => {
  const { load, answer } = server()
  const pager = usePager(load, { pageSize: 2 })
  void pager.restart()
  await answer(1, { rows: rows(10, 2) })
  await answer(0, { rows: rows(0, 2) })
  expect(ids(pager)).toEqual([10, 11])

  void pager.more()
  void pager.restart()
  // Request 2 is the `more` that the second restart overtook, so its rows are dropped and the list
  // stays empty.
  await answer(2, { rows: rows(12, 2) })
  expect([pager.state, ids(pager)]).toEqual(['starting', []])
  await answer(3, { rows: rows(20, 1) })
  expect([ids(pager), pager.isEnd]).toEqual([[20], true])
})

test('a page that failed is asked for again', async () => {
  const { load, answer, asked } = server()
  const pager = usePager(load, { pageSize: 2 })
  await answer(0, { Result: false, Message: '服务器忙' })
  expect([pager.state, pager.failure]).toEqual(['failed', '服务器忙'])
  void pager.refresh()
  await answer(1, { rows: rows(0, 2) })
  void pager.more()
  await answer(2, { Result: false, Message: '' })
  expect([ids(pager), pager.failure]).toEqual([[0, 1], '加载失败，请稍后重试'])
  void pager.more()
  await answer(3, { rows: rows(2, 2) })
  // A failed page doesn't move the pager on, so page 1 and page 2 are each asked for twice.
  expect([ids(pager), pager.failure, asked]).toEqual([[0, 1, 2, 3], '', [1, 1, 2, 2]])
})

test('what happens to the rows while the next page loads stays so', async () => {
  const { load, answer } = server()
  const pager = usePager(load, { pageSize: 2 })
  await answer(0, { rows: rows(0, 2) })
  void pager.more()
  // Both edits happen while page 2 is under way; the new rows must join the edited list, not the
  // one from when it was requested.
  pager.change(pager.rows[0]!, { id: 9 })
  pager.remove(pager.rows[1]!)
  await answer(1, { rows: rows(2, 2) })
  expect(ids(pager)).toEqual([9, 2, 3])
})

test('a refresh keeps the rows until it succeeds', async () => {
  const { load, answer, asked } = server()
  const pager = usePager(load, { pageSize: 2 })
  await answer(0, { rows: rows(0, 2) })
  void pager.refresh()
  expect(ids(pager)).toEqual([0, 1])
  await answer(1, { Result: false, Message: '网络异常' })
  expect([ids(pager), toast.mock.calls]).toEqual([[0, 1], [['网络异常']]])
  void pager.more()
  expect(asked).toEqual([1, 1, 2])
})

test('a renewal asks for all pages at once, and changes the rows in one step', async () => {
  const { load, answer, asked } = server()
  const pager = usePager(load, { pageSize: 2, key: (row) => row.id })
  await answer(0, { rows: rows(0, 2) })
  void pager.more()
  await answer(1, { rows: rows(2, 2) })
  void pager.renew()
  // Page 2 of the renewal answers first, and nothing changes until page 1 is there too.
  await answer(3, { rows: rows(3, 1) })
  expect(ids(pager)).toEqual([0, 1, 2, 3])
  await answer(2, { rows: rows(1, 2) })
  expect([ids(pager), pager.isEnd, asked]).toEqual([[1, 2, 3], true, [1, 2, 1, 2]])

  void pager.renew()
  await answer(4, { Result: false, Message: '网络异常' })
  expect([ids(pager), pager.failure]).toEqual([[1, 2, 3], ''])
})

// Each case gives the options, the reply and whether the list ends. With a page size the total is
// ignored: 2 rows of 2 don't end the list even at a total of 2.
test.each([
  ['fewer rows than a page', { pageSize: 3 }, { rows: rows(0, 2), total: 9 }, true],
  ['a full page', { pageSize: 2 }, { rows: rows(0, 2), total: 2 }, false],
  [
    'the total is reached',
    {},
    { Result: true, Message: '', BizData: { Items: rows(0, 2), RecordCount: 2 } },
    true,
  ],
  ['the total is not reached', {}, { Result: true, Message: '', BizData: rows(0, 2), TotalCount: 3 }, false],
  ['neither size nor total', {}, { Result: true, Message: '', data: rows(0, 1) }, false],
  ['an empty page', {}, { Result: true, Message: '', ReturnObj: [] }, true],
  ['an empty reply', {}, { Result: false, Message: '', empty: true as const }, true],
  ['the page says so', { pageSize: 1 }, { rows: rows(0, 1), isLast: true }, true],
])('the list ends: %s', async (_, options, reply, isEnd) => {
  const pager = usePager<{ id: number }>(async () => reply, options)
  await settled()
  expect([pager.state, pager.isEnd]).toEqual(['ready', isEnd])
})

test('rows that moved in the meantime show once, and none is left out', async () => {
  let all = rows(0, 8)
  const pager = usePager(async (page) => ({ rows: all.slice((page - 1) * 3, page * 3) }), {
    key: (row) => row.id,
    pageSize: 3,
  })
  await settled()
  all = [{ id: 99 }, ...all]
  await pager.more()
  // Page 2 now holds 2, 3 and 4, and the repeated 2 is left out.
  expect(ids(pager)).toEqual([0, 1, 2, 3, 4])

  const gone = pager.rows[0]
  all = all.filter((row) => row.id !== 0 && row.id !== 99)
  // Four rows remain at 3 per page, so the next page falls back from 3 to 2. Going on with page 3
  // would bring 7 and miss 5 and 6.
  if (gone) pager.remove(gone)
  while (!pager.isEnd) await pager.more()
  expect(ids(pager)).toEqual([1, 2, 3, 4, 5, 6, 7])
})

test('only the block with a changed row is a new one', () => {
  const list = rows(0, 5)
  const former = intoBlocks(list, 2)
  const changed = intoBlocks([...list.slice(0, 2), { id: 22 }, ...list.slice(3), { id: 5 }], 2, former)
  // The second block has a replaced row, and the third grew from one row to two.
  expect(changed.map((block, index) => block === former[index])).toEqual([true, false, false])
})
