import { viewId } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'
import { storage } from '@/kit/session/storage.ts'

/** Each product has a view of its own on its seller's side, which hears when it was changed. */
export const supplyGoodsView = (Pid: string) => viewId('goodsInformation', `?id=${Pid}`)

export async function openSupplyGoods(view: View, Pid: string): Promise<void> {
  storage.set('backpid', 'null')
  await view.open('goodsInformation', { Pid }, { id: supplyGoodsView(Pid) })
}
