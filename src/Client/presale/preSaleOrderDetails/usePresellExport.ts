/*
 * Asks the platform to export one order and passes on the address it returns, or just the message
 * when the export is refused.
 */
import { ExportPresellOrder } from '@/platform/PresellOrder.ts'
import { useFileExport } from '@/shared/files/useFileExport.ts'

/** Hands the customer an order as a spreadsheet. */
export function usePresellExport(orderId: string) {
  const exportFile = useFileExport()
  return () =>
    exportFile(async () => {
      const { Result, Message, BizData } = await ExportPresellOrder({ orderId })
      return { Message, address: Result ? BizData : undefined }
    })
}
