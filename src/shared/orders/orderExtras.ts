import type { Side } from '@/phone/address.ts'

/**
 * Whether an order has more than goods, address, date, remark and files. The open mall knows no invoice, project,
 * delivery method, points or store, and says only what an order comes to, not how.
 */
export const hasOrderExtras = (side: Side | ''): boolean => side !== 'Shop'
