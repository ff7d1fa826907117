import { viewId } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'
import { storage } from '@/kit/session/storage.ts'

/** The view of one product on its seller's side. Each has its own, which hears when it was changed. */
export const supplyGoodsView = (Pid: string) => viewId('goodsInformation', `?id=${Pid}`)

export async function openSupplyGoods(view: View, Pid: string): Promise<void> {
  storage.set('backpid', 'null')
  await view.open('goodsInformation', { Pid }, { id: supplyGoodsView(Pid) })
}
