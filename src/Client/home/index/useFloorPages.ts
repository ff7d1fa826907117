import { shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { GetFloorPageList } from '@/platform/FloorPage.ts'
import type { FloorPage } from '@/platform/floor.ts'
import { withPrefetch } from '@/kit/session/firstCalls.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** Pages that lead to live broadcasts, which the client doesn't offer. */
const notOffered = [16, 24]

/** The pages of the decorated home, and the one that is shown: the first, or the one shown before a reload. */
export function useFloorPages(formerPage: string | undefined) {
  const { view } = usePage()
  const pages = shallowRef<readonly FloorPage[]>([])
  const active = shallowRef<FloorPage>()
  const state = shallowRef<'loading' | 'ready' | 'failed'>('loading')
  const failure = shallowRef('')

  /** Loads the list of pages. True when the platform answered, whatever it said. */
  async function getFloorPageList(): Promise<boolean> {
    const reply = await withPrefetch(view, GetFloorPageList, {})
    if (reply.failed || !reply.Result) {
      failure.value = reply.Message
      if (pages.value.length) toast(reply.Message)
      else state.value = 'failed'
      return !reply.failed
    }
    const all = reply.BizData ?? []
    if (!all.length) toast('楼层数据为空')
    pages.value = all.filter((page) => !notOffered.includes(page.JumpType))
    const shown = active.value?.IdStr ?? formerPage
    active.value = pages.value.find((page) => page.IdStr === shown) ?? pages.value[0]
    state.value = 'ready'
    return true
  }

  return { pages, active, state, failure, getFloorPageList }
}
