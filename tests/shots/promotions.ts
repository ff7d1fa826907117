import type { Shot } from '../shots.ts'

export const shots: Shot[] = [
  { page: 'Client/proActivityinfo', launch: { acId: '7003' } },
  { page: 'Client/proActivityinfo', name: 'parts', launch: { acId: '7000' } },
  { page: 'Client/proActivityinfo', name: 'list', launch: { acId: '7004' } },
  { page: 'Client/proActivityinfo', name: 'long', launch: { acId: '7001' } },
  { page: 'Client/proActivityinfo', name: 'missing' },
  { page: 'Client/order_promotion_details', launch: { ActivityId: '7003' } },
]
