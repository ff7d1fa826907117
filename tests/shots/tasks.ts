import type { Shot } from '../shots.ts'

const as = 'changjia'

export const shots: Shot[] = [
  { page: 'Manage/taskList', as },
  { page: 'Manage/addTask', as },
]
