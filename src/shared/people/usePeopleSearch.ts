import { shallowRef } from 'vue'
import { useTimeout } from '@/kit/page/listeners.ts'
import { useNewest } from '@/kit/page/useNewest.ts'
import type { LoadPeople, Person } from './lists.ts'

/** Finds people by a name that is being typed: `askSoon` asks once nothing was typed for `wait` milliseconds. */
export function usePeopleSearch(load: LoadPeople, wait: number) {
  const search = shallowRef('')
  /** Undefined until the first answer. Who was found before stays when a search fails. */
  const people = shallowRef<readonly Person[]>()
  const hasFailed = shallowRef(false)

  const begin = useNewest()
  async function ask(): Promise<void> {
    const isNewest = begin()
    hasFailed.value = false
    const found = await load(search.value.trim())
    if (!isNewest()) return
    people.value = found ?? people.value
    hasFailed.value = !found
  }
  const { start: askSoon } = useTimeout(ask, wait)

  return { search, people, hasFailed, ask, askSoon }
}
