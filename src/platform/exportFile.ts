import { handler } from './call.ts'

/** The fields and the answer are this project's choice. Makes a spreadsheet of an order, and answers where it lies. */
export const exportFile = handler<{
  dbkey: string
  manufacturersId: string | undefined
  orderId: string
  /** "0" is the system's own. */
  templateId: string
  sysUserId: string | undefined
}>('exportFile', { done: /^https?:/ })
