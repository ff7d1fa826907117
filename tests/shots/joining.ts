import type { Shot } from '../shots.ts'

const as = 'guest-1001'

export const shots: Shot[] = [
  { page: 'Shop/join_DisIntroduction', as },
  { page: 'Shop/join_application', as },
  { page: 'Shop/join_application', name: 'customer', as: 'kehu' },
  { page: 'Shop/join_application', name: 'member', as: 'fenxiao' },
  { page: 'Shop/join_DisResult', as, launch: { isFirst: 'true' } },
  { page: 'Shop/join_DisResult', name: 'joined', as, launch: { memberId: '9505' } },
  { page: 'Shop/join_in_lead', as },
  { page: 'Shop/join_form_input', as },
  { page: 'Shop/join_result', as },
]
