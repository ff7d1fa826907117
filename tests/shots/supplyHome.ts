import type { Shot } from '../shots.ts'

const as = 'changjia'

export const shots: Shot[] = [
  { page: 'Manage/index', as },
  { page: 'Manage/index', name: 'staff', as: 'yuangong' },
  { page: 'Manage/index', name: 'dealer', as: 'jingxiao' },
]
