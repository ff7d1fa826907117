import type { Shot } from '../shots.ts'

export const shots: Shot[] = [
  { page: 'Client/indexAppmain' },
  {
    page: 'Client/indexAppmain',
    name: 'goods',
    after: ({ view }) => view.getByRole('button', { name: '窗帘软装' }).click(),
  },
  { page: 'Client/indexAppmain', name: 'shops', as: 'liancai' },
]
