import type { Shot } from '../shots.ts'

const as = 'changjia'

export const shots: Shot[] = [
  { page: 'Manage/taskList', as },
  { page: 'Manage/addTask', as },
  { page: 'Manage/taskInfo', as, launch: { taskId: '7600099' } },
  { page: 'Manage/taskInfo', name: 'fixed', as: 'yuangong', launch: { taskId: '7600099' } },
  { page: 'Manage/taskInfoSub', as: 'yuangong', launch: { taskId: '76000991' } },
  { page: 'Manage/taskInfoSub', name: 'fixed', as, launch: { taskId: '76000991' } },
]
