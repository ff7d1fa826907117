import type { Shot } from '../shots.ts'

export const shots: Shot[] = [
  { page: 'Client/my_brisko' },
  { page: 'Client/my_brisko', name: 'member', as: 'huiyuan' },
  { page: 'Client/my_brisko', name: 'shops', as: 'liancai' },
]
