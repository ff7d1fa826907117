import { webService } from './call.ts'

const { get, post } = webService('QorvwebCartService')

export const ReturnCartCount = get<{ mid: string; customerId: string }>('ReturnCartCount', { reply: 'text' })

export const ReturnCartPromotionCount = post<{ mid: string; customerId: string; promotionMainId: string }>(
  'ReturnCartPromotionCount',
  { reply: 'text' },
)
