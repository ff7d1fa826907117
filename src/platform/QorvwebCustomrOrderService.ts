import type { CustomerIsMember } from './records.ts'
import { webService } from './call.ts'

const { get, post } = webService('QorvwebCustomrOrderService')

export const GetMemberInfo = post<{ mId: string; customerId: string }, CustomerIsMember>('GetMemberInfo')

export const GetOrderSetting = get<{ mId: string; cId: string }, { IsOrderProject?: boolean }>('GetOrderSetting')
