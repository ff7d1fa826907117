import type { Client } from '../client.ts'
import type { Shot } from '../shots.ts'

async function choose({ view, page }: Client) {
  await view.getByRole('article').first().getByRole('button', { name: '加入购物车' }).click()
  await page.getByRole('dialog', { name: '选择规格' }).waitFor()
}
const gifts = { acId: '7003', ActivityId: '7003' }

export const shots: Shot[] = [
  { page: 'Client/proActivityinfo', launch: { acId: '7003' } },
  { page: 'Client/proActivityinfo', name: 'parts', launch: { acId: '7000' } },
  { page: 'Client/proActivityinfo', name: 'list', launch: { acId: '7004' } },
  { page: 'Client/proActivityinfo', name: 'long', launch: { acId: '7001' } },
  { page: 'Client/proActivityinfo', name: 'missing' },
  { page: 'Client/order_promotion_details', launch: { ActivityId: '7003' } },
  { page: 'Shop/proActivityinfo', as: 'kehu', launch: { acId: '7004' } },
  { page: 'Shop/proActivityinfo', name: 'popup', as: 'kehu', launch: gifts, after: choose },
  { page: 'Shop/order_promotion_details', as: 'kehu', launch: gifts },
  { page: 'Shop/order_promotion_details', name: 'popup', as: 'guest-1001', launch: gifts, after: choose },
  { page: 'Shop/imgShow', launch: { imgWebUrl: '/web/Upload/scene/living-sand.svg' } },
]
