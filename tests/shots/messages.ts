import type { Shot } from '../shots.ts'

export const shots: Shot[] = [
  { page: 'Client/messages' },
  { page: 'Client/messages_content', launch: { type: 'bill' } },
  { page: 'Client/messages_content', name: 'notices', launch: { type: 'notice' } },
  { page: 'Client/messages_detail', launch: { noticeId: '5902', noticeType: 'notice' } },
]
