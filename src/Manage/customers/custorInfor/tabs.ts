/** The tabs of a customer's page. */
export type CustomerTab = 'orders' | 'visits' | 'data' | 'competitors'

export interface CustomerTabContext {
  /** The newer lists of customers, with visits. */
  isCrm: boolean
  /** The edition with a CRM of its own. */
  isZimo: boolean
  /** Whether the visits may be shown. Undefined if the account's data don't say: then their tab isn't hidden. */
  isShowVisitRecords: boolean | undefined
  isShowCompetingGoods: boolean | undefined
}

export function customerTabs(context: CustomerTabContext): { name: CustomerTab; text: string }[] {
  const { isCrm, isZimo, isShowVisitRecords, isShowCompetingGoods } = context
  const tabs: [name: CustomerTab, text: string, isShown: boolean][] = [
    ['orders', '订单信息', isCrm],
    ['visits', '拜访信息', isZimo && isShowVisitRecords !== false],
    ['data', '基本信息', true],
    ['competitors', '竞品信息', isZimo && isShowCompetingGoods !== false],
  ]
  return tabs.filter(([, , isShown]) => isShown).map(([name, text]) => ({ name, text }))
}

/** `isSelecyVisit` "yes": the page was opened for the customer's visits. */
export function firstTab(
  { isCrm, isShowVisitRecords }: CustomerTabContext,
  isSelecyVisit: string,
): CustomerTab {
  if (!isCrm) return 'data'
  return isSelecyVisit === 'yes' && isShowVisitRecords ? 'visits' : 'orders'
}
