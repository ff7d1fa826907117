import type { Shot } from '../shots.ts'

export const shots: Shot[] = [
  { page: 'Client/article_list', launch: { name: '9101' } },
  { page: 'Client/article_list_details', launch: { name: '9201' } },
  { page: 'Client/article_list_details', name: 'brand', launch: { name: '9211', comeFrom: 'goods' } },
  { page: 'Client/article_list_details', name: 'none', launch: { name: '1' } },
  { page: 'Client/source_material', launch: { Pid: '9301' } },
]
