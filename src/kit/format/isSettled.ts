const settled = new Set([
  '已完成',
  '已作废',
  '已取消',
  '已付款',
  '已确认',
  '已收款',
  '已结算',
  '已结束',
  '已签收',
])

/** Whether a state is final: `StateText` shows it in grey. */
export const isSettled = (text: string): boolean => settled.has(text)
