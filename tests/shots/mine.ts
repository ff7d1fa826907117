import type { Shot } from '../shots.ts'

export const shots: Shot[] = [
  { page: 'Client/my_brisko' },
  { page: 'Client/my_brisko', name: 'member', as: 'huiyuan' },
  { page: 'Client/my_brisko', name: 'shops', as: 'liancai' },
  { page: 'Shop/index2', as: 'kehu' },
  { page: 'Shop/index2', name: 'visitor', as: 'guest-1001' },
  { page: 'Shop/join_mywork', as: 'kehu' },
  { page: 'Shop/join_mywork', name: 'visitor', as: 'guest-1001' },
  { page: 'Shop/attention_shop', as: 'guest-1001' },
  { page: 'Shop/user_account', as: 'kehu' },
  { page: 'Shop/user_feedback', as: 'kehu' },
  { page: 'Shop/company_info', as: 'kehu' },
  {
    page: 'Shop/company_info',
    name: 'remark',
    as: 'kehu',
    after: ({ view }) => view.getByText('备注').click(),
  },
  { page: 'Shop/input_save_update', as: 'kehu', launch: { name: 'Position' } },
]
