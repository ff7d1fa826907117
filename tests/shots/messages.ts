import type { Shot } from '../shots.ts'

export const shots: Shot[] = [
  { page: 'Client/messages' },
  { page: 'Client/messages_content', launch: { type: 'bill' } },
  { page: 'Client/messages_content', name: 'notices', launch: { type: 'notice' } },
  { page: 'Client/messages_detail', launch: { noticeId: '5902', noticeType: 'notice' } },
  { page: 'Client/onlineService' },
  { page: 'Client/onlineService', name: 'talk', launch: { talkId: '1001', name: '安禾家居制造客服' } },
]
