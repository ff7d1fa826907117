import type { Shot } from '../shots.ts'

export const shots: Shot[] = [
  {
    page: 'Client/user_money_details',
    before: ({ state }) => state.payments.forEach((payment, index) => (payment.id = String(index))),
    launch: { ProcessId: '0' },
  },
  {
    page: 'Client/user_pay_details',
    before: ({ state }) => state.payments.forEach((payment, index) => (payment.id = String(index))),
    launch: { ProcessId: '0' },
  },
]
