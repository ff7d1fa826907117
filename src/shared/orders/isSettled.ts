/** Nothing is left to do about it: such a text stands back. */
export const isSettled = (text: string): boolean => ['已完成', '已作废', '已付款'].includes(text)
