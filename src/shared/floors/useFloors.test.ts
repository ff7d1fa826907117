/*
 * Drives `useFloors` with a source whose answers the tests give by hand, so replies can come late,
 * out of order or broken. Each call leaves its resolver in `lists` or `items`, and a test answers
 * by index, in the order of asking. That order exists only once `settle` has let the code ask for
 * the next thing.
 */
import { effectScope } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Settled } from '@/platform/call.ts'
import type { Floor, FloorItem } from '@/platform/floor.ts'
import { useFloors } from './useFloors.ts'

vi.mock('@/phone/dialogs.ts', () => ({ toast: vi.fn() }))

interface Answer<T> extends Settled {
  BizData?: T
}
const given = <T>(BizData: T): Answer<T> => ({ Result: true, Message: '', BizData })
const broken: Answer<never> = { Result: false, Message: '网络异常', failed: 'network' }
const menu: Floor = {
  IdStr: '1',
  ManufacturersId: '',
  TemplateId: 7,
}
const tile = (ImgText: string) => [{ Type: 1, ItemIdStr: '1', ImgText } as FloorItem]

/** What was asked and not answered, the oldest first. */
let lists: ((answer: Answer<Floor[]>) => void)[]
let items: ((answer: Answer<FloorItem[]>) => void)[]
const source = {
  floors: () => new Promise<Answer<Floor[]>>((resolve) => lists.push(resolve)),
  items: () => new Promise<Answer<FloorItem[]>>((resolve) => items.push(resolve)),
}
/**
 * A timer fires after the promise steps already queued, so the code under test has handled an
 * answer by then.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve))
const texts = ({ floors }: ReturnType<typeof useFloors>) =>
  floors.map((one) => one.items?.map(({ ImgText }) => ImgText))

beforeEach(() => {
  lists = []
  items = []
})

test('a floor shows what was asked for last', async () => {
  const page = effectScope().run(useFloors)!
  void page.show(source)
  lists[0]!(given([menu]))
  await settle()
  void page.loadItems(menu)
  // Request 0 came from `show`, request 1 from `loadItems`. The newer is answered first, so the
  // older must be dropped when it arrives.
  items[1]!(given(tile('new')))
  items[0]!(given(tile('old')))
  await settle()
  expect(texts(page)).toEqual([['new']])
})

test('floors on their way arrive, also after a refresh that failed', async () => {
  const page = effectScope().run(useFloors)!
  void page.show(source)
  lists[0]!(given([menu]))
  await settle()
  void page.refresh()
  lists[1]!(broken)
  await settle()
  // The failed refresh asked for no items, so request 0 is still the newest for this floor and its
  // answer counts.
  items[0]!(given(tile('first')))
  await settle()
  expect(texts(page)).toEqual([['first']])
})

test('a page that failed loads again at once', async () => {
  const page = effectScope().run(useFloors)!
  void page.show(source)
  lists[0]!(broken)
  await settle()
  expect(page.state).toBe('failed')
  void page.refresh()
  // Nothing is awaited here: with no floors to keep, the state changes before the list is asked
  // for.
  expect(page.state).toBe('loading')
})
