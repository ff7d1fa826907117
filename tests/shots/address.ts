import type { Shot } from '../shots.ts'

export const shots: Shot[] = [
  { page: 'Client/edit_address' },
  { page: 'Client/edit_address', name: 'changing', launch: { addssId: '4102' } },
  { page: 'Client/rec_address' },
  {
    page: 'Client/rec_address',
    name: 'logistics',
    after: ({ view }) => view.getByText('默认物流公司').click(),
  },
]
