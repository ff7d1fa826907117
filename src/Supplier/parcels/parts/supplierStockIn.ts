import { SupplierConfirmStockIn, SupplierScanStockIn } from '@/platform/DeliverOrder.ts'
import { steps, type Step } from '@/shared/parcels/modes.ts'

/** A supplier brings in only packages of their own. */
export const supplierStockIn: Step = {
  ...steps.enter,
  find: SupplierScanStockIn,
  confirm: SupplierConfirmStockIn,
}
