import { orderWithoutCategories } from '../../demo/samples.ts'
import type { Shot } from '../shots.ts'

const as = 'huiyuan'

export const shots: Shot[] = [
  { page: 'Client/user_my_savings', as },
  { page: 'Client/user_my_savings', name: 'simple' },
  { page: 'Client/rechargeRecord', as },
  { page: 'Client/depositSettings', as },
  { page: 'Client/RechargeDeposit', as },
  { page: 'Client/DepositRechargePay' },
  { page: 'Client/weixRecharge', launch: { money: '500' } },
  { page: 'Client/user_money_topup', as, launch: { paymoney: '500', payTypeId: '6101' } },
  {
    page: 'Client/user_topup_result',
    as,
    launch: { orderPayno: 'CZ0009001004', ordermony: '500', paytype: 'offline' },
  },
  {
    page: 'Shop/user_topup_result',
    as: 'fenxiao',
    launch: { orderPayno: 'CZ0009001004', ordermony: '500', paytype: 'offline' },
  },
  { page: 'Client/user_gathering_account', as },
  { page: 'Client/pay_way_transfer', as, launch: { orderid: orderWithoutCategories } },
]
