/** The id under which a top-up is paid; without a category its end stays empty. */
export const topUpId = (customerId: string, category: string): string => `DRP_${customerId}_${category}`
