/*
 * Keeps the resolver of each `load` call in a map, so that the test decides in which order
 * overlapping searches finish.
 */
import { effectScope } from 'vue'
import { expect, test } from 'vitest'
import type { Person } from './lists.ts'
import { usePeopleSearch } from './usePeopleSearch.ts'

test('the search that was asked last counts, and a failed one leaves who was found', async () => {
  const answers = new Map<string, (found?: Person[]) => void>()
  const load = (text: string) => new Promise<Person[] | undefined>((answer) => answers.set(text, answer))
  const scope = effectScope()
  const { search, people, hasFailed, ask } = scope.run(() => usePeopleSearch(load, 300))!
  const find = (text: string) => {
    search.value = text
    return ask()
  }
  const lin = { id: '1', name: '林岚' }

  // `ask` calls `load` before it first waits, so both resolvers are there at once, the second
  // under the trimmed '林岚'. The older '林' is answered last and must be dropped.
  const asked = [find('林'), find(' 林岚 ')]
  answers.get('林岚')!([lin])
  answers.get('林')!([lin, { id: '2', name: '林川' }])
  await Promise.all(asked)
  expect(people.value).toEqual([lin])

  const failing = find('许')
  answers.get('许')!()
  await failing
  expect([people.value, hasFailed.value]).toEqual([[lin], true])
  scope.stop()
})
