import { proxyRefs, shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import type { Settled } from '@/platform/call.ts'
import type { Floor, FloorItem } from '@/platform/floor.ts'
import { useNewest } from '@/kit/page/useNewest.ts'
import { floorLooks, itemsShown } from './looks.ts'

type Answer<T> = Promise<Settled & { BizData?: T }>

/** Where the floors of a page come from: a home and a shop ask the platform in different ways. */
export interface FloorSource {
  floors: () => Answer<Floor[]>
  items: (floor: Floor) => Answer<FloorItem[]>
}

interface ShownFloor {
  floor: Floor
  /** Undefined while they are on their way. */
  items?: FloorItem[]
  failed?: boolean
}

/**
 * The floors of one page. Each floor asks for its own items and fills in when they come; what arrives for a page
 * that was left is dropped.
 */
export function useFloors() {
  const floors = shallowRef<readonly ShownFloor[]>([])
  const state = shallowRef<'loading' | 'ready' | 'failed'>('loading')
  const failure = shallowRef('')
  let source: FloorSource | undefined
  const begin = useNewest()
  /** The newest request for the items of each floor. */
  const asked = new Map<string, symbol>()

  async function load(keeps: boolean): Promise<void> {
    const isNewest = begin()
    if (!source) return
    if (!keeps || !floors.value.length) {
      asked.clear()
      floors.value = []
      state.value = 'loading'
    }
    const reply = await source.floors()
    if (!isNewest()) return
    if (reply.failed || !reply.Result) {
      failure.value = reply.Message
      if (floors.value.length) toast(reply.Message)
      else state.value = 'failed'
      return
    }
    const known = new Map(floors.value.map((one) => [one.floor.IdStr, one.items]))
    floors.value = (reply.BizData ?? [])
      .filter((floor) => floorLooks.has(floor.TemplateId))
      .map((floor) => ({ floor, items: known.get(floor.IdStr) }))
    state.value = 'ready'
    await Promise.all(floors.value.map(({ floor }) => loadItems(floor)))
  }

  /** Loads one floor's items. What stands there stays until they come. */
  async function loadItems(floor: Floor): Promise<void> {
    const turn = Symbol()
    asked.set(floor.IdStr, turn)
    change(floor, { failed: false })
    const reply = await source?.items(floor)
    if (!reply || asked.get(floor.IdStr) !== turn) return
    if (reply.failed) change(floor, { failed: true })
    else change(floor, { items: itemsShown(reply.BizData ?? [], floor) })
  }

  function change({ IdStr }: Floor, changes: Partial<ShownFloor>) {
    floors.value = floors.value.map((one) => (one.floor.IdStr === IdStr ? { ...one, ...changes } : one))
  }

  return proxyRefs({
    floors,
    state,
    failure,
    loadItems,
    show(next: FloorSource): Promise<void> {
      source = next
      return load(false)
    },
    refresh: () => load(true),
    /** Reloads the goods after a change of the cart: their badges say what is in it. */
    async refreshProducts(): Promise<void> {
      const products = floors.value.filter(
        ({ floor }) => floorLooks.get(floor.TemplateId)?.kind === 'products',
      )
      await Promise.all(products.map(({ floor }) => loadItems(floor)))
    },
  })
}

export type Floors = ReturnType<typeof useFloors>
