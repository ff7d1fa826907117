import { proxyRefs, shallowRef } from 'vue'
import type { Warehouse } from '@/platform/DeliverOrder.ts'
import { storage } from '@/kit/session/storage.ts'

/** Which warehouse packages come into. The one that was chosen last is chosen again, where it is offered. */
export function useWarehouse() {
  const rooms = shallowRef<readonly Warehouse[]>([])
  const chosen = shallowRef<Warehouse>()

  return proxyRefs({
    rooms,
    chosen,
    offer(list: readonly Warehouse[] = []): void {
      rooms.value = list
      const last = storage.get('RoomList')?.Id
      chosen.value = list.find(({ Id }) => Id === last)
    },
    choose(room: Warehouse | undefined): void {
      if (!room) return
      chosen.value = room
      storage.set('RoomList', room)
    },
  })
}
